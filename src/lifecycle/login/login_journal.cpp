// The second half of a login: checks the real name, sends the waiting reports, then loads or continues the game.

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/real_name/anti_addiction_mgr.h"
#include "account/web/server_choice.h"
#include "core/app/game_config.h"
#include "core/app/is_in.h"
#include "core/app/running_game.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "features/activities/list/bind_mobile_activity_ui.h"
#include "features/anniversary/harvest_requests.h"
#include "features/island/ms_model.h"
#include "lifecycle/load_game_data_mgr.h"
#include "lifecycle/login/login_steps.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/login_screen/real_name_ui_ctrl.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ball.h"
#include "net/net_mgr.h"
#include "net/reports/held_reports.h"
#include "net/reports/map_journal.h"
#include "net/reports/other_device.h"
#include "protocol/messages.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/ui_mgr.h"

constinit bool LoginSteps::isRegisterLogin = false;
constinit int LoginSteps::refusedLogins = 0;

namespace {

void EndReconnect() {
    if (RunningGame::IsAutoReconnecting) UIMgr::HideUI("AutoReconnectUI");
}

// --- the anniversary map

/// Returns the creature with this id, or null if it is not on the current board.
MapObject* CreatureHere(std::uint32_t onlyId) {
    const int id = static_cast<int>(onlyId);
    return MonsterMgr::HasMonster(id) ? MonsterMgr::GetMonster(id) : nullptr;
}

/// Takes away the creatures' harvests that the server does not know about.
void UndoLostHarvests(const GameProto::Anniversary_data& data) {
    for (const auto& [onlyId, known] : data.monster_map()) {
        MapObject* creature = CreatureHere(onlyId);
        if (!creature || !creature->CollectArticleMapObject() || known.mount_id() != 0) continue;
        Debug::LogFormat("The harvest of creature {0} was lost with the connection", onlyId);
        creature->RecycleCarriedArticle();
        creature->RecoverAnniversaryAPCauseByAutoReconnect();
    }
}

/// Gives creatures back the action points that they still have on the server.
void GiveBackLostPoints(const GameProto::Anniversary_data& data) {
    for (const auto& [onlyId, known] : data.monster_map()) {
        MapObject* creature = CreatureHere(onlyId);
        const int points = static_cast<int>(known.ap());
        if (!creature || creature->AnniversaryAP() >= points) continue;
        if (creature->IsTired()) creature->SleepSucceed(MapObject::QuitBuildingReason::OnTheLine, true, false);
        creature->SetAnniversaryAP(points);
    }
}

/// Starts the rest timer of each outpost that has tired creatures and whose timer is already running on the server.
void BeginMissedRests(const GameProto::Anniversary_data& data) {
    for (const GameProto::Grid_data& grid : data.grid()) {
        const std::int64_t end = grid.entity().outpost_building().finish_time();
        const MapGrid* cell =
            MapMgr::GetMapGridData(Point(static_cast<int>(grid.coord().x()), static_cast<int>(grid.coord().y())));
        MapObject* outpost = end > 0 && cell ? cell->Entity() : nullptr;
        if (outpost) outpost->CheckOpenSleepTimer(end * 1000);
    }
}

void RequestAnniversaryDataFinish(int, const Reply& reply, bool) {
    if (!reply || !IsIn(GameState::AnniversaryScene)) return EndReconnect();
    // Keep the harvests if their reports are held back, because the server still receives them later.
    if (HeldReports::HasAnyOf(MapMode::Anniversary)) return EndReconnect();
    const GameProto::Anniversary_data& data = reply.As<GameProto::Get_anniversary_data_response>().data();
    // The game stays paused until the next reply, which would lack any harvest that is finished meanwhile.
    if (HarvestRequests::SendLost(data)) {
        NetMgr::Send(CmdProto::AnniversaryCmdGetData, &RequestAnniversaryDataFinish);
        return;
    }
    EndReconnect();
    UndoLostHarvests(data);
    GiveBackLostPoints(data);
    BeginMissedRests(data);
}

// --- a new player

void AskForName() {
    const AccountData& account = *LoginState::UserAccount();
    // `ModifyName` sends the name only if it has changed, so clear the old one first
    PlayerModel::Data().SetUserName("");
    PlayerModel::ModifyName(account.UserName, false);
    ZorvGameCallNative::CreateRole(std::to_string(account.userID), account.UserName);
    if (!LoginUIModel::Event_RegisterSucceed.HasHandlers()) return;
    TDGAModel::UserDefineEvent(SelfEvent::LOADING_PANEL, "");
    LoginUIModel::Event_RegisterSucceed();
}

// --- sending the waiting reports, then continuing the game

/// Returns the anniversary map or the island if a silent reconnect continues there. Otherwise returns the home map,
/// even if the player is in a chapter.
MapMode ShownMap() {
    if (RunningGame::IsAutoReconnecting && UIMgr::IsOpen("AnniversaryUI")) return MapMode::Anniversary;
    const bool isOnIsland = RunningGame::IsAutoReconnecting && UIMgr::IsOpen("MSUI") && MSModel::IsIslandOpen();
    return isOnIsland ? MapMode::MountainsSeas : MapMode::Normol;
}

/// Continues the game on this map. If that is impossible, for example because the island has closed, the reconnect
/// times out. A window then lets the player reconnect, which loads the game again.
void Resume(MapMode shown) {
    if (shown == MapMode::Normol) {
        if (!UIMgr::IsOpen("MSUI")) EndReconnect();
    } else if (!NetMgr::IsOpen(shown)) {
        Debug::LogWarning("The server has not told how many reports of the shown map it has");
    } else if (shown == MapMode::Anniversary) {
        NetMgr::Send(CmdProto::AnniversaryCmdGetData, &RequestAnniversaryDataFinish);
    } else {
        NetMgr::Send(CmdProto::GetGameData, [](int, const Reply&, bool) { EndReconnect(); });
    }
}

void GoOn(MapMode shown) {
    const bool isOutdated = NetMgr::TakeLoss() || OtherDevice::HasGoneOn();
    if (std::exchange(LoginSteps::isRegisterLogin, false)) return AskForName();
    if (RunningGame::IsAutoReconnecting && !isOutdated) return Resume(shown);
    if (RunningGame::IsAutoReconnecting) LoginSteps::DropRunningGame();
    LoginUIModel::StartLoadGameData();
}

void DeliverReports(int countOfHome) {
    const MapMode shown = ShownMap();
    MapJournal::DeliverAll(countOfHome, shown, [shown] { GoOn(shown); });
    // The server must know that the player is on this map before the reports arrive. `DeliverAll` sends them later,
    // when the server has said which ones it lacks.
    if (shown == MapMode::Anniversary) NetMgr::Send(CmdProto::AnniversaryCmdEnter);
}

void RequestMsgIDFinish(int, const Reply& reply, bool) {
    LoginSteps::EndWait();
    const auto& data = reply.As<GameProto::Login_data>();
    const int count = static_cast<int>(data.data_save_index());
    Debug::LogFormat("DataSaveIndex:{0}", count);
    NetMgr::uid = LoginState::UserID();
    // A new player has no reports. If any are saved, they belong to an earlier player with the same user id.
    if (LoginSteps::isRegisterLogin) NetMgr::ClearAllMessages();
    LoadGameDataMgr::LoadServerEveryUpdateGameData(data);
    BindMobileActivityUI::CheckIsMobileBinded();
    if (!OtherDevice::IsInDoubt()) return DeliverReports(count);
    LoadGameDataMgr::FetchGame([count](const GameProto::Login_data& game) {
        OtherDevice::FindOutBy(game.game_data().tutorial_data());
        DeliverReports(count);
    });
}

}  // namespace

void LoginSteps::RequestMsgID() {
    const bool isCheckedElsewhere =
        ServerChoice::RedirectToReview ||
        (GameConfig::IsPublish() && ZorvGameCallNative::UseChannelAntiAddictionAndRealName());
    if (isCheckedElsewhere) {
        AntiAddictionMgr::Initialize(true, true);
        LoginUIModel::SendRequestMsgId();
    } else if (LoginState::UserAccount()->Birthday.empty()) {
        AntiAddictionMgr::Initialize(false, false);
        auto* window = UIMgr::ShowUI<RealNameUICtrl>("RealNameUI");
        if (window) window->SetCerifySuccessCallback(&LoginUIModel::SendRequestMsgId);
    } else if (AntiAddictionMgr::Initialize(true, false)) {
        LoginUIModel::SendRequestMsgId();
    }
}

void LoginUIModel::SendRequestMsgId() {
    ChangeLoadingSliderTextType(LoadingSliderTextType::FetchMessageID);
    LoginSteps::BeginWait();
    NetMgr::Send(CmdProto::GetDataSaveIndex, &RequestMsgIDFinish);
}
