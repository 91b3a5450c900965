#include "features/tutorial/tutorial_model.h"

void TutorialModel::InitTutorialData(std::string_view) {}  // STUB
bool TutorialModel::CheckPlunderTutorialOver() {
    return true;  // STUB
}
void TutorialModel::CheckToShowTutorial() {}  // STUB

bool TutorialModel::IsTutorialUnlockAndNotComplete(TutorialSection) {
    return false;  // STUB
}
bool TutorialModel::IsTutorialComplete(TutorialSection) {
    return true;  // STUB
}
std::map<TutorialSection, int>& TutorialModel::TutorialCurrentIndexDict() {
    static std::map<TutorialSection, int> steps;
    return steps;
}
void TutorialModel::ShowCurrentStep(TutorialSection) {}  // STUB

void TutorialModel::HideCurrentStep(TutorialSection) {}  // STUB

bool TutorialModel::IsTutorialNotComplete(TutorialSection section) {
    return !IsTutorialComplete(section);
}

bool TutorialModel::IsTutorialLockAndNotComplete(TutorialSection) {
    return false;  // STUB
}

std::map<TutorialSection, TutorialState>& TutorialModel::TutorialStateDict() {
    static std::map<TutorialSection, TutorialState> states;
    return states;
}

int TutorialModel::GetSectionIndex(TutorialSection) {
    return 0;  // STUB
}

void TutorialModel::UnLockTutorial(TutorialSection) {}  // STUB

void TutorialModel::NextStep(TutorialSection, int) {}  // STUB

void TutorialModel::CompleteSection(TutorialSection, bool) {}  // STUB
