/*
 * Keeps one sorted list for each of three hooks and runs them from the frame systems at the
 * bottom. Turning a component on queues it in the lists of the hooks it overrides, and the run
 * functions merge the queues in at fixed points. Turning it off removes nothing at once: stale
 * entries are skipped and dropped in the next pass.
 */
#include "engine/scene/steps.h"

#include <algorithm>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/frame.h"

// New entries wait in `joining` and leave `entries` alone, so a hook may turn on components while
// `ForEach` walks the list.
class StepList {
public:
    void Add(Component& component) { joining.push_back({&component, component.turn}); }

    void TakeJoining() {
        if (joining.empty()) return;
        std::sort(joining.begin(), joining.end(), Before);
        // An index and not an iterator, because the insert may reallocate.
        const auto middle = static_cast<std::ptrdiff_t>(entries.size());
        entries.insert(entries.end(), joining.begin(), joining.end());
        std::inplace_merge(entries.begin(), entries.begin() + middle, entries.end(), Before);
        joining.clear();
    }

    /// Calls the hook of each component that is still on, and removes the others.
    template <class Hook>
    void ForEach(Hook hook) {
        // Compacts the list during the calls: if B is off in A, B, C, then C moves to index 1 and
        // the size becomes 2. Each check comes right before the hook, so a component that an
        // earlier hook turned off is skipped.
        std::size_t kept = 0;
        for (std::size_t i = 0; i < entries.size(); ++i) {
            const Entry entry = entries[i];
            if (!entry.IsOn()) continue;
            entries[kept++] = entry;
            Guarded([&] { hook(*entry.component); }, entry.component);
        }
        entries.resize(kept);
    }

    // Reads every component through its pointer, so they must all still exist.
    void Forget() {
        const auto isOff = [](const Entry& entry) { return !entry.IsOn(); };
        std::erase_if(entries, isOff);
        std::erase_if(joining, isOff);
    }
    void Clear() { entries.clear(); }
    bool HasJoining() const { return !joining.empty(); }

private:
    struct Entry {
        Component* component = nullptr;
        std::uint32_t turn = 0;
        // A component that is turned off and on again gets a new turn, say 6 after 5. The old
        // entry then no longer matches, and the hook doesn't run twice in a pass.
        bool IsOn() const { return component->on && component->turn == turn; }
    };
    static bool Before(const Entry& a, const Entry& b) {
        const int orderA = a.component->info->order, orderB = b.component->info->order;
        return orderA != orderB ? orderA < orderB : a.component->serial < b.component->serial;
    }

    std::vector<Entry> entries, joining;
};

namespace {
struct Lists {
    StepList first, step, late;
};
Lists& AllLists() {
    static auto* lists = new Lists;
    return *lists;
}
}  // namespace

void Steps::Join(Component& component) {
    static std::uint32_t turns = 0;
    component.turn = ++turns;
    const ClassInfo& info = *component.info;
    if (info.hasFirstStep && !component.started) AllLists().first.Add(component);
    if (info.hasStep) AllLists().step.Add(component);
    if (info.hasLateStep) AllLists().late.Add(component);
}

void Steps::Forget() {
    AllLists().first.Forget();
    AllLists().step.Forget();
    AllLists().late.Forget();
}

void Steps::RunFirst() {
    StepList& first = AllLists().first;
    // repeated, because a first step may turn on further components
    while (first.HasJoining()) {
        first.TakeJoining();
        first.ForEach([](Component& component) {
            // Set before the call, so that a component which turns itself off and on in
            // `FirstStep` isn't queued for it again.
            component.started = true;
            component.FirstStep();
        });
        first.Clear();
    }
}

void Steps::Run() {
    AllLists().step.TakeJoining();
    // Take new components here and not in RunLate, so that a component's first Step comes before its first LateStep.
    AllLists().late.TakeJoining();
    const float seconds = FrameClock::Seconds();
    AllLists().step.ForEach([&](Component& component) { component.Step(seconds); });
}

void Steps::RunLate() {
    const float seconds = FrameClock::Seconds();
    AllLists().late.ForEach([&](Component& component) { component.LateStep(seconds); });
}

namespace {
const FrameSystem firstSteps{Phase::FirstSteps, &Steps::RunFirst};
const FrameSystem steps{Phase::Steps, &Steps::Run};
const FrameSystem lateSteps{Phase::LateSteps, &Steps::RunLate};
}  // namespace
