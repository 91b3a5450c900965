/*
 * Draws a chain of the handbook and the objects in it. The row works out its height from the
 * number of objects, shows one copy of the template for each, and hands every copy an id. The copy
 * looks up its entry in `MSHandBookModel` by that id, both when drawing and when tapped, and draws
 * itself again after a claim.
 */
#include "features/island/handbook/ms_hand_book_item.h"

#include "config/rows/island_rows.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/island/island_tools.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "ui/lists/copies.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MSHandBookItem>;
template class RegisterClass<MSHandBookSubItem>;

namespace {
constexpr int kUnknown = 34500002;
}

void MSHandBookSubItem::Created() {
    button->clicked.Add(this, &MSHandBookSubItem::OnButtonClick);
}

void MSHandBookSubItem::Init(int objectId) {
    id = objectId;
    const MSHandBookSubData* data = MSHandBookModel::Find(id);
    // For an id without an entry, the cell keeps what it showed before.
    if (!data) return;
    arrowImage->Object().SetActive(!data->hideArrow);
    arrowImage->SetPicture(island::Sprite(data->isCrop ? "handBook_12" : "handBook_11"));
    arrowImage->SetNativeSize();
    endImage->SetActive(data->end);
    helpImage->SetActive(data->lockState);

    // The box with its text and dot takes the place of the picture and name, so exactly one of the
    // two groups is active.
    const bool hasReward = data->IsClaimable();
    for (const auto& sign : {openBoxSkeleton, rewardText, redDot}) sign->SetActive(hasReward);
    iconImage->Object().SetActive(!hasReward);
    nameText->Object().SetActive(!hasReward);
    UIUtil::SetSpritePreserveAspectAndSize(*iconImage, GlobalVariable::GetMapObejctSprite(TextOf(id)), {100, 100});
    // A cell can be drawn again for an object that is no longer locked, so null has to take the
    // material off.
    iconImage->SetMaterial(data->lockState ? GlobalVariable::GetItemSpriteShiftHSLMaterial() : nullptr);
    nameText->SetText(data->lockState ? L10NMgr::GetText(kUnknown) : ComUtil::GetNameForId(id));
}

void MSHandBookSubItem::OnButtonClick() {
    MSHandBookSubData* data = MSHandBookModel::Find(id);
    // The button stays clickable in every state, so a tap without a claimable reward has to end
    // here.
    if (!data || !data->IsClaimable()) return;
    MSHandBookModel::ReceiveHandBookReward(*data);
    if (MSUICtrl* screen = island::Screen())
        screen->PlayFlyInAnimationFromUIElement_Lingshi(*iconImage, data->Reward());
    Init(id);
}

void MSHandBookItem::Init(const MSHandBookData& chain) {
    constexpr float kHeadHeight = 62, kLineHeight = 166;
    // Rounds up, so that a partly filled line counts as a whole one. With six objects per line, 13
    // objects give (13 + 5) / 6 = 3 lines and a height of 62 + 3 * 166 = 560.
    const std::size_t count = chain.subList.size(),
                      lines = (count + MSHandBookData::kPerLine - 1) / MSHandBookData::kPerLine;
    Rectangle& sheet = *Object().GetRectangle();
    sheet.SetHeight(kHeadHeight + kLineHeight * static_cast<float>(lines));
    ChangeSize(sheet.Size());

    const auto cells = ShowCopies(*entry, count);
    for (std::size_t i = 0; i < count; ++i) cells[i]->Init(chain.subList[i].id);
    const bool isUnknown = chain.AllLock();
    titleImage->SetPicture(island::Sprite(isUnknown ? "handBook_8" : "handBook_10"));
    desText->SetText(L10NMgr::GetText(chain.data->name));
    desText->Object().SetActive(!isUnknown);
    des2Text->SetActive(isUnknown);
}
