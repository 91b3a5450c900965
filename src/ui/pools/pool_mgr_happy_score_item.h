#pragma once

#include "engine/base/math.h"
#include "ui/pools/items_in_use.h"

class HappyScoreItem;
struct MSTipFlyMessage;

/// Happiness points that lie on the home map. They fly to where the score is shown when the player takes them, or at
/// once while he looks at the score or too many lie about.
class PoolMgr_HappyScoreItem {
public:
    /// Drops points near a place.
    static Ref<HappyScoreItem> GetHappyScoreItem(int score, Vec3 position);
    static void CollectOneHappyScoreItem(const Ref<HappyScoreItem>& item);
    static void CollectAllHappyScoreItem();

    static ComponentPool<HappyScoreItem>& HappyScoreItemPool();
    static void RecycleOneHappyScoreItem(const Ref<HappyScoreItem>& item);
    static void RecycleAllHappyScoreItem();

    /// One icon has arrived.
    static void MoveOverCallBack(MSTipFlyMessage& message);
    static void TimerOverCallback();

private:
    static void PlayCollectSound();

    static constinit int maxPlayCount;  ///< sounds since the last pause
    static constinit int timer;         ///< runs while no more sounds are played
};
