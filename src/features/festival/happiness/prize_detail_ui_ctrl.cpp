/*
 * Shows which prizes the current draw can give, in one row per quality. `RowsOf` groups the
 * configured ids when the window opens, and each row lays its prizes out in lines of eight. Rows
 * differ in height, so the list asks for each size through a callback, which uses the same
 * `SizeFor` as the row itself; the two must agree or rows would overlap or leave gaps.
 */
#include "features/festival/happiness/prize_detail_ui_ctrl.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/dm_data_id.h"
#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/happiness/happiness_looks.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/prize_item.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<PrizeDetailItem>;
template class RegisterClass<PrizeDetailUICtrl>;

namespace {

constexpr std::size_t kInALine = 8;
constexpr float kLineHeight = 110, kCellWidth = 116;

float HeightOfFurtherLines(std::size_t prizes) {
    // Eight prizes still fit in the first line and add nothing; nine add 110. Zero is handled
    // apart because the unsigned `prizes - 1` would wrap around.
    const std::size_t lines = prizes == 0 ? 0 : (prizes - 1) / kInALine;
    return kLineHeight * static_cast<float>(lines);
}

std::vector<HappyRewardQualityData> RowsOf(const RowPtr<HappinessLottery>& lottery) {
    constexpr int kMystery = HappyRewardQualityData::kMystery;
    // The mystery group is created up front, so its row exists even if it has no prizes or there
    // is no lottery. Higher keys come first.
    std::map<int, std::vector<int>, std::greater<>> groups{{kMystery, {}}};
    for (const int id : lottery ? lottery->showOutput : RowList<int>()) {
        if (id == static_cast<int>(DMDataID::HappyLotteryCoin)) groups[kMystery].push_back(id);
        // Ids of `DMDataID` have no lookup here, so apart from the lottery coin, which was just
        // added, they are left out. So are ids without a row.
        const auto item = IsDMDataID(id) ? nullptr : TableDataMgr::GetSingleMapObjectData(id);
        if (!item) continue;
        groups[item->objectType == PrizeDetailUICtrl::MysteryEgg_ObjectType ? kMystery : item->rarity].push_back(id);
    }
    std::vector<HappyRewardQualityData> rows;
    for (auto& [quality, ids] : groups) {
        std::ranges::sort(ids, std::greater());
        rows.push_back({quality, std::move(ids)});
    }
    return rows;
}

}  // namespace

Vec2 PrizeDetailItem::SizeFor(const HappyRewardQualityData& row) {
    return {963, 200 + HeightOfFurtherLines(row.data.size())};
}

void PrizeDetailItem::Show(const HappyRewardQualityData& row) {
    const bool isMystery = row.quality == HappyRewardQualityData::kMystery;
    const std::string badgeName = Format("icon_quality_{0}", row.quality);
    // A quality without a badge sprite falls back to the smaller mystery icon.
    if (const auto badge = isMystery ? nullptr : UISpriteAtlasMgr::FindSprite(badgeName, AtlasDef::Happyforward)) {
        UIUtil::SetSpritePreserveAspectAndSize(*qualityIcon, badge, {68, 68});
    } else {
        UIUtil::SetSpritePreserveAspectAndSize(*qualityIcon, HappinessLooks::Sprite("icon_quality_mystery"), {45, 45});
    }
    Object().GetRectangle()->SetSize(SizeFor(row));
    grid->GetRectangle()->SetSize({964, 136 + HeightOfFurtherLines(row.data.size())});
    grid->SetActive(!row.data.empty());

    const std::vector<PrizeItem*> cells = ShowCopies(*prize, row.data.size());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const auto column = static_cast<float>(i % kInALine);
        cells[i]->Object().GetRectangle()->SetAnchoredPosition(
            {28 + kCellWidth * column, -16 - HeightOfFurtherLines(i + 1)});
        cells[i]->RefreshUI(row.data[i], isMystery ? 0 : row.quality, false);
    }
}

void PrizeDetailUICtrl::OnCreate() {
    refreshList.Bind(*rowList);
    rowList->Event_OnCalculateItemSize.Add(
        [this](int row) { return PrizeDetailItem::SizeFor(refreshList.Items().at(static_cast<std::size_t>(row))); });
}

void PrizeDetailUICtrl::OnShow() {
    UIBase::OnShow();
    refreshList.Show(RowsOf(HappyForwardModel::CurrentLotteryData()));
}
