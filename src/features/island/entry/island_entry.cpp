/*
 * Keeps the open or closed status of the islands, loads the island's data and starts and ends
 * visits to it. A status answer that finds the island open calls `Initialize`, which opens the
 * journal; the journal's callback requests the game data, and `LoadDataFromServer` spreads the
 * answer over the models and the scene data. `Initializing` links these steps: each callback
 * checks it and gives up if the load was cancelled meanwhile. The entrance guide runs beside the
 * load and depends on the same status and on the player's level.
 */
#include "features/island/entry/island_entry.h"

#include <map>

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/is_in.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/listener.h"
#include "engine/base/log.h"
#include "engine/draw/material.h"
#include "features/chapters/chapter_model.h"
#include "features/island/entry/ms_entrance_guide_tip.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/shop/shop_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/saves/game_scene_model_util.h"
#include "map/saves/map_data_cache.h"
#include "net/net_mgr.h"
#include "net/reports/held_reports.h"
#include "net/reports/map_journal.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/game_scene_data.h"
#include "storage/map_mode.h"
#include "ui/notices/news.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;

// `constinit` makes these values ready before any static constructor runs, so static objects in
// other files can use them in any order.
constinit bool IslandEntry::GetIslandStatusConfigResult = false;
constinit bool IslandEntry::Initializing = false, IslandEntry::Initialized = false;
constinit Event<void(const Davidiv_Game_data&)> IslandEntry::Event_LoadDataOver;
constinit Event<void()> IslandEntry::Event_StatusLoaded, IslandEntry::Event_StatusPushed;
constinit int IslandEntry::SeallockId = 0;

namespace {

constinit Request<Get_davidiv_game_data_response> dataRequest;

std::map<int, Island_status_config>& serverConfigDataDic() {
    static std::map<int, Island_status_config> islands;
    return islands;
}

bool IsShown() {
    return UIMgr::IsOpen("MSUI");
}

// --- the entrance guide, for players who are new to the island

constexpr TutorialSection kEntranceGuide = TutorialSection::MSEntranceGuide;

/// Announces the island and starts the entrance guide. A guide from an earlier session continues without the
/// announcement.
void ShowEntranceGuide() {
    // Check again, because this function may run long after it was passed to `TellWhenFree`.
    if (!MSModel::IsIslandOpen() || PlayerModel::Data().Level() < MSModel::ENTRANCE_UNLOCK_LEVEL()) return;
    // Once the guide is unlocked below, this check ends every further call, so the announcement
    // isn't repeated.
    if (!GuideProgress::IsTutorialLockAndNotComplete(kEntranceGuide)) return;
    if (GuideProgress::GetSectionIndex(kEntranceGuide) <= GuideStep::IslandNews) {
        UIMgr::ShowUI("MSGuideUI", MSGuideEnum::EntranceGuide);
        TDGAModel::UserDefineEvent(SelfEvent::MS_EntranceTransformOpening, "弹出青丘开场UI");
    }
    GuideProgress::UnLockTutorial(kEntranceGuide);
}

/// Stops the entrance guide if the island has closed. The guide starts again when the island is next loaded.
void WithdrawGuideToClosedIsland() {
    if (MSModel::IsIslandOpen() || !GuideProgress::IsTutorialUnlockAndNotComplete(kEntranceGuide)) return;
    GuideProgress::HideCurrentStep(kEntranceGuide);
    GuideProgress::LockTutorial(kEntranceGuide);
    // Going back to `IslandNews` makes `ShowEntranceGuide` show the announcement again when the
    // island reopens.
    GuideProgress::SetStep(kEntranceGuide, GuideStep::IslandNews);
}

void Data_Event_LevelChanged() {
    if (PlayerModel::Data().Level() < MSModel::ENTRANCE_UNLOCK_LEVEL()) return;
    // The handler removes itself when the level is reached, so later level-ups don't start the
    // guide again.
    PlayerModel::Data().Event_LevelChanged.Remove(&Data_Event_LevelChanged);
    TellWhenFree(&ShowEntranceGuide);
}

// --- the steps of a load

void EndLoad() {
    // Clear both together. If the wish to enter were left behind, the next load in the background
    // would take the player to the island unasked.
    MSModel::Initializing = false;
    EntryWait<IslandEntry>().reset();
}

void RequestMountainsSeasDataFinish(const Answer<Get_davidiv_game_data_response>& answer) {
    // Read both values before `EndLoad`, which resets them. `EndLoad` must run for a failed answer
    // too, or `Initializing` would stay set and block every later load.
    const bool isWanted = MSModel::Initializing, enters = EntryWait<IslandEntry>().has_value();
    EndLoad();
    // Ignore the answer while the island is being played: the state on the device is newer.
    if (!answer || !isWanted || IsShown()) return;
    MSModel::Initialized = true;
    MSModel::LoadDataFromServer(answer->game_data());
    // The player may have moved on since asking to enter, so check again that the island is open
    // and that the game is still in the main scene.
    if (enters && MSModel::IsIslandOpen() && IsIn(GameState::MainSceneMode)) MSModel::GoToIsland();
}

void OnJournalOpened(bool isComplete) {
    // `Initializing` is already false here if the load was cancelled while the journal was
    // opening, for example by `OnConnectionLost`. Then no request is sent.
    if (!isComplete || !MSModel::Initializing) return EndLoad();
    dataRequest.Send(CmdProto::GetGameData, &RequestMountainsSeasDataFinish);
}

MapDataCache ReadLayout() {
    // Without the file, an empty layout is used, which still goes through `Init`.
    const auto file = ResMgr::Load<TextFile>("Map_ExpansionData_MS");
    auto layout = file ? FromJson<MapDataCache>(file->text) : MapDataCache{};
    layout.Init();
    return layout;
}

int AsCount(std::uint32_t fromServer) {
    // The limit is 1073741823, half of the largest int, so the sum of two such counts still fits.
    // A value of 3000000000 would turn negative in a plain cast; here it becomes 1073741823.
    return static_cast<int>(std::min<std::uint32_t>(fromServer, std::numeric_limits<int>::max() / 2));
}

void Event_MapInitialzeLoadFinishHandler() {
    constexpr int kSeatType = 977;
    // The handler stays registered after a visit, so it can also be called when another map has
    // loaded.
    if (!island::IsPlayed()) return;
    for (MapObject* seat : MapMgr::GetMapObjectEntityListType(kSeatType)) IslandPiece::Of(*seat).SeatInit();
    MSModel::Event_MapInitialzeLoadFinishHandler_Fox();
}

template <class Message>
void SendTime(int cmd, std::string_view tag) {
    Message message;
    message.set_cur_time(TimerMgr::MServerTimestampLong());
    NetMgr::Send(cmd, message, nullptr, {}, tag);
}

/// Asks for the island's status again if the player is on the home map. Elsewhere, waits for the next reconnect.
void AskAgainAtHome() {
    // Do nothing if a reload has already fetched the status.
    if (MSModel::GetIslandStatusConfigResult) return;
    if (UIMgr::IsOpen("MainUI")) return MSModel::MS_GetIslandStatusConfig();
    AskAfterReconnect(&AskAgainAtHome);
}

}  // namespace

// --- the island's status: open or closed

void IslandEntry::MS_GetIslandStatusConfig() {
    // Stays false until an answer arrives. `AskAgainAtHome` uses it to tell whether it still has
    // to ask.
    GetIslandStatusConfigResult = false;
    Ask<Get_island_status_config_response>(CmdProto::LoginCmdGetIslandStatusConfig, [](const auto& answer) {
        // A lost answer keeps the old statuses and asks again later. An answer that arrives with
        // an error goes on: the list is cleared and stays empty, so every island counts as closed.
        if (answer.IsLost()) return AskAfterReconnect(&AskAgainAtHome);
        GetIslandStatusConfigResult = true;
        serverConfigDataDic().clear();
        if (answer) {
            for (const auto& config : answer->list()) serverConfigDataDic()[config.id()] = config;
        }
        // The steps from here on read the new statuses, so they must follow the filling of the
        // list. Listeners are told last, when the guide is settled and the load has been started.
        WithdrawGuideToClosedIsland();
        MSEntranceGuideTip::RefreshOnHomeMap();
        // Loads in the background, without entering the island.
        if (IsIslandOpen()) Initialize(false);
        Event_StatusLoaded();
    });
}

// The pointer leads into the list of statuses. The next status answer clears that list, so don't
// keep the pointer. Returns null for an island that the server hasn't listed.
const Island_status_config* IslandEntry::GetIslandStatus(int islandId) {
    const auto found = serverConfigDataDic().find(islandId);
    return found == serverConfigDataDic().end() ? nullptr : &found->second;
}

bool IslandEntry::IsIslandOpen() {
    const Island_status_config* config = GetIslandStatus(Island_id_davidiv);
    return config && config->status() == Island_status_open;
}

void IslandEntry::MS_NotifyIslandClose_CallBack(const Island_status_config& config) {
    // Replaces the status of this island only; the others stay as they were.
    serverConfigDataDic()[config.id()] = config;
    WithdrawGuideToClosedIsland();
    if (!island::IsPlayed()) {
        Event_StatusPushed();
        return MSEntranceGuideTip::RefreshOnHomeMap();
    }
    // During a visit, return to the island's own window first, so that the notice opens directly
    // over it.
    UIMgr::BackwardToUI("MSUI");
    UIMgr::ShowUI("MSNotifyIslandCloseUI");
}

int IslandEntry::ENTRANCE_UNLOCK_LEVEL() {
    constexpr int kWithoutRow = 20;
    const int level = ConstValueMgr::ValueOf(ConstValues::DavidivUnlockUserLevel);
    // A missing or non-positive constant gives level 20, so the island is never open to everyone
    // by accident.
    return level > 0 ? level : kWithoutRow;
}

// --- loading

void IslandEntry::Initialize(bool enterMountainsSeas) {
    if (IsShown()) return;
    MSModel::BuildMSFindList();
    const auto firstLevel = TableDataMgr::GetSingleRenownData(1);
    MSModel::strengthCount = firstLevel ? firstLevel->strengthLimit : 0;

    PlayerData& player = PlayerModel::Data();
    // Remove the handler before adding it, so that repeated calls below the unlock level leave
    // just one. With an unlock level of 20, a player at level 12 gets the handler and no load.
    player.Event_LevelChanged.Remove(&Data_Event_LevelChanged);
    if (player.Level() < ENTRANCE_UNLOCK_LEVEL()) {
        player.Event_LevelChanged.Add(&Data_Event_LevelChanged);
        return;
    }
    // If a load is already running, only remember whether the player wants to enter the island.
    if (enterMountainsSeas) EntryWait<IslandEntry>().emplace();
    if (Initializing) return;
    // Set the flags before opening the journal, because `OnJournalOpened` gives up when
    // `Initializing` is false.
    Initializing = true;
    Initialized = false;
    HeldReports::Forget(MapMode::MountainsSeas);
    MapJournal::Open(MapMode::MountainsSeas, &OnJournalOpened);
    TellWhenFree(&ShowEntranceGuide);
}

void IslandEntry::LoadDataFromServer(const Davidiv_Game_data& data) {
    const MapDataCache layout = ReadLayout();
    // Both ids start again from 0, so that no seal of an earlier load remains. `seals` passes
    // their addresses to the scene loader.
    SeallockId = MSGloryModel::SeallockId = 0;
    const LowestSeals seals{&SeallockId, &MSGloryModel::SeallockId};
    // Without island data, the map is built from the layout alone. The models keep their state,
    // and `Event_LoadDataOver` isn't raised.
    if (!data.has_island_data()) {
        msIslandData().Clear();
        return GameSceneModelUtil::LoadDataFromServer(SceneData(), layout.width, layout.height, layout, {}, seals);
    }
    // Keep a copy, because `msIslandData` and the level's listener read it after the answer is
    // gone. The models are filled next, then the listeners are told, and the map comes last.
    serverData() = data;
    LoadMSBaseData(data);
    Event_LoadDataOver(data);
    GameSceneModelUtil::MSLoadDataFromServer(SceneData(), layout, data.island_data(), seals);
}

void IslandEntry::LoadMSBaseData(const Davidiv_Game_data& data) {
    const Davidiv_player_data& player = data.player_data();
    PlayerModel::Data().SetLingShi(AsCount(player.stone()));
    MSGloryModel::SetExp(AsCount(player.exp()));
    MSGloryModel::SetGloryLevel(AsCount(player.level()));
    // A level without a row in the table ends the loading here with 0 experience. The strength,
    // backpack, fox, hand book, islanders and shop are then not loaded.
    if (!TableDataMgr::GetSingleRenownData(MSGloryModel::GloryLevel())) return MSGloryModel::SetExp(0);

    MSModel::InitStrengthDataFromServer(player.ap_data());
    MSModel::InitBackPack(data.warehouse());
    MSModel::InitFoxFormServer(data.fox_data());
    MSModel::InitUpgradeData();
    // Null marks a section that the server didn't send. Protobuf's getter alone would return a
    // default message, which looks like a section full of zeros.
    MSGloryModel::LoadGameDataFromServer(data.has_glory_data() ? &data.glory_data() : nullptr);
    MSHandBookModel::InitDataForServer(data.sign_data());
    // The islanders are built from the hand book's list, so the hand book must be loaded first.
    MSNpcModel::BuildMSNpc(MSHandBookModel::GetNpcList(), data.has_role_data() ? &data.role_data() : nullptr);
    MSModel::CheckScheduleFromHandBook();
    MSShopUIModel::LoadDataFromServer(data.shop_data());
    MSEntranceGuideTip::RefreshOnHomeMap();
}

Davidiv_Game_data& IslandEntry::serverData() {
    static auto* data = new Davidiv_Game_data;
    return *data;
}

// The level is read whenever it is asked for. After `ForgetIsland` has cleared the data, it is 0,
// protobuf's default.
static const Listener tellsLevel{ShopUIModel::Event_IslandLevel,
                                 [] { return std::int64_t{IslandEntry::serverData().player_data().level()}; }};

Davidiv_island_data& IslandEntry::msIslandData() {
    // `mutable_island_data` creates the section if it is absent, so even a read through this
    // function makes `has_island_data` true for the stored copy.
    return *serverData().mutable_island_data();
}

/// Cancels a running load. The next visit loads the island again, because the connection's loss also closes the
/// island's `MapJournal`. During a visit, the reconnect reopens the journal.
void IslandEntry::OnConnectionLost() {
    // With `Initializing` cleared, a callback of the journal or of the data request that still
    // arrives does nothing more.
    EndLoad();
    if (!IsShown()) Initialized = false;
}

void IslandEntry::ForgetIsland() {
    EndLoad();
    StopIslandTimers();
    Initialized = GetIslandStatusConfigResult = false;
    // Otherwise a level-up after this point could still start the entrance guide.
    PlayerModel::Data().Event_LevelChanged.Remove(&Data_Event_LevelChanged);
    PoolMgr_MSEntranceGuideTip::RecycleAllMSEntranceGuideTip();
    serverData().Clear();
    MSModel::strengthCount = 0;
    MSModel::backPackList.clear();
}

// --- visits to the island

void IslandEntry::GoToIsland() {
    UIMgr::BackwardToUI("MainUI");
    UIMgr::HideUI("MainUI");
    UIMgr::ShowUI("MSUI");
}

void IslandEntry::GoHome() {
    ChapterModel::SetChapterStatus(ChapterState::None);
    Debug::Log("返回大本营!!!");
    UIMgr::HideUI("MSUI");
    UIMgr::ShowUI("MainUI");
}

void IslandEntry::MS_EnterSence() {
    // Remove the handler of an earlier visit first, or it would run twice.
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&Event_MapInitialzeLoadFinishHandler);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&Event_MapInitialzeLoadFinishHandler);
    SendTime<Davidiv_enter>(CmdProto::Enter, "进入青丘");
}

void IslandEntry::MS_LeaveSence() {
    SendTime<Davidiv_leave>(CmdProto::Leave, "离开青丘");
}

void IslandEntry::EndVisit() {
    // If one step fails, the others must still run.
    Guarded(MSModel::ClearFoxData);
    Guarded([] { MSShopUIModel::timeFormData.StopTiming(); });
    Guarded(MSModel::StopStrengthTimer);
    Guarded(MSNpcModel::ClearNpcOrder);
    Guarded(MSModel::ClearMSSpecialBallData);
}

void IslandEntry::StopIslandTimers() {
    EndVisit();
    // `EndVisit` doesn't touch crops and miracles, so pause each of them here as well.
    for (const int kind : {MapObjectData::kPlant, MapObjectData::kMiracle}) {
        for (MapObject* object : MapMgr::GetMsMapObjectEntityListType(kind)) IslandPiece::Of(*object).Pause();
    }
}

GameSceneData& IslandEntry::SceneData() {
    // The lambda runs on the first call only, so the chapter index is set before any caller sees
    // the scene data. Later calls return the same object.
    static auto* scene = [] {
        auto* made = new GameSceneData;
        made->chapterIndex = GlobalVariable::ChapterIndexForMountainsSeas;
        return made;
    }();
    return *scene;
}

void IslandEntry::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}

std::shared_ptr<Material> IslandEntry::spriteRuinShader() {
    return ResMgr::Load<Material>("Sprite_ShiftHSLMaterial");
}

std::shared_ptr<Material> IslandEntry::spriteNormolShader() {
    return ResMgr::Load<Material>("SpriteHSVMaterial");
}
