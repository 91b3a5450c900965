/*
 * Builds the handbook's card animations from steps with a start, a duration and a target value.
 * UnlockCell() turns a card over in place, while the longer overload moves a card to a fixed spot,
 * spins it, drops it and takes it home. Callbacks hold Ref handles to the objects, because they
 * run long after the building function has returned.
 */
#include "ui/animations/unlock_motions.h"

#include "engine/scene/object.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/handbook/cards/handbook_group_item.h"
#include "features/handbook/cards/handbook_id_item.h"
#include "features/handbook/cards/handbook_object_type_item.h"
#include "ui/animations/anim_mgr.h"
#include "ui/animations/timeline.h"
#include "ui/effects/vfx_mgr.h"

Sequence UnlockMotions::PlayHandbookUnlockTipAnimation(SceneObject& node) {
    Timeline line;
    // Rests for 1.5 s, swings to 16 and back by 1.55 s, then to 8, -8 and 0 by 1.9 s plus 0.05 s.
    // A loop count of -1 repeats this without end, so the owner has to pause it.
    line.Turn(node, {{1.5f, 0.025f, 16}, {1.525f, 0.025f, 0}, {1.8f, 0.05f, 8}, {1.85f, 0.05f, -8}, {1.9f, 0.05f, 0}});
    line.SetLoops(-1);
    return line;
}

Tween UnlockMotions::PlayHandbookItemScaleDownAnim(SceneObject& node) {
    return TweenScale(node, 0.8f, 0.15f);
}
Tween UnlockMotions::PlayHandbookItemScaleUpAnim(SceneObject& node) {
    return TweenScale(node, 1, 0.1f);
}

/// Enlarges and fades `unlockTip`, then turns the cell over like a card.
template <class Cell>
static Sequence UnlockCell(const Cell& cell) {
    SceneObject& closed = *cell.canClickContent;
    SceneObject& open = *cell.unlockContent;
    Timeline line;
    line.Scale(cell.unlockTip->Object(), {{0, 0.1f, 1.6f}, {0.1f, 0.05f, 1.8f}});
    line.Fade(*cell.unlockTip, {{0, 0.1f, 0.37f}, {0.1f, 0.05f, 0}});
    // The closed face widens to 1.1, then narrows to 0.5 by 0.25 s. The faces swap at that moment,
    // and the open one starts at the same width of 0.5, which makes both look like a single
    // turning card.
    line.Scale(closed, Axis::X, {{0.1f, 0.1f, 1.1f}, {0.2f, 0.05f, 0.5f}});
    line.CallAt(0.25f, [closed = Ref(&closed), open = Ref(&open)] {
        closed->SetActive(false);
        open->SetLocalScale({0.5f, 1, 1});
        open->SetActive(true);
    });
    line.Scale(open, Axis::X, {{0.3f, 0.1f, 1, Ease::OutBack}});
    return line;
}

Sequence UnlockMotions::PlayHandbookGroupItemUnlockAnim(Handbook_GroupItem& item) {
    return UnlockCell(item);
}
Sequence UnlockMotions::PlayHandbookObjectTypeItemUnlockAnim(Handbook_ObjectTypeItem& item) {
    return UnlockCell(item);
}
Sequence UnlockMotions::PlayHandbookIdItemUnlockAnim(Handbook_IdItem& item) {
    return UnlockCell(item);
}

static void Land(Handbook_IdItem& item, SceneObject& shaken, SceneObject& illustration) {
    VFXMgr::PlayHandbookItemUnlockingVFX(item.Object());
    AnimMgr::PlayShakeAnimation(shaken, 0.3f, 20, 20);
    illustration.SetActive(true);
    item.ShowShadow();
}

Sequence UnlockMotions::PlayHandbookIdItemUnlockAnim(Handbook_IdItem& item, SceneObject& shaken,
                                                     SceneObject& illustration, Image& background) {
    SceneObject& node = item.Object();
    // Read this before the glides move the node, since the way back needs it. The caller must
    // therefore have placed the card already.
    const Vec3 home = node.LocalPosition();
    const auto glide = [&](Axis axis, float to, float seconds) {
        return TweenLocalPosition(node, axis, to, seconds).SetEase(Ease::Linear);
    };
    item.HideShadow();

    Timeline line;
    line.Insert(0, glide(Axis::X, 0, 0.2f));
    line.Insert(0, glide(Axis::Y, 20, 0.2f));
    line.Insert(0.1f, TweenAlpha(background, 0.7f, 0.1f).From(0.0f).SetEase(Ease::Linear));
    // A flip takes 0.08 s: the width shrinks to 0, the faces swap while nothing is visible, and
    // the width grows to 1.4. The starts run from 0.14 s to 0.46 s, so the last flip ends at 0.54
    // s, where the drop begins. Even flips show the front, so an odd number of flips is needed to
    // end on it.
    for (int flip = 0; flip < 5; ++flip) {
        const float start = 0.14f + 0.08f * static_cast<float>(flip);
        line.Insert(
            start,
            TweenScale(node, Vec3(0, 1.4f, 1), 0.04f).SetEase(Ease::Linear).OnComplete([card = Ref(&item), flip] {
                if (flip % 2 == 0) {
                    card->FlipToFront();
                } else {
                    card->FlipToBack();
                }
            }));
        line.Insert(start + 0.04f, TweenScale(node, Vec3(1.4f, 1.4f, 1), 0.04f).SetEase(Ease::Linear));
    }
    line.Insert(0.54f, TweenScale(node, 1, 0.3f).SetEase(AnimMgr::Instance().falldownAnimationCurve));
    // The drop lasts from 0.54 s to 0.84 s, so shake, effect and shadow come at the impact.
    line.CallAt(0.84f, [item = Ref(&item), shaken = Ref(&shaken), illustration = Ref(&illustration)] {
        Land(*item, *shaken, *illustration);
    });
    // The card stays on view for 1.5 s after landing, then returns.
    line.Insert(2.34f, glide(Axis::X, home.x, 0.05f));
    line.Insert(2.34f, glide(Axis::Y, home.y, 0.05f));
    line.Fade(background, {{2.34f, 0.15f, 0, Ease::Linear}});
    // Delays the completion callback, in which the window hides the copy.
    line.Wait(0.6f);
    return line;
}
