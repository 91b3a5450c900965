#pragma once

#include <memory>
#include <string>

#include "engine/motion/tween.h"
#include "engine/ui/pointer_events.h"
#include "ui/lists/qel_wrap_content_item.h"

class AlphaGroup;
class Image;
enum class HandbookStatus : int;

/// What the cards of groups, chains and entries share: one face for each state of the node, a mark that wiggles while
/// the node is new, and giving way under the finger.
class HandbookCard : public QelWrapContentItem, public PointerHandler {
public:
    void SetContentShow(bool locked, bool unlockButNoClick, bool unlocked);
    /// Undoes what the turn from the new face to the open one has left.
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
    /// The face that gives way under the finger, or null.
    virtual SceneObject* PressedFace() const;
    /// The face of the node's state, in the colours of its group.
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
