/*
 * Records the step of each unfinished guide by its section's name, leaving the progress itself
 * unchanged.
 */
#include "features/tutorial/tutorial_model.h"
#include "game/kept.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"

/// Reads the steps at which the guides would continue after a restart.
static void Read(Facts& facts) {
    // This is a copy, because the adjustment below changes the dictionary; the last line puts it
    // back.
    const auto steps = GuideProgress::TutorialCurrentIndexDict();
    TutorialModel::InitAdjustTutorialIndex();
    for (const auto& [section, name] : AllTutorialSections()) {
        if (!GuideProgress::IsTutorialComplete(section))
            facts[Format("guide {0}", name)] = TextOf(GuideProgress::GetSectionIndex(section));
    }
    GuideProgress::TutorialCurrentIndexDict() = steps;
}

static const Kept guides{Kept::OnMap, &Read};
