#pragma once

#include "engine/base/event.h"

/// What the system tells the program about itself.
class SystemEvents {
public:
    /// True when the window was minimised or hidden, false when it is back. Active components hear it, too.
    static Event<void(bool)>& Paused();
    /// The window's close button or Device::Quit; the main loop ends and tells the components.
    static bool WantsToQuit();
};

/// Takes over what the system has reported since the last frame. The frame does it.
void ReadDevices();
