/*
 * Fills one handbook card from a creature and turns taps into events for the window. `Init` stores
 * the creature as a pooled reference and draws it, and `ShowMergeGroup` draws the part that
 * depends on whether it can merge now. The tap handlers test the reference again, because the
 * creature may have gone since the card was filled.
 */
#include "features/creatures/handbook/monster_handbook_item.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/pooled_ref.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "map/creatures/looks/creature_display.h"
#include "map/objects/map_object.h"
#include "ui/rewards/common_item_frame.h"

template class RegisterClass<MonsterHandbookItem>;

void MonsterHandbookItem::Created() {
    itemButton->clicked.Add(this, [this] {
        if (!mapObject || !Event_OnItemButtonClick.HasHandlers()) return;
        SoundMgr::PlayClickButton();
        Event_OnItemButtonClick(*mapObject);
    });
    mergeButton->clicked.Add(this, [this] {
        if (!mapObject) return;
        // Work out the group again on each tap, because partners may have been merged or become
        // busy since the card was drawn. If no group is left, the card is redrawn and no event is
        // raised.
        const auto mergeList = MonsterIllustrationMsgModel::GetOneMonsterMergeList(*mapObject);
        if (mergeList.empty()) return ShowMergeGroup();
        SoundMgr::PlayMerge();
        Event_OnMergeButtonClick(mergeList);
    });
}

void MonsterHandbookItem::Init(const PooledRef<MapObject>& creature) {
    constexpr int kRarestDecorated = 3;
    mapObject = creature;
    if (!creature) return;  // the creature is gone, and the list is about to be rebuilt
    const MapObjectData& row = *creature->BasicData();
    rarityText->SetText(GlobalVariable::RarityToString(row.rarity));
    rarityIcon->SetPicture(GlobalVariable::GetMapobjectQualityIcon(row.rarity));
    itemFrame->RefreshHandBookItemUI(row.id, false, false);
    decoration->SetActive(row.rarity <= kRarestDecorated);
    nameText->SetText(GlobalVariable::GetMonsterName(*creature));
    levelText->SetText(Format("Lv.{0}", row.level));
    monsterImage->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(row.id)));
    if (const auto values = TableDataMgr::GetSingleMonsterAttributesData(row.id)) {
        dragonPowerText->SetText(TextOf(values->dragonPower));
        fightingText->SetText(TextOf(RaisedBySkin(values->fightingValue, row.id)));
    }
    ShowBondIcons(yokeList, row.id, &GlobalVariable::GetYokeIcon_1);
    ShowMergeGroup();
}

// Needs a live `mapObject`; its callers check that first. The merge button takes precedence over
// the powers, and a creature on the anniversary map shows the stationed tip instead of them.
void MonsterHandbookItem::ShowMergeGroup() {
    constexpr int kMergeThree = 23500018, kMergeFive = 23500019;
    const std::size_t members = MonsterIllustrationMsgModel::GetOneMonsterMergeList(*mapObject).size();
    SetShown(*mergeButton, members > 0);
    stationedTip->SetActive(mapObject->IsInAnniversary());
    powers->SetActive(members == 0 && !mapObject->IsInAnniversary());
    // The group has 0, 3 or 5 members, so more than 3 means five.
    mergeText->SetText(L10NMgr::GetText(members > 3 ? kMergeFive : kMergeThree));
    mergeButtonImage->SetColor(HexColor(members > 3 ? 0x3b5489 : 0x914477));
}
