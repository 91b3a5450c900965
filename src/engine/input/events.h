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
    /// a mouse also moves without a pressed button, and keeps its position after the release
    bool isMouse = true;
    Vec2 point{};
    float wheel = 0;  ///< steps of the wheel; up is positive
    Key key{};
    std::string text{};
    std::optional<std::uint32_t> stamp{};  ///< time in milliseconds of the device's own clock, if known
    /// The event happened between these two times. The exact time is unknown, because devices are read only once a
    /// frame. Both are in milliseconds since an arbitrary start, and are set by `InputEvents::Add`.
    std::int64_t earliest = 0, time = 0;
    std::optional<double> seen{};  ///< `Glance::Time` of the event; set by the frame that reads it
};

/// Collects the events of the devices until the next frame handles them.
class InputEvents {
public:
    static void Add(InputEvent event);
    /// Returns the events of this frame, in order.
    static const std::vector<InputEvent>& OfThisFrame();
};
