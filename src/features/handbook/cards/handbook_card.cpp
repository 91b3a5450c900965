/*
 * Draws the common part of a card and reacts to presses on it. Derived cards supply Status() and
 * call Dress() on a refresh, which undoes what an animation left behind, shows the face for the
 * status and runs or pauses the wiggle of the unlock icon. While the card is held, the face chosen
 * by PressedFace() is shrunk and the wiggle rests.
 */
#include "features/handbook/cards/handbook_card.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/row_values.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<HandbookCard>;

using enum HandbookStatus;

void HandbookCard::SetContentShow(bool locked, bool unlockButNoClick, bool unlocked) {
    lockedContent->SetActive(locked);
    canClickContent->SetActive(unlockButNoClick);
    unlockContent->SetActive(unlocked);
}

void HandbookCard::ResetMember() {
    for (SceneObject* part : {&*unlockContent, &unlockTip->Object(), &*canClickContent}) part->SetLocalScale({1, 1, 1});
    unlockTip->SetAlpha(1);
}

void HandbookCard::FlipToFront() {
    canClickContent->SetActive(false);
    unlockContent->SetActive(true);
}

void HandbookCard::FlipToBack() {
    canClickContent->SetActive(true);
    unlockContent->SetActive(false);
}

void HandbookCard::ShowShadows(bool show) {
    for (const Ref<SceneObject>& shadow : shadows) shadow->SetActive(show);
}

void HandbookCard::Dress(int groupId, int nameId) {
    const HandbookStatus status = Status();
    ResetMember();
    // The three comparisons exclude each other, so at most one face is active at a time.
    SetContentShow(status == Locked, status == UnlockButNoClick, status == Unlocked);
    if (status != UnlockButNoClick) {
        unlockTipAnim.Pause();
    } else if (unlockTipAnim) {
        // The paused sequence is kept and resumed, so repeated refreshes do not stack several
        // endless wiggles on the same icon.
        unlockTipAnim.Resume();
    } else {
        unlockTipAnim = AnimMgr::PlayHandbookUnlockTipAnimation(*unlockIcon);
    }
    unlockBackground->SetPicture(UISpriteAtlasMgr::LoadSprite(Format("handbook_bg_{0}", groupId), ""));
    nameText->SetText(L10NMgr::GetText(nameId));
}

void HandbookCard::ShowObject(int objectId) {
    UIUtil::SetSpritePreserveAspectAndSize(*itemImage, UISpriteAtlasMgr::LoadSprite(TextOf(objectId), ""), {219, 170});
}

SceneObject* HandbookCard::PressedFace() const {
    if (Status() == Locked) return nullptr;
    return Status() == Unlocked ? unlockContent.Get() : canClickContent.Get();
}

void HandbookCard::PointerDown(const PointerEvent&) {
    SceneObject* face = PressedFace();
    if (!face) return;
    unlockTipAnim.Pause();
    // A quick second press can arrive while the last release is still growing the face, and two
    // tweens would then fight over its scale.
    KillTweens(*face);
    AnimMgr::PlayHandbookItemScaleDownAnim(*face);
}

void HandbookCard::PointerUp(const PointerEvent&) {
    SceneObject* face = PressedFace();
    if (!face) return;
    KillTweens(*face);
    Tween release = AnimMgr::PlayHandbookItemScaleUpAnim(*face);
    // The wiggle waits until the face is back at full size.
    if (Status() == UnlockButNoClick) release.OnComplete([wiggle = unlockTipAnim]() mutable { wiggle.Resume(); });
}
