/*
 * Writes the progress of the guides to the local table `tutorial_data` and reads the stored text
 * back.
 */
#include "features/tutorial/tutorial_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "storage/database.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"

void CacheWriters::SaveTutorialData() {
    const TutorialGameData progress{GuideProgress::TutorialCurrentIndexDict(), GuideProgress::VersionNumber};
    // Without progress the table is not touched, so a text stored earlier stays.
    if (progress.gameDataDic.empty()) return;
    LocalCache::UpdateTable("tutorial_data",
                            [&](Command& write) { write(std::string(GuideProgress::KEY_DATA), progress.ToText()); });
}

std::string TutorialModel::LoadCacheData() {
    const ResultTable table = LocalCache::LoadTable("tutorial_data");
    // Reads the first row alone; an empty table gives an empty text.
    return table.RowCount() == 0 ? "" : table.Text(0, "value");
}
