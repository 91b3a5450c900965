#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/math.h"

enum class NetworkKind : int { None, Carrier, Local };
BOOST_DESCRIBE_ENUM(NetworkKind, None, Carrier, Local)

enum class ScreenOrientation : int { LandscapeLeft, LandscapeRight };
BOOST_DESCRIBE_ENUM(ScreenOrientation, LandscapeLeft, LandscapeRight)

/// The device that the program runs on. On a desktop, the file device.json in the persistent folder can override these
/// values. Tests may change them.
struct Device {
    std::string platform = "Android";  ///< "Android" or "iOS"; on a desktop, the platform to simulate
    std::string model = "Desktop";
    std::string system = "Linux";
    std::string version = "1.0.0";  ///< version of the game
    std::string packageId = "game.merge.client";
    std::string language, country;  ///< such as "en" and "US"; by default those of the user's system
    NetworkKind network = NetworkKind::Local;
    float dpi = 160;
    Padding safeInsets;  ///< pixels at each edge of the screen that a notch or a round corner covers
    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;

    BOOST_DESCRIBE_CLASS(Device, (),
                         (platform, model, system, version, packageId, language, country, network, dpi, safeInsets,
                          orientation),
                         (), ())

    static Device& Get();

    /// Returns the part of the screen without notches and round corners, in pixels.
    static Rect SafeArea();

    /// Returns a random id that stays the same until the preferences are deleted.
    static std::string UniqueId();
    static int ProcessorCount();
    /// Always true, because the program decodes pictures itself.
    static bool SupportsTextureFormat(std::string_view /*name*/) { return true; }
    static void KeepAwake(bool awake);
    /// Ends the program after this frame, like the window's close button.
    static void Quit();
    /// Opens a web address in the system's browser. Returns false if that fails, or for anything but http and https.
    static bool OpenAddress(std::string_view address);
    /// For tests: makes `OpenAddress` pass addresses to `browser` instead of the system's browser.
    static void OpenAddressesWith(std::function<bool(const std::string&)> browser);
    /// Shows a notification on the desktop, if it has a service for them. Does nothing without a visible window.
    static void Notify(const std::string& text);
    /// For tests: makes `Notify` pass texts to `desktop` instead.
    static void NotifyWith(std::function<void(const std::string&)> desktop);
};
