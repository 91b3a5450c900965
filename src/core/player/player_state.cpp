#include "core/player/player_state.h"

#include <vector>

#include "engine/base/log.h"

namespace {
struct State {
    void* data;
    void (*end)(void* data);
};
constinit std::vector<State> states;
}  // namespace

void EndAtSignOut(void* state, void (*end)(void* state)) {
    states.push_back({state, end});
}

void EndPlayerState() {
    // Copied first: an initial value may create the first variable of another feature.
    for (const auto& [data, end] : std::vector(states)) Guarded([&] { end(data); });
}
