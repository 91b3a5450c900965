#pragma once

/// What a task of the event asks for.
enum class Qitianle_TaskType : int {
    Online10Min = 13,
};

/// The seven-day event.
class QitianleModel {
public:
    /// A task waits for the player to stay online.
    static constinit bool startStatisticsTime;
    static void UpdateTaskProGress(Qitianle_TaskType type, int value, int targetId);
};
