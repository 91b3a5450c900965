#pragma once

class Component;

/// Calls the `FirstStep`, `Step` and `LateStep` hooks of all components that override them. Other components cost
/// nothing in a frame.
class Steps {
public:
    /// Call this when a component is turned on. Its hooks run from this frame on or, if this frame's steps have already
    /// begun, from the next.
    static void Join(Component& component);
    /// Drops the pointers to components that are off. Call this before deleting components.
    static void Forget();

    static void RunFirst();
    static void Run();
    static void RunLate();
};
