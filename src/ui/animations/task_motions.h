#pragma once

#include <functional>
#include <memory>

#include "engine/motion/tween.h"

class TaskItem;
class TaskGameData;

/// Animations of task cards.
class TaskMotions {
public:
    /// Lets a star fly from the card to `star`, the star counter, and replaces the completed task on the card by
    /// `newTask`.
    static Sequence PlayRefreshTaskAnimation(TaskItem& card, std::shared_ptr<TaskGameData> newTask, float delay,
                                             Image& star, std::function<void()> callBack);
    /// Shows a tip about the progress of a task.
    static Sequence PlayTaskTipAnimation(AlphaGroup& tip, Label& progress, std::function<void()> callback);
};
