#include "features/tutorial/tutorial_model.h"

bool TutorialModel::IsTutorialUnlockAndNotComplete(TutorialSection) {
    return false;
}
bool TutorialModel::IsTutorialComplete(TutorialSection) {
    return true;
}
std::map<TutorialSection, int>& TutorialModel::TutorialCurrentIndexDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
void TutorialModel::ShowCurrentStep(TutorialSection) {}
