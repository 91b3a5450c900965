/*
 * Drives one list cell through its locked, unlocked and newly unlocked looks. While isPlaying is
 * true, clicks and a repeated SetData with the same entry have no effect, until SetUIShow clears
 * the flag.
 */
#include "features/main/profile/wardrobe_item.h"

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/profile/avatar_data.h"

void WardrobeItem::Created() {
    if (itemButton) {
        itemButton->clicked.Add({this, [this] {
                                     if (!isPlaying) picked(std::shared_ptr(data));
                                 }});
    }
}

void WardrobeItem::SetData(std::shared_ptr<AvatarData> entry) {
    if (isPlaying && entry == data) return;  // scrolling sets the same data again, which must not stop the animation
    data = std::move(entry);
    RefreshUI();
}

void WardrobeItem::RefreshUI() {
    if (!IsNew()) return SetUIShow(data->IsUnlocked());
    SetUIShow(false);
    isPlaying = true;
    // The reveal can outlast the cell, hence the check of self. ForgetNew waits for the end, so an
    // entry stays new until its reveal has finished.
    PlayReveal([self = Ref(this)] {
        if (!self) return;
        self->ForgetNew();
        self->SetUIShow(self->data->IsUnlocked());
    });
}

void WardrobeItem::SetUIShow(bool isUnlocked) {
    isPlaying = false;
    iconUnlocked->Object().SetActive(false);
    iconLocked->SetColor({1, 1, 1, 1});
    iconLocked->Object().SetLocalScale({1, 1, 1});
    iconLocked->Object().SetActive(!isUnlocked);
    iconSelected->SetActive(data->IsSelected());
    ShowLook(isUnlocked);
}
