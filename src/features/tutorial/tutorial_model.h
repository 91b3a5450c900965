#pragma once

#include <map>
#include <string_view>

#include "engine/base/event.h"
#include "engine/base/math.h"

enum class TutorialSection : int;

enum class TutorialState : int { Lock, Unlock, Finish };

/// Leads the player through the guides.
class TutorialModel {
public:
    static void InitTutorialData(std::string_view json);
    static bool CheckPlunderTutorialOver();
    static void CheckToShowTutorial();

    static bool IsTutorialUnlockAndNotComplete(TutorialSection section);
    static bool IsTutorialComplete(TutorialSection section);
    static std::map<TutorialSection, int>& TutorialCurrentIndexDict();  ///< the step that each guide stands at
    static void ShowCurrentStep(TutorialSection section);

    static void HideCurrentStep(TutorialSection section);
    static bool IsTutorialNotComplete(TutorialSection section);
    static bool IsTutorialLockAndNotComplete(TutorialSection section);
    static std::map<TutorialSection, TutorialState>& TutorialStateDict();
    static int GetSectionIndex(TutorialSection section);
    static void UnLockTutorial(TutorialSection section);
    static void NextStep(TutorialSection section, int index);
    static void CompleteSection(TutorialSection section, bool sendSaveTutorial);

    static void SetStep(TutorialSection, int /*newIndex*/) {}       // STUB
    static void HideAllSteps() {}                                   // STUB
    static void TurnGuideLine(TutorialSection, Vec3 /*angles*/) {}  // STUB: of the section's finger animation
    static constinit inline Event<void(TutorialSection)> Event_SectionComplete;
};
