#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class Picture;
class TaskGameData;

struct TaskProgressMessage {
    std::string des;
    int currentCount = 0, totalCount = 0;
};

/// The task bar of a map's screen (layout "TaskComponent"): a star for each task, tips about progress, and the button
/// on which its screen opens "TaskUI". The screen also enters it in its slot of `ScreenWidgets`.
class TaskComponent : public Component {
public:
    static constexpr std::string_view Sprite_Name_0 = "Mission_{0}", Sprite_Name_1 = "Mission_0{0}",
                                      Task_Icon_NotComplete = "icon_star_2_empty",
                                      Task_Icon_Completed = "icon_star_2_filled";

    Event<void()> Event_OnTaskButtonClick;

    /// Hides the bar on a map without tasks.
    void RefreshAllTask();
    /// A star flies from the player's finger to the task's column.
    void PlayFlyAnimation(const TaskGameData& task);

    void Created() override;
    void TurnedOff() override;
    void Step(float seconds) override;

    Ref<Button> taskButton;
    std::vector<Ref<Image>> activeTask;
    Ref<SceneObject> starBreath;
    Ref<Label> taskStarsText;  ///< its parent is its frame
    Ref<AlphaGroup> taskTip;
    Ref<Label> taskDes, taskProgress;

private:
    void QueueTip(TaskGameData& task);
    void FillStar(Image& star);
    void Pulse();

    std::deque<TaskProgressMessage> tipAnimationQueue;
    bool playTipAnimation = false;
    std::vector<std::shared_ptr<Picture>> spriteList;

    BOOST_DESCRIBE_CLASS(TaskComponent, (Component),
                         (taskButton, activeTask, starBreath, taskStarsText, taskTip, taskDes, taskProgress), (), ())
};
