#pragma once

#include <cstdint>
#include <string>

#include "engine/base/event.h"
#include "engine/base/math.h"

struct Pixels;
struct SDL_Window;

struct WindowOptions {
    int width = 1334;
    int height = 750;
    /// True to draw into memory, in software, without a display.
    bool offscreen = false;
    std::string title;
};

/// The program's only window, with its OpenGL context. The game also runs without a window; it then draws nothing and
/// assumes a default size.
class GameWindow {
public:
    /// Throws std::runtime_error with the reason when there is no display or no graphics driver.
    static void Open(const WindowOptions& options);
    static void SetIcon(const Pixels& picture);
    static bool IsOpen();
    /// True while the window is minimised or hidden; nothing is drawn then. The code that handles the window's events
    /// sets this.
    static bool IsHidden();
    static void SetHidden(bool hidden);

    /// Size of the window's content in pixels.
    static int Width();
    static int Height();
    static Vec2 Size() { return {static_cast<float>(Width()), static_cast<float>(Height())}; }
    /// Returns the height that the window can reach on its display. Offscreen and without a window, returns Height().
    static int LargestHeight();
    /// Resizes the window. Without a window, only changes the size that Width and Height return.
    static void Resize(int width, int height);
    static Event<void()>& Resized();
    /// Updates Width and Height from the window; called when the system reports that the window's size has changed.
    static void SizeMayHaveChanged();

    /// Puts the finished picture on the screen.
    static void Show();
    static SDL_Window* Handle();
    /// OpenGL name of the framebuffer to draw into; 0 is the window's own.
    static unsigned Frame();
};
