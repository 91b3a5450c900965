#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class PriceButton;
class QelSlider;
class Rectangle;
class TaskGameData;

/// A card that shows one task in the task window. `Event_OnRefreshItem` asks the window to show the next task.
class TaskItem : public Component {
public:
    Event<void(TaskItem&)> Event_OnRefreshItem, Event_OnTaskItemHelpButtonClick, Event_OnTaskItemSkipButtonClick;

    const std::shared_ptr<TaskGameData>& Data() const { return data; }
    void SetData(std::shared_ptr<TaskGameData> task);
    /// Returns the duration of the progress bar's last animation, in seconds.
    float ProgreeTime() const { return progreeTime; }

    void Created() override;
    void Step(float seconds) override;

    Ref<AlphaGroup> top, bottom;
    Ref<Rectangle> topRect;
    Ref<Image> taskImage, rewardImage, helpButtonImage;
    Ref<Label> taskdescribe, progressText;
    Ref<QelSlider> progressSlider;
    Ref<Button> helpButton;
    Ref<PriceButton> skipButton;
    Ref<SceneObject> canotSkip, canotRefresh;

private:
    void ResetLayout();
    void RefreshStatus();
    void RefreshCount();
    void TaskCompleted(TaskGameData& task);

    std::shared_ptr<TaskGameData> data;
    bool canRefresh = false;
    float progreeTime = 0;

    BOOST_DESCRIBE_CLASS(TaskItem, (Component),
                         (top, bottom, topRect, taskImage, rewardImage, helpButtonImage, taskdescribe, progressText,
                          progressSlider, helpButton, skipButton, canotSkip, canotRefresh),
                         (), ())
};
