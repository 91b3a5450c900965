#pragma once

#include <functional>

#include "engine/motion/tween.h"

class AvatarFrameItem;
class AvatarItem;
class Handbook_GroupItem;
class Handbook_IdItem;
class Handbook_ObjectTypeItem;

/// What the player unlocks: cells of the collection handbook, avatars and their frames.
class UnlockMotions {
public:
    static Sequence PlayHandbookUnlockTipAnimation(SceneObject& node);  ///< wiggles until it is killed
    static Tween PlayHandbookItemScaleDownAnim(SceneObject& node);      ///< pressed
    static Tween PlayHandbookItemScaleUpAnim(SceneObject& node);        ///< released

    static Sequence PlayHandbookGroupItemUnlockAnim(Handbook_GroupItem& item);
    static Sequence PlayHandbookObjectTypeItemUnlockAnim(Handbook_ObjectTypeItem& item);
    static Sequence PlayHandbookIdItemUnlockAnim(Handbook_IdItem& item);
    /// The card flies to the middle, spins and falls on the table, which shakes; then it flies back.
    static Sequence PlayHandbookIdItemUnlockAnim(Handbook_IdItem& item, SceneObject& shaken, SceneObject& illustration,
                                                 Image& background);

    static void PlayAvatarUnlockAnimation(AvatarItem& item, std::function<void()> callBack);
    static void PlayAvatarFrameUnlockAnimation(AvatarFrameItem& item, std::function<void()> callback);
};
