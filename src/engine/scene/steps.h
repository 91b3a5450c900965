#pragma once

class Component;

/// The lists of components that have a first step, a step or a late step. Nobody else costs a frame anything.
class Steps {
public:
    /// The component was turned on: it takes part from the next frame on.
    static void Join(Component& component);
    /// Drops whatever is off, before memory is given back.
    static void Forget();

    static void RunFirst();
    static void Run();
    static void RunLate();
};
