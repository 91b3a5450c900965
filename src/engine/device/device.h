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

/// What the program runs on. On a desktop these are settings, from the file device.json in the persistent folder; tests
/// change them at will.
struct Device {
    std::string platform = "Android";  ///< every question about the platform reads this
    std::string model = "Desktop";
    std::string system = "Linux";
    std::string version = "1.0.0";  ///< of the application
    std::string packageId = "game.merge.client";
    std::string language, country;  ///< "en", "US"; by default what the user's system prefers
    NetworkKind network = NetworkKind::Local;
    float dpi = 160;
    Padding safeInsets;  ///< pixels at the screen's edges that a notch or a round corner takes
    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;

    BOOST_DESCRIBE_CLASS(Device, (),
                         (platform, model, system, version, packageId, language, country, network, dpi, safeInsets,
                          orientation),
                         (), ())

    static Device& Get();

    /// In pixels; the part of the screen that nothing covers.
    static Rect SafeArea();

    /// Stays the same as long as the preferences live.
    static std::string UniqueId();
    static int ProcessorCount();
    /// Pictures are unpacked by the program itself, so every format will do.
    static bool SupportsTextureFormat(std::string_view /*name*/) { return true; }
    static void KeepAwake(bool awake);
    /// Ends the program after this frame, as the window's close button does.
    static void Quit();
    /// Hands a web address to the system's browser. False for anything else than http and https.
    static bool OpenAddress(std::string_view address);
    /// For tests: what gets the addresses in place of the browser.
    static void OpenAddressesWith(std::function<bool(const std::string&)> browser);
};
