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

/// The task bar on a map's screen: a star for each task, tips about progress, and the button that opens "TaskUI".
class TaskComponent : public Component {
public:
    static constexpr std::string_view Sprite_Name_0 = "Mission_{0}", Sprite_Name_1 = "Mission_0{0}",
                                      Task_Icon_NotComplete = "icon_star_2_empty",
                                      Task_Icon_Completed = "icon_star_2_filled";

    Event<void()> Event_OnTaskButtonClick;

    /// Updates the stars and the badge. Hides the bar on a map without tasks.
    void RefreshAllTask();
    /// Lets a star fly from the player's finger to the task's star in the bar.
    void PlayFlyAnimation(const TaskGameData& task);

    void Created() override;
    void TurnedOff() override;
    void Step(float seconds) override;

    Ref<Button> taskButton;
    std::vector<Ref<Image>> activeTask;
    Ref<SceneObject> starBreath;
    /// Number of completed tasks that can be replaced. The parent object is the badge around the number.
    Ref<Label> taskStarsText;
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
