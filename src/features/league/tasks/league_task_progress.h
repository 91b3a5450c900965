#pragma once

#include "net/unanswered/counted_progress.h"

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
    /// Returns the current task, unless it is complete or the deed does not count for it.
    static std::vector<CountedProgress::Goal> FindTask(const CountedProgress::Deed* deed);

private:
    static void RequestServerUpdateTask(int count, int before);
};
