#include "engine/draw/window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <algorithm>
#include <stdexcept>
#include <vector>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/draw/pixels.h"
#include "engine/scene/frame.h"

namespace {
SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
int width = 1334, height = 750;
int largestHeight = 0;  ///< the height that the window can reach on its display; 0 offscreen and without a window

/// The framebuffer of an offscreen window. It can change its size, which the driver's own framebuffer cannot.
struct OffscreenFrame {
    GLuint frame = 0, colours = 0, depths = 0;

    void Resize() {
        if (!frame) glGenFramebuffers(1, &frame), glGenRenderbuffers(1, &colours), glGenRenderbuffers(1, &depths);
        glBindRenderbuffer(GL_RENDERBUFFER, depths);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, width, height);
        glBindRenderbuffer(GL_RENDERBUFFER, colours);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colours);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depths);
    }
} offscreen;
bool isOffscreen = false;
bool isHidden = false;

/// Keeps freed memory in the program. The software driver allocates and frees some megabytes in each frame, and a frame
/// takes five times as long if the C library returns them to the system each time. Only offscreen: the frames of a
/// window in software take as long without this, and the game uses up to 70 MB less.
void KeepFreedMemory() {
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
#endif
}

/// Undoes a call of `GameWindow::Open` that has failed.
void Close() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    offscreen = {};
    context = nullptr, window = nullptr, isOffscreen = false;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

[[noreturn]] void Fail(const char* what) {
    const std::string reason = SDL_GetError();
    Close();
    throw std::runtime_error(std::string(what) + ": " + reason);
}

/// False if SDL found no display and chose a driver that shows nothing.
bool HasDisplay() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy";
}

/// Tells the desktop the game's name, and how the game uses the mouse and input methods. Call this before SDL starts.
void IntroduceToDesktop(const std::string& title) {
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", title.c_str(), false);
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that activates the window is a tap, too
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");      // input methods show unfinished words themselves
    // By default, SDL asks the desktop to switch off its effects while the window is open.
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
}

/// Returns the place for the window in the desktop's units. If there is too little room for the requested size, the
/// window becomes smaller, in proportion.
SDL_Rect PlaceOnDesktop(const WindowOptions& options) {
    constexpr int kTitleBar = 40;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) {
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height};
    }
    room.h -= kTitleBar;
    const auto scaled = [scale = std::min({1.0, 1.0 * room.w / options.width, 1.0 * room.h / options.height})](
                            int length) { return static_cast<int>(length * scale); };
    const int width = scaled(options.width), height = scaled(options.height);
    return {room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width, height};
}

/// Returns the height in pixels that the window can reach on its display.
int RoomForHeight() {
    int windowHeight = 0;
    SDL_GetWindowSize(window, nullptr, &windowHeight);
    SDL_Rect room;
    if (windowHeight <= 0 || SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return 0;
    return room.h * height / windowHeight;  // both lengths may be in larger units than pixels
}

void SetSize(int newWidth, int newHeight) {
    if (width == newWidth && height == newHeight) return;
    width = newWidth, height = newHeight;
    if (isOffscreen) offscreen.Resize();
    GameWindow::Resized()();
}

const FrameSystem show{Phase::Show, &GameWindow::Show};
}  // namespace

void GameWindow::Open(const WindowOptions& options) {
    if (options.offscreen) {
        // also overrides the variable SDL_VIDEODRIVER, which some desktops set
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        KeepFreedMemory();
    }
    IntroduceToDesktop(options.title);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no display");
    if (!options.offscreen && !HasDisplay()) {
        Close();
        throw std::runtime_error("There is no display");
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const SDL_Rect place = options.offscreen ? SDL_Rect{0, 0, options.width, options.height} : PlaceOnDesktop(options);
    for (const int depth : {24, 0}) {  // the second attempt does without a depth buffer, which is optional
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, depth);
        window = SDL_CreateWindow(options.title.c_str(), place.x, place.y, place.w, place.h,
                                  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window) break;
    }
    if (!window) Fail("No window could be opened");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("There is no driver for OpenGL ES 3.0");
    SDL_GL_SetSwapInterval(0);                   // until the window has the focus
    constexpr GLenum kFramebufferSrgb = 0x8DB9;  // GL_FRAMEBUFFER_SRGB_EXT
    // Some drivers create an sRGB framebuffer although none was requested. It would brighten all colours.
    if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control")) glDisable(kFramebufferSrgb);
    isOffscreen = options.offscreen;
    if (isOffscreen) {
        width = options.width, height = options.height;
        offscreen.Resize();
    } else {
        SizeMayHaveChanged();
        largestHeight = RoomForHeight();
    }
    SDL_StopTextInput();  // otherwise, letters pressed outside a text field would open the input method's window
}

void GameWindow::SetIcon(const Pixels& picture) {
    if (!window || picture.Empty()) return;
    // SDL begins with the top row.
    std::vector<Pixel> rows;
    for (int y = picture.height; y-- > 0;)
        rows.insert(rows.end(), &picture.At(0, y), &picture.At(0, y) + picture.width);
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(rows.data(), picture.width, picture.height, 32,
                                                           picture.width * 4, SDL_PIXELFORMAT_RGBA32);
    if (icon) SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

bool GameWindow::IsOpen() {
    return context != nullptr;
}

bool GameWindow::IsHidden() {
    return isHidden;
}

void GameWindow::SetHidden(bool hidden) {
    isHidden = hidden;
}

int GameWindow::Width() {
    return width;
}

int GameWindow::Height() {
    return height;
}

int GameWindow::LargestHeight() {
    return std::max(height, largestHeight);
}

void GameWindow::Resize(int newWidth, int newHeight) {
    if (window && !isOffscreen) SDL_SetWindowSize(window, newWidth, newHeight);
    SetSize(newWidth, newHeight);
}

Event<void()>& GameWindow::Resized() {
    static auto* resized = new Event<void()>;
    return *resized;
}

void GameWindow::SizeMayHaveChanged() {
    if (!window || isOffscreen) return;
    int newWidth = 0, newHeight = 0;
    SDL_GL_GetDrawableSize(window, &newWidth, &newHeight);
    if (newWidth > 0 && newHeight > 0) SetSize(newWidth, newHeight);  // 0 while minimised
}

unsigned GameWindow::Frame() {
    return offscreen.frame;
}

void GameWindow::Show() {
    if (!context || IsHidden()) return;
    if (isOffscreen) {
        glFlush();
    } else {
        SDL_GL_SwapWindow(window);
    }
}

SDL_Window* GameWindow::Handle() {
    return window;
}
