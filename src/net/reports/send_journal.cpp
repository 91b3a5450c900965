#include "net/reports/send_journal.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "core/app/is_in.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "net/net_mgr.h"
#include "net/reports/cache_send_data.h"
#include "net/reports/held_reports.h"
#include "net/reports/other_device.h"
#include "net/reports/own_board.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "protocol/print.h"

Event<void(MapMode)> SendJournal::Event_AllCacheDataSended;
constinit Event<void(MapMode, int)> SendJournal::Event_ReportMade;
constinit std::atomic<int> SendJournal::uid = 0;

struct NewReport {
    MsgData report;
    MapMode mapMode{};
    ReportOrder::Place place = ReportOrder::OfNewReport();
    std::string tag, text;  ///< for the log
};

namespace {

constexpr MapMode kMapModes[] = {MapMode::Normol, MapMode::Anniversary, MapMode::MountainsSeas};

constinit bool hasLostReports = false;

/// A report or request that is held back. A report gets its number in the journal, and is saved in a file, only when it
/// is sent.
struct HeldDeed {
    MapMode mapMode;
    std::function<void()> send;
    ReportOrder::Place place;  ///< the report's number in the `BookingOrder`; null for a request
};
std::vector<HeldDeed>& Held() {
    static std::vector<HeldDeed> held;
    return held;
}

CacheSendData& Journal(MapMode mapMode) {
    static CacheSendData cacheDicData[] = {
        {"Sended_{0:D8}.dat", "Sended_*.dat", "大本营"},
        {"Anniversary_{0:D8}.dat", "Anniversary_*.dat", "周年庆"},
        {"MountainsSeas_{0:D8}.dat", "MountainsSeas_*.dat", "山海经"},
    };
    return cacheDicData[static_cast<int>(mapMode)];
}

/// Returns the journal with the oldest waiting report, or null. Reports of one map may build on those of another, so
/// all are sent in the order in which they were made.
CacheSendData* JournalWithOldest() {
    CacheSendData* first = nullptr;
    for (const MapMode mapMode : kMapModes) {
        CacheSendData& journal = Journal(mapMode);
        if (!journal.HasWaiting()) continue;
        if (!first || journal.OldestWaiting() < first->OldestWaiting()) first = &journal;
    }
    return first;
}

MapMode PlayedMap() {
    if (IsIn(GameState::AnniversaryScene)) return MapMode::Anniversary;
    return IsIn(GameState::MountainsSeas) ? MapMode::MountainsSeas : MapMode::Normol;
}

/// True if the game continues in its current state after reconnecting.
bool IsReconnectSilent() {
    return RunningGame::IsAutoReconnecting ||
           LoginState::StatusWhenDisconnected == DisconnectStatus::AppStayTooLongInBackground;
}

/// True during a registration: the login continues only after the player has chosen a name.
bool IsRegistering() {
    const ActionAfterConnected action = LoginState::ActionAfterConnectedType;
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
    Report({.cmd = cmd, .data = message.SerializeAsString()}, mapMode, tag,
           Debug::Enabled ? MessageLogText(message) : "");
}
bool SendJournal::SendString(int cmd, std::string_view data, MapMode mapMode) {
    return Report({.cmd = cmd, .data = std::string(data)}, mapMode, "", data);
}

bool SendJournal::Report(MsgData report, MapMode mapMode, std::string_view tag, std::string_view text) {
    OwnBoard::SaveSoon();
    NewReport made{.report = std::move(report), .mapMode = mapMode, .tag = std::string(tag), .text = std::string(text)};
    if (HeldReports::AreDue()) {
        Debug::LogFormat("The game's own report {0} waits until the player does something", made.report.cmd);
        const ReportOrder::Place place = made.place;
        Held().push_back({mapMode, [made = std::move(made)] { Leave(made); }, place});
        return true;
    }
    OtherDevice::LeaveMark();
    return Leave(std::move(made));
}

/// Numbers a report, and sends it now or after reconnecting. Drops the report and returns false if the server itself
/// has ended the connection. This is checked first, because `OtherDevice::WithMark` may save a new mark, which a
/// dropped report could not bring to the server.
bool SendJournal::Leave(NewReport made) {
    const bool isConnected = NetMgr::GetClientState() == SocketState::Connected;
    if (!isConnected && !IsReconnectSilent()) ReloadAfterReconnect();
    if (!isConnected && IsEndedByServer(LoginState::StatusWhenDisconnected)) {
        ReportOrder::Drop(*made.place);
        return false;
    }
    MsgData& report = made.report;
    if (report.cmd == CmdProto::SaveTutorial) report.data = OtherDevice::WithMark(report.data.value_or(""));
    CacheSendData& journal = Journal(made.mapMode);
    Event_ReportMade(made.mapMode, journal.NextNumber());
    if (isConnected) {
        SendAllWaiting();
    } else {
        journal.Close();
    }
    if (!journal.Keep(report, made.place) || !isConnected) return true;
    Send(report, journal);
    Debug::LogFormat("NetMgr+Cache {0} {1} 发送了编号 {2}, ID {3}(0x{3:X})的消息, 消息内容：{4}", journal.MapName(),
                     made.tag, report.flow, report.cmd, made.text);
    return true;
}

void SendJournal::SendHeldBehind(std::string_view guides) {
    if (!guides.empty()) {
        Leave({.report = {.cmd = CmdProto::SaveTutorial, .data = std::string(guides)}, .mapMode = MapMode::Normol});
    }
    // Without this, `HeldReports::AreDue` could still be true, and would hold back the reports again.
    const OwnDeed released;
    for (const HeldDeed& held : std::exchange(Held(), {})) Guarded(held.send);
}
bool SendJournal::IsHolding() {
    return !Held().empty();
}
void SendJournal::DropHeld() {
    for (const MapMode mapMode : kMapModes) HeldReports::Forget(mapMode);
}

bool HeldReports::AreDue() {
    return OtherDevice::IsOnlyLooking() && !OwnDeed::IsDone();
}
void HeldReports::Join(std::function<void()> send) {
    if (AreDue()) {
        Held().push_back({PlayedMap(), std::move(send), nullptr});
    } else {
        OtherDevice::LeaveMark();
        send();
    }
}
bool HeldReports::HasAnyOf(MapMode mapMode) {
    return std::ranges::count(Held(), mapMode, &HeldDeed::mapMode) > 0;
}
void HeldReports::Forget(MapMode mapMode) {
    for (HeldDeed& held : std::exchange(Held(), {})) {
        if (held.mapMode != mapMode) {
            Held().push_back(std::move(held));
        } else if (held.place) {
            ReportOrder::Drop(*held.place);
        }
    }
}

void SendJournal::Send(const MsgData& report, CacheSendData& journal) {
    NetMgr::SendFrame(report, [&journal](int flow, const Reply&, bool) { journal.Acknowledge(flow); });
}

// --- sending again

void SendJournal::InitCache(int msgIDFromServer, MapMode opened) {
    Journal(opened).InitCache(uid, msgIDFromServer);
    CacheSendData::Moment lost = CacheSendData::kNever;
    for (const MapMode mapMode : kMapModes) lost = std::min(lost, Journal(mapMode).LostSince());
    for (const MapMode mapMode : kMapModes) Journal(mapMode).DropWaitingSince(lost);
    if (Journal(opened).LostSince() != CacheSendData::kNever) hasLostReports = true;
}
bool SendJournal::TakeLoss() {
    return std::exchange(hasLostReports, false);
}

bool SendJournal::IsOpen(MapMode mapMode) {
    return Journal(mapMode).IsOpen();
}
bool SendJournal::IsAllCachedDataSended(MapMode mapMode) {
    const CacheSendData& journal = Journal(mapMode);
    return journal.IsOpen() ? journal.IsAllCachedDataSended() : FirstNumber(mapMode) == 0;
}
int SendJournal::CountUnanswered() {
    int count = 0;
    for (const MapMode mapMode : kMapModes) {
        if (Journal(mapMode).IsOpen()) count += Journal(mapMode).CountUnanswered();
    }
    return count;
}
int SendJournal::LastNumber(MapMode mapMode) {
    return Journal(mapMode).LastNumber();
}
int SendJournal::FirstNumber(MapMode mapMode) {
    return Journal(mapMode).FirstNumberOf(uid);
}
int SendJournal::LastKeptNumber(MapMode mapMode) {
    return Journal(mapMode).LastNumberOf(uid);
}
void SendJournal::CloseJournals() {
    for (const MapMode mapMode : kMapModes) Journal(mapMode).Close();
}

bool SendJournal::SendOldestWaiting() {
    CacheSendData* journal = JournalWithOldest();
    if (!journal) return false;
    const MsgData report = journal->TakeWaiting();
    Send(report, *journal);
    Debug::LogFormat("NetMgr+Cache {0} 重新发送了编号 {1}, ID {2}(0x{2:X})的消息", journal->MapName(), report.flow,
                     report.cmd);
    return true;
}

void SendJournal::SendAllWaiting() {
    while (SendOldestWaiting()) {
    }
}

/// Sends a limited number of reports per frame, so that a long journal does not make the game stutter.
void SendJournal::ProcessCachedUnSendMessages() {
    constexpr int kMostInAFrame = 50;
    for (int sent = 0; sent < kMostInAFrame && SendOldestWaiting();) ++sent;
    for (const MapMode mapMode : kMapModes) {
        CacheSendData& journal = Journal(mapMode);
        if (!journal.IsOpen() || !journal.HasJustSentAll()) continue;
        Debug::LogFormat("NetMgr+Cache 所有{0}缓存消息都已经成功送达，可以开始请求GameData", journal.MapName());
        if (!IsRegistering()) Event_AllCacheDataSended(mapMode);
    }
}

// --- files

void SendJournal::ClearAllMessages() {
    Debug::Log("NetMgr+Cache 清除所有本地缓存");
    DropHeld();
    std::error_code error;
    if (!Folders::persistent.empty()) std::filesystem::remove_all(CacheSendData::FolderOf(uid), error);
    if (error) Debug::LogErrorFormat("NetMgr+Cache 清除所有本地缓存时出错：{0}", error.message());
}
