#include <benchmark/benchmark.h>

#include "../tests/map/board_scene.h"
#include "core/time/timer_mgr.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/link_activity_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/main/main_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

// With every countdown running, the steps of the main screen and of all its parts take under 0.1 ms a frame, and a
// frame in which no shown second changes allocates nothing.

static thread_local std::int64_t allocations = 0;
void* operator new(std::size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    ++allocations;
    return memory;
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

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

BENCHMARK_MAIN();
