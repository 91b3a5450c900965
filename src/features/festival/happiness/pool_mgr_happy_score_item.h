#pragma once

#include "core/time/owned_timer.h"
#include "engine/base/math.h"
#include "ui/pools/items_in_use.h"

class HappyScoreItem;
struct MSTipFlyMessage;

/// Happiness points that lie on the home map. When the player collects them, they fly to where the score is shown. New
/// points are collected immediately if a window shows the score, or if too many lie on the map.
class PoolMgr_HappyScoreItem {
public:
    /// Places a pickup worth `score` points on the map, near `position`.
    static Ref<HappyScoreItem> GetHappyScoreItem(int score, Vec3 position);
    static void CollectOneHappyScoreItem(const Ref<HappyScoreItem>& item);
    static void CollectAllHappyScoreItem();

    static ComponentPool<HappyScoreItem>& HappyScoreItemPool();
    static void RecycleOneHappyScoreItem(const Ref<HappyScoreItem>& item);
    static void RecycleAllHappyScoreItem();

    /// Called when collected points have arrived where the score is shown.
    static void MoveOverCallBack(MSTipFlyMessage& message);
    static void TimerOverCallback();

private:
    static void PlayCollectSound();

    static constinit int maxPlayCount;  ///< number of sounds played since the last pause
    static constinit OwnedTimer timer;  ///< timer of the current pause, in which no sounds are played
};
