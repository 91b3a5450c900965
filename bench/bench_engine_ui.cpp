/*
 * Builds one scene of ten windows with a hundred icon buttons each, then times the engine's work
 * on it when nothing changes, when a part changes, when a point is searched and when one grid is
 * laid out again. The scene is built on first use and shared, so a change made by one benchmark
 * remains for those that run later. The frame benchmarks run a few unmeasured frames first and
 * report allocations next to the time.
 */
#include <benchmark/benchmark.h>

#include <cmath>

#include "allocations.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/rectangle.h"
#include "promises.h"

namespace {
/// Ten open windows, each with a grid of a hundred buttons with icons.
struct Windows {
    // Filled window by window, so icon `k` of window `i` is at `i * 100 + k`, and 500 to 599 all
    // belong to the sixth window. `groups` has one entry per window in the same order.
    std::vector<SceneObject*> icons;
    std::vector<AlphaGroup*> groups;

    Windows() {
        SceneObject& root = SceneObject::Create("windows");
        root.SetOrigin({20000, 0});
        SceneObject::Create("camera", &root).Add<Camera>().Object().SetLocalPosition({0, 0, -10});
        for (int i = 0; i < 10; ++i) {
            SceneObject& window = SceneObject::Create("window", &root);
            window.Add<Canvas>().SetSorting(0, i);
            SceneObject& grid = SceneObject::Create("grid", &window);
            grid.GetRectangle()->SetSize({1000, 700});
            grid.Add<AutoLayout>().SetKind(LayoutKind::Grid);
            groups.push_back(&grid.Add<AlphaGroup>());
            for (int k = 0; k < 100; ++k) {
                SceneObject& button = SceneObject::Create("button", &grid);
                button.Add<Image>();
                button.Add<Button>();
                icons.push_back(&SceneObject::Create("icon", &button));
                icons.back()->Add<Image>();
            }
        }
        // Runs the first frame and the first drawing of the new scene here, so that no timed loop
        // has to include them.
        RunFrame();
        Renderer::Update();
    }
};
Windows& Shared() {
    static auto* windows = new Windows;
    return *windows;
}

template <class Change>
void Frames(benchmark::State& state, Change change) {
    Shared();
    float value = 0;
    // Applies the change in three frames before counting, so that memory which is allocated once
    // and then reused does not show up in the counter.
    for (int i = 0; i < 3; ++i) {
        change(value += 0.001f);
        RunFrame();
        Renderer::Update();
    }
    const std::int64_t before = allocations;
    for (auto _ : state) {
        change(value += 0.001f);
        RunFrame();
        Renderer::Update();
    }
    // This is the sum over all measured frames, not an average, so a single allocating frame is
    // enough to make it differ from 0.
    state.counters["allocations"] = static_cast<double>(allocations - before);
}

void IdleWindows(benchmark::State& state) {
    Frames(state, [](float) {});
}
BENCHMARK(IdleWindows);

void OneWindowFades(benchmark::State& state) {
    // Keeps only the fraction, so the alpha climbs from 0 towards 1 and starts again: 1.25 becomes
    // 0.25.
    Frames(state, [](float value) { Shared().groups[5]->SetAlpha(value - std::floor(value)); });
}
BENCHMARK(OneWindowFades);

void HundredIconsMove(benchmark::State& state) {
    Frames(state, [](float value) {
        for (int i = 0; i < 100; ++i) Shared().icons[500 + i]->SetLocalX(value);
    });
}
BENCHMARK(HundredIconsMove);

void PointerSearchesAllWindows(benchmark::State& state) {
    Shared();
    for (auto _ : state) benchmark::DoNotOptimize(FirstWindowHit({3, 3}).object);
}
BENCHMARK(PointerSearchesAllWindows);

void OneWindowIsLaidOut(benchmark::State& state) {
    Shared();
    auto& layout = *Shared().groups[0]->Object().Get<AutoLayout>();
    float value = 0;
    for (auto _ : state) {
        // Alternates between 1 and 0, so each pass sets a spacing that differs from the one before
        // and gives the layout something to do.
        layout.SetSpacing({value = 1 - value, 0});
        Rectangle::SettleAll();
    }
}
BENCHMARK(OneWindowIsLaidOut);
}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("allocations of frames with ten idle windows", results.Counter("IdleWindows", "allocations"), 0);
    Figure("a frame in which one of them fades", results.Milliseconds("OneWindowFades"), "ms");
    Figure("a frame in which a hundred icons move", results.Milliseconds("HundredIconsMove"), "ms");
    Figure("finding what a finger touches", results.Milliseconds("PointerSearchesAllWindows"), "ms");
    Figure("a new layout of one window", results.Milliseconds("OneWindowIsLaidOut"), "ms");
}
