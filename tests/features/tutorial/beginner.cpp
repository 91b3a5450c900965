#include "beginner.h"

#include "engine/scene/frame.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_progress.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"

using enum TutorialSection;

bool Beginner::ShowsStep(TutorialSection section) {
    return TutorialUIModel::ShowsStep(section) && !TutorialMgr::Instance()->guildMask->IsActive();
}

TutorialUIDataEditor& Beginner::WaitForPointer(TutorialSection section) {
    WaitFor("the guide's hand", [section] { return ShowsStep(section); });
    return *TutorialUIModel::WindowOf(section);
}

void Beginner::Go(const Lesson& lesson) {
    WaitForWindow("NewMandatoryGuideUI");
    ASSERT_FALSE(TutorialModel::IsTutorialComplete(lesson.section)) << "the lesson was skipped";
    if (lesson.section == NewMandatory_MoveMap) {
        constexpr Point kLastToOpen{8, 9};
        EXPECT_FALSE(MapMgr::GetMapGridData(kLastToOpen)->sealLock) << "the page covers clouds that still part";
    }
    Wait(0.4f);
    Picture("guide_page_" + std::string(NameOf(lesson.section)));
    Press("goButton");
    WaitFor("the place", [] { return !TutorialMgr::Instance()->guildMask->IsActive(); });
    EXPECT_TRUE(ShowsStep(lesson.section)) << "the player could touch anything else";
}

void Beginner::TryAsShown(const Lesson& lesson) {
    const auto& window = *TutorialUIModel::WindowOf(lesson.section);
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
    Picture("guide_step_" + std::string(NameOf(lesson.section)));
    // Try several times, because a creature may be in the way.
    for (int tries = 0; tries < 12 && window.stage->IsActiveInTree(); ++tries) {
        TryAsShown(lesson);
        for (int waits = 0; waits < 30 && !TutorialModel::IsTutorialComplete(lesson.section); ++waits) Wait(0.1f);
        if (TutorialModel::IsTutorialComplete(lesson.section)) break;
    }
    WaitFor("the lesson's end", [&] { return TutorialModel::IsTutorialComplete(lesson.section); });
}

void Beginner::FollowToTheEnd() {
    const double patience = FrameClock::Time() + 60;
    WaitFor("the end of all lessons", [=] {
        if (IsDone(NewMandatory_FiveNerge)) return true;
        if (FrameClock::Time() > patience) throw std::runtime_error("no lesson leads on below " + Top());
        if (CanPress("goButton")) Press("goButton");
        const auto isShown = [](const Lesson& lesson) { return !IsDone(lesson.section) && ShowsStep(lesson.section); };
        const auto* lesson = std::ranges::find_if(kLessons, isShown);
        if (lesson != std::end(kLessons)) TryAsShown(*lesson);
        return false;
    });
}
