#pragma once

/// What the system tells the program about itself.
class SystemEvents {
public:
    /// The window's close button or Device::Quit; the main loop ends and tells the components.
    static bool WantsToQuit();
    static void Quit();  ///< also from another thread or the handler of a signal
};

/// Takes over what the system has reported since the last frame. The frame does it.
void ReadDevices();
