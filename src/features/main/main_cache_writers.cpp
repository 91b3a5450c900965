/*
 * Writes avatar, frame and VIP shop state from the models into the local cache. Avatars and frames
 * share one layout, so SaveEntries serves both with a different table name. The VIP shop becomes a
 * single row, with its articles packed into one JSON text.
 */
#include "config/rows/shop_rows.h"
#include "core/time/timer_mgr.h"
#include "engine/base/json.h"
#include "features/main/profile/avatar_data.h"
#include "features/main/vip/vip_model.h"
#include "storage/local_cache.h"

namespace {

void SaveEntries(std::string_view table, const UserInforModel::Entries& entries) {
    LocalCache::RewriteTable(table, [&](Command& write) {
        for (const auto& [id, entry] : entries) write(id, entry->CurrentCount(), entry->IsUnlocked());
    });
}

}  // namespace

void CacheWriters::SaveAvatarData() {
    SaveEntries("avatar_data", UserInforModel::HeadDic());
}

void CacheWriters::SaveAvatarFrameData() {
    SaveEntries("avatarFrame_data", UserInforModel::FrameDic());
}

void CacheWriters::SaveVIPShopData() {
    boost::json::array articles;
    for (const auto& article : VIPModel::refreshList()) {
        articles.push_back({{"isBuy", article->isBuy}, {"id", article->data->id}});
    }
    LocalCache::UpdateTable("vip_data", [&](Command& write) {
        // The time is stored as a moment on the clock, not as a duration: 300 at second 1000 is
        // written as 1300.
        write(1, TimerMgr::GetSeconds() + VIPModel::CurrentTime(), boost::json::serialize(articles),
              VIPModel::RefreshMount(), VIPModel::RefreshAllMount(), VIPModel::UseDiamondCardinalNumber(),
              VIPModel::lockAnimationStartIndexMount);
    });
}
