#pragma once

struct TipFlyMessage;

/// Lets icons fly to the counters that show what the player has. `TipFlyMgr` starts the icons in the next frame.
class IconFlights {
public:
    /// If the `time` of the message is not 0, the icon starts only after other icons from the same position.
    static void PlayTipFlyAnimation(const TipFlyMessage& message);
    static void PlayTipFlyQitianleTaskAnimation(const TipFlyMessage& message);  ///< starts at once
    static void PlayTipFlyGemAnimation(const TipFlyMessage& message);           ///< the icons first burst apart
    /// Like `PlayTipFlyGemAnimation`, with the icon that the message names.
    static void PlayTipFlyLingShiAnimation(const TipFlyMessage& message);
};
