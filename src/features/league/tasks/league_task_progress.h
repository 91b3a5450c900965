#pragma once

class MapObject;
enum class TaskType : int;
struct Merged;

/// Counts the player's actions for the current task of the alliance's activity, and reports the progress to the server.
/// Features call this class whenever the player does something that a task may count.
class LeagueTaskProgress {
public:
    /// Updates the progress of the current task if the player's action counts for it.
    static void UpdateTask(TaskType kind, int count) { UpdateTask(kind, 0, count); }
    static void UpdateTask(TaskType kind, int id, int count);
    static void HearOfMerge(const Merged& merge);
    static void HearOfHarvest(const MapObject& target);
    static void HearOfWeather(int propId);
    /// Like `UpdateTask`, but counts the action at once, on any map and even while the activity's data is loading.
    static void Count(TaskType kind, int id, int count);
    /// Adds missing progress to the current task, and reports it again. Call this if the first report was lost.
    static void MakeUp(int missing);

private:
    static void RequestServerUpdateTask(int count, int before);
};
