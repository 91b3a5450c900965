#include "engine/draw/window.h"
#include "engine/input/keys.h"
#include "engine/input/simulate.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_progress.h"
#include "features/tutorial/tutorial_section.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "game/game.h"
#include "map/camera/camera_gesture_mgr.h"
#include "protocol/net_api_def.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

/// A player who cannot read: he knows no cell, only the bright button and where the guide points.
class ForcedChain : public Game {
protected:
    ForcedChain() : Game({.hasGuides = true}) {}

    struct Lesson {
        TutorialSection section;
        int taps;  ///< 0: a drag
    };
    static constexpr Lesson kLessons[] = {{Save, 0},
                                          {NewMandatory_UnLockForest, 1},
                                          {NewMandatory_MoveMap, 0},
                                          {NewMandatory_MergeNotPurified, 0},
                                          {NewMandatory_MergeFlame, 0},
                                          {NewMandatory_DoubleCollect, 2},
                                          {NewMandatory_ClickCrystal, 1},
                                          {NewMandatory_FiveNerge, 0}};

    static Vec2 PixelsOf(Vec2 onCanvas) { return GameWindow::Size() / 2 + onCanvas * Canvas::PixelsPerUnit(); }

    static TutorialUIDataEditor& WaitForPointer(TutorialSection section) {
        WaitFor("the guide's hand", [section] {
            const auto* window = TutorialUIModel::WindowOf(section);
            return window && window->stage->IsActiveInTree() && !TutorialMgr::Instance()->guildMask->IsActive();
        });
        return *TutorialUIModel::WindowOf(section);
    }

    static void Go(const Lesson& lesson) {
        WaitForWindow("NewMandatoryGuideUI");
        ASSERT_FALSE(TutorialModel::IsTutorialComplete(lesson.section)) << "it was skipped";
        Wait(0.4f);
        Picture("guide_page_" + std::string(NameOf(lesson.section)));
        Press("goButton");
        WaitForPointer(lesson.section);
    }

    static void DoAsShown(const Lesson& lesson) {
        const auto& window = WaitForPointer(lesson.section);
        Wait(0.7f);
        if (lesson.taps == 0) WaitFor("the sliding hand", [] { return IsShown("fingerSkeleton"); });
        Picture("guide_step_" + std::string(NameOf(lesson.section)));
        // A creature may stroll into the finger's way, and rest there for a while.
        for (int tries = 0; tries < 12 && window.stage->IsActiveInTree(); ++tries) {
            const auto& hand = *window.formationList[TutorialUIDataEditor::INDICATING].basicSceneObject;
            if (lesson.taps == 0) Pan(PixelsOf(window.movePostion.at(0)), PixelsOf(window.movePostion.at(1)));
            for (int tap = 0; tap < lesson.taps; ++tap) Tap(PixelsOf(hand.GetRectangle()->AnchoredPosition()));
            for (int waits = 0; waits < 30 && !TutorialModel::IsTutorialComplete(lesson.section); ++waits) Wait(0.1f);
            if (TutorialModel::IsTutorialComplete(lesson.section)) break;
        }
        WaitFor("the lesson's end", [&] { return TutorialModel::IsTutorialComplete(lesson.section); });
    }

    static void TouchElsewhere() {
        const Vec2 size = GameWindow::Size();
        const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
        for (const Vec2 corner : {Vec2{0.05f, 0.08f}, {0.95f, 0.08f}, {0.05f, 0.92f}, {0.88f, 0.08f}})
            Tap(size * corner);
        Pan(size * Vec2{0.1f, 0.5f}, size * Vec2{0.2f, 0.3f});
        for (const char* top : {"QuitGameUI", "MainUI"}) {
            Simulated::PressKey(Key::Back);
            Frame();
            Simulated::ReleaseKey(Key::Back);
            Wait(0.2f);
            EXPECT_EQ(Top(), top);
        }
        EXPECT_EQ(CameraGestureMgr::Instance()->CameraPosition(), camera);
    }
};

TEST_F(ForcedChain, LeadsThroughAllLessonsAndAllowsNothingElse) {
    for (const Lesson& lesson : kLessons) {
        SCOPED_TRACE(NameOf(lesson.section));
        Go(lesson);
        TouchElsewhere();
        DoAsShown(lesson);
    }
    WaitForRest();
    EXPECT_TRUE(TutorialMgr::CheckShowTutorialOver());
    EXPECT_FALSE(TutorialModel::HasAnyNotCompletedTutorial());
    Press("shopButton");
    WaitForWindow("ShopUI");
    UIMgr::HideUI("ShopUI");
    ExpectSameAfterRestart();
}

TEST_F(ForcedChain, GoesOnAfterRestartsAndLostConnectionsOnAnyScreen) {
    for (const Lesson& lesson : kLessons) {
        SCOPED_TRACE(NameOf(lesson.section));
        Go(lesson);
        if (lesson.section == NewMandatory_UnLockForest || lesson.section == NewMandatory_DoubleCollect) {
            Restart();
            Go(lesson);
        }
        const bool isWide = static_cast<int>(lesson.section) % 2 == 0;
        GameWindow::Resize(isWide ? 1680 : 1024, isWide ? 720 : 768);
        CutConnection();
        Reconnect();
        if (IsOpen("NewMandatoryGuideUI")) Go(lesson);
        DoAsShown(lesson);
    }
}

TEST_F(ForcedChain, AStepMakesWayForAWindowAndFindsItsCellsAtAnyZoom) {
    Go(kLessons[0]);
    UIMgr::ShowUI("ShopUI");
    Press("ShopUI/closeButton");
    CameraGestureMgr::Instance()->ScaleCameraInstant(3);
    CameraGestureMgr::Instance()->MoveCameraInstant({-5, 20, 0});
    DoAsShown(kLessons[0]);
}

}  // namespace
