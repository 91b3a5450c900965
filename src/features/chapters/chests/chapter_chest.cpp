/*
 * Redraws the strip of chest slots from the chest model, one scene object and one picture per
 * position.
 */
#include "features/chapters/chests/chapter_chest.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_panel.h"

template class RegisterClass<ChapterChest>;

void ChapterChest::Refresh() {
    for (std::size_t i = 0; i < slots.size(); ++i) {
        const auto pos = static_cast<int>(i);
        const bool isUsable = ChapterChestModel::GetCurrentFieldState(pos) == ChapterChestSlotState::Unlock;
        slots[i]->SetActive(isUsable);
        // Slots that are not unlocked are hidden, so their chest data is not read.
        if (!isUsable) continue;
        const ChapterChestState state = ChapterChestModel::ChapterChestDic().at(pos).state;
        Image& image = *slotImages.at(i);
        image.SetEnabled(state != ChapterChestState::Empty);
        // Gives `icon_chapter_chest_slot_idle` for a locked chest in a basic slot and
        // `icon_chapter_chest_vip_slot_unlocking` for a running or ready one in a later slot.
        ShowPicture(image,
                    Format("icon_chapter_chest_{0}slot_{1}", pos < ChapterChestModel::INITIAL_FEILD_COUNT ? "" : "vip_",
                           state == ChapterChestState::Lock ? "idle" : "unlocking"));
        image.SetNativeSize();
    }
}
