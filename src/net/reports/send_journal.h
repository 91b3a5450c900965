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

/// The part of `NetMgr` that reports changes of the maps. A report is sent until the server has answered it, across
/// crashes and lost connections. Callers need not wait for the answer.
class SendJournal {
public:
    static void CacheSend(int cmd, const google::protobuf::Message& message, MapMode mapMode);
    static void CacheSend(int cmd, MapMode mapMode);  ///< without a message
    /// The tag helps to find the report in the log.
    static void CacheSendHasTag(int cmd, const google::protobuf::Message& message, MapMode mapMode,
                                std::string_view tag);
    /// Returns false if the report was dropped, so that the server will never hear of it.
    static bool SendString(int cmd, std::string_view data, MapMode mapMode);

    /// Call this once for each connection and map, with the number of the last report that the server has counted. If
    /// reports have to be sent again, `Event_AllCacheDataSended` is raised when the server has them all.
    static void InitCache(int msgIDFromServer, MapMode mapModel);
    static bool IsOpen(MapMode mapMode);
    static bool IsAllCachedDataSended(MapMode mapMode);
    static Event<void(MapMode)> Event_AllCacheDataSended;
    /// Returns the number of unanswered reports from earlier runs and connections, in all open journals.
    static int CountUnanswered();
    static int LastNumber(MapMode mapMode);
    /// Returns the number of the first report that the device keeps for the player's map, or 0.
    static int FirstNumber(MapMode mapMode);
    static int LastKeptNumber(MapMode mapMode);  ///< the same for the last report

    // --- while the player only looks at a garden that another device had last
    /// Sends the reports that the game has made by itself and held back. Call this when the player does something for
    /// the first time. If `guides` is not empty, first sends this progress of the guides, with this device's mark. Held
    /// reports are not saved in files, because their numbers would collide with those of the other device's reports.
    static void SendHeldBehind(std::string_view guides);
    static bool IsHolding();
    /// Drops the held reports. Call this when the server sends the garden again: the game then makes them again.
    static void DropHeld();

    /// True once after `InitCache` has met a damaged or missing report. Everything that followed from it is lost, so
    /// the running game must be loaded again.
    static bool TakeLoss();
    /// Drops the player's reports of all maps.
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
