/*
 * Keeps the registered functions sorted by phase and then by order, and calls them in that
 * sequence once per frame.
 */
#include "engine/scene/frame.h"

#include <algorithm>
#include <vector>

#include "engine/base/log.h"

namespace {
struct Entry {
    Phase phase;
    int order;
    void (*run)();
};
std::vector<Entry>& Systems() {
    // Built on first use, because constants in other source files may register before this file's
    // globals are initialized.
    static auto* systems = new std::vector<Entry>;
    return *systems;
}
Phase running = Phase::Show;
}  // namespace

FrameSystem::FrameSystem(Phase phase, void (*run)(), int order) {
    const Entry entry{phase, order, run};
    const auto before = [](const Entry& a, const Entry& b) {
        return a.phase != b.phase ? a.phase < b.phase : a.order < b.order;
    };
    auto& systems = Systems();
    // `upper_bound` puts the entry behind its equals, so functions with the same phase and order
    // run as registered.
    systems.insert(std::upper_bound(systems.begin(), systems.end(), entry, before), entry);
}

void RunFrame() {
    for (const Entry& entry : Systems()) {
        running = entry.phase;
        Guarded(entry.run);
    }
}

Phase RunningPhase() {
    return running;
}
