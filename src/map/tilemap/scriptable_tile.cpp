/*
 * Decides which template object a cell shows. `GetTile` is the entry point: a `RandomTile` draws a
 * template by weight, while an `AutoTile` turns the neighbours into a bit pattern and uses it as
 * an index into its templates or nested random tiles. Both get the choice from `GetTileIndex`, and
 * the chosen `TileTemplate` loads its layout when first asked for its object.
 */
#include "map/tilemap/scriptable_tile.h"

#include <algorithm>
#include <atomic>
#include <numeric>

#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/random.h"
#include "engine/draw/picture.h"
#include "engine/scene/frame.h"
#include "map/tilemap/tile_map.h"

TileTemplate::TileTemplate(SceneObject* object) : object(object) {}

// `layout` keeps hold of the loaded template whose root `object` refers to. If loading fails, both
// stay null and the next call tries again.
SceneObject* TileTemplate::Get() const {
    if (!object && !layoutName.empty() && (layout = ResMgr::Load<Template>(layoutName))) {
        object = &layout->Root();
    }
    return object.Get();
}

// --- all tiles

ScriptableTile::ScriptableTile() {
    // Atomic, so that tiles created on different threads still get different numbers. The first is
    // 1.
    static constinit std::atomic<int> lastId = 0;
    id = ++lastId;
}

// `TickRate` is the interval between ticks, not a frequency, and 0 or less turns ticking off.
bool ScriptableTile::CheckIfCanTick() {
    if (TickRate() <= 0) return false;
    // Drops a next tick that lies more than one interval ahead instead of waiting for it: at a
    // rate of 0.5, an offset of 100 at time 3 is reset and the tile ticks at once.
    if (TickRate() < timeOffset - FrameClock::RealTime()) timeOffset = 0;
    if (FrameClock::RealTime() < timeOffset) return false;
    timeOffset = FrameClock::Time() + TickRate();
    return Tick();
}

std::shared_ptr<Picture> ScriptableTile::BlankPreview() {
    return std::make_shared<Picture>(Pixels(16, 16));
}

// --- random tiles

int RandomTile::GetTileIndex(const TileMap*, Point) const {
    // Subtracts the weights in turn until the rest falls within one. With weights {1, 3}, a draw
    // of 0 gives index 0, and a draw of 2 leaves 1 after the first weight, which is below 3 and
    // gives index 1.
    int left = RandomInt(0, std::accumulate(weights.begin(), weights.end(), 0));
    for (std::size_t i = 0; i < weights.size() && i < templates.size(); ++i) {
        if (left < weights[i]) return static_cast<int>(i);
        left -= weights[i];
    }
    // Falls back to the last template if no weight matched. Without templates this is -1, which is
    // why `GetTile` checks `IsValid` first.
    return static_cast<int>(templates.size()) - 1;
}

SceneObject* RandomTile::GetTile(const TileMap* tileMap, Point position) const {
    return IsValid() ? templates[static_cast<std::size_t>(GetTileIndex(tileMap, position))].Get() : nullptr;
}

// --- auto tiles

namespace {
// Bits 0 to 3 of a pattern are the sides, bits 4 to 7 the corners.
constexpr int kAllSides = 15, kAllAround = 255;
}

bool AutoTile::IsValid() const {
    return std::ranges::any_of(bitmaskTemplates, &TileTemplate::IsSet) ||
           std::ranges::any_of(bitmaskRandomTiles, [](const auto& tile) { return tile != nullptr; });
}

// Also rejects the -1 that `GetMapIndex` returns when it has no other pattern to offer.
bool AutoTile::IsElementValid(int index) const {
    if (index < 0 || index > kAllAround) return false;
    const auto i = static_cast<std::size_t>(index);
    return tileOrTemplate[i] ? bitmaskRandomTiles[i] != nullptr : bitmaskTemplates[i].IsSet();
}

int AutoTile::GetTileIndex(const TileMap* tileMap, Point position) const {
    const int mask = neighbourMode == NeighbourMode::Four ? kAllSides : kAllAround;
    if (!tileMap || (!isEdge && !tileMap->IsEdge(position))) return mask;
    int pattern = 0;
    for (std::size_t i = 0; i < Point::neighbour.size(); ++i) {
        const ScriptableTile* other = tileMap->GetTileAt(position + Point::neighbour[i]).get();
        // For `SameTile` and `NotSameTile` the two comparisons must agree: both true, or both
        // false. An empty neighbour does not count in either mode, nor in `Everything`.
        const bool counts = mode == AutoTileMode::Everything || (other == this) == (mode == AutoTileMode::SameTile);
        if (other && counts) pattern |= 1 << i;
    }
    return pattern & mask;
}

// Corner i lies between sides i and i + 1, and the last one between sides 3 and 0. For pattern 3
// only corner 0 has both sides, so the other three are set: 3 + 32 + 64 + 128 = 227.
int AutoTile::GetMapIndex(int pattern) {
    constexpr int kSidesOfCorner[] = {0b0011, 0b0110, 0b1100, 0b1001};
    int reduced = pattern;
    for (int corner = 0; corner < 4; ++corner) {
        if ((pattern & kSidesOfCorner[corner]) != kSidesOfCorner[corner]) reduced |= 16 << corner;
    }
    return reduced == pattern ? -1 : reduced;
}

SceneObject* AutoTile::GetTile(const TileMap* tileMap, Point position) const {
    if (!tileMap) return bitmaskTemplates[kAllSides].Get();
    int index = GetTileIndex(tileMap, position);
    // The exact pattern has priority. Only if it has no entry is the one with filled corners
    // tried, so a single entry can serve many patterns that differ just in irrelevant corners.
    if (neighbourMode == NeighbourMode::Eight && !IsElementValid(index)) index = GetMapIndex(index);
    if (!IsElementValid(index)) return nullptr;
    const auto i = static_cast<std::size_t>(index);
    return tileOrTemplate[i] ? bitmaskRandomTiles[i]->GetTile(tileMap, position) : bitmaskTemplates[i].Get();
}

std::shared_ptr<Picture> AutoTile::GetPreview() const {
    if (bitmaskRandomTiles[kAllSides]) return bitmaskRandomTiles[kAllSides]->GetPreview();
    for (const auto& tile : bitmaskRandomTiles) {
        if (tile) return tile->GetPreview();
    }
    return BlankPreview();
}

std::shared_ptr<Picture> AutoTile::GetPreview(int index) const {
    const auto i = static_cast<std::size_t>(index);
    return IsElementValid(index) && tileOrTemplate[i] ? bitmaskRandomTiles[i]->GetPreview() : nullptr;
}
