#pragma once

struct TipFlyMessage;

/// Lets icons fly to the counters that show what the player has.
class IconFlights {
public:
    /// Lets an icon fly. Icons from the same position start one after the other, unless `message.time` is 0.
    static void PlayTipFlyAnimation(const TipFlyMessage& message);
    /// Like `PlayTipFlyAnimation`, but the icon always starts at once.
    static void PlayTipFlyQitianleTaskAnimation(const TipFlyMessage& message);
    /// Lets a diamond fly. It first moves in a random direction, so that several diamonds burst apart.
    static void PlayTipFlyGemAnimation(const TipFlyMessage& message);
    /// Like `PlayTipFlyGemAnimation`, but shows the picture `message.iconName`.
    static void PlayTipFlyLingShiAnimation(const TipFlyMessage& message);
};
