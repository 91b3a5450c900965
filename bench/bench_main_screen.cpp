/*
 * Times frames of the home map alone, and then with the main screen open and four activities
 * counting down, so that the ratio shows what the screen costs. Both benchmarks load the map and
 * let it run before the timing starts. The second one also steps the screen's active components by
 * hand, to count their allocations apart from those of the map.
 */
#include <benchmark/benchmark.h>

#include "../tests/map/board_scene.h"
#include "allocations.h"
#include "core/time/timer_mgr.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/link_activity_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/main/main_ui_ctrl.h"
#include "promises.h"
#include "ui/windows/ui_mgr.h"

namespace {

// The first fold gives each model its timer of 3000 seconds before the second one refreshes any
// model, so a refresh finds all the timers set.
template <class... Models>
void StartActivities() {
    ((Models::overTimer = TimerMgr::OpenOneTimerWithSecond(3000)), ...);
    (Models::Event_RefreshData(), ...);
}

void LoadHomeMap() {
    static BoardScene scene;
    Debug::Enabled = false;
    scene.Load(TestMap::Named("Map_BaseCamp"));
}

void HomeMap(benchmark::State& state) {
    LoadHomeMap();
    BoardScene::Run(60);
    for (auto _ : state) RunFrame();
}
BENCHMARK(HomeMap)->Unit(benchmark::kMillisecond);

void HomeMapWithMainScreen(benchmark::State& state) {
    LoadHomeMap();
    const UIBase& screen = *UIMgr::ShowUI("MainUI");
    StartActivities<LinkActivityModel, YearAttendanceModel, FireworkActivityModel, MarathonActivityModel>();
    BoardScene::Run(60);
    std::vector<Component*> parts = screen.Object().GetAllBelow<Component>();
    std::erase_if(parts, [](const Component* part) { return !part->IsOn() || !part->Class().hasStep; });
    // Without this check, a screen with nothing to step would report 0 allocations, which is just
    // the promised result.
    if (parts.empty()) state.SkipWithError("the main screen has no steps");

    // Counts a single pass over the parts, outside the timed loop, so the counter does not depend
    // on the number of iterations.
    const std::int64_t before = allocations;
    for (Component* part : parts) part->Step(0);
    const auto allocated = static_cast<double>(allocations - before);
    for (auto _ : state) RunFrame();
    state.counters["allocations"] = allocated;
    state.counters["parts"] = static_cast<double>(parts.size());
}
BENCHMARK(HomeMapWithMainScreen)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a frame of the home map with the main screen and its countdowns, against without",
            results.Ratio("HomeMapWithMainScreen", "HomeMap"), 3, "x");
    Promise("allocations of the main screen's steps while no shown second changes",
            results.Counter("HomeMapWithMainScreen", "allocations"), 0);
}
