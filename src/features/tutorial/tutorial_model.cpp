#include "features/tutorial/tutorial_model.h"

void TutorialModel::InitTutorialData(std::string_view) {}
bool TutorialModel::CheckPlunderTutorialOver() {
    return true;
}
void TutorialModel::CheckToShowTutorial() {}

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

void TutorialModel::HideCurrentStep(TutorialSection) {}

bool TutorialModel::IsTutorialNotComplete(TutorialSection section) {
    return !IsTutorialComplete(section);
}

bool TutorialModel::IsTutorialLockAndNotComplete(TutorialSection) {
    return false;
}

std::map<TutorialSection, TutorialState>& TutorialModel::TutorialStateDict() {
    static std::map<TutorialSection, TutorialState> states;
    return states;
}

int TutorialModel::GetSectionIndex(TutorialSection) {
    return 0;
}

void TutorialModel::UnLockTutorial(TutorialSection) {}

void TutorialModel::NextStep(TutorialSection, int) {}

void TutorialModel::CompleteSection(TutorialSection, bool) {}
