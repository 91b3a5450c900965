#include "ui/pools/pool_mgr_notice_tip_item.h"

#include <deque>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_section.h"
#include "net/requests/callback.h"
#include "protocol/messages.h"
#include "ui/notices/notice_tip_item.h"

namespace {
constexpr int kLotteryText = 22900035;

constinit ItemsInUse<NoticeTipItem> running;
std::deque<std::string>& Waiting() {
    static std::deque<std::string> texts;
    return texts;
}
}  // namespace

/// Shows a notice from the server: the news that a player has won a skin, or a text by an administrator. Ignores skins
/// that this version doesn't know.
void PoolMgr_NoticeTipItem::GetOneNoticeMsgCallBack(int, const Reply& response, bool) {
    if (!response) return;
    const auto& notice = response.As<GameProto::Full_server_notification_data>();
    if (notice.has_glory_lottery()) {
        const auto skin = TableDataMgr::GetSingleMonsterSkinData(static_cast<int>(notice.glory_lottery().skin_id()));
        if (!skin) return;
        AddOneNotice(Format(L10NMgr::GetText(kLotteryText), notice.nickname(), L10NMgr::GetText(skin->name)));
    } else if (notice.has_administrator()) {
        AddOneNotice(notice.administrator().message());
    }
}

void PoolMgr_NoticeTipItem::AddOneNotice(std::string_view text) {
    const bool mustWait =
        !running.All().empty() || !TutorialModel::IsTutorialComplete(TutorialSection::NewMandatory_FiveNerge);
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
    const std::string next = std::move(Waiting().front());
    Waiting().pop_front();
    GetNoticeTipItem()->Init(next);
}

void PoolMgr_NoticeTipItem::RecycleAllNoticeTipItem() {
    Waiting().clear();
    for (const Ref<NoticeTipItem>& item : running.All()) item->Clear();
    running.RecycleAll();
}
