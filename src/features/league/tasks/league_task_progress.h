#pragma once

enum class TaskType : int;

/// The one place where the game tells the alliance's activity what the player has done.
class LeagueTaskProgress {
public:
    /// What does not count for the current task is dropped.
    static void UpdateTask(TaskType kind, int count) { UpdateTask(kind, 0, count); }
    static void UpdateTask(TaskType kind, int id, int count);
    /// The current task stands at this count, of which the server has missed a part.
    static void MakeUp(int count);

private:
    static void RequestServerUpdateTask(int count);
};
