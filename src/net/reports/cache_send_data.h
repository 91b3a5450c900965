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

/// The reports of one map that the server may not have yet. Each report is saved in a file before it is sent, and
/// deleted when the server has answered it, so that a crash loses no report. The numbers continue from the last report
/// that the server has counted.
class CacheSendData {
public:
    /// When a report was made, in milliseconds. Times never decrease from one report to the next, even if the device's
    /// clock is set back. They are unique, except for reports that were saved without a time: these take the time of
    /// their file.
    using Moment = std::int64_t;
    static constexpr Moment kNever = std::numeric_limits<Moment>::max();

    CacheSendData(std::string_view sendCacheFile, std::string_view datName, std::string_view mapName);

    /// Drops the reports that the server has, and prepares the others to be sent again. If a report is damaged or
    /// missing, also drops all reports after it, because they build on it.
    void InitCache(int uid, int msgIDFromServer);
    /// Returns when the first lost report was made, or `kNever` if none is lost. The server will never get a lost
    /// report.
    Moment LostSince() const { return lostSince; }
    /// Drops this map's reports that were made at `moment` or later: they may build on a lost report of another map.
    void DropWaitingSince(Moment moment);
    /// Closes the journal until the next `InitCache`: new reports are saved, but not sent. Call this when the
    /// connection has ended, because after reconnecting, the server is first asked how many reports it has.
    void Close();
    bool IsOpen() const { return isCachedInit; }

    /// Gives the report the next number, and saves it. Returns false if the report must wait for the next `InitCache`,
    /// because the server may lack earlier reports.
    bool Keep(MsgData& report, ReportOrder::Place place);
    void Acknowledge(int flow);

    bool HasWaiting() const { return !cachedUnSendMessages.empty(); }
    Moment OldestWaiting() const { return cachedUnSendMessages.front().made; }
    MsgData TakeWaiting();

    /// True if the server has answered all reports of earlier runs and connections.
    bool IsAllCachedDataSended() const { return isAllCachedDataSended; }
    /// Returns true only once: when all reports that had to be sent again have been answered.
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
    /// Returns the report as it is saved in its file. The file also has a tail with the time when the report was made.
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
    int initCachedDataCount = -1;  ///< unanswered reports of earlier runs and connections
    bool isAllCachedDataSended = false;
    bool isCachedInit = false;
};
