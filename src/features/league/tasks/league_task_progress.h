#pragma once

enum class TaskType : int;

/// Tells the alliance's activity what the player has done. All features report through this class.
class LeagueTaskProgress {
public:
    /// Ignores everything that does not count for the current task.
    static void UpdateTask(TaskType kind, int count) { UpdateTask(kind, 0, count); }
    static void UpdateTask(TaskType kind, int id, int count);
    /// Does the same on any map, and without waiting for the activity's data.
    static void Count(TaskType kind, int id, int count);
    /// Adds missing progress, of which the server has not heard, to the current task, and reports it again.
    static void MakeUp(int missing);

private:
    static void RequestServerUpdateTask(int count, int before);
};
