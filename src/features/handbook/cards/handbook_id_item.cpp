/*
 * Shows one handbook entry as a card, with level, rarity, description and, for creatures, two
 * power values. Show() stores the entry and RefreshUI() redraws from it. FlipToFront() also
 * switches on an effect, which the next refresh hides again.
 */
#include "features/handbook/cards/handbook_id_item.h"

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/handbook/handbook_nodes.h"

template class RegisterClass<Handbook_IdItem>;

HandbookStatus Handbook_IdItem::Status() const {
    return data->Status();
}

SceneObject* Handbook_IdItem::PressedFace() const {
    // Unlike in the base class, an unlocked entry does not shrink when pressed, because a tap on
    // it leads nowhere.
    return Status() == HandbookStatus::UnlockButNoClick ? canClickContent.Get() : nullptr;
}

void Handbook_IdItem::FlipToFront() {
    HandbookCard::FlipToFront();
    newUnlockVFX->SetActive(true);
}

void Handbook_IdItem::Show(std::shared_ptr<Handbook_IdData> entry) {
    data = std::move(entry);
    RefreshUI();
}

void Handbook_IdItem::RefreshUI() {
    constexpr int kLevel = 23400010, kCombatPower = 23500005, kSpiritPower = 23500006;
    const MapObjectData& row = *data->tableData;
    // An entry keeps its group id in illustration, and Dress() needs that id to choose the
    // background.
    Dress(row.illustration, row.name);
    ShowObject(row.id);
    newUnlockVFX->SetActive(false);
    nextImage->SetActive(!data->IsLast());
    rarityIcon->SetPicture(GlobalVariable::GetMapobjectQualityIcon(row.rarity));
    levelText->SetText(Format(L10NMgr::GetText(kLevel), row.level));
    describeText->SetText(L10NMgr::GetText(row.describe));
    const auto creature = data->IsCreature() ? TableDataMgr::GetSingleMonsterAttributesData(row.id) : nullptr;
    // The two descriptions replace each other. A creature without an attributes row gets otherDes
    // too, as there are no powers to print.
    monsterDes->SetActive(creature != nullptr);
    otherDes->SetActive(creature == nullptr);
    if (!creature) return;
    dragonPower->SetText(L10NMgr::GetText(kSpiritPower) + TextOf(creature->dragonPower));
    combatPower->SetText(L10NMgr::GetText(kCombatPower) + TextOf(creature->fightingValue));
}
