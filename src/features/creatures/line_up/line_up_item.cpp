/*
 * Fills the cells of a creature list and the slots of a line-up from a `PlunderLineUpData`, to
 * which both classes keep a plain pointer. `Created` connects the button; `SetData` can then be
 * called repeatedly to reuse the same cell, with null for an empty one. A list cell leaves the
 * effect of a tap to its subclass, while a slot reports the tap and then empties itself.
 */
#include "features/creatures/line_up/line_up_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "core/text/hex_color.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "map/creatures/plunder_line_up_data.h"

template class RegisterClass<LineUpItem>;
template class RegisterClass<PlunderLineItem>;

void LineUpItem::Created() {
    itemButton->clicked.Add(this, &LineUpItem::OnItemButtonClick);
}

void LineUpItem::SetData(PlunderLineUpData* creature) {
    constexpr Color kEmptyTint = HexColor(0xA27F55);
    data = creature;
    Image& face = *itemButton->Object().Get<Image>();
    face.SetPicture(UISpriteAtlasMgr::LoadSprite(data ? "monster_bg_1" : "empty_item", AtlasDef::Invade));
    // A reused cell may still have the tint of an empty one, so the colour is set in both cases.
    face.SetColor(data ? Color() : kEmptyTint);
    cellContent->SetActive(data != nullptr);
    if (!data) return;
    portrait->Show(data->objectData->id);
    nameText->SetText(data->monsterName);
    stateImage->SetPicture(GlobalVariable::MonsterTypeSprite(static_cast<int>(data->MonsterType())));
    // Hides the mask left over from the previous creature. `RefreshMask` comes last because the
    // subclass can then rely on the new `data` when it decides about the mask.
    maskImage->Object().SetActive(false);
    RefreshMask();
}

void PlunderLineItem::Created() {
    itemButton->clicked.Add(this, &PlunderLineItem::OnItemButtonClick);
}

void PlunderLineItem::SetData(PlunderLineUpData* creature) {
    data = creature;
    nameText->SetText(data ? data->monsterName : "");
    if (!data) return portrait->ShowEmpty();
    portrait->Show(data->objectData->id);
}

void PlunderLineItem::OnItemButtonClick() {
    // The order matters: handlers can still read the creature through `Data()`, which returns null
    // after the next line.
    Event_CancelLineUp(*this);
    SetData(nullptr);
}
