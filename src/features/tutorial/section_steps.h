#pragma once

#include "features/tutorial/tutorial_model.h"

// What the sources that lead the guides ask and do most.

inline bool IsDone(TutorialSection section) {
    return TutorialModel::IsTutorialComplete(section);
}
inline void Complete(TutorialSection section) {
    TutorialModel::CompleteSection(section, true);
}
