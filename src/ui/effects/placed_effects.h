#pragma once

#include <string_view>

#include "engine/base/math.h"

class SceneObject;

/// Effects at a position in the world or in a window. Most of them end by themselves.
class PlacedEffects {
public:
    // --- on the board
    static void PlayBatterballVFX(Vec3 position, std::string_view sortingLayerName);
    static void PlayMapChestOpenVFX(Vec3 position);
    static void PlaySealLockOpensVFX(Vec3 position);
    static void PlayPurificationPowerToScoreVFX(Vec3 worldPos);  ///< shows nothing if three are already visible
    static void PlayTrophyBall(SceneObject& parent);
    static void PlayItemShowEffect(SceneObject& parent);
    static void PlaySwordSpark(Vec3 position, std::string_view sortingLayerName, int order);
    /// Shows the effect of a bullet that hits. If `rotate` is true, turns the effect by a random angle.
    static void PlayBulletHitEffect(std::string_view effectName, Vec3 position, bool rotate,
                                    std::string_view sortingLayerName, int order);
    static void PlayWaveVFX(Vec3 position);
    static void PlayReefVFX(Vec3 position);  ///< stays until `RemoveAllReef`
    static void RemoveAllReef();
    static SceneObject* PlayFishVFX(Vec3 position);  ///< stays until `RemoveAllFish`
    static void RemoveAllFish();

    // --- in windows
    /// Call this when an icon arrives at its counter. Shows nothing if five of these effects are already visible.
    static void PlayGetResourceVFX(Vec3 position, std::string_view sortingLayerName);
    static void PlayGetObject(Vec3 position);
    // The next three effects stay until `RemoveShowObject`.
    static void PlayShowObject(Vec3 position, int sortingOrder);
    static void PlayShowObjectLottery1(Vec3 position, int sortingOrder);
    static void PlayShowObjectLottery2(Vec3 position, int sortingOrder);
    static void RemoveShowObject();
    static void RemoveShowObject(SceneObject* instance);
    static SceneObject* GetGloryRewardVFX(Vec3 position);
    static void RemoveGloryRewardVFX(SceneObject* instance);
    static void PlaySuccessfulDonationVFX(SceneObject& parent);
    static void PlayDonationUpgradeVFX(Vec3 position);
    static void PlayDonateVFX(Vec3 position);
    static void PlayActivityCheckVFX(Vec3 position);
    static void PlayPassChapterVFX(Vec3 position);
    static void PlayHandbookItemUnlockingVFX(SceneObject& item);
    static void PlayShowLimtedPackageVFX(Vec3 position);
    static void PlayLotteryProgressVFX(Vec3 position);
    /// Not used at present. Returns the light effect for a VIP type from 4 to 7, else null.
    static SceneObject* GetOnePatical(int type, int order);
};
