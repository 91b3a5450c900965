#pragma once

enum class TaskType : int;

/// The one place where the game tells the alliance's activity what the player has done.
class LeagueTaskProgress {
public:
    /// What does not count for the current task is dropped.
    static void UpdateTask(TaskType kind, int count) { UpdateTask(kind, 0, count); }
    static void UpdateTask(TaskType kind, int id, int count);
    static void Count(TaskType kind, int id, int count);  ///< now, on whatever map it was done
    /// The server has missed this much of the current task.
    static void MakeUp(int missing);

private:
    static void RequestServerUpdateTask(int count, int before);
};
