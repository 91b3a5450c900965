#include "features/tutorial/tutorial_model.h"
#include "game/kept.h"
#include "guides/tutorial_progress.h"

/// Reads the steps at which the guides would continue after a restart.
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
