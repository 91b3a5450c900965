#include "features/main/profile/avatar_data.h"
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

void CacheWriters::SaveVIPShopData() {}  // STUB
