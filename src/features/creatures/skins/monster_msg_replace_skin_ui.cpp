/*
 * Lists the skins of one creature type and lets the player wear one of them. `ShowUI` collects the
 * skins from the model, and the cells decide from ownership and wear which label or button to
 * show. A click on a cell's button comes back through the list to `Wear`, which changes the model
 * first and then refreshes the cells and tells the listeners.
 */
#include "features/creatures/skins/monster_msg_replace_skin_ui.h"

#include <cmath>
#include <vector>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sprites/skin_looks.h"
#include "config/rows/monster_rows.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<MonsterMsgReplaceSkinItem>;
template class RegisterClass<MonsterMsgReplaceSkinUI>;

void MonsterMsgReplaceSkinItem::Show(const SkinPtr& data) {
    // Creature ids join type and level: type 1203 at level 2 is 120302. The default skin uses the
    // name and picture of that creature, and other skins have their own.
    const int wearer = data->monsterType * 100 + MonsterSkinModel::msgSkinChoiceLevel;
    skinNameText->SetText(data->defaultSkin ? ComUtil::GetNameForId(wearer)
                                            : L10NMgr::GetText(data->MonsterSkinData->name));
    iconImage->SetPicture(data->defaultSkin ? PictureNamed(TextOf(wearer)) : SkinPicture(wearer, data->Id()));
    SetGrey(*iconImage, !data->state);
    // Just one of these three is visible: the note for a missing skin, the note for the worn skin,
    // or the button to wear it.
    noHasText->SetActive(!data->state);
    useText->SetActive(data->state && data->IsWorn());
    SetShown(*loadButton, data->state && !data->IsWorn());
}

void MonsterMsgReplaceSkinUI::Created() {
    dataList.Bind(*lookList);
    dataList.OnClick(&MonsterMsgReplaceSkinItem::loadButton, [this](const SkinPtr& skin) { Wear(skin); });
    closeButton->clicked.Add(this, [this] {
        Object().SetActive(false);
        Event_CloseReplaceSkinUI();
    });
}

void MonsterMsgReplaceSkinUI::ShowUI(int monsterType, int level) {
    constexpr int kBonusNote = 34902006;
    // The cells read this level when they are shown, so it must be set before the list is filled.
    MonsterSkinModel::msgSkinChoiceLevel = level;
    std::vector<SkinPtr> looks;
    if (const auto type = MonsterSkinModel::dataDic().find(monsterType); type != MonsterSkinModel::dataDic().end()) {
        for (const auto& [id, skin] : type->second.dataDic) looks.push_back(skin);
    }
    dataList.Show(std::move(looks));
    // A factor of 1.15 is shown as 15%. Rounding matters because the float difference is slightly
    // below 0.15, and cutting it off would give 14%.
    const float bonus = MonsterSkinModel::FactorOf(monsterType * 100 + level) - 1;
    skinDesText->SetText(Format(L10NMgr::GetText(kBonusNote), TextOf(std::lround(100 * bonus)) + "%"));
}

void MonsterMsgReplaceSkinUI::Wear(const SkinPtr& skin) {
    TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_ClickMonsterSKinUI_Update, "点击生物详情皮肤更换皮肤按钮",
                              skin->Id());
    MonsterSkinModel::UseSkin(*skin);
    dataList.Refresh();
    Event_UseOneSkin();
}
