/*
 * Measures how long the player is away from three maps, with one table row for each. A row's
 * stopwatch holds the time since the last save, and a static total holds the whole seconds before
 * that. `StartCountingExitTime` loads the totals, `Step` compares the game state with each row and
 * moves watch time into the totals, and the `Enter` functions clear them.
 */
#include "storage/map_object_timer_control.h"

#include <string>
#include <utility>

#include "core/app/global_variable.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "storage/player_profile.h"

template class RegisterClass<MapObjectTimerControl>;

constinit int MapObjectTimerControl::baseCampExitTime = 0;
constinit int MapObjectTimerControl::anniversaryExitTime = 0;
constinit int MapObjectTimerControl::mountainsSeasExitTime = 0;

namespace {

using enum GameState;

struct Absence {
    GameState map;
    int& seconds;
    void (*save)(int seconds);
    int (*load)();
    std::string_view label;
    Stopwatch watch{};

    bool IsOver() const { return GlobalVariable::GetGameState() == map; }
    // Drops the part below a second, so 60,950 ms adds 60. The caller must then reset or restart
    // the watch, or the same time is added twice.
    void Add() { seconds += static_cast<int>(watch.Milliseconds() / 1000); }
    void AddAndSave() {
        Add();
        save(seconds);
        watch.Restart();
    }
    void End() {
        watch.Reset();
        // Writes to the profile only if there was a total to clear.
        if (std::exchange(seconds, 0) != 0) save(0);
    }
};
// The `Enter` functions use fixed indexes, so the order of these rows must not change.
Absence absences[] = {
    {MainSceneMode, MapObjectTimerControl::baseCampExitTime, PlayerProfile::SaveBaseCampExitTime,
     PlayerProfile::LoadBaseCampExitTime, "大本营外累计时间："},
    {AnniversaryScene, MapObjectTimerControl::anniversaryExitTime, PlayerProfile::SaveAnniversaryExitTime,
     PlayerProfile::LoadAnniversaryExitTime, "周年庆外累计时间："},
    {MountainsSeas, MapObjectTimerControl::mountainsSeasExitTime, PlayerProfile::SaveMountainsSeasExitTime,
     PlayerProfile::LoadMountainsSeasExitTime, "山海经外累计时间："},
};

}  // namespace

void MapObjectTimerControl::StartCountingExitTime() {
    for (Absence& absence : absences) {
        absence.seconds = absence.load();
        absence.watch.Restart();
    }
}

void MapObjectTimerControl::StopCountingExitTime() {
    for (Absence& absence : absences) {
        if (!absence.IsOver()) absence.AddAndSave();
    }
}

void MapObjectTimerControl::EnterBaseCamp() {
    absences[0].End();
}
void MapObjectTimerControl::EnterAnniversary() {
    absences[1].End();
}
void MapObjectTimerControl::EntermountainsSeas() {
    absences[2].End();
}

void MapObjectTimerControl::Step(float) {
    static constexpr int kSaveInterval = 60'000;
    if (GlobalVariable::GetGameState() == LoginModel) return;
    for (Absence& absence : absences) {
        if (!absence.IsOver()) {
            if (absence.watch.Milliseconds() >= kSaveInterval && absence.watch.IsRunning()) absence.AddAndSave();
            // The first step after the player leaves the map starts the watch here.
            absence.watch.Start();
        } else if (absence.watch.IsRunning()) {
            absence.Add();  // add the time since the last save
            // Keeps this branch from running again on the next step. The total stays until an
            // `Enter` function clears it.
            absence.watch.Reset();
            Debug::Log("", "MapObjecTimerControl", std::string(absence.label) + std::to_string(absence.seconds));
        }
    }
}
