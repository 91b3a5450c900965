// Moves of the simulated player (see `Gardener`) on the home map.

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "engine/input/simulate.h"
#include "engine/ui/button.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/map_unlock_slider.h"
#include "pace/garden.h"
#include "pace/moves.h"
#include "protocol/messages.h"

using namespace garden;

namespace {

// Opening chests, harvesting and shaking trees need more free cells than this, while `MakeRoom`
// acts only at this number or below, so they never compete for the same state of the map.
constexpr int kElbowRoom = 4;       // free cells
constexpr float kReachOfShade = 3;  // distance at which a large object can hide another one
constexpr int kLevelForSelling = 5;
constexpr int kGivesCurrency = 2;  // a value of `TapEventData::outputType`

// Returns null for objects that cannot be clicked. `HasCharge` tests for this, so conditions that
// follow it may dereference the result.
RowPtr<TapEventData> TapOf(const MapObject& object) {
    return object.BasicData()->canClick ? TableDataMgr::GetSingleTapEventData(object.Id()) : nullptr;
}

bool IsLocked(const MapObject& object) {
    return object.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK;
}

bool HasCharge(const MapObject& object) {
    return object.IsGroundObject() && TapOf(object) && !IsLocked(object) && object.ClickOutPutCurrentMount() > 0;
}

/// Taps the object, and confirms if the game asks. Returns false if the tap yielded nothing.
bool TapForYield(MapObject& object) {
    // The tap may destroy the object. `use` tells whether it still exists, and the last line asks
    // it first so that a destroyed object is not read.
    const UseRef use(&object.Object());
    const int charges = object.ClickOutPutCurrentMount();
    const auto held = object.IncludedObjectList().size();
    // Read before the tap, since the object may be gone afterwards.
    const bool asksFirst = TapOf(object) && TapOf(object)->showTip;
    if (!Game::Tap(object)) return false;
    if (asksFirst && Game::IsShown("clickConfirmButton")) Game::Press("clickConfirmButton");
    // Three things count as a yield: the object is gone, it has fewer charges than before (3, then
    // 2), or it holds fewer objects than before.
    return !use || object.ClickOutPutCurrentMount() < charges || object.IncludedObjectList().size() < held;
}

/// Tries the action on one object after the other until it succeeds, beginning with the highest level.
bool TryEach(Objects objects, bool (*action)(MapObject&)) {
    std::ranges::stable_sort(objects, std::greater(), &MapObject::Level);
    return std::ranges::any_of(objects, [action](MapObject* object) { return action(*object); });
}

/// True if a tap would use up the object, and the object is a crystal or gives currency. The player must have room for
/// all the gold or stone that it gives.
bool IsWorthUsing(const MapObject& object) {
    if (!HasCharge(object) || !TapOf(object)->isDestroy) return false;
    if (object.ObjectType() == kCrystals) return true;
    const TapEventData& tap = *TapOf(object);
    if (tap.outputType != kGivesCurrency) return false;
    // The second entry of `outputCount` must fit completely. With a ceiling of 1000 and 950 in
    // hand, 50 is accepted and 60 is not.
    if (tap.itemType == GameProto::MATERIAL_MONEY)
        return Player().CurrentGold() + tap.outputCount[1] <= Player().GoldCeiling();
    if (tap.itemType == GameProto::MATERIAL_STONE)
        return Player().CurrentStone() + tap.outputCount[1] <= Player().StoneCeiling();
    return true;
}

/// Returns the free place that is farthest from the object.
std::optional<Point> FreePlaceFor(const MapObject& object) {
    std::optional<Point> farthest;
    // Starting at 0 rules out the object's present place, whose distance is 0.
    int longest = 0;
    for (const auto& cell : MapMgr::MapGrids()) {
        const Point way = cell->point - object.StaticPos();
        // The squared distance is enough for comparing: a way of (3, 4) counts as 25.
        const int distance = way.x * way.x + way.y * way.y;
        MapGridList cells;
        const auto isFree = [](const auto& each) { return each->IsCured() && each->Vegetation() && !each->Entity(); };
        // The comparison comes first, so only places farther than the best one so far are
        // examined. The legality check is given `cells`, and the next line tests each cell in it.
        if (distance <= longest || !MapMgr::IsLegalMovement(cell->point, object.Area(), cells)) continue;
        if (!std::ranges::all_of(cells, isFree)) continue;
        farthest = cell->point;
        longest = distance;
    }
    return farthest;
}

/// Returns the lowest level at which objects are used up instead of being merged further.
int RipeLevel() {
    // Integer division raises the limit by one every six levels: 2 for players below level 6, 3
    // from level 6, 5 at level 20.
    return 2 + Player().Level() / 6;
}

bool HasIdleCreature() {
    // Tired creatures, those the player is handling and those with something to collect do not
    // count, even if their state is idle or wandering.
    return std::ranges::any_of(MapMgr::activeMonsterList(), [](const MapObject* creature) {
        const StatusName state = creature->CurrentStatusName();
        return !creature->IsTired() && !creature->IsPlayerOperate() && !creature->CollectArticleMapObject() &&
               (state == StatusName::Idle || state == StatusName::WanderStatus);
    });
}

// A double tap that goes through is not enough. Success means that more creatures have this target
// than before, so the second count has to follow the tap.
bool CallCreature(MapObject& target) {
    const auto comers = [&target] {
        return std::ranges::count_if(MapMgr::activeMonsterList(),
                                     [&](const MapObject* creature) { return creature->TargetObject() == &target; });
    };
    const auto before = comers();
    return Game::DoubleTap(target) && comers() > before;
}

// Returns true only if the object no longer exists, whatever buttons were pressed on the way.
bool Sell(MapObject& ware) {
    const UseRef use(&ware.Object());
    // two tries: if the object is already selected, the first press only deselects it
    for (int tries = 0; tries < 2 && use; ++tries) {
        const auto point = Game::Aim(ware);
        if (!point) return false;
        Simulated::Press(*point);
        Game::WaitUnheard(1.5, Game::kIdleFrameSeconds);  // a long press, because a short tap would use the object up
        Game::Release();
        // Both presses are conditional, since a try may end with the ware deselected and no button
        // to press, or without a window that asks for confirmation.
        if (Game::CanPress("MainUI/sellButton")) Game::Press("MainUI/sellButton");
        if (Game::IsOpen("SellGoodWindowUI")) Game::Press("SellGoodWindowUI/okButton");
    }
    return !use;
}

}  // namespace

bool moves::OpenArea() {
    for (const auto& [id, area] : MapMgr::mapUnlockCacheDict()) {
        // Skips areas without a sign and those whose sign is not showing.
        if (!area.slider || !area.slider->unlockGroup->IsActiveInTree()) continue;
        const auto kind = static_cast<MapUnlockDataType>(area.data->type);
        // One kind becomes free at a certain player level, RechargeUnlock is never free here, and
        // the remaining kinds are free at once.
        const bool isFreeNow = kind == MapUnlockDataType::WhateverRechargeOrReachLevel
                                   ? Player().Level() >= MapUnlockSlider::Free_Unlock_Level
                                   : kind != MapUnlockDataType::RechargeUnlock;
        if (!isFreeNow) continue;
        const Ref<MapUnlockSlider> sign = area.slider;
        // The camera must move first, because the screen point of the button is computed from the
        // view. `value()` throws if there is no such point.
        Game::LookAt(sign->Object().Position(), sign->Object().Position());
        Game::Tap(Simulated::ScreenPointOf(sign->unlockButton->Object()).value());
        // Only the first suitable area is tried. The opening has worked if its sign has
        // disappeared.
        return !sign->unlockGroup->IsActiveInTree();
    }
    return false;
}

bool moves::OpenBall() {
    // Trophy balls wait until there is room, whereas batter balls are opened even on a full map.
    const bool hasRoom = FreeCells() > kElbowRoom;
    return TryEach(
        Usable([=](const MapObject& each) { return each.IsBatterBall() || (hasRoom && each.IsTrophyBall()); }),
        TapForYield);
}

bool moves::OpenChest() {
    // Boxes are recognised by behaviour: a tap uses them up, they cannot be merged, and they do
    // not give currency. Objects that give currency are left to the moves that check the ceilings.
    const auto isBox = [](const MapObject& each) {
        return HasCharge(each) && TapOf(each)->isDestroy && !each.BasicData()->canMerge &&
               TapOf(each)->outputType != kGivesCurrency;
    };
    return FreeCells() > kElbowRoom && TryEach(Usable(isBox), TapForYield);
}

bool moves::BuyChest() {
    const auto isAffordable = [](const MapObject& each) {
        // A price equal to the gems in hand is affordable.
        return each.IsChest() && IsLocked(each) && TapOf(each)->needDiamond <= Player().CurrentGem();
    };
    return TryEach(Usable(isAffordable), [](MapObject& chest) {
        // A tap that does not open the purchase window counts as a failure, and `TryEach` goes on
        // to the next chest.
        if (!Game::Tap(chest) || !Game::IsOpen("NotEnoughDiamondBuyTreasureChestUI")) return false;
        Game::Press("buyTreasureButton");
        return true;
    });
}

bool moves::Build() {
    const auto isDeserted = [](const MapObject& each) {
        return each.ObjectType() == MapObject::Foundation_ObjectType && !each.HasBuilders();
    };
    // Without an idle creature, no foundation is tapped at all.
    return HasIdleCreature() && TryEach(Usable(isDeserted), CallCreature);
}

bool moves::Harvest() {
    if (FreeCells() <= kElbowRoom || !HasIdleCreature()) return false;
    const Objects ripe = Usable([](const MapObject& each) {
        return each.CanCollected() == CanNoBeCollectedReasonEnum::Normal &&
               std::ranges::count(MapMgr::activeMonsterList(), &each, &MapObject::TargetObject) <
                   std::min(each.CurrentCollectMount(), each.CollectAtSameTimeMount());
    });
    Objects asked = ripe;
    std::erase_if(asked, [](const MapObject* each) { return !IsAskedFor(TaskType::Collect, *each); });
    // Objects that a task asks for come first, whatever their level. The others get their turn
    // only if none of those attracts a creature.
    return TryEach(asked, CallCreature) || TryEach(ripe, CallCreature);
}

bool moves::ShakeTree() {
    // The opposite of a box: the tap takes a charge but leaves the object standing.
    const auto isTree = [](const MapObject& each) { return HasCharge(each) && !TapOf(each)->isDestroy; };
    return FreeCells() > kElbowRoom && TryEach(Usable(isTree), TapForYield);
}

bool moves::UncoverTree() {
    // Trees with a charge for which `Aim` finds no point to tap.
    const Objects hidden =
        Usable([](const MapObject& each) { return HasCharge(each) && !TapOf(each)->isDestroy && !Game::Aim(each); });
    for (const MapObject* tree : hidden) {
        const auto isInFront = [tree](const MapObject& each) {
            const Vec3 way = each.Object().Position() - tree->Object().Position();
            // A smaller y means nearer to the viewer. Only draggable objects within
            // `kReachOfShade` of the tree, measured in x and y, are suspects.
            return each.IsGroundObject() && each.BasicData()->canDrag && way.y < 0 && Length(way.XY()) < kReachOfShade;
        };
        for (const MapObject* cover : Usable(isInFront)) {
            const auto elsewhere = FreePlaceFor(*cover);
            // Moving the cover counts only if the tree can then be aimed at. Otherwise the next
            // cover is tried, and those already moved stay at their new places.
            if (elsewhere && Game::Drag(*cover, *elsewhere) && Game::Aim(*tree)) return true;
        }
    }
    return false;
}

bool moves::UseUpRipe() {
    const auto isRipe = [](const MapObject& each) {
        if (!IsWorthUsing(each)) return false;
        // A task that asks for this very tap overrides both the level limit and the saving for
        // tasks below.
        if (IsAskedFor(TaskType::Click, each)) return true;
        const bool isLast = !TableDataMgr::GetSingleMergeEventData(each.Id());
        const bool isForMerging = IsAskedFor(TaskType::Merge, each) || IsAskedFor(TaskType::FiveMerge, each);
        // For a player at level 12 the limit is 4, or 5 for objects that a merge task wants.
        // Objects that cannot be merged further are ripe at any level, but even they are kept if a
        // task needs them.
        return (isLast || each.Level() >= RipeLevel() + (isForMerging ? 1 : 0)) && !IsSavedForTask(each);
    };
    return TryEach(Usable(isRipe), TapForYield);
}

bool moves::UseUpAnything() {
    return TryEach(Usable([](const MapObject& each) { return IsWorthUsing(each) && !IsSavedForTask(each); }),
                   TapForYield);
}

bool moves::MakeRoom() {
    if (FreeCells() > kElbowRoom) return false;
    // Gives up the least valuable things first: objects that no task needs, then also those saved
    // for tasks. Selling is the last resort.
    if (UseUpAnything() || TryEach(Usable(IsWorthUsing), TapForYield)) return true;
    if (Player().Level() < kLevelForSelling) return false;
    Objects wares =
        Usable([](const MapObject& each) { return each.IsGroundObject() && each.BasicData()->canSell == 1; });
    // Cheapest first. The next line does not use `TryEach`, which would sort the wares again by
    // level.
    std::ranges::stable_sort(wares, {}, [](const MapObject* each) { return each->BasicData()->price; });
    return std::ranges::any_of(wares, [](MapObject* ware) { return Sell(*ware); });
}
