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

template <class... Models>
void StartActivities() {
    ((Models::overTimer = TimerMgr::OpenOneTimerWithSecond(3000)), ...);
    (Models::Event_RefreshData(), ...);
}

void MainScreenSteps(benchmark::State& state) {
    static BoardScene scene;
    const UIBase& screen = *UIMgr::ShowUI("MainUI");
    StartActivities<LinkActivityModel, YearAttendanceModel, FireworkActivityModel, MarathonActivityModel>();
    for (int frame = 0; frame < 60; ++frame) RunFrame();
    std::vector<Component*> parts = screen.Object().GetAllBelow<Component>();
    std::erase_if(parts, [](const Component* part) { return !part->IsOn() || !part->Class().hasStep; });

    const std::int64_t before = allocations;
    for (Component* part : parts) part->Step(0);
    const auto allocated = static_cast<double>(allocations - before);
    for (auto _ : state) {
        for (Component* part : parts) part->Step(0);
    }
    state.counters["allocations"] = allocated;
    state.counters["parts"] = static_cast<double>(parts.size());
}
BENCHMARK(MainScreenSteps)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("steps of the main screen in a frame, with its countdowns running", results.Milliseconds("MainScreenSteps"),
            0.1, "ms");
    Promise("their allocations while no shown second changes", results.Counter("MainScreenSteps", "allocations"), 0);
}
