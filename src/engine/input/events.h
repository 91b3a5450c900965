#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/input/keys.h"

/// What a device has reported, or a script in its place.
struct InputEvent {
    enum class Kind : int { Press, Move, Release, Wheel, KeyDown, KeyRepeat, KeyUp, Text };
    Kind kind = Kind::Move;
    int finger = 0;
    bool isMouse = true;  ///< moves without a pressed button and stays where it was released
    Vec2 point{};
    float wheel = 0;  ///< steps; up is positive
    Key key{};
    std::string text{};
    std::optional<std::uint32_t> stamp{};  ///< when it came, in milliseconds of the device's own clock, if that tells
    /// The event came between these two, in milliseconds that only differences mean: the devices are read once a frame.
    /// `InputEvents::Add` sets them.
    std::int64_t earliest = 0, time = 0;
    std::optional<double> seen{};  ///< the `Glance::Time` when it came; the frame that reads it sets this
};

/// From the devices to the frame.
class InputEvents {
public:
    static void Add(InputEvent event);
    /// The events of this frame, in order.
    static const std::vector<InputEvent>& OfThisFrame();
};
