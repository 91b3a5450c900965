#pragma once

/// The tasks of the home map.
class TaskModel {
public:
    static void BindEvent();  ///< once, when the application starts
    static int TaskTotalStarCount();
};
