#pragma once

class Component;

/// The lists of components that have a first step, a step or a late step. Other components cost nothing in a frame.
class Steps {
public:
    /// Call this when a component is turned on. Its steps begin in this frame or, if the steps are already running, in
    /// the next.
    static void Join(Component& component);
    /// Drops components that are off, before their memory is freed.
    static void Forget();

    static void RunFirst();
    static void Run();
    static void RunLate();
};
