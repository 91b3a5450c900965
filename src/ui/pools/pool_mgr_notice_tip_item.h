#pragma once

#include <string_view>

#include "ui/pools/items_in_use.h"

class NoticeTipItem;
class Reply;

/// News for all players, which run across the screen one after the other. What comes while the player still learns his
/// first steps waits for the next one after them.
class PoolMgr_NoticeTipItem {
public:
    static void GetOneNoticeMsgCallBack(int msgID, const Reply& response, bool isSucceed);
    static void AddOneNotice(std::string_view text);

    static ComponentPool<NoticeTipItem>& NoticeTipItemPool();
    static Ref<NoticeTipItem> GetNoticeTipItem();
    /// The next notice starts.
    static void RecycleOneNoticeTipItem(const Ref<NoticeTipItem>& item);
    /// Forgets those that wait, too.
    static void RecycleAllNoticeTipItem();
};
