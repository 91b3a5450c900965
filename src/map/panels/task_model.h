#pragma once

/// The tasks of the home map.
class TaskModel {
public:
    static int TaskTotalStarCount();
};
