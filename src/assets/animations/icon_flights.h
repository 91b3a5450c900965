#pragma once

struct TipFlyMessage;

/// Icons that fly to the counter of the player's gains. `TipFlyMgr` starts them in the next frame.
class IconFlights {
public:
    /// If the message has a `time`, the icon starts only after other icons from the same position.
    static void PlayTipFlyAnimation(const TipFlyMessage& message);
    static void PlayTipFlyQitianleTaskAnimation(const TipFlyMessage& message);  ///< starts at once
    static void PlayTipFlyGemAnimation(const TipFlyMessage& message);           ///< the icons first burst apart
    /// Like `PlayTipFlyGemAnimation`, with the icon that the message names.
    static void PlayTipFlyLingShiAnimation(const TipFlyMessage& message);
};
