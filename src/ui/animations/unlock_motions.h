#pragma once

#include <functional>

#include "engine/motion/tween.h"

class AvatarFrameItem;
class AvatarItem;
class Handbook_GroupItem;
class Handbook_IdItem;
class Handbook_ObjectTypeItem;

/// Animations for what the player unlocks: cells of the collection handbook, avatars and avatar frames.
class UnlockMotions {
public:
    static Sequence PlayHandbookUnlockTipAnimation(SceneObject& node);  ///< wiggles until killed
    static Tween PlayHandbookItemScaleDownAnim(SceneObject& node);      ///< call when the player presses the item
    static Tween PlayHandbookItemScaleUpAnim(SceneObject& node);        ///< call when the player releases the item

    static Sequence PlayHandbookGroupItemUnlockAnim(Handbook_GroupItem& item);
    static Sequence PlayHandbookObjectTypeItemUnlockAnim(Handbook_ObjectTypeItem& item);
    static Sequence PlayHandbookIdItemUnlockAnim(Handbook_IdItem& item);
    /// The card flies to the middle, spins, falls down and flies back.
    static Sequence PlayHandbookIdItemUnlockAnim(Handbook_IdItem& item, SceneObject& shaken, SceneObject& illustration,
                                                 Image& background);

    static void PlayAvatarUnlockAnimation(AvatarItem& item, std::function<void()> callBack);
    static void PlayAvatarFrameUnlockAnimation(AvatarFrameItem& item, std::function<void()> callback);
};
