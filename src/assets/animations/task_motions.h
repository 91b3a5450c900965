#pragma once

#include <functional>
#include <memory>

#include "engine/motion/tween.h"

class TaskItem;
class TaskGameData;

/// Cards of tasks.
class TaskMotions {
public:
    /// The star of a completed task flies to where stars are counted, and the card turns to the next task.
    static Sequence PlayRefreshTaskAnimation(TaskItem& card, std::shared_ptr<TaskGameData> newTask, float delay,
                                             Image& star, std::function<void()> callBack);
    /// A tip about progress.
    static Sequence PlayTaskTipAnimation(AlphaGroup& tip, Label& progress, std::function<void()> callback);
};
