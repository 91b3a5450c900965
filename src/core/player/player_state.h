#pragma once

/// Calls `end(state)` at each sign-out.
void EndAtSignOut(void* state, void (*end)(void* state));

/// Creates a variable for data of the signed-in player. At each sign-out, it gets its initial value again, so that the
/// next player does not see the data. The initial value is that of `T()`, or -1 for `PlayerState<int, -1>()`.
///     static inline auto& unReadMailCount = PlayerState<int>();
template <class T, auto... kInitial>
T& PlayerState() {
    T& state = *new T(kInitial...);
    EndAtSignOut(&state, [](void* ended) { *static_cast<T*>(ended) = T(kInitial...); });
    return state;
}

/// Gives all these variables their initial values again. `FeatureReset` calls this first at a sign-out.
void EndPlayerState();
