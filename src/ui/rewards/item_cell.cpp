/*
 * Fills a cell with an item and handles taps on it. `Show` stores the item, so that a later tap
 * can open its description, unless `clicked` has handlers.
 */
#include "ui/rewards/item_cell.h"

#include "assets/sound/sound_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ItemCell>;

void ItemCell::Created() {
    cellButton->clicked.Add(this, &ItemCell::Tapped);
}

void ItemCell::Show(int id, int count) {
    item = {id, count};
    cellFrame->RefreshUI(id, false, false);
    cellIcon->SetPicture(ComUtil::GetSprite(TextOf(id)));
    // Hides the image if the ID has no picture.
    cellIcon->SetVisible(cellIcon->GetPicture() != nullptr);
    cellCount->SetText(count > 0 ? Format("x{0}", count) : "");
    // The name is only looked up for a visible label, so the label must be active before `Show` is
    // called.
    if (cellName->Object().IsActive()) cellName->SetText(ComUtil::GetNameForId(id));
}

void ItemCell::SetReceived(bool isReceived) {
    cellReceived->SetActive(isReceived);
}

void ItemCell::SetClaimable(bool isClaimable) {
    cellLight->SetActive(isClaimable);
}

void ItemCell::SetGray(bool isGray) {
    GlobalVariable::ChangeALLTextMaterial(Object(), isGray);
}

void ItemCell::Tapped() {
    if (clicked.HasHandlers()) return clicked();
    ShowDescription();
}

void ItemCell::ShowDescription() const {
    // An ID of 0 means that there is no item to describe.
    if (item.rewardID == 0) return;
    SoundMgr::PlayClickItem();
    UIMgr::ShowUI("MapObjectMsgUI", item.rewardID);
}
