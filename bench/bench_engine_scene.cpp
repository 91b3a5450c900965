/*
 * Measures basic costs of the scene: calling the handlers of an event, cloning a template, and
 * running frames in which nothing changes. Events and clones are compared with code made of
 * standard containers. The benchmarks of unchanged frames read the allocation counter of their
 * thread before and after the loop, so work on other threads does not count. main looks up each
 * result by function name and argument, as in ObjectsByHand/10.
 */
#include <benchmark/benchmark.h>

#include "allocations.h"
#include "engine/base/event.h"
#include "engine/draw/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "promises.h"

namespace {
// Gives the handlers an effect that the compiler cannot drop, since the loops pass it to
// DoNotOptimize.
int sum = 0;

class Listener : public Component {
public:
    void Hear(int value) { sum += value; }
};

/// A component with the typical fields of a board object.
class Item : public Component {
public:
    void Created() override { ++sum; }

    Ref<SceneObject> shadow;
    Ref<Item> neighbour;
    std::string label = "apple";
    int level = 1, price = 2;
    float size = 3;

    // Code that walks the description sees only the fields listed here, so a new field has to be
    // added to the list as well.
    BOOST_DESCRIBE_CLASS(Item, (Component), (shadow, neighbour, label, level, price, size), (), ())
};

/// A scene object built by hand, without the engine: its name, position, components and children.
struct PlainObject {
    std::string name;
    // Does not own the parent. Ownership runs downwards, through the children.
    PlainObject* parent = nullptr;
    Vec3 position, angles, scale{1, 1, 1};
    Affine placement;
    std::vector<std::unique_ptr<PlainObject>> children;
    std::vector<std::unique_ptr<Component>> components;
};

constexpr int kObjects = 10;
constexpr int kComponents = 10;
constexpr int kInstances = 1000;

/// Makes the allocator merge the blocks that were freed. Call this while the timing is paused, because otherwise the
/// next large allocation pays for it.
void MergeFreedMemory() {
    // Calls the two functions directly, because a compiler may remove a new expression together
    // with its delete. The size stays below the 128 KiB from which glibc by default maps memory
    // separately, so the block comes from the heap.
    operator delete(operator new(100'000));
}
}  // namespace

template class RegisterClass<Item>;

// --- an event with 10 handlers

static void TenFunctions(benchmark::State& state) {
    Listener listener;
    std::vector<std::function<void(int)>> functions;
    // Each handler is called through a std::function, so the baseline also pays for an indirect
    // call.
    for (int i = 0; i < 10; ++i) functions.emplace_back([&listener](int value) { listener.Hear(value); });
    for (auto _ : state) {
        for (const auto& function : functions) function(1);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(TenFunctions);

static void EventWithTenHandlers(benchmark::State& state) {
    Listener listener;
    Event<void(int)> event;
    for (int i = 0; i < 10; ++i) event.Add(&listener, &Listener::Hear);
    for (auto _ : state) {
        event(1);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(EventWithTenHandlers);

// --- copies of objects with many components

static void ObjectsByHand(benchmark::State& state) {
    for (auto _ : state) {
        std::vector<std::unique_ptr<PlainObject>> all;
        for (int instance = 0; instance < kInstances; ++instance) {
            PlainObject* parent = nullptr;
            for (int i = 0; i < kObjects; ++i) {
                auto object = std::make_unique<PlainObject>();
                object->name = "object";
                for (int c = 0; c < state.range(0); ++c) object->components.push_back(std::make_unique<Item>());
                object->parent = parent;
                // The first object of an instance has no parent and goes into the list of roots.
                // The other nine become its children, which gives the same shape as the template
                // below.
                auto& owner = parent ? parent->children : all;
                // Must come after the owner is chosen, or the root would become its own child, and
                // before the move, which empties the pointer.
                if (!parent) parent = object.get();
                owner.push_back(std::move(object));
            }
        }
        // Destroying the objects is not part of the comparison, so it happens while the clock
        // stands still.
        state.PauseTiming();
        all.clear();
        MergeFreedMemory();
        state.ResumeTiming();
    }
}
BENCHMARK(ObjectsByHand)->Arg(1)->Arg(kComponents)->Unit(benchmark::kMillisecond);

static void ObjectsFromTemplate(benchmark::State& state) {
    SceneObject& made = SceneObject::CreateTemplate("object");
    for (int i = 0; i < kObjects; ++i) {
        // The template itself is the first of the ten objects, and the other nine are its
        // children.
        SceneObject& object = i == 0 ? made : SceneObject::Create("object", &made);
        // Each component refers to the root of the template, so with ten components a clone has
        // 100 references to deal with.
        for (int c = 0; c < state.range(0); ++c) object.Add<Item>().shadow = &made;
    }
    for (auto _ : state) {
        SceneObject& parent = SceneObject::Create("parent");
        for (int instance = 0; instance < kInstances; ++instance) made.Clone(&parent);
        state.PauseTiming();
        parent.Destroy();
        // Runs a frame while the timing is paused, so the removal of the 10,000 copies is neither
        // measured nor left to the next iteration.
        RunFrame();
        MergeFreedMemory();
        state.ResumeTiming();
    }
}
BENCHMARK(ObjectsFromTemplate)->Arg(1)->Arg(kComponents)->Unit(benchmark::kMillisecond);

// --- a frame without changes

static void UnchangedFrame(benchmark::State& state) {
    SceneObject& parent = SceneObject::Create("parent");
    for (int i = 0; i < state.range(0); ++i) SceneObject::Create("object", &parent).Add<Item>();
    // Lets new objects settle and buffers reach their size, so that the count below starts from a
    // steady state.
    for (int i = 0; i < 10; ++i) RunFrame();
    const std::int64_t before = allocations;
    for (auto _ : state) RunFrame();
    // This is the sum over all iterations and not an average, so the limit of 0 in main fails if
    // even one frame allocates.
    state.counters["allocations"] = static_cast<double>(allocations - before);
    // Removes the objects, so that they do not take part in the frames of later benchmarks.
    parent.Destroy();
    RunFrame();
}
BENCHMARK(UnchangedFrame)->Arg(0)->Arg(10'000);

/// Measures frames in which 1,000 sprites, 1,000 images and a text stay unchanged.
static void UnchangedPicture(benchmark::State& state) {
    // The library may call this function several times, but the window is opened only once.
    if (!GameWindow::IsOpen()) GameWindow::Open({.width = 200, .height = 100, .offscreen = true, .title = "benchmark"});
    SceneObject::Create("camera").Add<Camera>();
    SceneObject& canvas = SceneObject::Create("canvas");
    canvas.Add<Rectangle>();
    canvas.Add<Canvas>();
    const auto picture = std::make_shared<Picture>(Pixels(1, 1, {255, 255, 255, 255}));
    for (int i = 0; i < 1000; ++i) {
        SceneObject::Create("sprite").Add<Sprite>().SetPicture(picture);
        SceneObject::Create("image", &canvas).Add<Image>();
    }
    SceneObject::Create("label", &canvas).Add<Label>().SetText("unchanged");
    for (int i = 0; i < 10; ++i) RunFrame();
    const std::int64_t before = allocations;
    for (auto _ : state) RunFrame();
    state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK(UnchangedPicture)->Unit(benchmark::kMicrosecond);

int main(int count, char** words) {
    const Results results(count, words);
    Promise("an event with 10 handlers, against 10 plain calls", results.Ratio("EventWithTenHandlers", "TenFunctions"),
            3, "x");
    Promise("1,000 copies of a template of 10 objects, against making them by hand",
            results.Ratio("ObjectsFromTemplate/10", "ObjectsByHand/10"), 3, "x");
    Promise("allocations of frames with 10,000 objects that do not change",
            results.Counter("UnchangedFrame/10000", "allocations"), 0);
    Promise("allocations of frames that draw an unchanged board and window",
            results.Counter("UnchangedPicture", "allocations"), 0);
}
