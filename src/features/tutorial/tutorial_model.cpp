#include "features/tutorial/tutorial_model.h"

bool TutorialModel::IsTutorialUnlockAndNotComplete(TutorialSection) {
    return false;
}
