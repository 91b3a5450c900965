#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_progress.h"
#include "game/kept.h"

static const Kept guides{[](Facts& facts) {
    for (const auto& [section, name] : AllTutorialSections()) {
        if (!TutorialModel::IsTutorialComplete(section))
            facts[Format("guide {0}", name)] = TextOf(TutorialModel::GetSectionIndex(section));
    }
}};
