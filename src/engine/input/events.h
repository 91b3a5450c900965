#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/input/keys.h"

/// An input event from a device or a script.
struct InputEvent {
    enum class Kind : int { Press, Move, Release, Wheel, KeyDown, KeyRepeat, KeyUp, Text };
    Kind kind = Kind::Move;
    int finger = 0;
    /// true for a mouse, which has a position even without a pressed button
    bool isMouse = true;
    Vec2 point{};
    Vec2 wheel{};  ///< steps of the wheel; right and up are positive
    Key key{};
    bool withShift = false, withControl = false;  ///< held when the event happened; set when a frame takes the event
    std::string text{};
    std::optional<std::uint32_t> stamp{};  ///< time on the device's own clock, in milliseconds; nullopt if unknown
    /// The event happened between these two times. Without a `stamp`, the exact time is unknown, because devices are
    /// read only once a frame; with one, both times are equal. Set by `InputEvents::Add`, in milliseconds since an
    /// arbitrary start.
    std::int64_t earliest = 0, time = 0;
    std::optional<double> seen{};  ///< `Glance::Time` when the event happened; set before the event is handled
};

/// Collects input events until the next frame handles them.
class InputEvents {
public:
    static void Add(InputEvent event);
    static const std::vector<InputEvent>& OfThisFrame();
};
