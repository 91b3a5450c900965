#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "map/creatures/yoke_helper.h"

class MapObject;
class Sprite;
class YokeButtonItem;
struct BulletData;

/// Effects and numbers that appear at fighting creatures.
class FighterLooks {
public:
    /// Adds the effects of the bonds at the creature's feet. They are removed when the creature returns to its pool.
    static void AddBondEffects(MapObject& creature, const YokeList& bonds, std::string_view layer,
                               std::string_view sortingLayer, int order);
    /// Shows a button for each bond, or hides the row if there are no bonds.
    static void ShowBondButtons(SceneObject& row, const std::vector<Ref<YokeButtonItem>>& buttons,
                                const YokeList& bonds);
    /// Shows the damage as numbers that rise from the creature.
    static void ShowHit(const MapObject& creature, const BulletData& shot, bool isOwn);
    static void ShowDamage(const MapObject& creature, const BulletData& shot, Color color);
    /// Returns where a damage number starts: above the health bar, alternately on the left and on the right.
    static Vec3 PlaceOfNumber(const MapObject& creature);
    /// Fades in the dark background of a fight. `Brighten` fades it out again.
    static void Darken(Sprite& mask);
    static void Brighten(Sprite& mask);
    /// Returns how long a dead creature fades out: shorter if only one creature of its side is left.
    static float DyingSeconds(int remaining) { return remaining == 1 ? 0.5f : 1.0f; }
};
