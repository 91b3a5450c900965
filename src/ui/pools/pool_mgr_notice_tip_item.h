#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "ui/pools/items_in_use.h"

class NoticeTipItem;
class Reply;

/// Notices for all players, which run across the screen one after another. During the first lessons of the tutorial,
/// they are held back. They are shown after the next notice that arrives later.
class PoolMgr_NoticeTipItem {
public:
    static void GetOneNoticeMsgCallBack(int msgID, const Reply& response, bool isSucceed);
    static void AddOneNotice(std::string_view text);
    /// Raised for each new notice. A handler that sets `mustWait` holds it back.
    static constinit Event<void(bool& mustWait)> Event_MustWait;

    static ComponentPool<NoticeTipItem>& NoticeTipItemPool();
    static Ref<NoticeTipItem> GetNoticeTipItem();
    /// Returns a notice to the pool, and shows the next one that is waiting.
    static void RecycleOneNoticeTipItem(const Ref<NoticeTipItem>& item);
    /// Returns all notices to the pool, and drops those that are waiting.
    static void RecycleAllNoticeTipItem();
};
