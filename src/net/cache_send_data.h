#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "net/booking_order.h"
#include "net/msg_data.h"

/// The reports of one map that the server may not have yet. Each is a file from before it is sent until the server has
/// answered it, so that a crash loses none. They are numbered on from the last one that the server counted.
class CacheSendData {
public:
    CacheSendData(std::string_view sendCacheFile, std::string_view datName, std::string_view mapName);

    /// Drops what the server has, and prepares the rest to be sent again.
    void InitCache(int uid, int msgIDFromServer);
    /// The connection has ended: on the next one the server is asked for its count first.
    void Close();
    bool IsOpen() const { return isCachedInit; }

    /// Gives the report the next number and keeps it. False when it is better not sent yet, because the server may lack
    /// earlier ones: it then goes out after the next opening.
    bool Keep(MsgData& report);
    void Acknowledge(int flow);

    bool HasWaiting() const { return !cachedUnSendMessages.empty(); }
    MsgData TakeWaiting();

    /// Nothing of former runs or connections is under way any more.
    bool IsAllCachedDataSended() const { return isAllCachedDataSended; }
    /// True once, when the last report that was sent again has been answered.
    bool HasJustSentAll();

    int LastNumber() const;
    std::string_view MapName() const { return mapName; }

    /// Where a player's reports of all maps are.
    static std::string FolderOf(int uid);
    /// A report as its file holds it.
    static std::string WriteRecord(const MsgData& report);
    static MsgData ReadRecord(std::string_view bytes);

private:
    std::string PathOf(int flow) const;
    bool SaveSendedMessage(const MsgData& report) const;
    void RemoveSendedMessage(int flow) const;
    void LoadSendedMessage(int index);
    void LoadFile(const std::string& path, int index);

    const std::string_view SEND_CACHE_FILE, DAT_NAME;
    const std::string_view mapName;
    int uid = 0;
    std::deque<MsgData> cachedUnSendMessages;
    ReportOrder order;
    int msgIDCache = 2;
    int initCachedDataCount = -1;  ///< answers that are still to come
    bool isAllCachedDataSended = false;
    bool isCachedInit = false;
};
