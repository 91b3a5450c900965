/*
 * Builds the timelines for replacing a task on its card and for popping up a progress tip. In the
 * first, the card hops up, drops and fades out; `ShowNext` then changes its content, and it falls
 * back into place, followed by the help button. Each step gives its start, its duration and its
 * target value, and the steps are timed to meet, so changing one means moving those after it.
 */
#include "ui/animations/task_motions.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_item.h"
#include "ui/animations/icon_flights.h"
#include "ui/animations/timeline.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/sorting_layer_def.h"

namespace {
void LetStarFly(const TaskItem& card, const Ref<Image>& star) {
    TipFlyMessage message;
    message.startPos = card.progressSlider->Object().Position();
    message.endPos = star->Object().Position();
    if (star->GetPicture()) message.iconName = star->GetPicture()->Name();
    message.callback = [star](TipFly& icon) {
        // Comes before the check, so that the trail is removed even if the window is gone.
        VFXMgr::RemoveTrailVFX(&icon.Object());
        if (!star || !star->IsOn()) return;  // the window has been closed
        SoundMgr::PlayGetResource();
        VFXMgr::PlayGetResourceVFX(star->Object().Position(), SortingLayerDef::UI_EFFECT);
    };
    IconFlights::PlayTipFlyAnimation(message);
}

/// Shows the next task on the card. Call this while the card is faded out.
void ShowNext(TaskItem& card, const std::shared_ptr<TaskGameData>& task, float y) {
    // Has to be first, because `SetData` resets the layout and would undo the starting pose set
    // below.
    card.SetData(task);
    card.topRect->SetAnchoredY(y + 40);
    card.bottom->Object().SetLocalScale({0.88f, 0.88f, 0.88f});
    card.bottom->SetAlpha(0.47f);
    card.helpButton->Object().SetActive(false);
    card.helpButton->Object().SetLocalScale({0.88f, 0.88f, 0.88f});
    card.helpButtonImage->SetColor({1, 1, 1, 0});
}
}  // namespace

Sequence TaskMotions::PlayRefreshTaskAnimation(TaskItem& card, std::shared_ptr<TaskGameData> newTask, float delay,
                                               Image& star, std::function<void()> callBack) {
    // All heights are relative to this one, so the card must be at rest when the method is called.
    const float y = card.topRect->AnchoredPosition().y;
    const bool hasHelp = newTask->TableData()->helpText != 0;
    SceneObject& help = card.helpButton->Object();

    Timeline line;
    line.CallAt(0, [card = Ref(&card), star = Ref(&star)] { LetStarFly(*card, star); });
    line.Rise(*card.topRect, {{0, 0.15f, y + 40}, {0.15f, 0.1f, y - 110}});
    line.Fade(*card.top, {{0, 0.15f, 0.36f}, {0.15f, 0.1f, 0}});
    line.Fade(*card.bottom, {{0.1f, 0.15f, 0}});
    // Both fades end at this moment, 0.15 + 0.1 and 0.1 + 0.15. Any earlier, the player would see
    // the content change.
    line.CallAt(0.25f, [card = Ref(&card), newTask, y] { ShowNext(*card, newTask, y); });
    line.Rise(*card.topRect, {{0.25f, 0.18f, y - 20}, {0.43f, 0.12f, y}});
    line.Fade(*card.top, {{0.25f, 0.18f, 0.47f}, {0.43f, 0.12f, 1}});
    line.Fade(*card.bottom, {{0.43f, 0.12f, 1}});
    line.Scale(card.bottom->Object(), {{0.43f, 0.12f, 1.1f}, {0.55f, 0.1f, 1}});
    // Starts when the lower part has settled, at 0.55 + 0.1 = 0.65. Without help the timeline ends
    // there, otherwise at 0.87.
    if (hasHelp) {
        line.CallAt(0.65f, [help = Ref(&help)] { help->SetActive(true); });
        line.Scale(help, {{0.65f, 0.12f, 1.1f}, {0.77f, 0.1f, 1}});
        line.Tint(*card.helpButtonImage, 0.65f, 0.12f, {1, 1, 1, 1});
    }
    line.SetDelay(delay).OnComplete(std::move(callBack));
    return line;
}

Sequence TaskMotions::PlayTaskTipAnimation(AlphaGroup& tip, Label& progress, std::function<void()> callback) {
    SceneObject& node = tip.Object();
    // Made transparent and flat before the first step, so that the tip does not flash up at full
    // size when it is activated.
    tip.SetAlpha(0);
    node.SetActive(true);
    node.SetLocalScale({0, 1, 1});
    Timeline line;
    line.Squash(node, {{0, 0.1f, {1.2f, 0.9f, 1}}, {0.1f, 0.05f, {0.96f, 1.04f, 1}}, {0.15f, 0.05f, {1, 1, 1}}});
    // The tip is fully visible from 0.2 to 1.55 and gone at 1.8. The node itself is not
    // deactivated here.
    line.Fade(tip, {{0, 0.1f, 0.5f}, {0.1f, 0.05f, 0.75f}, {0.15f, 0.05f, 1}, {1.55f, 0.25f, 0}});
    line.Scale(progress.Object(), {{0.3f, 0.15f, 1.25f}, {0.45f, 0.1f, 1}});
    line.OnComplete(std::move(callback));
    return line;
}
