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

/// The program's one window with its drawing context. Without a window everything but drawing works, and the size
/// is the standard one.
class GameWindow {
public:
    /// Throws std::runtime_error with the reason when there is no display or no graphics driver.
    static void Open(const WindowOptions& options);
    static void Close();  ///< for good: pictures are lost with it
    static bool IsOpen();
    /// Nothing is drawn while the window is minimised; the reader of the desktop's events says when it is.
    static bool IsHidden();
    static void SetHidden(bool hidden);

    /// Size of the picture in pixels.
    static int Width();
    static int Height();
    static Vec2 Size() { return {static_cast<float>(Width()), static_cast<float>(Height())}; }
    /// Also changes the assumed size while no window is open.
    static void Resize(int width, int height);
    static Event<void()>& Resized();
    /// Asks the desktop for the size anew; the reader of its events calls this.
    static void SizeMayHaveChanged();

    /// Puts the finished picture on the screen.
    static void Show();
    static SDL_Window* Handle();
    /// The framebuffer that holds the picture.
    static unsigned Frame();
};
