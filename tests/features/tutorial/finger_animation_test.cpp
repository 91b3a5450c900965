/*
 * Runs the sliding hand of the guide alone in a scene, frame by frame, and checks that its line
 * grows to full length again and again and that the hand stays away while hidden.
 */
#include "features/tutorial/finger_animation.h"

#include <gtest/gtest.h>

#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/motion/skeleton.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "windows/window_scene.h"

TEST(FingerAnimation, RepeatsItsLineAndPausesWhileHidden) {
    WindowScene scene;
    SceneObject::Create("timers").Add<TimerMgr>();
    SceneObject& guide = ResMgr::Load<Template>("FingerAnimation")->Create();
    auto& hint = *guide.Get<FingerAnimation>();
    hint.editor = &guide.Add<TutorialUIDataEditor>();
    // The points are 500 apart, by the triangle of 300 and 400.
    hint.editor->movePostion = {{0, 0}, {300, 400}};
    const SceneObject& hand = hint.fingerSkeleton->Object();
    const auto runToTheEndOfASlide = [&] {
        // First leaves a line that is already full, then waits for the next to fill up; each loop
        // gives up after 30 frames.
        for (int frame = 0; frame < 30 && hint.guideLine->Width() > 499; ++frame) scene.Run(1);
        for (int frame = 0; frame < 30 && hint.guideLine->Width() < 499; ++frame) scene.Run(1);
        EXPECT_NEAR(hint.guideLine->Width(), 500, 1);
    };
    runToTheEndOfASlide();
    runToTheEndOfASlide();
    scene.Run(1);
    guide.SetActive(false);
    // A timer still running from the pause must not bring the hand back.
    for (int frame = 0; frame < 20; ++frame) {
        scene.Run(1);
        EXPECT_FALSE(hand.IsActive());
    }
    guide.SetActive(true);
    runToTheEndOfASlide();
}
