/*
 * Stores each report to the server in the journal of its map before sending it, so that a lost
 * connection does not lose the report. With a connection, `Report` first sends what still waits in
 * that journal and then the new report; without one, it only stores the report, or drops it if the
 * game is outdated. While a journal is open, `ProcessCachedUnSendMessages` sends its waiting
 * reports over several frames and then raises `Event_AllCacheDataSended`. `InitCache` and
 * `ClearAllMessages` use `uid`, so it must be set before either is called.
 */
#include "net/send_journal.h"

#include <filesystem>

#include "account/login/login_ui_model.h"
#include "account/login/reload_after_reconnect.h"
#include "core/app/game_mgr.h"
#include "core/log/debug.h"
#include "engine/base/files.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "net/cache_send_data.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "protocol/print.h"
#include "storage/own_board.h"

Event<void(MapMode)> SendJournal::Event_AllCacheDataSended;
constinit std::atomic<int> SendJournal::uid = 0;

namespace {

constexpr MapMode kMapModes[] = {MapMode::Normol, MapMode::Anniversary, MapMode::MountainsSeas};

// The value of `MapMode` is the index, so the rows must stand in the order of the enum. The array
// is static, so references to a journal stay valid between calls.
CacheSendData& Journal(MapMode mapMode) {
    static CacheSendData cacheDicData[] = {
        {"Sended_{0:D8}.dat", "Sended_*.dat", "大本营"},
        {"Anniversary_{0:D8}.dat", "Anniversary_*.dat", "周年庆"},
        {"MountainsSeas_{0:D8}.dat", "MountainsSeas_*.dat", "山海经"},
    };
    return cacheDicData[static_cast<int>(mapMode)];
}

/// The game will go on with the map that it has. Delays on the server's clock end also under the cover of a reconnect.
bool IsReconnectSilent() {
    return GameMgr::IsAutoReconnecting || GameMgr::IsCatchingUp ||
           LoginUIModel::StatusWhenDisconnected == DisconnectStatus::AppStayTooLongInBackground;
}

/// The server has refused or missed a report, or another device plays: what the running game does counts no more.
bool IsGameOutdated() {
    using enum DisconnectStatus;
    const DisconnectStatus status = LoginUIModel::StatusWhenDisconnected;
    return status == Rollback || status == ErrorFlow || status == AccountAlreadyInGame;
}

/// Below the window that tells of the loss the game goes on. Its reports wait for the player's next connection.
void ReportWithoutConnection(MsgData& report, CacheSendData& journal) {
    // This comes before the check below, so that a reload is requested even if the report is then
    // dropped as outdated.
    if (!IsReconnectSilent()) ReloadAfterReconnect();
    if (IsGameOutdated()) return;
    journal.Close();
    journal.Keep(report);
}

/// Registration ends with the choice of a name, which leads on by itself.
bool IsRegistering() {
    const ActionAfterConnected action = LoginUIModel::ActionAfterConnectedType;
    return action == ActionAfterConnected::RegistGuestAccount ||
           action == ActionAfterConnected::RegistThirdpartyAccount;
}

}  // namespace

// --- reporting

void SendJournal::CacheSend(int cmd, const google::protobuf::Message& message, MapMode mapMode) {
    CacheSendHasTag(cmd, message, mapMode, "");
}
void SendJournal::CacheSend(int cmd, MapMode mapMode) {
    Report({.cmd = cmd}, mapMode, "", "");
}
void SendJournal::CacheSendHasTag(int cmd, const google::protobuf::Message& message, MapMode mapMode,
                                  std::string_view tag) {
    // The readable text serves only the log, so it is built only while logging is enabled.
    Report({.cmd = cmd, .data = message.SerializeAsString()}, mapMode, tag,
           Debug::Enabled ? MessageLogText(message) : "");
}
bool SendJournal::SendString(int cmd, std::string_view data, MapMode mapMode) {
    // True means only that the journal's last number has changed, for example from 7 to 8. It does
    // not prove that the server has the report.
    const auto numberBefore = Journal(mapMode).LastNumber();
    Report({.cmd = cmd, .data = std::string(data)}, mapMode, "", data);
    return Journal(mapMode).LastNumber() != numberBefore;
}

// The loop sends all waiting reports at once, not one a frame, because the new report must not
// overtake older ones. If two are waiting, three are sent here, the new one last.
void SendJournal::Report(MsgData report, MapMode mapMode, std::string_view tag, std::string_view text) {
    OwnBoard::SaveSoon();
    CacheSendData& journal = Journal(mapMode);
    if (NetMgr::GetClientState() != SocketState::Connected) return ReportWithoutConnection(report, journal);
    // Copied because `report` has been moved away by the time the log needs its command.
    const int cmd = report.cmd;
    while (journal.HasWaiting()) SendOldestWaiting(mapMode);
    DoCachedSend(std::move(report), mapMode);
    Debug::LogFormat("NetMgr+Cache {0} {1} 发送了编号 {2}, ID {3}(0x{3:X})的消息, 消息内容：{4}", journal.MapName(),
                     tag, journal.LastNumber(), cmd, text);
}

void SendJournal::DoCachedSend(MsgData report, MapMode mapMode) {
    // A report that the journal does not take is not sent either.
    if (!Journal(mapMode).Keep(report)) return;
    // The answer comes later, so the handler captures the map and looks the journal up again.
    // `flow` tells which report was answered.
    NetMgr::SendFrame(report, [mapMode](int flow, const Reply&, bool) { Journal(mapMode).Acknowledge(flow); });
}

// --- sending again

void SendJournal::InitCache(int msgIDFromServer, MapMode mapModel) {
    Journal(mapModel).InitCache(uid, msgIDFromServer);
}
bool SendJournal::IsAllCachedDataSended(MapMode mapMode) {
    return Journal(mapMode).IsAllCachedDataSended();
}
void SendJournal::CloseJournals() {
    for (const MapMode mapMode : kMapModes) Journal(mapMode).Close();
}

void SendJournal::SendOldestWaiting(MapMode mapMode) {
    CacheSendData& journal = Journal(mapMode);
    // `DoCachedSend` stores the report again. It gets a copy, because the lines below still read
    // this one.
    const MsgData report = journal.TakeWaiting();
    DoCachedSend(report, mapMode);
    Debug::LogFormat("NetMgr+Cache {0} 重新发送了编号 {1}, ID {2}(0x{2:X})的消息", journal.MapName(),
                     journal.LastNumber(), report.cmd);
    if (HappyForwardModel::IsOpen()) HappyForwardModel::CheckServerCacheMsg(report);
}

/// One report a frame, so that a long journal does not hold the game up.
void SendJournal::ProcessCachedUnSendMessages() {
    for (const MapMode mapMode : kMapModes) {
        CacheSendData& journal = Journal(mapMode);
        if (!journal.IsOpen()) continue;
        if (journal.HasWaiting()) SendOldestWaiting(mapMode);
        // Checked after the send above, so that the event can follow in the same frame as the last
        // report.
        if (!journal.HasJustSentAll()) continue;
        Debug::LogFormat("NetMgr+Cache 所有{0}缓存消息都已经成功送达，可以开始请求GameData", journal.MapName());
        if (!IsRegistering()) Event_AllCacheDataSended(mapMode);
    }
}

// --- files

void SendJournal::ClearAllMessages() {
    Debug::Log("NetMgr+Cache 清除所有本地缓存");
    std::error_code error;
    // Without a base folder nothing is removed. Because `error` is passed, a failure is logged
    // below instead of being thrown, and a missing folder is no failure.
    if (!Folders::persistent.empty()) std::filesystem::remove_all(CacheSendData::FolderOf(uid), error);
    if (error) Debug::LogErrorFormat("NetMgr+Cache 清除所有本地缓存时出错：{0}", error.message());
}
