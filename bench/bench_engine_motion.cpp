/*
 * Measures 10,000 running tweens against a flat loop with the same eases, length and time step,
 * and the animation of 300 skeletons. FlatLoop serves two baselines that differ only in where they
 * store a result, in an array or in scene objects, which shows the share of SetLocalPosition.
 * Tweens outlive the function that starts them, so each tween benchmark ends with KillAllTweens.
 */
#include <benchmark/benchmark.h>

#include "engine/base/files.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "promises.h"

namespace {

constexpr int kCount = 10'000;
constexpr float kFrame = 1.0f / 60;
/// Length of all movements in seconds: long enough for the measurement, and short enough to change every position in
/// each frame.
constexpr float kLength = 1000;

Ease EaseOf(int index) {
    // A quarter of the indices get InOutSine and the others OutQuad. The loop and the tweens both
    // use this mix, so they compute the same curves.
    return index % 4 == 0 ? Ease::InOutSine : Ease::OutQuad;
}

struct Way {
    float elapsed = 0, length = kLength;
    Ease ease;
    Vec3 from, to;
};

// The type of store is a template parameter, so the compiler can inline the call and the baseline
// pays nothing for it.
template <class Store>
void FlatLoop(benchmark::State& state, Store store) {
    std::vector<Way> ways(kCount);
    for (int i = 0; i < kCount; ++i) ways[i] = {0, kLength, EaseOf(i), {}, {1, 2, 3}};
    for (auto _ : state) {
        for (int i = 0; i < kCount; ++i) {
            Way& way = ways[i];
            way.elapsed += kFrame;
            // Each iteration adds 1/60 of a second, so the fraction reaches 1 only after about
            // 60,000 iterations.
            store(i, Lerp(way.from, way.to, EaseAt(way.ease, way.elapsed / way.length)));
        }
        benchmark::ClobberMemory();
    }
}

void FlatLoopIntoArray(benchmark::State& state) {
    std::vector<Vec3> places(kCount);
    FlatLoop(state, [&](int i, Vec3 place) { places[i] = place; });
    benchmark::DoNotOptimize(places.data());
}
BENCHMARK(FlatLoopIntoArray);

void FlatLoopIntoObjects(benchmark::State& state) {
    std::vector<SceneObject*> objects(kCount);
    for (auto& object : objects) object = &SceneObject::Create("object");
    FlatLoop(state, [&](int i, Vec3 place) { objects[i]->SetLocalPosition(place); });
}
BENCHMARK(FlatLoopIntoObjects);

void Tweens(benchmark::State& state) {
    for (int i = 0; i < kCount; ++i) {
        TweenLocalPosition(SceneObject::Create("object"), {1, 2, 3}, kLength).SetEase(EaseOf(i));
    }
    for (auto _ : state) StepTweens(kFrame, kFrame);
    KillAllTweens();
}
BENCHMARK(Tweens);

void TweensOfFreeValues(benchmark::State& state) {
    std::vector<float> values(kCount);
    for (int i = 0; i < kCount; ++i) {
        TweenValue(0.0f, 1.0f, kLength, [&values, i](float value) { values[i] = value; }).SetEase(EaseOf(i));
    }
    for (auto _ : state) StepTweens(kFrame, kFrame);
    // The callbacks refer to the local vector. The tweens are therefore killed, and one more step
    // runs, while it still exists.
    KillAllTweens();
    StepTweens(kFrame, kFrame);
}
BENCHMARK(TweensOfFreeValues);

// Animates 300 walking creatures, and computes their triangles.
void Skeletons(benchmark::State& state) {
    Folders::content = SOURCE_DIR "/content";
    const auto plan = LoadResource<SkeletonPlan>("spirit");
    std::vector<Skeleton*> all(300);
    for (Skeleton*& skeleton : all) {
        skeleton = &SceneObject::Create("creature").Add<Skeleton>();
        skeleton->SetPlan(plan);
        skeleton->Play(0, "walk", true);
    }
    Geometry out;
    for (auto _ : state) {
        // Without this, the triangles of all earlier frames would stay and the geometry would grow
        // with each iteration.
        out.Clear();
        for (Skeleton* skeleton : all) {
            skeleton->Advance(kFrame);
            skeleton->Build(out, {});
        }
    }
}
BENCHMARK(Skeletons);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("10,000 running tweens, against a flat loop that computes and stores the same",
            results.Ratio("Tweens", "FlatLoopIntoArray"), 4, "x");
    // There is no simple loop to compare with, so this is reported without a limit.
    Figure("300 creatures walk, with their triangles", results.Milliseconds("Skeletons"), "ms");
}
