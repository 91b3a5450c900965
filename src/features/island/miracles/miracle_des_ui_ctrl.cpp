/*
 * Fills a window with the foods of a miracle's current star and the experience that each one
 * gives. `OnCreate` binds the list to its scroll content once, and each `OnShow` refills it from
 * the star row.
 */
#include "features/island/miracles/miracle_des_ui_ctrl.h"

#include "config/rows/island_rows.h"
#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/island/glory/ms_glory_reward_sub_item.h"
#include "features/island/island_tools.h"
#include "features/island/pieces/island_piece.h"
#include "map/reports/data_convert.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MiracleDesUICtrl>;
template class RegisterClass<MiracleAddExpItem>;

void MiracleAddExpItem::Show(const Article& data) {
    // In a food list `count` means experience, so the icon gets 0 as its amount and the number
    // goes into `mountText`.
    item->RefreshUI(data.id, 0, false);
    foodName->SetText(ComUtil::GetNameForId(data.id));
    mountText->SetText(TextOf(data.count));
}

void MiracleDesUICtrl::OnCreate() {
    rewardList.Bind(*wrapContent);
}

void MiracleDesUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    const auto mapObject = std::any_cast<Ref<MapObject>>(param1);
    const int id = mapObject->Id();
    UIUtil::SetSpritePreserveAspectAndSize(*miracleImage, ComUtil::GetSprite(TextOf(id)), {200, 200});
    // Replaces the last two digits of the id by 01, so 12345 would load "miracle_level_12301". Ids
    // that differ only in those digits share one picture.
    levelImage->SetPicture(island::Sprite(Format("miracle_level_{0}", id - id % 100 + 1)));
    levelImage->SetNativeSize();
    const RowPtr<BuildingData> star = IslandPiece::Of(*mapObject).MSUpgradeData();
    rewardList.Show(star ? DataConvert::GetArticleList(star->consumable) : std::vector<Article>());
}
