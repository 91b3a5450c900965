/*
 * Fills the damage window from the lists in `HurtInformationModel`, which therefore have to be
 * complete before the window is shown. `OnShow` hands each side to `ShowSide`, which creates the
 * rows and writes the total. Each row then animates on its own and opens the creature's details
 * when its icon is clicked.
 */
#include "features/battle/hurt_information_ui.h"

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/battle/opponent.h"
#include "features/creatures/creature_portrait.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "ui/lists/copies.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HurtInformationItem>;
template class RegisterClass<HurtInformationUI>;

namespace {
std::string Briefly(std::int64_t damage) {
    return GlobalVariable::IntToString(static_cast<float>(damage));
}

void ShowSide(const std::vector<HurtInformationBaseClass>& side, bool isOpponent, HurtInformationItem& firstRow,
              Label& total) {
    constexpr std::size_t kMostRows = 5;
    std::size_t index = 0;
    // With 7 creatures, the first 5 in list order get a row, while the total below still covers
    // all 7.
    for (HurtInformationItem* row : ShowCopies(firstRow, std::min(side.size(), kMostRows))) {
        row->Init(side[index++], isOpponent);
    }
    total.SetText(Briefly(HurtInformationModel::TotalOf(side)));
}
}  // namespace

void HurtInformationItem::Created() {
    iconClick->clicked.Add(this, &HurtInformationItem::OnIconClick);
}

void HurtInformationItem::Init(const HurtInformationBaseClass& record, bool isOfOpponent) {
    data = record;
    isOpponent = isOfOpponent;
    if (isOpponent) {
        portrait->ShowOfOtherPlayer(record.id, Opponent::enemyMonsterSkinDic);
    } else {
        portrait->Show(record.id);
    }
    const auto creature = TableDataMgr::GetSingleMonsterAttributesData(record.id);
    const int type = creature ? creature->type : 0;
    typeText->SetText(GlobalVariable::MonsterTypeString(type));
    ShowPictureIfAny(*typeImage, GlobalVariable::MonsterTypeSprite(type));

    // If the row is filled again during its animation, the old tweens would overwrite the new
    // values.
    KillTweens(*this);
    hurtSlider->SetValue(0);
    hurtValueText->SetText("0");
    // Stays 0 if no damage was recorded, and the check below then avoids a division by zero. With
    // a maximum of 600, 150 fills a quarter of the bar and 900 fills it completely.
    const std::int64_t most = HurtInformationModel::MaxValue;
    // Limited to 1, because `MaxValue` may be the highest damage on the player's side only, which an enemy can exceed.
    const float share = most > 0 ? std::min(static_cast<float>(record.hurtValue) / static_cast<float>(most), 1.0f) : 0;
    const auto fill = [this](float value) { hurtSlider->SetValue(value); };
    const auto count = [this](std::int64_t value) { hurtValueText->SetText(Briefly(value)); };
    // Both tweens start after 1 second and last 1 second, so the bar and the number finish
    // together. `SetTarget` ties them to this row, which lets `KillTweens` find them.
    Sequence::Start()
        .Insert(1, TweenValue(0.0f, share, 1, fill))
        .Insert(1, TweenValue(std::int64_t{0}, record.hurtValue, 1, count))
        .SetTarget(*this);
}

void HurtInformationItem::OnIconClick() {
    // Set on each click, because the value is static and would otherwise remain from the previous
    // one.
    MapObjectMsgUI::otherPlayer = isOpponent;
    if (isOpponent) MapObjectMsgUI::skinMsg = Opponent::enemyMonsterSkinDic;
    UIMgr::ShowUI("MapObjectMsgUI", data.id);
}

void HurtInformationUI::OnShow() {
    UIBase::OnShow();
    ShowSide(HurtInformationModel::selfList, false, *selfHurtInformationItem, *resultSelfText);
    ShowSide(HurtInformationModel::enemyList, true, *enemyHurtInformationItem, *resultEnemyText);
}
