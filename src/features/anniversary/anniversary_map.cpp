/*
 * Gives the garden map its anniversary behaviour: what happens on entering and leaving, how
 * creatures decide, and how changes on the board are reported to the server. `Enter` builds the
 * board from `AnniversaryModel::SceneData`, and `Leave` writes it back before clearing it. Merges,
 * harvests and deliveries become this map's own messages, with harvests passing through
 * `HarvestRequests`. `HearOfTap` handles currency objects separately, from the server event to the
 * backpack and the animations.
 */
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "features/anniversary/anniversary_currency_bar.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/harvest_requests.h"
#include "features/player/backpack_model.h"
#include "map/board/board_events.h"
#include "map/board/garden_map.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/base_camp_model.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/first_level_tip.h"

namespace {
/// Copies the names of the stationed creatures from their records at home, where the player may have changed them.
void TakeNamesFromHome() {
    const auto& atHome = BaseCampModel::SceneData().entityAndMonsterData->entityList;
    for (const auto& stationed : AnniversaryModel::SceneData().entityAndMonsterData->entityList) {
        // Both numbers must match before a name is copied. A creature without such a record at
        // home keeps the name it has.
        const auto isSame = [&](const auto& each) {
            return each->only_id == stationed->only_id && each->id == stationed->id;
        };
        const auto found = std::ranges::find_if(atHome, isSame);
        if (found != atHome.end()) stationed->name = (*found)->name;
    }
}

class AnniversaryMap final : public GardenMap {
public:
    AnniversaryMap()
        : GardenMap(
              GameState::AnniversaryScene, "AnniversaryUI",
              {MapMode::Anniversary, CmdProto::AnniversaryCmdUpdateObject, CmdProto::AnniversaryCmdUnlockPayBox}) {}

    void Enter() const override {
        GlobalVariable::SetGameState(GameState::AnniversaryScene);
        // The names have to be in the records before `LoadSaved` builds the board from them.
        TakeNamesFromHome();
        LoadSaved(AnniversaryModel::SceneData());
    }

    void Leave() const override {
        // Saving comes first because it copies the current board, which `ClearAllMapData` then
        // empties. Listeners to `visitEnded` are called when the board is already cleared.
        RunAll({AnniversaryModel::SaveSceneData, TrophyBallMgr::RecordBallPos, PlayerProfile::SaveCameraProperty,
                MapMgr::ClearAllMapData});
        BoardEvents::visitEnded();
    }

    void Loaded() const override {
        MapMgr::MarkNextAnniversaryArea();
        AnniversaryModel::CheckLocalDataTable();
    }

    void Decide(MapObject& creature) const override {
        // The outpost is looked up only when the creature is due to decide. It is null for a
        // creature that is not stationed anywhere.
        if (creature.IsTimeToThink())
            MapMgr::MonsterAIForAnniversary(creature, AnniversaryModel::GetMonsterOutpost(creature));
    }

    void PayForOffer(const MapObject& bubble, int price, const MapObjectData& offered) const override {
        // The base class handles the payment; this override only adds the analytics event.
        GardenMap::PayForOffer(bubble, price, offered);
        TDGAModel::UserRightEvent(SelfEvent::Anniversary_Buy_SpecialItem, "buy_special_item", offered.id);
    }

    // Reports a merge either as an ordinary change or as the opening of the next area. It opens
    // the area only if the merged object is the one the seal needs and lies exactly on the seal's
    // place. With `itemsPlace` {4, 7}, the right object at (4, 7) opens it, while the same object
    // at (4, 8) is an ordinary merge.
    void ReportMerge(const MergeReport& merge) const override {
        const auto seal = TableDataMgr::GetSingleExpansionMapUnlockData(NextSeal::SeallockId);
        // `seal` is null if the table has no row for the current id. The size is tested before the
        // two coordinates are read, so a row without a complete place opens nothing.
        const bool opensArea = seal && seal->needItems == merge.mergedId && seal->itemsPlace.size() == 2 &&
                               Point(seal->itemsPlace[0], seal->itemsPlace[1]) == merge.target;
        if (!opensArea) return Report(merge.change);

        MapMgr::UnlockTerrain(seal);
        // This event carries the merge itself as well as the unlocking, so `merge.change` is not
        // reported a second time as a whole.
        GameProto::Anniversary_move_unlock_area_event unlock;
        *unlock.mutable_src_coord() = DataConvert::GetCoord(merge.from);
        *unlock.mutable_dst_coord() = DataConvert::GetCoord(merge.target);
        *unlock.mutable_remove_coord() = merge.change.remove_coord();
        *unlock.mutable_add_object() = merge.change.add_object();
        NetMgr::CacheSend(CmdProto::AnniversaryCmdMoveUnlockNewArea, unlock, MapMode::Anniversary);

        // `unlock` has no fields for balls and creatures, so report them separately.
        if (merge.change.add_floating().empty() && merge.change.add_monster().empty()) return;
        // Only balls and creatures go in here. The removed cells and added objects are already in
        // `unlock` and would otherwise be reported twice.
        GameProto::Update_object_event rest;
        *rest.mutable_add_floating() = merge.change.add_floating();
        *rest.mutable_add_monster() = merge.change.add_monster();
        Report(rest);
    }

    void ReportHarvest(const HarvestReport& harvest) const override {
        GameProto::Anniversary_monster_collect_event event;
        event.set_only_id(harvest.worker.MonsterOnlyId());
        if (harvest.target) *event.mutable_target_object() = DataConvert::GetAddObjData(*harvest.target);
        // An `x` of -1 means that the harvest emptied no cell. The field then stays unset, as
        // `target_object` does when there is no target.
        if (harvest.emptiedCell.x != -1) *event.mutable_remove_coord() = DataConvert::GetCoord(harvest.emptiedCell);
        event.set_mount_id(harvest.yieldId);
        // The creature may have no outpost, but the server needs this event all the same.
        MapObject* outpost = AnniversaryModel::GetMonsterOutpost(harvest.worker);
        if (outpost) *event.mutable_building_coord() = DataConvert::GetCoord(outpost->StaticPos());
        // Harvests go through `HarvestRequests` and not straight to `NetMgr`, and `ReportLaidDown`
        // later tells it that the same creature has put down its load.
        HarvestRequests::Send(event, harvest.worker, harvest.targetId, outpost);
    }

    void ReportLaidDown(const MapObject& creature, const MapObject* load, const MapObject* ball) const override {
        GameProto::Anniversary_monster_lay_down_event event;
        event.set_only_id(creature.MonsterOnlyId());
        // A creature may put down an object, a ball or neither; what is null is left out of the
        // event.
        if (load) *event.mutable_add_object() = DataConvert::GetAddObjData(*load);
        if (ball) *event.mutable_add_floating() = DataConvert::GetMapObjectData(*ball);
        NetMgr::CacheSend(CmdProto::AnniversaryCmdMonsterLayDown, event, MapMode::Anniversary);
        HarvestRequests::LaidDown(creature.MonsterOnlyId());
    }
};
const AnniversaryMap anniversary;
}  // namespace

void AnniversaryModel::HearOfTap(MapObject& object, const TapEventData& row, int amount, const TapPlace& place) {
    constexpr int kAnniversaryCurrency = 16;  // `itemType`, and its id in the backpack
    // Taps on objects of other kinds end here, without any effect.
    if (row.itemType != kAnniversaryCurrency) return;
    GameProto::Anniversary_collect_currency_event event;
    *event.mutable_coord() = DataConvert::GetCoord(place.cell);
    event.set_count(amount);
    NetMgr::CacheSend(CmdProto::AnniversaryCmdCollectCurrency, event, MapMode::Anniversary);
    // The bar's own listener ignores this positive change, so the next line has to show the gain.
    BackpackModel::ChangeCount(kAnniversaryCurrency, amount);
    if (const auto& bar = GlobalVariable::anniversaryCurrencyBar) bar->PlayFlyInAnimationFromMap(object, amount);
    AnimMgr::PlayFirstLevelTipFromMap(Format("+{0}", amount), place.tip, FirstLevelTip::Default_MapTip_Size,
                                      FirstLevelTip::Default_MapTip_Color, nullptr);
    if (place.use) {
        // The object may still be waiting in the list of added objects. Its pointer is taken out
        // before the entity is removed, so that the list does not keep a pointer to a removed
        // object.
        std::erase(DataConvert::addList(), &object);
        MapMgr::RemoveMapObjectEntity(object);
    }
    TDGAModel::UserRightEvent(SelfEvent::Anniversary_Tap_CurrencyObject, "object_id", object.Id());
}
