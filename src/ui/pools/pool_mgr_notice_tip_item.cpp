/*
 * Shows notices from a shared pool and queues the texts that have to wait. A new text goes either
 * straight into an item or to the end of the queue. Giving back an item starts the text at the
 * front, so waiting texts depend on that call to be shown.
 */
#include "ui/pools/pool_mgr_notice_tip_item.h"

#include <deque>

#include "ui/notices/notice_tip_item.h"

namespace {
constinit ItemsInUse<NoticeTipItem> running;
std::deque<std::string>& Waiting() {
    static std::deque<std::string> texts;
    return texts;
}
}  // namespace

constinit Event<void(bool& mustWait)> PoolMgr_NoticeTipItem::Event_MustWait;

void PoolMgr_NoticeTipItem::AddOneNotice(std::string_view text) {
    // Handlers get the flag by reference, already set if a notice is running.
    bool mustWait = !running.All().empty();
    Event_MustWait(mustWait);
    if (mustWait) {
        Waiting().emplace_back(text);
    } else {
        GetNoticeTipItem()->Init(text);
    }
}

ComponentPool<NoticeTipItem>& PoolMgr_NoticeTipItem::NoticeTipItemPool() {
    return SharedPool<NoticeTipItem>();
}

Ref<NoticeTipItem> PoolMgr_NoticeTipItem::GetNoticeTipItem() {
    const Ref<NoticeTipItem> item = running.Get();
    item->Object().SetParent(CommonObjectMgr::UIRoot(), Keep::Local);  // in front of the windows
    return item;
}

void PoolMgr_NoticeTipItem::RecycleOneNoticeTipItem(const Ref<NoticeTipItem>& item) {
    if (running.Contains(item)) {
        item->Clear();
        running.RecycleOne(item);
    }
    if (Waiting().empty()) return;
    // Moved out first, because `pop_front` destroys the string in the queue.
    const std::string next = std::move(Waiting().front());
    Waiting().pop_front();
    GetNoticeTipItem()->Init(next);
}

void PoolMgr_NoticeTipItem::RecycleAllNoticeTipItem() {
    Waiting().clear();
    for (const Ref<NoticeTipItem>& item : running.All()) item->Clear();
    running.RecycleAll();
}
