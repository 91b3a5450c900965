#pragma once

#include <string_view>

#include "engine/base/math.h"

class MapObject;
class SceneObject;

/// Every effect of the game, by what it is for.
class VFXMgr {
public:
    static void Clear();  ///< ends all of them
    static void PlayTrailVFX(SceneObject& parent, std::string_view sortingLayerName);
    static void RemoveTrailVFX(SceneObject* parent);
    static void PlayBatterballVFX(Vec3 position, std::string_view sortingLayerName);
    static void PlayReleaseEffectVFX(MapObject& mapObject);  ///< it lands on the board
    static void PlayActivityCheckVFX(Vec3 position);
    static void PlayDonationUpgradeVFX(Vec3 position);
    static void PlayHandbookItemUnlockingVFX(SceneObject& item);
    static void PlayPassChapterVFX(Vec3 position);
    static void PlayGetObject(Vec3 position);
    static void PlayLotteryProgressVFX(Vec3 position);
    static void RemoveShowObject();
    static void PlayGetResourceVFX(Vec3 position, std::string_view sortingLayerName);
};
