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
/// crashes and lost connections; nobody else waits for the answer.
class SendJournal {
public:
    static void CacheSend(int cmd, const google::protobuf::Message& message, MapMode mapMode);
    static void CacheSend(int cmd, MapMode mapMode);  ///< without a message
    /// The tag helps to find the report in the log.
    static void CacheSendHasTag(int cmd, const google::protobuf::Message& message, MapMode mapMode,
                                std::string_view tag);
    /// False when the journal has not taken it, so that the server will never hear of it.
    static bool SendString(int cmd, std::string_view data, MapMode mapMode);

    /// Once for each connection and map, with the number of the last report that the server counted. If reports are
    /// left to send again, the event tells when the server has them all.
    static void InitCache(int msgIDFromServer, MapMode mapModel);
    static bool IsOpen(MapMode mapMode);
    static bool IsAllCachedDataSended(MapMode mapMode);
    static Event<void(MapMode)> Event_AllCacheDataSended;
    /// Reports of former runs and connections that the server has not answered yet, of all open journals.
    static int CountUnanswered();
    static int LastNumber(MapMode mapMode);
    /// Number of the first report that the device keeps of the player's map; 0 if there is none.
    static int FirstNumber(MapMode mapMode);
    static int LastKeptNumber(MapMode mapMode);  ///< the same of the last one

    // --- while the player only looks at a garden that another device had last
    /// What the game reports by itself is held back, and leaves with the first deed of his own, behind the guides'
    /// progress with his mark; that is none if it is empty. Until then it is in no file, where its numbers would be
    /// those of the other device's reports.
    static void SendHeldBehind(std::string_view guides);
    static bool IsHolding();
    static void DropHeld();  ///< the server tells the garden anew, and the game does all that again

    /// True once after an opening has met a damaged report: what followed from it is lost, and the game that is running
    /// must come from the server again.
    static bool TakeLoss();
    /// Drops the player's reports of all maps.
    static void ClearAllMessages();

    static constinit std::atomic<int> uid;  ///< the player, set by the login

protected:
    static void CloseJournals();
    /// Before anything that may build on them.
    static void SendAllWaiting();
    static void ProcessCachedUnSendMessages();

private:
    static bool Report(MsgData report, MapMode mapMode, std::string_view tag, std::string_view text);
    static bool Leave(NewReport made);
    static void Send(const MsgData& report, CacheSendData& journal);
    static bool SendOldestWaiting();
};
