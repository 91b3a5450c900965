// The part of `AnniversaryModel` that loads the map's data, and tells the player about the map when it opens.

#include <map>

#include "account/analytics/tdga_model.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/listener.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/entrance/duplicate_entry_unlock_tip_ui_ctrl.h"
#include "features/anniversary/harvest_requests.h"
#include "features/island/ms_model.h"
#include "features/player/door_levels.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/saves/base_camp_model.h"
#include "map/saves/game_scene_model_util.h"
#include "map/saves/map_data_cache.h"
#include "net/reports/held_reports.h"
#include "net/reports/map_journal.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/news.h"
#include "ui/windows/ui_mgr.h"

constinit bool AnniversaryModel::Initializing = false, AnniversaryModel::Initialized = false;

namespace {

using Model = AnniversaryModel;
using Record = std::shared_ptr<MapObjectGameData>;

constinit int loadNumber = 0;  ///< identifies the current load, so that replies to earlier loads can be ignored

// --- telling the player that the map is open

constexpr TutorialSection kGuide = TutorialSection::Anniversary;

/// True if the player has to complete the island's entrance guide before this map can be announced.
bool DoesIslandComeFirst() {
    return MSModel::IsIslandOpen() && PlayerModel::Data().Level() >= MSModel::ENTRANCE_UNLOCK_LEVEL() &&
           GuideProgress::IsTutorialNotComplete(TutorialSection::MSEntranceGuide);
}

bool CanPresentMap() {
    return PlayerModel::Data().Level() >= Model::ENTRANCE_UNLOCK_LEVEL() &&
           GuideProgress::IsTutorialLockAndNotComplete(kGuide) && !DoesIslandComeFirst();
}

void LookAtGate() {
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    camera.ScaleCameraInstant(ComUtil::Camera_InitSize);
    camera.MoveCamera(MapMgr::Instance()->anniversaryEntrance->Position() + Model::ENTRANCE_POSITION_OFFSET, 0.25f);
}

/// Shows the gate again after a restart, because the hand that points at it would be out of view. Does so only once,
/// and not if the main screen already has a button that the hand can point at instead.
void RemindOfGate() {
    if (PlayerModel::Data().Level() >= DoorLevels::OpenRightButtonLevel) return;
    const std::string key = Format("AnniversaryGateReminder{0}", PlayerModel::Data().UserID());
    if (PlayerProfile::LoadBoolValue(key, false)) return;
    PlayerProfile::SaveBoolValue(key, true);
    LookAtGate();
}

/// Announces the map and starts its guide. If the guide was already begun, only continues the guide.
void PresentMap() {
    if (!CanPresentMap()) return;
    if (!Model::ExitMonsterForAnniversary()) return TellWhenFree(&PresentMap);  // wait until a creature is awake
    GuideProgress::UnLockTutorial(kGuide);
    if (GuideProgress::GetSectionIndex(kGuide) == GuideStep::AnniversaryEntrance) RemindOfGate();
    if (GuideProgress::GetSectionIndex(kGuide) == GuideStep::AnniversaryNews) {
        LookAtGate();
        GuideProgress::NextStep(kGuide, GuideStep::AnniversaryNews);
        GuideProgress::HideCurrentStep(kGuide);
        UIMgr::ShowUI("DuplicateEntryUnlockTipUI", EntryUnlockTipType::AnniversaryUnLock);
    }
    TDGAModel::UserRightEvent(SelfEvent::Anniversary_Unlock_Level, "level", PlayerModel::Data().Level());
}

void OnLevelChanged() {
    if (PlayerModel::Data().Level() < Model::ENTRANCE_UNLOCK_LEVEL()) return;
    PlayerModel::Data().Event_LevelChanged.Remove(&OnLevelChanged);
    TellWhenFree(&PresentMap);
}

// --- the steps of a load

void RequestData();

void TakeData(const GameProto::Get_anniversary_data_response* reply) {
    if (reply && !UIMgr::IsOpen("AnniversaryUI") && HarvestRequests::SendLost(reply->data())) return RequestData();
    const bool enters = EntryWait<Model>().has_value();
    Model::AbandonLoad();
    if (!reply || UIMgr::IsOpen("AnniversaryUI")) return;
    if (!reply->has_data()) {
        Debug::LogError("从服务器收到的周年庆地图数据为空");
        return AnimMgr::PlayThirdLevelTip("周年庆地图数据为空 请联系客服进行纠正");
    }
    Model::LoadDataFromServer(reply->data());
    Model::Initialized = true;
    if (enters && IsIn(GameState::MainSceneMode) && !MapMgr::isMapInitializeLoading) Model::GoToMap();
}

void RequestData() {
    Ask<GameProto::Get_anniversary_data_response>(CmdProto::AnniversaryCmdGetData,
                                                  [load = loadNumber](const auto& answer) {
                                                      if (load == loadNumber) TakeData(answer.Message());
                                                  });
}

// --- reading the data

MapDataCache ReadLayout() {
    const auto file = ResMgr::Load<TextFile>("Map_ExpansionData");
    auto layout = file ? FromJson<MapDataCache>(file->text) : MapDataCache{};
    layout.Init();
    return layout;
}

/// Adds the server's data for this map to the records of the home map's creatures. Returns these records by `only_id`.
std::map<int, Record> BaseCampMonsterDict(const GameProto::Anniversary_data& data) {
    std::map<int, Record> creatures;
    for (const Record& record : BaseCampModel::SceneData().entityAndMonsterData->entityList) {
        if (!TableDataMgr::GetSingleMonsterAttributesData(record->id)) continue;
        const auto known = data.monster_map().find(static_cast<std::uint32_t>(record->only_id));
        if (known != data.monster_map().end()) {
            record->anniversaryAP = static_cast<int>(known->second.ap());
            record->anniversaryMountId = static_cast<int>(known->second.mount_id());
        }
        creatures[record->only_id] = record;
    }
    return creatures;
}

void MergeMonsterData(const GameProto::Anniversary_data& data) {
    // Clear the `InOutpost` state of all creatures first, because some may no longer be in an outpost.
    for (PlunderLineUpData* creature : MonsterMgr::AllMonsterLineUpList())
        creature->SetState(BiologicalState::InOutpost, false);

    std::map<int, Record> baseCampMonsterDict = BaseCampMonsterDict(data);
    auto& entityList = Model::SceneData().entityAndMonsterData->entityList;
    std::vector<Record> stationed;
    for (const Record& outpost : entityList) {
        for (const int onlyId : outpost->stationed_List) {
            PlunderLineUpData* creature = onlyId > 0 ? MonsterMgr::GetMonsterLineUp(onlyId) : nullptr;
            if (!creature) continue;
            creature->SetState(BiologicalState::InOutpost, true);
            if (const auto found = baseCampMonsterDict.extract(onlyId)) stationed.push_back(found.mapped());
        }
    }
    entityList.insert(entityList.end(), stationed.begin(), stationed.end());
}

}  // namespace

void AnniversaryModel::Initialize(bool enterAnniversary) {
    PlayerData& player = PlayerModel::Data();
    player.Event_LevelChanged.Remove(&OnLevelChanged);
    if (player.Level() < ENTRANCE_UNLOCK_LEVEL()) {
        player.Event_LevelChanged.Add(&OnLevelChanged);
        return;
    }
    if (UIMgr::IsOpen("AnniversaryUI")) return;
    // If a load is already running, only remember whether the player wants to enter the map.
    if (enterAnniversary) EntryWait<Model>().emplace();
    if (Initializing) return;
    Initializing = true;
    HeldReports::Forget(MapMode::Anniversary);
    MapJournal::Open(MapMode::Anniversary, [load = loadNumber](bool isComplete) {
        if (load != loadNumber) return;
        if (!isComplete) return AbandonLoad();
        RequestData();
    });
    TellWhenFree(&PresentMap);
}

/// Loads the map in the background whenever the home map has been loaded, after the island.
static const Listener loads{IslandEntry::Event_StatusLoaded, [] { AnniversaryModel::Initialize(false); }};

void AnniversaryModel::LoadDataFromServer(const GameProto::Anniversary_data& data) {
    const MapDataCache layout = ReadLayout();
    const int width = data.has_map_size() ? static_cast<int>(data.map_size().width()) : layout.width;
    const int height = data.has_map_size() ? static_cast<int>(data.map_size().height()) : layout.height;
    GameSceneData& scene = SceneData();
    scene.chapterIndex = GlobalVariable::ChapterIndexForAnniversary;
    SeallockId = 0;  // without this reset, loading would replace the old id only by a lower one
    GameSceneModelUtil::LoadDataFromServer(scene, width, height, layout,
                                           {data.grid().data(), static_cast<std::size_t>(data.grid_size())},
                                           {&SeallockId, &SeallockId});
    GameSceneModelUtil::MergeLocalData(scene, LocalDataTableName);
    MergeMonsterData(data);
    TrophyBallMgr::InitAnniversaryDataFromServer(data.floating());
}

void AnniversaryModel::AbandonLoad() {
    ++loadNumber;
    Initializing = false;
    EntryWait<Model>().reset();
}

void AnniversaryModel::DropData() {
    AbandonLoad();
    Initialized = false;
}

void AnniversaryModel::Forget() {
    DropData();
    PlayerModel::Data().Event_LevelChanged.Remove(&OnLevelChanged);
    SeallockId = 0;
}

void AnniversaryModel::CheckLocalDataTable() {
    LocalCache::CreateMapObjectLocalDataTable(LocalDataTableName);
}
