#pragma once

#include <string_view>

#include "monsters/bonds/yoke_helper.h"

class MapObject;
class YokeButtonItem;
struct BulletData;

/// What the fighters of raids and of frame-stepped battles show alike.
class FighterLooks {
public:
    /// Shows the effects of its bonds at the creature's feet, until they are taken from its `yokeEffectList`.
    static void AddBondEffects(MapObject& creature, const YokeList& bonds, std::string_view layer,
                               std::string_view sortingLayer, int order);
    /// The row is hidden when there are none.
    static void ShowBondButtons(SceneObject& row, const std::vector<Ref<YokeButtonItem>>& buttons,
                                const YokeList& bonds);
    /// The numbers that rise from a creature that was hit.
    static void ShowHit(const MapObject& creature, const BulletData& shot, bool isOwn);
    /// A figure fades quickly when only one of its side is left to watch.
    static float DyingSeconds(int remaining) { return remaining == 1 ? 0.5f : 1.0f; }
};
