/*
 * Draws one requirement of a recipe with its picture, its frame and the amount at hand against the
 * amount needed. `InitData` stores the row and the need, and from then on a null `data` marks a
 * material. `ShowCount` works out `isMet`, which the panel reads through `canShow`. A change in
 * the bag recounts a material by itself, while a creature is recounted only when `InitData` runs
 * again.
 */
#include "features/creatures/evolution/evolution_monster_show_item.h"

#include "assets/sound/sound_mgr.h"
#include "config/row.h"
#include "config/rows/map_rows.h"
#include "core/player/com_util.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/evolution/evolution_model.h"
#include "features/player/backpack_model.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<EvolutionMonsterShowItem>;

void EvolutionMonsterShowItem::Created() {
    countText->SetColor(HexColor(0xf2f3e4));
    clickButton->clicked.Add(this, [this] {
        SoundMgr::PlayClickItem();
        UIMgr::ShowUI("MapObjectMsgUI", item.id);
    });
    BackpackModel::Event_OneBackpackItemChanged.Add(this, [this](int id, int) {
        if (!data && id == item.id) ShowCount();
    });
}

void EvolutionMonsterShowItem::InitData(RowPtr<MapObjectData> creature, Item need) {
    constexpr int kLevel = 31400007;
    data = std::move(creature);
    item = need;
    icon->SetPicture(data ? PictureNamed(TextOf(item.id)) : ComUtil::GetSprite(TextOf(item.id)));
    itemFrame->RefreshUI(item.id, false, false);
    SetShown(*levelText, data != nullptr);
    if (data) levelText->SetText(Format(L10NMgr::GetText(kLevel), data->level));
    ShowCount();
}

void EvolutionMonsterShowItem::ShowCount() {
    // Creatures are counted one by one, and only those that an evolution may use up; a material is
    // a single amount.
    int have =
        data ? static_cast<int>(EvolutionModel::CreaturesAtHand(item.id).size()) : EvolutionModel::AmountOf(item.id);
    // the guide shows all requirements as met
    if (UIMgr::IsOpen("EvolutionGuideUI")) have = std::max(have, item.count);
    isMet = have >= item.count;
    if (isMet) {
        countText->SetText(Format("{0}/{1}", have, item.count));
    } else {
        // With 1 of 2 the text is "<color=badOnDark>1</color>/<color=#f2f3e4>2</color>": only the
        // amount at hand stands out. A met requirement needs no tags, as `Created` gave the label
        // its normal colour.
        countText->SetText(
            Format("<color={0}>{1}</color>/<color={2}>{3}</color>", InsufficientColor, have, NorColor, item.count));
    }
    dimMask->SetActive(!isMet);
    satisfiedTip->SetActive(isMet);
}
