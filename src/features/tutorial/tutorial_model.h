#pragma once

enum class TutorialSection : int;

/// Leads the player through the guides.
class TutorialModel {
public:
    static bool IsTutorialUnlockAndNotComplete(TutorialSection section);
};
