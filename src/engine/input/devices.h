#pragma once

/// Tells the main loop when to quit.
class SystemEvents {
public:
    /// True after a click on the window's close button or a call of `Quit`.
    static bool WantsToQuit();
    static void Quit();  ///< may be called from any thread and from signal handlers
};

/// Reads the input events since the last frame from the system. Called once a frame.
void ReadDevices();
