/*
 * Fills the handbook's detail panel for one creature. Init draws the level, rarity, bonds and sell
 * button, then calls ShowDescription and RefreshSkin for the parts that depend on the skin.
 * originMapObject refers to the creature itself and may become empty, while shown keeps its basic
 * data. The panel switches between a description and a skin chooser, and using a skin there runs
 * RefreshSkin again.
 */
#include "features/creatures/handbook/monster_biological_detail.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/skins/monster_msg_replace_skin_ui.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/creature_figure.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "map/objects/object_enums.h"
#include "map/removal/object_removal.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MonsterBiologicalDetail>;

namespace {
// Id of the text into which Init formats the level.
constexpr int kLevel = 23300006;

// Refuses a creature that is in the EnterHomeAnimation status, in an anniversary or in an outpost.
// Having no line-up record counts as not being in an outpost.
bool MayBeSold(const MapObject& creature) {
    if (creature.CurrentStatusName() == StatusName::EnterHomeAnimation) return false;
    const PlunderLineUpData* record = MonsterMgr::GetMonsterLineUp(creature.MonsterOnlyId());
    return !creature.IsInAnniversary() && (!record || !record->HasState(BiologicalState::InOutpost));
}
}  // namespace

void MonsterBiologicalDetail::Created() {
    changeNameButton->clicked.Add(this, [this] { Event_OnChangeNameButtonClick(); });
    sellButton->clicked.Add(this, [this] {
        // Asked again at the click, because the creature may have gone or changed since Init
        // decided to show the button.
        if (!originMapObject || !ObjectRemoval::MayGo(*originMapObject)) return;
        UIMgr::ShowUI("SellGoodWindowUI", Ref<MapObject>(originMapObject.Get()));
    });
    biologicalDetailOKButton->clicked.Add(this, &MonsterBiologicalDetail::Close);
    monsterActionButton->clicked.Add(this, [this] { figure->PlayAttack(); });
    useSkinButton->clicked.Add(this, &MonsterBiologicalDetail::ShowSkinChooser);
    monsterMsgButton->clicked.Add(this, &MonsterBiologicalDetail::ShowDescription);
    // Closing the chooser brings the description back. Using a skin only redraws the values, since
    // RefreshSkin doesn't touch which part is visible.
    monsterMsgReplaceSkinUI->Event_CloseReplaceSkinUI.Add(this, &MonsterBiologicalDetail::ShowDescription);
    monsterMsgReplaceSkinUI->Event_UseOneSkin.Add(this, &MonsterBiologicalDetail::RefreshSkin);
    for (const auto& bond : yokeList) {
        // Connected once per label. shown is read at the click, so the event reports the creature
        // on display at that moment.
        bond->Event_OnYokeButtonClick.Add(this, [this](int yokeId) {
            TDGAModel::UserRightEvent(SelfEvent::Bond_BiologyMessage_Click_Check_Bond, "生物ID-羁绊标签",
                                      Format("{0}-{1}", shown->id, yokeId));
        });
    }
}

void MonsterBiologicalDetail::Init(MapObject& creature) {
    // Both members are set before drawing starts, as ShowDescription and RefreshSkin read them and
    // take no argument.
    originMapObject = &creature;
    shown = creature.BasicData();
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(*monsterPanel, UIAnimationEnum::Appear);
    monsterLevelText->SetText(Format(L10NMgr::GetText(kLevel), shown->level));
    qualityText->SetText(GlobalVariable::RarityToString(shown->rarity));
    qualityText->SetColor(GlobalVariable::RarityToColor(shown->rarity));
    qualityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(shown->rarity));
    // Goes through the labels and not the bonds, so that labels left over from the previous
    // creature are hidden. If three labels get the bonds 4, 0 and 0, only the first stays visible.
    for (std::size_t i = 0; i < yokeList.size(); ++i) {
        const int bond = LaunchedBond(shown->id, i);
        SetShown(*yokeList[i], bond != 0);
        if (bond != 0) yokeList[i]->RefreshUI(bond);
    }
    SetShown(*sellButton, MayBeSold(creature));
    ShowDescription();
    RefreshSkin();
}

void MonsterBiologicalDetail::InitName(const MapObject& creature) {
    monsterTitleText->SetText(GlobalVariable::GetMonsterName(creature));
}

void MonsterBiologicalDetail::RefreshSkin() {
    // The chooser's event can arrive after the creature has gone. Most values come from shown, but
    // the name needs the creature itself.
    if (!originMapObject) return;
    figure->Show(shown->id, MonsterSkinModel::GetUseSkin(shown->id).skinId);
    if (const auto values = TableDataMgr::GetSingleMonsterAttributesData(shown->id)) ShowValues(*values);
    InitName(*originMapObject);
    // The skin model is asked by two different keys: the object type for whether the default skin
    // is in use, and the id for the skin and its text. They aren't interchangeable.
    const bool isUsual = MonsterSkinModel::IsUseDefaultSkin(shown->objectType);
    monsterMsgText->SetText(isUsual ? L10NMgr::GetText(shown->describe) : MonsterSkinModel::GetUseSkinDes(shown->id));
}

void MonsterBiologicalDetail::ShowValues(const MonsterAttributesData& values) {
    monsterTypeText->SetText(GlobalVariable::MonsterTypeString(values.type));
    monsterTypeImage->SetPicture(GlobalVariable::MonsterTypeSprite(values.type));
    apValue->SetText(TextOf(values.ap));
    dragonPowerValue->SetText(TextOf(values.dragonPower));
    // This value and the attack below pass through RaisedBySkin, so they have to be drawn again
    // after a change of skin.
    fightingValue->SetText(TextOf(RaisedBySkin(values.fightingValue, values.id)));
    attackValue->SetText(TextOf(RaisedBySkin(values.bulletDamage, values.id)));
    bloodValue->SetText(TextOf(values.bloodVolume));
    collectValue->SetText(TextOf(SpeedOf(values.collectRate)));
    buildValue->SetText(TextOf(SpeedOf(values.buildRate)));
    // Shown in hundredths, and the cast drops the rest instead of rounding: 1.258 becomes 125, not
    // 126.
    moveValue->SetText(TextOf(static_cast<int>(values.moveSpeed * 100)));
}

// Mirrors ShowDescription switch by switch. A part added to one of the two methods must be handled
// in the other, or it stays visible in both states.
void MonsterBiologicalDetail::ShowSkinChooser() {
    SetShown(*monsterMsgButton, true);
    SetShown(*useSkinButton, false);
    msgBg->SetActive(false);
    SetShown(*monsterMsgReplaceSkinUI, true);
    monsterMsgReplaceSkinUI->ShowUI(shown->objectType, shown->level);
    TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_ClickMonsterSKinUI, "点击生物详情的皮肤按钮", shown->id);
}

void MonsterBiologicalDetail::ShowDescription() {
    SetShown(*monsterMsgButton, false);
    SetShown(*monsterMsgReplaceSkinUI, false);
    // The button appears only if there are skins for this type. As Init calls this method, a new
    // creature starts with its description even if the chooser was open before.
    SetShown(*useSkinButton, !MonsterSkinModel::GetSkinTypeData(shown->objectType).empty());
    msgBg->SetActive(true);
}

void MonsterBiologicalDetail::Close() {
    // Switched off before the event, so that listeners find the panel already inactive.
    Object().SetActive(false);
    Event_OnBiologicalDetailOKButtonClick();
}
