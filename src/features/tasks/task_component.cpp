/*
 * Drives the task bar: it draws the stars and the badge, shows progress tips one after another and
 * animates a star when a task is completed. Created subscribes to TaskModel and UIMgr; count
 * changes go through QueueTip into `tipAnimationQueue`, and Step takes out one tip whenever none
 * is playing. PlayFlyAnimation sends an icon to a star, and on its arrival FillStar plays the
 * frames in `spriteList` and then refreshes the bar. The animations can outlast the bar or its
 * map, so their callbacks and TurnedOff have to deal with that.
 */
#include "features/tasks/task_component.h"

#include <algorithm>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/app/is_in.h"
#include "engine/base/format.h"
#include "engine/draw/camera.h"
#include "engine/draw/picture.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "map/board/map_kind.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/motion/frame_animation.h"
#include "ui/notices/tip_fly.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<TaskComponent>;

// Turns the pointer's screen position into a place for the UI camera but keeps the z of
// `otherwise`, so a flight stays in the depth of its target. Without a camera, the result is
// `otherwise` itself.
static Vec3 FingerAmongWindows(Vec3 otherwise) {
    const CameraGestureMgr* cameras = CameraGestureMgr::Instance();
    if (!cameras || !cameras->uiCamera) return otherwise;
    const Vec3 place = cameras->uiCamera->ScreenToWorld(PrimaryPointer::Position());
    return {place.x, place.y, otherwise.z};
}

void TaskComponent::Created() {
    constexpr int kFillPictures = 13;
    UIMgr::Event_UIHide.Add({this, [this](UIBase& ui) {
                                 if (ui.Name() == "TaskUI") RefreshAllTask();
                             }});
    UIMgr::Event_UIShow.Add({this, [this](UIBase& ui) {
                                 // Tips that still wait are dropped when the task window opens;
                                 // one that is already playing runs on.
                                 if (ui.Name() == "TaskUI") tipAnimationQueue.clear();
                             }});
    taskButton->clicked.Add({this, [this] { Event_OnTaskButtonClick(); }});
    taskTip->Object().SetActive(false);
    for (int i = 0; i < kFillPictures; ++i) {
        // The pattern for one digit adds a zero: 9 gives "Mission_09" and 10 gives "Mission_10".
        // The last picture is number 12.
        spriteList.push_back(UISpriteAtlasMgr::LoadSprite(Format(i < 10 ? Sprite_Name_1 : Sprite_Name_0, i), ""));
    }
    TaskModel::Event_TaskCountChanged.Add(this, &TaskComponent::QueueTip);
    TaskModel::Event_TaskInitializeOver.Add(this, &TaskComponent::RefreshAllTask);
}

/// Discards waiting tips and running star animations, or they would continue in the next chapter.
void TaskComponent::TurnedOff() {
    tipAnimationQueue.clear();
    for (const Ref<Image>& star : activeTask) {
        // An entry may be unset, and a star may have no FrameAnimation yet.
        if (auto* filling = star ? star->Object().Get<FrameAnimation>() : nullptr) filling->ResetMembers();
    }
}

void TaskComponent::RefreshAllTask() {
    const auto& taskList = TaskModel::CurrentTaskList();
    Object().SetActive(!taskList.empty());
    if (taskList.empty()) return;
    for (std::size_t i = 0; i < activeTask.size(); ++i) {
        Image& star = *activeTask[i];
        // Stars follow the position in the task list. With 2 tasks, the stars from index 2 on are
        // hidden.
        star.Object().SetActive(i < taskList.size());
        if (i >= taskList.size()) continue;
        const std::string_view picture = taskList[i]->IsCompleted() ? Task_Icon_Completed : Task_Icon_NotComplete;
        star.SetPicture(UISpriteAtlasMgr::LoadSprite(picture, ""));
    }
    // Counts completed tasks that have a next task; at home this number is also the text of the
    // badge.
    const auto waiting = std::ranges::count_if(taskList, &TaskGameData::AwaitsSuccessor);
    const bool isHome = IsIn(GameState::MainSceneMode);
    // at home, the last task of a column stays completed for good
    if (isHome ? waiting > 0 : std::ranges::any_of(taskList, &TaskGameData::IsCompleted)) {
        Pulse();
    } else {
        // Kill the tweens before setting the scale, or a running pulse would overwrite it.
        KillTweens(*starBreath);
        starBreath->SetLocalScale({1, 1, 1});
    }
    SceneObject& badge = *taskStarsText->Object().Parent();
    if (isHome) {
        taskStarsText->SetText(TextOf(waiting));
        badge.SetActive(waiting > 0);
    } else if (MapKind::Current().IsChapter()) {
        badge.SetActive(false);
    }
}

void TaskComponent::Pulse() {
    AnimMgr::PlayTaskStarAnimation(*starBreath, 1.1f, 1);
}

void TaskComponent::QueueTip(TaskGameData& task) {
    // The threshold is infinity when the task has no current tip, so the comparison then rejects
    // the tip.
    if (!Object().IsActiveInTree() || task.CurrentTipNeedValue() > static_cast<float>(task.CurrentCount())) return;
    TaskModel::RecordTaskProgressCount(task.Id());
    // Stores the finished text and numbers, not the task, because the tip may be shown much later.
    tipAnimationQueue.push_back({task.TaskDes(), task.CurrentCount(), task.TotalCount()});
}

void TaskComponent::Step(float) {
    if (playTipAnimation || tipAnimationQueue.empty()) return;
    const TaskProgressMessage& tip = tipAnimationQueue.front();
    taskDes->SetText(tip.des);
    taskProgress->SetText(Format("{0}/<color=#FFCA28FF>{1}</color>", tip.currentCount, tip.totalCount));
    // `tip` refers to the front element, so the texts must be set before it is removed.
    tipAnimationQueue.pop_front();
    playTipAnimation = true;
    // `OnKill` also runs if the map is left during the animation; `OnComplete` would not.
    AnimMgr::PlayTaskTipAnimation(*taskTip, *taskProgress, nullptr).OnKill([bar = Ref(this)] {
        if (!bar) return;
        bar->taskTip->Object().SetActive(false);
        bar->playTipAnimation = false;
    });
}

void TaskComponent::PlayFlyAnimation(const TaskGameData& task) {
    // `showPos` counts from 1, so 3 means the star at index 2. A 0 becomes a huge unsigned number,
    // and the size test below turns it away.
    const auto column = static_cast<std::size_t>(task.TableData()->showPos - 1);
    if (column >= activeTask.size()) return;
    const Ref<Image> star = activeTask[column];
    TipFlyMessage flight;
    flight.endPos = star->Object().Position();
    flight.startPos = FingerAmongWindows(flight.endPos);
    flight.iconName = Task_Icon_Completed;
    flight.callback = [bar = Ref(this), star](TipFly& icon) {
        // The trail is removed even if the bar is gone, since it belongs to the flying icon.
        VFXMgr::RemoveTrailVFX(&icon.Object());
        if (bar) bar->FillStar(*star);
    };
    AnimMgr::PlayTipFlyAnimation(flight);
}

void TaskComponent::FillStar(Image& star) {
    constexpr int kFrames = 26;
    // the bar may have closed while the star was flying
    if (!IsOn()) return;
    VFXMgr::PlayGetResourceVFX(star.Object().Position(), SortingLayerDef::UI_EFFECT);
    ImageExpansion::PlayImageFrameAnimation(star, spriteList, kFrames, [bar = Ref(this)] {
        // A won chapter has no tasks any more, but the bar still waits for the last star.
        if (!TaskModel::CurrentTaskList().empty()) bar->RefreshAllTask();
    });
    Pulse();
}
