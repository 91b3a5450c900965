// The second half of a login: first the real-name check, then the reports that the server lacks. After that, the game
// data is requested or, in a silent reconnect, the game continues where it stopped.
#include "account/analytics/tdga_model.h"
#include "account/login/account_data.h"
#include "account/login/load_game_data_mgr.h"
#include "account/login/login_steps.h"
#include "account/login/login_ui_model.h"
#include "account/login/other_device.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/real_name/anti_addiction_mgr.h"
#include "account/real_name/real_name_ui_ctrl.h"
#include "core/app/game_config.h"
#include "core/app/game_mgr.h"
#include "core/log/debug.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/activities/list/bind_mobile_activity_ui.h"
#include "features/anniversary/harvest_requests.h"
#include "features/island/ms_model.h"
#include "map/board/is_in.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ball.h"
#include "monsters/monster_mgr.h"
#include "net/net_mgr.h"
#include "net/reports/held_reports.h"
#include "net/reports/map_journal.h"
#include "protocol/messages.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/ui_mgr.h"

constinit bool LoginSteps::isRegisterLogin = false;
constinit int LoginSteps::refusedPasswords = 0;

namespace {

void EndReconnect() {
    if (GameMgr::IsAutoReconnecting) UIMgr::HideUI("AutoReconnectUI");
}

// --- the anniversary map

/// Finds a creature on the current board; null if it is not there.
MapObject* CreatureHere(std::uint32_t onlyId) {
    const int id = static_cast<int>(onlyId);
    return MonsterMgr::HasMonster(id) ? MonsterMgr::GetMonster(id) : nullptr;
}

/// Takes a harvest away from its creature if the server never received the report of this harvest.
void UndoLostHarvests(const GameProto::Anniversary_data& data) {
    for (const auto& [onlyId, known] : data.monster_map()) {
        MapObject* creature = CreatureHere(onlyId);
        if (!creature || !creature->CollectArticleMapObject() || known.mount_id() != 0) continue;
        Debug::LogFormat("The harvest of creature {0} was lost with the connection", onlyId);
        MapMgr::CollectBallPool().RecycleInstance(creature->CollectArticleMapObject());
        creature->SetCollectArticleMapObject(nullptr);
        creature->RecoverAnniversaryAPCauseByAutoReconnect();
    }
}

/// Restores action points if the harvest that used them was lost. Otherwise the creature would wait for a rest that the
/// server never begins.
void GiveBackLostPoints(const GameProto::Anniversary_data& data) {
    for (const auto& [onlyId, known] : data.monster_map()) {
        MapObject* creature = CreatureHere(onlyId);
        const int points = static_cast<int>(known.ap());
        if (!creature || creature->AnniversaryAP() >= points) continue;
        if (creature->IsTired()) creature->SleepSucceed(MapObject::QuitBuildingReason::OnTheLine, true, false);
        creature->anniversaryAP = points;
    }
}

/// Starts rests that the server has begun without the client's knowledge, because the reply to the last harvest was
/// lost.
void BeginMissedRests(const GameProto::Anniversary_data& data) {
    for (const GameProto::Grid_data& grid : data.grid()) {
        const std::int64_t end = grid.entity().outpost_building().finish_time();
        const MapGrid* cell =
            MapMgr::GetMapGridData(Point(static_cast<int>(grid.coord().x()), static_cast<int>(grid.coord().y())));
        MapObject* outpost = end > 0 && cell ? cell->Entity() : nullptr;
        if (outpost && outpost->GetNeedSleepCount() > 0) outpost->CheckOpenSleepTimer(end * 1000);
    }
}

void RequestAnniversaryDataFinish(int, const Reply& reply, bool) {
    EndReconnect();
    // Undo nothing while reports are held back: their harvests are not lost, because the server will still receive
    // them.
    if (!IsIn(GameState::AnniversaryScene) || HeldReports::HasAnyOf(MapMode::Anniversary)) return;
    const GameProto::Anniversary_data& data = reply.As<GameProto::Get_anniversary_data_response>().data();
    if (HarvestRequests::SendLost(data)) {
        NetMgr::Send(CmdProto::AnniversaryCmdGetData, &RequestAnniversaryDataFinish);
        return;
    }
    UndoLostHarvests(data);
    GiveBackLostPoints(data);
    BeginMissedRests(data);
}

// --- the home map

void AskForName() {
    const AccountData& account = *LoginUIModel::UserAccount();
    // clear the previous player's name: if the new name were the same, it would not be sent
    PlayerModel::Data().SetUserName("");
    PlayerModel::ModifyName(account.UserName, false);
    ZorvGameCallNative::CreateRole(std::to_string(account.userID), account.UserName);
    if (!LoginUIModel::Event_RegisterSucceed.HasHandlers()) return;
    TDGAModel::UserDefineEvent(SelfEvent::LOADING_PANEL, "");
    LoginUIModel::Event_RegisterSucceed();
}

// --- after the reports

/// Returns the map that is open below the cover of a silent reconnect, else the home map.
MapMode ShownMap() {
    if (GameMgr::IsAutoReconnecting && UIMgr::IsOpen("AnniversaryUI")) return MapMode::Anniversary;
    const bool isOnIsland = GameMgr::IsAutoReconnecting && UIMgr::IsOpen("MSUI") && MSModel::IsIslandOpen();
    return isOnIsland ? MapMode::MountainsSeas : MapMode::Normol;
}

/// Continues the game on this map. If the island has closed, or the server has not told how many reports it has, the
/// reconnect times out and the game loads again.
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
    if (GameMgr::IsAutoReconnecting && !isOutdated) return Resume(shown);
    if (GameMgr::IsAutoReconnecting) LoginSteps::DropRunningGame();
    LoginUIModel::StartLoadGameData();
}

void DeliverReports(int countOfHome) {
    const MapMode shown = ShownMap();
    MapJournal::DeliverAll(countOfHome, shown, [shown] { GoOn(shown); });
    // the server must know that the player is on this map before it gets the reports
    if (shown == MapMode::Anniversary) NetMgr::Send(CmdProto::AnniversaryCmdEnter);
}

void RequestMsgIDFinish(int, const Reply& reply, bool) {
    const auto& data = reply.As<GameProto::Login_data>();
    const int count = static_cast<int>(data.data_save_index());
    Debug::LogFormat("DataSaveIndex:{0}", count);
    NetMgr::uid = LoginUIModel::UserID();
    // delete the waiting messages of an earlier player who had the same user id
    if (LoginSteps::isRegisterLogin) NetMgr::ClearAllMessages();
    LoadGameDataMgr::LoadServerEveryUpdateGameData(data);
    BindMobileActivityUI::CheckIsMobileBinded();
    OtherDevice::FindOut([count] { DeliverReports(count); });
}

}  // namespace

void LoginSteps::RequestMsgID() {
    const bool isCheckedElsewhere =
        GameMgr::RedirectToReview ||
        (GameConfig::IsPublish() && ZorvGameCallNative::UseChannelAntiAddictionAndRealName());
    if (isCheckedElsewhere) {
        AntiAddictionMgr::Initialize(true, true);
        LoginUIModel::SendRequestMsgId();
    } else if (LoginUIModel::UserAccount()->Birthday.empty()) {
        AntiAddictionMgr::Initialize(false, false);
        auto* window = UIMgr::ShowUI<RealNameUICtrl>("RealNameUI");
        if (window) window->SetCerifySuccessCallback(&LoginUIModel::SendRequestMsgId);
    } else if (AntiAddictionMgr::Initialize(true, false)) {
        LoginUIModel::SendRequestMsgId();
    }
}

void LoginUIModel::SendRequestMsgId() {
    ChangeLoadingSliderTextType(LoadingSliderTextType::FetchMessageID);
    NetMgr::Send(CmdProto::GetDataSaveIndex, &RequestMsgIDFinish);
}
