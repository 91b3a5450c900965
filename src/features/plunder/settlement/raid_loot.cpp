// The part of `PlunderRewardUI` that shows the loot of a raid.

#include "core/text/l10n_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "ui/windows/ui_mgr.h"

// Adds up records that share a reward, so records of 3 and 4 of one item become a single entry of
// 7. Medals are counted apart from the records, and 0 medals add no entry.
static ItemCounts Sum(const std::vector<PlunderRewardSendData>& records) {
    ItemCounts items;
    for (const PlunderRewardSendData& record : records) items[record.rewardId] += record.count;
    if (const int medals = PlunderInProgressModel::tropyObjectIdCount) items.emplace(PlunderRewardUI::kMedal, medals);
    return items;
}

void PlunderRewardUI::ShowLootOfRaid() {
    constexpr int kLoot = 29400006;
    titleString = L10NMgr::GetText(kLoot);
    UIMgr::ShowUI("PlunderRewardUI", Sum(PlunderInProgressModel::AllCollectData));
}

// Does nothing unless the window is open. Sums all the records again, so the caller need not say
// which are new.
void PlunderRewardUI::RefreshLootOfRaid() {
    auto* window = UIMgr::IsOpen("PlunderRewardUI") ? UIMgr::GetUI<PlunderRewardUI>("PlunderRewardUI") : nullptr;
    if (!window) return;
    InitDataNew(PlunderInProgressModel::AllCollectData);
    window->ShowRows();
}

void PlunderRewardUI::InitDataNew(const std::vector<PlunderRewardSendData>& records) {
    InitData(Sum(records));
}
