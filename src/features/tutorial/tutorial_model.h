#pragma once

#include <map>

enum class TutorialSection : int;

/// Leads the player through the guides.
class TutorialModel {
public:
    static bool IsTutorialUnlockAndNotComplete(TutorialSection section);
    static bool IsTutorialComplete(TutorialSection section);
    static std::map<TutorialSection, int>& TutorialCurrentIndexDict();  ///< the step that each guide stands at
    static void ShowCurrentStep(TutorialSection section);
};
