#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <limits>
#include <map>
#include <string>
#include <string_view>

#include "net/bookings/booking_order.h"
#include "protocol/msg_data.h"

/// Keeps the reports of one map until the server has answered them. Each report is saved in a file before it is sent,
/// so that a crash loses no report.
class CacheSendData {
public:
    /// The time when a report was made, in milliseconds. A later report never has an earlier time, even if the device's
    /// clock was set back.
    using Moment = std::int64_t;
    static constexpr Moment kNever = std::numeric_limits<Moment>::max();

    CacheSendData(std::string_view sendCacheFile, std::string_view datName, std::string_view mapName);

    /// Loads the saved reports that the server lacks, so that they are sent again. `msgIDFromServer` is the number of
    /// the last report that the server has. If a report is damaged or missing, drops it and all later ones.
    void InitCache(int uid, int msgIDFromServer);
    /// Returns the time of the first damaged or missing report that the server lacks, or `kNever` if there is none. For
    /// a missing report, this is the time of the next one that still exists.
    Moment LostSince() const { return lostSince; }
    /// Drops this map's waiting reports that were made at `moment` or later. Call this when a report of another map is
    /// lost, because these reports may build on it.
    void DropWaitingSince(Moment moment);
    /// Call this when the connection has ended. New reports are then saved, but not sent until the next `InitCache`.
    void Close();
    bool IsOpen() const { return isCachedInit; }

    /// Gives the report the next number, and saves it. Returns true if the report must be sent now; otherwise the next
    /// `InitCache` loads it.
    bool Keep(MsgData& report, ReportOrder::Place place);
    void Acknowledge(int flow);

    bool HasWaiting() const { return !cachedUnSendMessages.empty(); }
    Moment OldestWaiting() const { return cachedUnSendMessages.front().made; }
    MsgData TakeWaiting();

    /// True if the server has answered all reports of earlier runs and connections. Like the next two functions, valid
    /// only while the journal is open.
    bool IsAllCachedDataSended() const { return isAllCachedDataSended; }
    /// Returns true once after each `InitCache` that has found reports to send again: when all of them have been
    /// answered.
    bool HasJustSentAll();
    /// Returns the number of unanswered reports from earlier runs and connections.
    int CountUnanswered() const { return isAllCachedDataSended ? 0 : std::max(initCachedDataCount, 0); }

    int LastNumber() const;
    int NextNumber() const { return msgIDCache; }
    std::string_view MapName() const { return mapName; }
    /// The lowest and the highest number among the reports that the device keeps for this player and map; 0 if there
    /// are none.
    int FirstNumberOf(int user) const;
    int LastNumberOf(int user) const;

    /// Returns the folder with a player's reports of all maps.
    static std::string FolderOf(int uid);
    /// Returns the report in the format of its file, but without the time and the checksum at the end.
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
    int initCachedDataCount = -1;  ///< unanswered reports of earlier runs and connections; 0 or less if there are none
    bool isAllCachedDataSended = false;
    bool isCachedInit = false;
};
