/*
 * Fills three reward cells from one passport row: one from the ordinary rewards and two from the
 * super rewards. `ShowAfter` picks the row and calls `Refresh` only when the row changes, while
 * `Refresh` redraws the current row when only the claims have changed. Until a first row is found,
 * clicks and `Refresh` do nothing.
 */
#include "features/festival/pass/glory_milestone.h"

#include "config/rows/activity_rows.h"
#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/major_festival_glory_model.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<GloryMilestone>;

// Ties the widgets of one cell to its place in a flat list of ids and counts: id, count, id,
// count. Place 0 is the first reward, and place 2 the second, whose count is at index 3.
struct GloryMilestone::Slot {
    Ref<Button> button;
    Ref<Image> image, mask;
    Ref<Label> count;
    Ref<SceneObject> received;
    bool isGlory;
    std::size_t place;  ///< index of the item's id in `Pairs`

    const RowList<int>& Pairs(const PassportData& row) const { return isGlory ? row.superReward : row.ordinaryReward; }
};

std::array<GloryMilestone::Slot, 3> GloryMilestone::Slots() const {
    return {{{normalRewardButton, normalRewardImage, normalRewardMask, normalRewardCount, normalReceived, false, 0},
             {advancedReward1Button, advancedReward1Image, advancedReward1Mask, advancedReward1Count,
              advancedReward1Received, true, 0},
             {advancedReward2Button, advancedReward2Image, advancedReward2Mask, advancedReward2Count,
              advancedReward2Received, true, 2}}};
}

void GloryMilestone::Created() {
    for (const Slot& slot : Slots()) {
        // The slot is captured by value, because the array from `Slots` is gone after the loop.
        // The row is read at the click, so the message fits the milestone shown then.
        slot.button->clicked.Add([this, slot] {
            if (currentData) UIMgr::ShowUI("MapObjectMsgUI", slot.Pairs(*currentData)[slot.place]);
        });
    }
}

void GloryMilestone::ShowAfter(int level) {
    const auto next = MajorFestivalGloryModel::GetCurrentSpecialReward(level);
    if (!next || next == currentData) return;
    currentData = next;
    Refresh();
}

void GloryMilestone::Refresh() {
    if (!currentData) return;
    // The last two digits of the row id are the level: an id ending in 30 gives level 30.
    const int level = currentData->id % 100;
    day->SetText(TextOf(level));
    for (const Slot& slot : Slots()) {
        const RowList<int>& pairs = slot.Pairs(*currentData);
        // Both the id and its count must exist. Place 2 needs four entries: with only two, 3 < 2
        // fails and the cell is hidden.
        const bool hasReward = slot.place + 1 < pairs.size();
        const int claimed =
            slot.isGlory ? MajorFestivalGloryModel::ReceiveGloryLevel() : MajorFestivalGloryModel::ReceiveFreeLevel();
        slot.button->Object().SetActive(hasReward);
        slot.received->SetActive(hasReward && claimed >= level);
        if (!hasReward) continue;
        const float size = slot.isGlory ? 75 : 60;
        for (Image* icon : {slot.image.Get(), slot.mask.Get()})
            UIUtil::SetSpritePreserveAspectAndSize(*icon, ComUtil::GetSprite(TextOf(pairs[slot.place])), {size, size});
        slot.count->SetText(Format("x {0}", pairs[slot.place + 1]));
    }
}
