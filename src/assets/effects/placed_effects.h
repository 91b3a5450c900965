#pragma once

#include <string_view>

#include "core/basics/point.h"
#include "engine/base/math.h"

class SceneObject;

/// Effects at a position in the world or in a window. Most of them end by themselves.
class PlacedEffects {
public:
    // --- on the board
    static void PlaySynthesisVFX(Point point);
    static void PlaySynthesisVFX(Vec3 worldPos);
    static void PlayBatterballVFX(Vec3 position, std::string_view sortingLayerName);
    static void PlayMapChestOpenVFX(Vec3 position);
    static void PlayPurificationPowerToScoreVFX(Vec3 worldPos);  ///< at most three at the same time
    static void PlayTrophyBall(SceneObject& parent);
    static void PlayItemShowEffect(SceneObject& parent);
    static void PlaySwordSpark(Vec3 position, std::string_view sortingLayerName, int order);
    /// Plays the effect that a bullet's row names. With `rotate`, the effect is turned by a random angle.
    static void PlayBulletHitEffect(std::string_view effectName, Vec3 position, bool rotate,
                                    std::string_view sortingLayerName, int order);
    static void PlayWaveVFX(Vec3 position);
    static void PlayReefVFX(Vec3 position);  ///< stays until `RemoveAllReef`
    static void RemoveAllReef();
    static SceneObject* PlayFishVFX(Vec3 position);  ///< stays until `RemoveAllFish`
    static void RemoveAllFish();

    // --- in windows
    /// Shown when an icon arrives at its counter; at most five at the same time.
    static void PlayGetResourceVFX(Vec3 position, std::string_view sortingLayerName);
    static void PlayGetObject(Vec3 position);
    // These stay until `RemoveShowObject`.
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
    /// Returns the light of VIP types 4 to 7. The caller has to place it.
    static SceneObject* GetOnePatical(int type, int order);
};
