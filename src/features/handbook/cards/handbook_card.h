#pragma once

#include <memory>
#include <string>

#include "engine/motion/tween.h"
#include "engine/ui/pointer_events.h"
#include "ui/lists/qel_wrap_content_item.h"

class AlphaGroup;
class Image;
enum class HandbookStatus : int;

/// Base class of the cards for groups, chains and entries. A card has one face for each status.
class HandbookCard : public QelWrapContentItem, public PointerHandler {
public:
    void SetContentShow(bool locked, bool unlockButNoClick, bool unlocked);
    /// Resets the scales and the transparency after an animation.
    void ResetMember();
    virtual void FlipToFront();
    void FlipToBack();
    void HideShadow() { ShowShadows(false); }
    void ShowShadow() { ShowShadows(true); }

    unsigned PointerUses() const override { return TakesPress | TakesClick; }
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;

    Ref<SceneObject> lockedContent, canClickContent, unlockContent;
    Ref<AlphaGroup> unlockTip;
    Ref<SceneObject> unlockIcon;
    Ref<Image> unlockBackground, itemImage;
    Ref<Label> nameText;
    std::vector<Ref<SceneObject>> shadows;

protected:
    virtual HandbookStatus Status() const = 0;
    /// Returns the face that shrinks while the card is pressed, or null.
    virtual SceneObject* PressedFace() const;
    /// Shows the face for the current status, with the background of the group.
    void Dress(int groupId, int nameId);
    void ShowObject(int objectId);

private:
    void ShowShadows(bool show);

    Sequence unlockTipAnim;

    BOOST_DESCRIBE_CLASS(HandbookCard, (QelWrapContentItem),
                         (lockedContent, canClickContent, unlockContent, unlockTip, unlockIcon, unlockBackground,
                          itemImage, nameText, shadows),
                         (), ())
};
