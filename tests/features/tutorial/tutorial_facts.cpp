#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_progress.h"
#include "game/kept.h"

/// Reads the steps that the next load would set: a load goes back to an earlier step in some guides, and completes
/// others. Compared on the same map only, because other guides may begin elsewhere.
static void Read(Facts& facts) {
    const auto steps = TutorialModel::TutorialCurrentIndexDict();
    TutorialModel::InitAdjustTutorialIndex();
    for (const auto& [section, name] : AllTutorialSections()) {
        if (!TutorialModel::IsTutorialComplete(section))
            facts[Format("guide {0}", name)] = TextOf(TutorialModel::GetSectionIndex(section));
    }
    TutorialModel::TutorialCurrentIndexDict() = steps;
}

static const Kept guides{Kept::OnMap, &Read};
