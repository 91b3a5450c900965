#pragma once

#include "engine/base/clock.h"  // FrameClock

/// The phases of a frame, in order.
enum class Phase : int {
    Input,       ///< read the devices
    Clocks,      ///< advance the clocks
    Queue,       ///< actions that other threads left for the main thread
    Pointers,    ///< input events go to gestures, windows and text inputs
    FirstSteps,  ///< `FirstStep` hooks of new components
    Steps,
    Tasks,   ///< tasks that are due (see task.h)
    Motion,  ///< tweens, skeletons, key-frame clips, particles
    LateSteps,
    Layout,
    Draw,
    EndOfFrame,  ///< tasks that wait for the finished picture
    Destruction,
    Show,  ///< the picture goes to the screen
};

/// Registers a function that runs in every frame. Define a constant in the function's source file:
///     static const FrameSystem tweens{Phase::Motion, &StepTweens};
/// Within a phase, functions with a lower `order` run first.
struct FrameSystem {
    FrameSystem(Phase phase, void (*run)(), int order = 0);
};

/// Runs all phases once.
void RunFrame();
/// Returns the phase that is running; between frames, Phase::Show.
Phase RunningPhase();
