#pragma once

#include <vector>

#include "config/rows/loot_rows.h"
#include "engine/base/event.h"

class MapObject;

/// Abilities that few objects have: the purifier and a stock of articles. Also plays the animation with which an object
/// vanishes.
class ObjectSpecials {
public:
    // --- purifier: cures the cells beside it when it disappears
    Event<void(MapObject&)> Event_StartPurifier;
    bool IsPurifier() const { return isPurifier; }
    void SetIsPurifier(bool value) { isPurifier = value; }
    bool PurifierIsStart() const { return purifierIsStart; }
    void PurifierStart() { purifierIsStart = true; }
    void ClearPurifier();
    /// Call this when any object has faded. Plays an effect and, if the object is a purifier, cures the cells beside
    /// it.
    void PurifierImmediatelyTriggerPurifier();
    void ImmediatelyTriggerPurifier();  ///< cures the cells and removes the purifier without an animation

    /// Plays the animation of disappearing, then removes the object from the board.
    void Dead();

    bool HasStock() const { return !stockDataList.empty(); }
    void AddToStock(const Article& article);
    void AddToStock(const std::vector<Article>& articleList);

    void PutAway();

private:
    std::vector<Article> stockDataList;
    bool isPurifier = false, purifierIsStart = false;
};
