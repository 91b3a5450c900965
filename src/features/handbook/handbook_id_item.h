/*
 * Declares a handbook card whose sides are separate scene objects: `unlockContent` is the front
 * and `canClickContent` the back.
 */
#pragma once

#include <vector>

#include "ui/lists/qel_wrap_content_item.h"

class AlphaGroup;

/// An object in the collection handbook, a card with two sides.
class Handbook_IdItem : public QelWrapContentItem {
public:
    void FlipToFront();
    void FlipToBack();
    void HideShadow() { ShowShadows(false); }
    void ShowShadow() { ShowShadows(true); }

    Ref<SceneObject> canClickContent;
    Ref<AlphaGroup> unlockTip;
    Ref<SceneObject> unlockIcon;
    Ref<SceneObject> unlockContent;
    Ref<SceneObject> newUnlockVFX;
    // Switched together by `ShowShadows`. An empty list is allowed, and null elements are not
    // checked for.
    std::vector<Ref<SceneObject>> shadows;

private:
    void ShowShadows(bool show);

    BOOST_DESCRIBE_CLASS(Handbook_IdItem, (QelWrapContentItem),
                         (canClickContent, unlockTip, unlockIcon, unlockContent, newUnlockVFX, shadows), (), ())
};
