#pragma once

#include <array>
#include <deque>
#include <memory>
#include <vector>

#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class TaskGameData;
class TaskItem;

/// The window that shows the map's tasks on three cards. Completed tasks are replaced only while the window is open.
class TaskUICtrl : public UIBase {
public:
    static constexpr int TROPHY_BALL_ID = 72902;

    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    std::vector<Ref<TaskItem>> taskItemList;
    Ref<Label> title, taskStar, taskHelp;
    Ref<Image> taskStarImage;
    Ref<SceneObject> taskHelpBG;
    Ref<Button> closeButton;

private:
    /// The tasks that a card still has to show, and its animation.
    struct Column {
        std::deque<std::shared_ptr<TaskGameData>> animationList;
        bool isPlaying = false;
        Sequence animation;
    };

    void RefreshStars();
    void RefreshTaskData(std::shared_ptr<TaskGameData> task);
    void PlayRefreshTaskAnimations();
    void PlayRefreshTaskAnimation(std::size_t index);
    void OnRefreshItem(TaskItem& card);
    void OnHelpButtonClick(TaskItem& card);

    std::array<Column, 3> columns;

    BOOST_DESCRIBE_CLASS(TaskUICtrl, (UIBase),
                         (taskItemList, title, taskStar, taskHelp, taskStarImage, taskHelpBG, closeButton), (), ())
};
