/*
 * Marks all unlocked objects of one kind for harvesting and keeps a marker sprite on each. The map
 * of markers is the shared state: marking fills it from the pool, and the removal event or
 * DeleteAllCollectingSprite hands the sprites back. While the timer is open, each step reports the
 * remaining time to whoever listens.
 */
#include "map/creatures/focus_collect.h"

#include "account/analytics/tdga_model.h"
#include "core/app/is_in.h"
#include "core/resources/res_mgr.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collecting_sprite.h"
#include "map/objects/producers/producer_rules.h"
#include "ui/notices/toast.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<FocusCollect>;

constinit Event<void(MapObject&)> FocusCollect::Event_RemoveOneCollectingSprite;
constinit Event<void(const std::string&, int)> FocusCollect::Event_ChangeCollectTimer;
constinit OwnedTimer FocusCollect::canCollectTimer;

OrderedMap<MapObject*, Ref<CollectingSprite>>& FocusCollect::showCollectingSpriteDict() {
    static OrderedMap<MapObject*, Ref<CollectingSprite>> markers;
    return markers;
}
std::map<int, bool>& FocusCollect::isCollectingDict() {
    static std::map<int, bool> kinds;
    return kinds;
}
// The first call loads the template, so it must not come before the local resources are ready.
// Init makes that call when their loading has finished.
ComponentPool<CollectingSprite>& FocusCollect::CollectingSpritePool() {
    static ComponentPool<CollectingSprite> pool(ResMgr::Load<Template>("CollectingSprite"),
                                                CommonObjectMgr::PoolParent());
    return pool;
}

void FocusCollect::Created() {
    ResMgr::Event_LocalResInitFinish.Add(this, [] { Init(); });
    Event_RemoveOneCollectingSprite.Add(this, [](MapObject& gone) { EventRemoveOneCollectingSpriteHandler(gone); });
}

// Both events are static and outlive the component, so its handlers have to be taken out here. The
// handlers use no member; `this` only identifies their owner.
void FocusCollect::Destroyed() {
    ResMgr::Event_LocalResInitFinish.RemoveOwner(this);
    Event_RemoveOneCollectingSprite.RemoveOwner(this);
}

void FocusCollect::Init() {
    CollectingSpritePool();
}

void FocusCollect::Step(float) {
    // Without a listener, the text for the remaining time is not even built.
    if (!TimerMgr::IsTimerOpen(canCollectTimer) || !Event_ChangeCollectTimer.HasHandlers()) return;
    const int seconds = TimerMgr::GetRemainTimeToInt(canCollectTimer);
    Event_ChangeCollectTimer(TimeUtil::ConvertSecondsToDateTimeString(seconds, true), seconds);
}

void FocusCollect::FindSameMapObjectToCollect(const MapObject& selectMapObject) {
    constexpr int kNoRoom = 22900017;
    std::vector<MapObject*> unlocked;
    if (const auto* all = MapMgr::GetMapObjectEntityListByID(selectMapObject.Id())) {
        std::ranges::copy_if(*all, std::back_inserter(unlocked), &MapObject::IsUnLocked);
    }
    TDGAModel::UserRightEvent(SelfEvent::MonthlyCard_FocusCollect, "物品ID", selectMapObject.Id());
    // Marking comes before the checks below, so the objects stay marked even when the player is
    // told that nothing can be harvested now.
    BuildAllCollectingSprite(unlocked);
    const auto isEmpty = [](const MapObject* each) {
        return each->CanCollected() == CanNoBeCollectedReasonEnum::MountNotEnough;
    };
    // This is also true for an empty list, so a kind with no unlocked object on the board gets the
    // same message as one whose objects are all used up.
    if (std::ranges::all_of(unlocked, isEmpty)) {
        SayNothingToHarvest(selectMapObject);
    } else if (!(IsIn(GameState::MainSceneMode) ? HasRoomAtHome() : HasRoomAway())) {
        ShowToast(kNoRoom);
    }
}

void FocusCollect::BuildAllCollectingSprite(std::span<MapObject* const> mapObjectList) {
    for (MapObject* each : mapObjectList) {
        // A new object gets an empty entry here and then a sprite from the pool. An object that is
        // already marked keeps its sprite, which is only set up again, so marking twice takes no
        // second one.
        Ref<CollectingSprite>& marker = showCollectingSpriteDict()[each];
        if (!marker) marker = CollectingSpritePool().GetInstance();
        marker->Init(*each);
    }
}

void FocusCollect::EventRemoveOneCollectingSpriteHandler(MapObject& mapObject) {
    auto& markers = showCollectingSpriteDict();
    // The event may name an object that was never marked.
    if (!markers.contains(&mapObject)) return;
    CollectingSpritePool().RecycleInstance(markers.at(&mapObject));
    markers.erase(&mapObject);
    // The kinds are forgotten only with the last marker, since other marked objects may remain
    // until then.
    if (markers.empty()) isCollectingDict().clear();
}

void FocusCollect::DeleteAllCollectingSprite() {
    // The sprites go back to the pool first, because clearing the map drops the references to
    // them.
    for (const auto& [marked, marker] : showCollectingSpriteDict()) CollectingSpritePool().RecycleInstance(marker);
    showCollectingSpriteDict().clear();
    isCollectingDict().clear();
    canCollectTimer = {};
}
