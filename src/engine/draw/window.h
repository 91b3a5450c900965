#pragma once

#include <cstdint>
#include <string>

#include "engine/base/event.h"
#include "engine/base/math.h"

struct SDL_Window;

struct WindowOptions {
    int width = 1334;
    int height = 750;
    /// Draws into memory, in software, without a display.
    bool offscreen = false;
    std::string title;
};

/// The program's only window, with its drawing context. Without a window everything but drawing works, and the size is
/// the default one.
class GameWindow {
public:
    /// Throws std::runtime_error with the reason when there is no display or no graphics driver.
    static void Open(const WindowOptions& options);
    static void Close();  ///< call this only at the end: all pictures are lost with the window
    static bool IsOpen();
    /// True while the window is minimised and nothing is drawn. The code that reads the desktop's events sets this.
    static bool IsHidden();
    static void SetHidden(bool hidden);

    /// Size of the picture in pixels.
    static int Width();
    static int Height();
    static Vec2 Size() { return {static_cast<float>(Width()), static_cast<float>(Height())}; }
    /// Without a window, this changes the size that Width and Height return.
    static void Resize(int width, int height);
    static Event<void()>& Resized();
    /// Reads the size from the desktop again; called when the desktop reports a change.
    static void SizeMayHaveChanged();

    /// Puts the finished picture on the screen.
    static void Show();
    static SDL_Window* Handle();
    /// The framebuffer to draw into.
    static unsigned Frame();
};
