// The part of `CacheWriters` that saves the chests won in chapters.

#include "features/chapters/chapter_chest_model.h"
#include "storage/local_cache.h"

void CacheWriters::SaveChestData() {
    LocalCache::UpdateTable("level_chest_data", [](Command& write) {
        for (const auto& [slot, chest] : ChapterChestModel::ChapterChestDic()) {
            write(chest.pos, chest.id, chest.timeStamp, chest.state);
        }
    });
}
