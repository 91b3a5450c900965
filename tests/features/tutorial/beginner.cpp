/*
 * Plays the forced lessons with real touches, reading from the guide's own window where the hand
 * is and where it leads. A test normally calls Go, which checks the announcing page and presses
 * its button, and then DoAsShown, which repeats the gesture until GuideProgress counts the lesson
 * as complete. FollowToTheEnd replaces this pair where lessons may be skipped or repeated: it
 * looks at what is on the screen and reacts. No state is kept here between calls.
 */
#include "beginner.h"

#include <gmock/gmock.h>

#include "core/text/l10n_mgr.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "features/tutorial/steps/guide_masks.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"

using enum TutorialSection;

// Both conditions are needed, because a step can already be up while guildMask still covers the
// screen.
bool Beginner::ShowsStep(TutorialSection section) {
    return TutorialUIModel::ShowsStep(section) && !TutorialMgr::Instance()->guildMask->IsActive();
}

TutorialUIDataEditor& Beginner::WaitForPointer(TutorialSection section) {
    WaitFor("the guide's hand", [section] { return ShowsStep(section); });
    return *TutorialUIModel::WindowOf(section);
}

void Beginner::Go(const Lesson& lesson) {
    WaitForWindow("NewMandatoryGuideUI");
    // A failed ASSERT leaves only this method; the calling test goes on.
    ASSERT_FALSE(GuideProgress::IsTutorialComplete(lesson.section)) << "the lesson was skipped";
    if (lesson.section == NewMandatory_MoveMap) {
        constexpr Point kLastToOpen{8, 9};
        EXPECT_FALSE(MapMgr::GetMapGridData(kLastToOpen)->sealLock) << "the page covers clouds that still part";
    }
    Wait(0.4f);
    Picture("guide_page_" + std::string(NameOf(lesson.section)));
    const auto* place = std::ranges::find(kLessons, lesson.section, &Lesson::section);
    // The text numbers follow the position in kLessons, so its order matters. Save, at index 0,
    // has texts 34600001 and 34600002; NewMandatory_MoveMap, at index 2, has 34600201 and
    // 34600202.
    const int title = 34600001 + 100 * static_cast<int>(place - kLessons);
    for (const int text : {title, title + 1}) {
        EXPECT_THAT(Texts(), testing::Contains(L10NMgr::GetText(text)).Times(1)) << "the announcement of a lesson";
    }
    Press("goButton");
    WaitFor("the place", [] { return !TutorialMgr::Instance()->guildMask->IsActive(); });
    EXPECT_TRUE(ShowsStep(lesson.section)) << "the player could touch anything else";
}

void Beginner::TryAsShown(const Lesson& lesson) {
    const auto& window = *TutorialUIModel::WindowOf(lesson.section);
    // A drag needs two points in movePostion; at() throws if the second is absent.
    if (lesson.taps == 0) Pan(HandOf(window), PixelsOf(window.movePostion.at(1)));
    for (int tap = 0; tap < lesson.taps; ++tap) {
        Tap(HandOf(window));
        Wait(1);  // a beginner taps slowly
    }
}

void Beginner::DoAsShown(const Lesson& lesson) {
    const auto& window = WaitForPointer(lesson.section);
    Wait(0.7f);
    if (lesson.taps == 0) WaitFor("the sliding hand", [] { return IsShown("fingerSkeleton"); });
    const SceneObject& shade = window.tutorialHighlightPanel->Object();
    if (shade.IsActiveInTree()) {
        const Image& mask = *shade.Get<Image>();
        const Vec4 middle = mask.GetValue("_Center");
        const Vec2 offset = HandOf(window) - PixelsOf({middle.x, middle.y});
        // The sliders hold half the width and height of the bright area in canvas units. With a
        // slider of 60 and 2 pixels per unit, the hand may be up to 120 pixels from the middle.
        const Vec2 size = Vec2(mask.GetValue("_SliderX").x, mask.GetValue("_SliderY").x) * Canvas::PixelsPerUnit();
        EXPECT_TRUE(std::abs(offset.x) <= size.x && std::abs(offset.y) <= size.y) << "the hand points at a dark place";
    }
    Picture("guide_step_" + std::string(NameOf(lesson.section)));
    // Try several times, because a creature may be in the way.
    for (int tries = 0; tries < 12 && window.stage->IsActiveInTree(); ++tries) {
        TryAsShown(lesson);
        // Gives each try up to 3 seconds, 30 waits of 0.1, to take effect. If the step's stage
        // vanishes first, the tries stop and the last WaitFor decides.
        for (int waits = 0; waits < 30 && !GuideProgress::IsTutorialComplete(lesson.section); ++waits) Wait(0.1f);
        if (GuideProgress::IsTutorialComplete(lesson.section)) break;
    }
    WaitFor("the lesson's end", [&] { return GuideProgress::IsTutorialComplete(lesson.section); });
}

void Beginner::FollowToTheEnd() {
    const double patience = FrameClock::Time() + 60;
    WaitFor("the end of all lessons", [=] {
        if (IsDone(NewMandatory_FiveNerge)) return true;
        if (FrameClock::Time() > patience) throw std::runtime_error("no lesson leads on below " + Top());
        if (CanPress("goButton")) Press("goButton");
        const auto isShown = [](const Lesson& lesson) { return !IsDone(lesson.section) && ShowsStep(lesson.section); };
        // Takes the first unfinished lesson on show and makes one gesture, then returns false so
        // that the next poll looks at the screen afresh.
        const auto* lesson = std::ranges::find_if(kLessons, isShown);
        if (lesson != std::end(kLessons)) TryAsShown(*lesson);
        return false;
    });
}
