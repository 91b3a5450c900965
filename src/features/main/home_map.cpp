/*
 * Adapts the shared garden board to the player's home map. Entering loads the saved scene, and
 * leaving stores it and clears the board. In between, the board calls this object for wind, trophy
 * balls and creature decisions, and hands it finished merges, harvests and put-down loads. These
 * become protocol messages, which go out through NetMgr::CacheSend under MapMode::Normol. The
 * object has no fields of its own; its state is in the static models and MapMgr.
 */
#include "account/web/server_choice.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "engine/base/log.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/pool_mgr_happy_score_item.h"
#include "features/island/ms_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/social/mail_model.h"
#include "map/board/garden_map.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/base_camp_model.h"
#include "map/weather/weather_model.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/map_object_timer_control.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

namespace {

void AskForSpentDiamonds() {
    // The answer arrives later through this callback. Without one, the total in MapMgr stays as it
    // was.
    Ask<GameProto::Get_total_consume_diamond_response>(CmdProto::GetTotalConsumeDiamond, [](const auto& answer) {
        if (answer) MapMgr::SetCostDiamondTotal(static_cast<int>(answer->total()));
    });
}

// A score of 0 or less shows no item, so callers can pass on whatever the score model returns.
void ShowScore(int score, Vec3 place) {
    if (score > 0) PoolMgr_HappyScoreItem::GetHappyScoreItem(score, place);
}

void SetIdentity(GameProto::Monster_identity_data& identity, const MapObject& creature) {
    identity.set_only_id(creature.MonsterOnlyId());
    identity.set_monster_id(creature.Id());
}

class HomeMap final : public GardenMap {
public:
    HomeMap()
        : GardenMap(GameState::MainSceneMode, "MainUI",
                    {MapMode::Normol, CmdProto::UpdateObject, CmdProto::UnlockPayBox}) {}

    void Enter() const override {
        constexpr int kWarmedAhead = 50802;
        if (!MapMgr::HasPool(kWarmedAhead)) {
            // Create the pool of `kWarmedAhead` in advance, by taking an object and returning it.
            Guarded([] { MapMgr::RecyleEntityMapObjectToPool(MapMgr::GetInstanceById(kWarmedAhead)); });
        }
        // The state changes before the saved scene is loaded, so code that asks for it during
        // loading already finds the home map.
        GlobalVariable::SetGameState(GameState::MainSceneMode);
        LoadSaved(BaseCampModel::SceneData());
        MailModel::RequestMailList();
        AskForSpentDiamonds();
    }

    void Leave() const override {
        // ClearAllMapData has to stay last: the entries before it store ball positions and scene
        // data, which must be taken while the board still holds its objects.
        RunAll({TrophyBallMgr::RecordBallPos, EasterEggsModel::SaveWaterEasterEggsPoint, BaseCampModel::SaveSceneData,
                PlayerProfile::SaveCameraProperty, PoolMgr_HappyScoreItem::RecycleAllHappyScoreItem,
                MapMgr::ClearAllMapData});
    }

    void Loaded() const override {
        MapMgr::MapUnlockInit();
        MapMgr::PlunderSealLand();
        BaseCampModel::CheckLocalDataTable();
    }
    void Started() const override {
        MapObjectTimerControl::EnterBaseCamp();
        if (PlunderInitialPromptUIModel::showPlunderInitialPromptUI) UIMgr::ShowUI("PlunderInitialPromptUI");
        MSModel::MS_GetIslandStatusConfig();
    }

    std::optional<WindTableData> Wind() const override {
        constexpr int kServesHomeMap = 1;
        // With this flag set, the wind comes from the row of level 0, and the current weather has
        // no influence.
        if (ServerChoice::RedirectToReview) return WindTableData::In(TableDataMgr::GetSingleLevelData(0));
        return WeatherModel::GetWindTableData(kServesHomeMap, WeatherModel::weather);
    }

    void ShowBalls() const override { TrophyBallMgr::InitBasecampTrophyBalls(TrophyBallMgr::BaseCampTrophyBallList()); }

    void Decide(MapObject& creature) const override {
        // The board may offer a creature at any time; its own timing decides whether the AI runs
        // for it now.
        if (creature.IsTimeToThink()) MapMgr::MonsterAIForBasecamp(creature);
    }

    void ReportMerge(const MergeReport& merge) const override {
        // The type is set first, so that both the score calculation and the server get a message
        // marked as a merge.
        merge.change.set_type(GameProto::OBJECT_ACT_TYPE_MERGE);
        ShowScore(HappyForwardModel::MergeObjectAdjust(merge.change), MapMgr::GetWorldPosByPoint(merge.target));
        NetMgr::CacheSend(CmdProto::GameSerMergeObject, merge.change, MapMode::Normol);
    }

    // Unlike ReportMerge, this leaves the message as the caller filled it and takes the place for
    // the score from the caller.
    void ReportCreatureMerge(const GameProto::Update_monster_event& merge, Vec3 place) const override {
        ShowScore(HappyForwardModel::MergeMonsterAdjust(merge), place);
        NetMgr::CacheSend(CmdProto::UpdateMonster, merge, MapMode::Normol);
    }

    void ReportHarvest(const HarvestReport& harvest) const override {
        GameProto::Monster_collect_event event;
        SetIdentity(*event.mutable_identity(), harvest.worker);
        // The amount is fixed at 1 for each report, whatever was harvested.
        event.set_remove_ap(1);
        if (harvest.target) *event.add_target_object() = DataConvert::GetAddObjData(*harvest.target);
        // An x of -1 means that the harvest emptied no cell. The list of removed coordinates then
        // stays empty, just as the list of targets does without a target.
        if (harvest.emptiedCell.x != -1) *event.add_remove_coord() = DataConvert::GetCoord(harvest.emptiedCell);
        event.set_mount_id(harvest.yieldId);
        NetMgr::CacheSend(CmdProto::MonsterCollect, event, MapMode::Normol);
    }

    void ReportLaidDown(const MapObject& creature, const MapObject* load, const MapObject* ball) const override {
        GameProto::Monster_lay_down_event event;
        SetIdentity(*event.mutable_identity(), creature);
        // Load and ball are independent and either may be null, so a report can carry one, both or
        // neither.
        if (load) *event.add_add_object() = DataConvert::GetAddObjData(*load);
        if (ball) *event.add_add_floating() = DataConvert::GetMapObjectData(*ball);
        NetMgr::CacheSend(CmdProto::MonsterLayDown, event, MapMode::Normol);
    }
};
const HomeMap home;

}  // namespace
