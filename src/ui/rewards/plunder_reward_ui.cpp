/*
 * Groups a reward by rarity and shows one row for each group. OnShow turns its parameter into
 * ItemCounts and gives it to InitData, which fills the static allRewardData. ShowRows then hands
 * that list to rows in reverse. Each row is filled through the function that OnCreate binds, so
 * OnCreate has to run before the first OnShow.
 */
#include "ui/rewards/plunder_reward_ui.h"

#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/common_object_message.h"
#include "ui/rewards/item_cell.h"

template class RegisterClass<PlunderRewardItem>;
template class RegisterClass<PlunderRewardUI>;

std::string PlunderRewardUI::titleString;
constinit std::vector<ItemCounts> PlunderRewardUI::allRewardData;

static int RarityOf(int id) {
    return CommonObjectMessage::GetCommonObjectMessage(id).Rarity();
}

void PlunderRewardItem::Init(int rarity, const ItemCounts& rewardDic) {
    constexpr int kCellsInLine = 5, kGap = 10;
    rarityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(rarity));
    rarityText->SetText(GlobalVariable::RarityToString(rarity));
    std::size_t index = 0;
    for (ItemCell* cell : ShowCopies(*rewardItemPredf, rewardDic.size())) {
        const auto& [id, count] = rewardDic.At(index++);
        cell->Show(id, count);
    }

    // Index of the last line, from 0: 5 items give 4 / 5 = 0, 6 items give 1 and thus a height of
    // 180 + 110 = 290. The size is cast first, because 0 - 1 would wrap around in an unsigned
    // type.
    const int lastLine = (static_cast<int>(rewardDic.size()) - 1) / kCellsInLine;
    const auto furtherLines = static_cast<float>(lastLine);
    const float height = Height + (AddHeight + kGap) * furtherLines;
    panel->SetSize({567, AddHeight * furtherLines + 113});
    panel->Object().Parent()->GetRectangle()->SetSize({628, height});
    ChangeSize({567, height});
}

void PlunderRewardUI::InitData(const ItemCounts& items) {
    std::map<int, ItemCounts> byRarity;
    // The map sorts the groups by rarity, while each group keeps the order in which its items
    // came.
    for (const auto& [id, count] : items) byRarity[RarityOf(id)][id] = count;
    allRewardData.clear();
    for (auto& [rarity, ofRarity] : byRarity) allRewardData.push_back(std::move(ofRarity));
}

void PlunderRewardUI::OnCreate() {
    rewardOKButton->clicked.Add(this, &PlunderRewardUI::OnRewardOKButtonClick);
    // InitData creates a group only when it adds an item, so At(0) exists, and its rarity is that
    // of the whole row.
    rows.Bind(*rewardList,
              [](PlunderRewardItem& row, const ItemCounts& items) { row.Init(RarityOf(items.At(0).first), items); });
}

void PlunderRewardUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    titleText->SetText(titleString);
    if (const auto* items = std::any_cast<ItemCounts>(&param1)) {
        InitData(*items);
    } else {
        ItemCounts inOrder;
        // Throws std::bad_any_cast if the parameter holds neither of the two types.
        for (const auto& [id, count] : std::any_cast<const std::map<int, int>&>(param1)) inOrder[id] = count;
        InitData(inOrder);
    }
    ShowRows();
    rows.ScrollTo(0);
}

void PlunderRewardUI::OnRewardOKButtonClick() {
    Hide();
}
