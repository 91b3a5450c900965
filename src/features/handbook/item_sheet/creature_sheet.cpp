/*
 * Fills the sheet of one creature with its figure, texts, values and ability diagram. `Show`
 * writes the texts of the creature's row first, then lets `ShowSkinTexts` replace them, and writes
 * the owner's name last, so the order of these steps decides which text wins. The factor of the
 * same skin goes into `ShowValues`. The attack animation plays when the sheet is filled and again
 * at each press of the action button.
 */
#include "features/handbook/item_sheet/creature_sheet.h"

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/polygon_image.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/creature_figure.h"
#include "map/creatures/looks/monster_skin_model.h"

template class RegisterClass<CreatureSheet>;

static constexpr int kLevel = 23300006;

void CreatureSheet::Created() {
    actionButton->clicked.Add(this, &CreatureSheet::OnMonsterActionButtonClick);
}

void CreatureSheet::Show(const MapObjectData& row, const std::string& ownName, const std::map<int, int>* otherSkins) {
    // Precondition: the creature has a row of attributes. `MapObjectMsgUI::Refresh` makes sure of
    // this before it calls.
    const auto values = TableDataMgr::GetSingleMonsterAttributesData(row.id);
    const MonsterUseSkin skin = otherSkins ? MonsterSkinModel::GetSkinDataForOtherPlayer(row.id, 0, *otherSkins)
                                           : MonsterSkinModel::GetUseSkin(row.id);
    monsterSkeleton->Show(row.id, skin.skinId);
    OnMonsterActionButtonClick();
    typeText->SetText(GlobalVariable::MonsterTypeString(values->type));
    typeIcon->SetPicture(GlobalVariable::MonsterTypeSprite(values->type));
    levelText->SetText(Format(L10NMgr::GetText(kLevel), row.level));
    rarityText->SetText(GlobalVariable::RarityToString(row.rarity));
    rarityText->SetColor(GlobalVariable::RarityToColor(row.rarity));
    rarityIcon->SetPicture(GlobalVariable::GetMapobjectQualityIcon(row.rarity));
    monsterTitle->SetText(L10NMgr::GetText(row.name));
    monsterDescribe->SetText(L10NMgr::GetText(row.describe));
    // An empty map means that the other player's skins are not known. The values then keep factor
    // 1 and the texts stay those of the creature. Null stands for the player's own creature, whose
    // skin counts.
    const bool knowsSkin = !otherSkins || !otherSkins->empty();
    ShowValues(*values, knowsSkin ? skin.factor : 1);
    if (knowsSkin) ShowSkinTexts(row, skin.skinId);
    if (!ownName.empty()) monsterTitle->SetText(ownName);
}

void CreatureSheet::ShowValues(const MonsterAttributesData& values, float skinFactor) {
    apValue->SetText(TextOf(values.ap));
    dragonPowerValue->SetText(TextOf(values.dragonPower));
    fightingValue->SetText(TextOf(MonsterSkinModel::Raised(values.fightingValue, skinFactor)));
    attackValue->SetText(TextOf(MonsterSkinModel::Raised(values.bulletDamage, skinFactor)));
    bloodValue->SetText(TextOf(values.bloodVolume));
    collectValue->SetText(TextOf(SpeedOf(values.collectRate)));
    buildValue->SetText(TextOf(SpeedOf(values.buildRate)));
    moveValue->SetText(TextOf(static_cast<int>(values.moveSpeed * 100)));

    // The table lists the abilities clockwise, but the diagram draws them anticlockwise.
    std::vector<float> weights;
    // Thousandths become fractions, and an ability missing from the row counts as 0. For example,
    // 1000, 800, 600, 400, 200 becomes 1, 0.2, 0.4, 0.6, 0.8.
    for (const std::size_t ability : {0u, 4u, 3u, 2u, 1u}) {
        weights.push_back(ability < values.diagram.size() ? static_cast<float>(values.diagram[ability]) / 1000 : 0);
    }
    radar->SetWeights(std::move(weights));
}

/// Shows the skin's name and description. Some skins have different texts for each level of the creature.
void CreatureSheet::ShowSkinTexts(const MapObjectData& row, int skinId) {
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(skinId);
    if (!skin) return;
    const auto show = [&](Label& label, int textId) {
        // The level replaces the last two digits of the id: 4567 at level 3 gives 4503. If that
        // text is empty, 4567 itself is tried. If this is empty too, the label keeps what `Show`
        // wrote.
        const std::string& ofLevel = L10NMgr::GetText(textId / 100 * 100 + row.level);
        const std::string& text = ofLevel.empty() ? L10NMgr::GetText(textId) : ofLevel;
        if (!text.empty()) label.SetText(text);
    };
    show(*monsterTitle, skin->name);
    show(*monsterDescribe, skin->describe);
}

void CreatureSheet::OnMonsterActionButtonClick() {
    monsterSkeleton->PlayAttack();
}
