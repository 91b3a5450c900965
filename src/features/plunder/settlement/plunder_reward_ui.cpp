/*
 * Shows rewards in a window, grouped by rarity. `OnShow` accepts three kinds of parameter and
 * brings them all to `InitData`, which sorts the items into the shared `allRewardData`; the rows
 * then read those groups backwards. While the window is open, `RefreshLootOfRaid` can fill it
 * again with the current loot.
 */
#include "features/plunder/settlement/plunder_reward_ui.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/plunder/creature_portrait.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/common_object_message.h"
#include "ui/rewards/item_cell.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlunderRewardItem>;
template class RegisterClass<PlunderRewardUI>;

std::string PlunderRewardUI::titleString;
constinit std::vector<ItemCounts> PlunderRewardUI::allRewardData;

static int RarityOf(int id) {
    return CommonObjectMessage::GetCommonObjectMessage(id).Rarity();
}

void PlunderRewardItem::Init(int rarity, const ItemCounts& rewardDic) {
    constexpr int kCellsInLine = 5, kGap = 10;
    ShowPictureIfAny(*rarityImage, GlobalVariable::GetMapobjectQualityIcon(rarity));
    rarityText->SetText(GlobalVariable::RarityToString(rarity));
    std::size_t index = 0;
    for (ItemCell* cell : ShowCopies(*rewardItemPredf, rewardDic.size())) {
        const auto& [id, count] = rewardDic.At(index++);
        cell->Show(id, count);
    }

    // The index of the last line: five items give 0 and six give 1, which makes the row 180 + 110
    // = 290 high. The size is cast to int first, because subtracting 1 from an unsigned 0 would
    // wrap.
    const int lastLine = (static_cast<int>(rewardDic.size()) - 1) / kCellsInLine;
    const auto furtherLines = static_cast<float>(lastLine);
    const float height = Height + (AddHeight + kGap) * furtherLines;
    panel->SetSize({567, AddHeight * furtherLines + 113});
    panel->Object().Parent()->GetRectangle()->SetSize({628, height});
    ChangeSize({567, height});
}

void PlunderRewardUI::ShowLootOfRaid() {
    constexpr int kLoot = 29400006;
    // Set before the window opens, since `OnShow` copies the title into its label.
    titleString = L10NMgr::GetText(kLoot);
    UIMgr::ShowUI("PlunderRewardUI", PlunderInProgressModel::AllCollectData);
}

void PlunderRewardUI::RefreshLootOfRaid() {
    auto* window = UIMgr::IsOpen("PlunderRewardUI") ? UIMgr::GetUI<PlunderRewardUI>("PlunderRewardUI") : nullptr;
    if (!window) return;
    InitDataNew(PlunderInProgressModel::AllCollectData);
    // Doesn't scroll to the top, unlike `OnShow`, so the player isn't moved away while looking at
    // the list.
    window->rows.Show({allRewardData.rbegin(), allRewardData.rend()});
}

void PlunderRewardUI::InitDataNew(const std::vector<PlunderRewardSendData>& records) {
    ItemCounts items;
    // Adds up the counts of records with the same item: records of 2 and 3 give one cell with 5.
    for (const PlunderRewardSendData& record : records) items[record.rewardId] += record.count;
    // The medals are kept as a mere number, apart from the records, and so appear as one entry
    // under a single id.
    if (const int medals = PlunderInProgressModel::tropyObjectIdCount) items.emplace(kMedal, medals);
    InitData(items);
}

void PlunderRewardUI::InitData(const ItemCounts& items) {
    // The map sorts by rarity in ascending order, while the items within a group keep the order in
    // which they came.
    std::map<int, ItemCounts> byRarity;
    for (const auto& [id, count] : items) byRarity[RarityOf(id)][id] = count;
    allRewardData.clear();
    for (auto& [rarity, ofRarity] : byRarity) allRewardData.push_back(std::move(ofRarity));
}

void PlunderRewardUI::OnCreate() {
    rewardOKButton->clicked.Add(this, &PlunderRewardUI::OnRewardOKButtonClick);
    // Reading the first item is enough, as a group holds a single rarity, and `InitData` creates a
    // group only when it has an item for it.
    rows.Bind(*rewardList,
              [](PlunderRewardItem& row, const ItemCounts& items) { row.Init(RarityOf(items.At(0).first), items); });
}

void PlunderRewardUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    titleText->SetText(titleString);
    // The pointer form of `any_cast` gives null for another type instead of throwing, so the types
    // can be tried in turn. The type must match exactly.
    if (const auto* items = std::any_cast<ItemCounts>(&param1)) {
        InitData(*items);
    } else if (const auto* byId = std::any_cast<std::map<int, int>>(&param1)) {
        ItemCounts inOrder;
        for (const auto& [id, count] : *byId) inOrder[id] = count;
        InitData(inOrder);
    } else {
        // A parameter of any other type counts as an empty list, which leaves only the medals, if
        // there are some.
        const auto* records = std::any_cast<std::vector<PlunderRewardSendData>>(&param1);
        InitDataNew(records ? *records : std::vector<PlunderRewardSendData>());
    }
    rows.Show({allRewardData.rbegin(), allRewardData.rend()});
    rows.ScrollTo(0);
}

void PlunderRewardUI::OnRewardOKButtonClick() {
    Hide();
}
