#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <limits>
#include <map>
#include <string>
#include <string_view>

#include "net/bookings/booking_order.h"
#include "net/line/msg_data.h"

/// The reports of one map that the server may not have yet. Each is a file from before it is sent until the server has
/// answered it, so that a crash loses none. They are numbered on from the last one that the server counted.
class CacheSendData {
public:
    /// When a report was made, in milliseconds. No two reports of a player have the same, and none has an earlier one
    /// than those before it, whatever the device's clock does.
    using Moment = std::int64_t;
    static constexpr Moment kNever = std::numeric_limits<Moment>::max();

    CacheSendData(std::string_view sendCacheFile, std::string_view datName, std::string_view mapName);

    /// Drops what the server has, and prepares the rest to be sent again, up to the first report that is damaged or
    /// missing: those behind it build on it.
    void InitCache(int uid, int msgIDFromServer);
    /// When the first report was made that the server will never get.
    Moment LostSince() const { return lostSince; }
    /// Drops the reports of this map since that moment: they build on one of another map that the server will never
    /// get.
    void DropWaitingSince(Moment moment);
    /// The connection has ended: on the next one the server is asked for its count first.
    void Close();
    bool IsOpen() const { return isCachedInit; }

    /// Gives the report the next number and keeps it. False when it is better not sent yet, because the server may lack
    /// earlier ones: it then goes out after the next opening.
    bool Keep(MsgData& report, ReportOrder::Place place);
    void Acknowledge(int flow);

    bool HasWaiting() const { return !cachedUnSendMessages.empty(); }
    Moment OldestWaiting() const { return cachedUnSendMessages.front().made; }
    MsgData TakeWaiting();

    /// Nothing of former runs or connections is under way any more.
    bool IsAllCachedDataSended() const { return isAllCachedDataSended; }
    /// True once, when the last report that was sent again has been answered.
    bool HasJustSentAll();
    /// The unanswered reports of former runs and connections.
    int CountUnanswered() const { return isAllCachedDataSended ? 0 : std::max(initCachedDataCount, 0); }

    int LastNumber() const;
    int NextNumber() const { return msgIDCache; }
    std::string_view MapName() const { return mapName; }
    /// The first and the last number of the reports that the device keeps of this player and map; 0 if there are none.
    int FirstNumberOf(int user) const;
    int LastNumberOf(int user) const;

    /// Where a player's reports of all maps are.
    static std::string FolderOf(int uid);
    /// A report as its file holds it. Behind it stands when it was made.
    static std::string WriteRecord(const MsgData& report);
    static MsgData ReadRecord(std::string_view bytes);

private:
    struct Waiting {
        MsgData report;
        Moment made = 0;
    };

    std::string PathOf(int flow) const;
    bool SaveSendedMessage(const MsgData& report) const;
    void RemoveSendedMessage(int flow) const;
    std::map<int, std::string> FilesOf(int user) const;
    void LoadSendedMessage(int index);
    void LoadFile(const std::string& path, int number);
    void CountWaiting();

    const std::string_view SEND_CACHE_FILE, DAT_NAME;
    const std::string_view mapName;
    int uid = 0;
    std::deque<Waiting> cachedUnSendMessages;
    Moment lostSince = kNever;
    ReportOrder order;
    int msgIDCache = 2;
    int initCachedDataCount = -1;  ///< answers that are still to come
    bool isAllCachedDataSended = false;
    bool isCachedInit = false;
};
