/*
 * Builds the unlock animations for avatars and frames from one shared timeline, to which avatars
 * add a fade of their background.
 */
#include "engine/ui/image.h"
#include "features/main/profile/avatar_frame_item.h"
#include "features/main/profile/avatar_item.h"
#include "ui/animations/timeline.h"
#include "ui/animations/unlock_motions.h"

/// Fades out the padlock, and shows the unlocked mark for a moment.
static Timeline Reveal(const WardrobeItem& item, float lastScale) {
    SceneObject& mark = item.iconUnlocked->Object();
    item.iconUnlocked->SetColor({1, 1, 1, 0});
    mark.SetLocalScale({0.45f, 0.45f, 0.45f});
    mark.SetActive(true);
    Timeline line;
    line.Scale(item.iconLocked->Object(), {{0.15f, 0.1f, 1.2f}});
    line.Tint(*item.iconLocked, 0.15f, 0.1f, {1, 1, 1, 0});
    // Each step gives start, duration and target. The mark grows to 0.55 by 0.3 s, shrinks to 0.45
    // by 0.375 s, then holds until 0.625 s.
    line.Scale(mark, {{0.15f, 0.15f, 0.55f}, {0.3f, 0.075f, 0.45f}, {0.625f, 0.15f, lastScale}});
    line.Fade(*item.iconUnlocked, {{0.15f, 0.15f, 0.5f}, {0.3f, 0.075f, 1}, {0.625f, 0.15f, 0}});
    return line;
}

void UnlockMotions::PlayAvatarUnlockAnimation(AvatarItem& item, std::function<void()> callBack) {
    Timeline line = Reveal(item, 0.65f);
    // The mark is gone at 0.625 + 0.15 = 0.775 s, and only then does the background start to fade.
    line.Tint(*item.selectedBg, 0.775f, 0.15f, {1, 1, 1, 0});
    line.OnComplete(std::move(callBack));
}
void UnlockMotions::PlayAvatarFrameUnlockAnimation(AvatarFrameItem& item, std::function<void()> callback) {
    Reveal(item, 0.75f).OnComplete(std::move(callback));
}
