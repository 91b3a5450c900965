#pragma once

#include <functional>
#include <memory>

#include "engine/motion/tween.h"

class TaskItem;
class TaskGameData;

/// Animations of task cards.
class TaskMotions {
public:
    /// Lets the star of a completed task fly to the star counter, and turns the card to the next task.
    static Sequence PlayRefreshTaskAnimation(TaskItem& card, std::shared_ptr<TaskGameData> newTask, float delay,
                                             Image& star, std::function<void()> callBack);
    /// Shows a tip about the progress of a task.
    static Sequence PlayTaskTipAnimation(AlphaGroup& tip, Label& progress, std::function<void()> callback);
};
