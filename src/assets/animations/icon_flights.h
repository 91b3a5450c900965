#pragma once

struct TipFlyMessage;

/// Icons that fly to where the player's gains are counted. `TipFlyMgr` starts them in the next frame.
class IconFlights {
public:
    /// Waits behind other icons from the same place when the message has a time.
    static void PlayTipFlyAnimation(const TipFlyMessage& message);
    static void PlayTipFlyQitianleTaskAnimation(const TipFlyMessage& message);  ///< never waits
    static void PlayTipFlyGemAnimation(const TipFlyMessage& message);           ///< bursts apart first
    static void PlayTipFlyLingShiAnimation(const TipFlyMessage& message);       ///< the same with the message's icon
};
