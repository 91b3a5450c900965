#pragma once

enum class TaskType : int;

/// Tells the alliance's activity what the player has done. All features report through this class.
class LeagueTaskProgress {
public:
    /// Adds to the progress of the current task if the player's action counts for it.
    static void UpdateTask(TaskType kind, int count) { UpdateTask(kind, 0, count); }
    static void UpdateTask(TaskType kind, int id, int count);
    /// Like `UpdateTask`, but works on any map, and does not wait for the activity's data.
    static void Count(TaskType kind, int id, int count);
    /// Adds missing progress to the current task, and reports it again. Call this if the first report was lost.
    static void MakeUp(int missing);

private:
    static void RequestServerUpdateTask(int count, int before);
};
