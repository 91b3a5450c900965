#pragma once

#include <atomic>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "storage/map_mode.h"

class CacheSendData;
struct MsgData;
struct NewReport;

namespace google::protobuf {
class Message;
}

/// The part of `NetMgr` that reports changes of the maps. Each report is sent again until the server has answered it,
/// even after a crash.
class SendJournal {
public:
    static void CacheSend(int cmd, const google::protobuf::Message& message, MapMode mapMode);
    static void CacheSend(int cmd, MapMode mapMode);  ///< without a message
    /// The tag helps to find the report in the log.
    static void CacheSendHasTag(int cmd, const google::protobuf::Message& message, MapMode mapMode,
                                std::string_view tag);
    /// Returns false if the report was dropped. The server will then never receive it.
    static bool SendString(int cmd, std::string_view data, MapMode mapMode);

    /// Call this once for each connection and map, with the number of the last report that the server has received. If
    /// reports have to be sent again, `Event_AllCacheDataSended` is raised when the server has them all.
    static void InitCache(int msgIDFromServer, MapMode opened);
    static bool IsOpen(MapMode mapMode);
    static bool IsAllCachedDataSended(MapMode mapMode);
    static Event<void(MapMode)> Event_AllCacheDataSended;
    /// Passes the number of a new report, before the report is stored.
    static constinit Event<void(MapMode, int number)> Event_ReportMade;
    /// Returns the number of unanswered reports from earlier runs and connections, in all open journals.
    static int CountUnanswered();
    static int LastNumber(MapMode mapMode);
    /// Returns the number of the first report that the device keeps for the player on this map, or 0 if there is none.
    static int FirstNumber(MapMode mapMode);
    static int LastKeptNumber(MapMode mapMode);  ///< the same for the last report that the device keeps

    // --- held reports, see `HeldReports`
    /// Sends the held reports. First sends `guides`, the player's progress in the guides, unless it is empty. Only
    /// `OtherDevice::LeaveMark` calls this.
    static void SendHeldBehind(std::string_view guides);
    static bool IsHolding();
    /// Drops the held reports. Call this when the server sends the garden again, because the game then creates these
    /// reports again.
    static void DropHeld();

    /// True once after `InitCache` has found a damaged or missing report. The game must then be loaded again.
    static bool TakeLoss();
    /// Deletes the player's saved and held reports of all maps.
    static void ClearAllMessages();

    static constinit std::atomic<int> uid;  ///< id of the player, set by the login

protected:
    static void CloseJournals();
    /// Call this before sending anything that may depend on waiting reports.
    static void SendAllWaiting();
    static void ProcessCachedUnSendMessages();

private:
    static bool Report(MsgData report, MapMode mapMode, std::string_view tag, std::string_view text);
    static bool Leave(NewReport made);
    static void Send(const MsgData& report, CacheSendData& journal);
    static bool SendOldestWaiting();
};
