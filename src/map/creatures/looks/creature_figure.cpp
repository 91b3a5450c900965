/*
 * Shows a creature that idles and floats, and interrupts both for one attack. PlayAttack pauses
 * the floating, and the skeleton's completed event brings idle and floating back.
 */
#include "map/creatures/looks/creature_figure.h"

#include <string>
#include <utility>

#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<CreatureFigure>;

void ShowIdle(Skeleton& skeleton, int creatureId, int skinId) {
    skeleton.SetPlan(MonsterSkinModel::GetSkinSkeletonRes(skinId, creatureId));
    skeleton.Initialize();
    if (skeleton.Plan()) skeleton.Play(0, "idle", true);
}

void CreatureFigure::Created() {
    skeleton->completed.Add(this, [this](const std::string& animation) {
        // Other animations are ignored, so a finished round of the looping idle does not restart
        // anything.
        if (animation != "attack") return;
        skeleton->Play(0, "idle", true);
        PlayFloatingAnimation();
    });
}

void CreatureFigure::Show(int creatureId, int skinId) {
    Object().SetActive(true);
    ShowIdle(*skeleton, creatureId, skinId);
    PlayFloatingAnimation();
}

void CreatureFigure::PlayFloatingAnimation() {
    isPlayingAttackAnimation = false;
    // The tween is made once and then only paused and resumed, so repeated calls do not stack
    // movements.
    if (!floatingTweener) floatingTweener = AnimMgr::PlayFloatingAnimation(*mount, floatFrom, floatDistance, 0.8f);
    floatingTweener.Resume();
}

void CreatureFigure::PlayAttack() {
    // The plan is tested first: without one, the flag must stay false, as no attack would end and
    // reset it.
    if (!skeleton->Plan() || std::exchange(isPlayingAttackAnimation, true)) return;
    floatingTweener.Pause();
    skeleton->ClearTracks();
    skeleton->SetToSetupPose();
    skeleton->Play(0, "attack", false);
}
