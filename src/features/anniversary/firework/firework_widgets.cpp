/*
 * Provides the parts of the carousel window: the ticket bar, the cells and the snapping. A cell
 * keeps the pool it shows, and null turns it into a blank. `CarouselSnap` derives both the
 * distance of a cell and the cell to stop at from the list's scroll offset, which falls as the
 * list moves on.
 */
#include "features/anniversary/firework/firework_widgets.h"

#include <cmath>

#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<FireworkBar>;
template class RegisterClass<FireworkActivityItem>;
template class RegisterClass<CarouselSnap>;

static constexpr int kBoxPictures = 5;

void FireworkBar::FirstStep() {
    Follow(PlayerModel::Data().Event_FireworkChange);
}

int FireworkBar::Amount() const {
    return FireworkActivityModel::FireworkIcon();
}

void FireworkActivityItem::Created() {
    giftButton->clicked.Add([this] { UIMgr::ShowUI("FireProbabilityDetailUI", data); });
}

void FireworkActivityItem::SetData(FireworkActivityModel::Pool pool) {
    data = std::move(pool);
    Init();
}

void FireworkActivityItem::Init() {
    giftButton->Object().SetActive(data != nullptr);
    if (!data) return;
    // Index 0 gets `fire_box_1`. From index 4 on, the pools share `fire_box_5`.
    giftImage->SetPicture(ComUtil::GetSprite(Format("fire_box_{0}", std::min(data->index + 1, kBoxPictures))));
    giftImage->SetNativeSize();
    unlockedGroup->SetActive(data->unLock);
    lockedGroup->SetActive(!data->unLock);
    lockAnimation->SetActive(!data->unLock);
    tag->SetActive(data->lotteryCount < FireworkSingleData::kFull);
    if (!data->unLock) return;
    progress->Show(data->lotteryCount, FireworkSingleData::kFull);
    progress->barText->SetText(Format("{0}/{1}", data->lotteryCount, FireworkSingleData::kFull));
}

float CarouselSnap::DistanceOf(int index) const {
    // With a width of 200 and an offset of -400, entry 3 gives 2 * 200 - 400 = 0 and is selected,
    // while entry 2 gives -200.
    return static_cast<float>(index - 1) * cellWidth + Object().Get<QelWrapContent>()->ContentOffset().x;
}

void CarouselSnap::DragEnds(const PointerEvent&) {
    QelWrapContent& list = *Object().Get<QelWrapContent>();
    // With the same width, an offset of -430 gives 2.15, so entry 2 becomes the first in view and
    // entry 3 the selected one.
    const int cell = static_cast<int>(std::lround(-list.ContentOffset().x / cellWidth));
    // If the mouse wheel interrupts the glide, it scrolls on from the cell, so that the list never stops between two.
    list.MoveToTargetPositionAnimated(cell, true).OnKill([list = Ref(&list), cell] {
        if (list) list->MoveToTargetPosition(cell, true);
    });
}
