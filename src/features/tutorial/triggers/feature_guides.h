#pragma once

class UIBase;
enum class PlunderInProgressUIState : int;
enum class TutorialSection : int;

/// Starts the guides of single features, and keeps their steps in line with what the player has done there.
class FeatureGuides {
public:
    static void CheckMergeItem(int id);  ///< of what a merge has made

    // --- raids
    static constinit inline bool PlunderExit = false;       ///< the player has left a raid since he signed in
    static constinit inline int PlunderFightingValue = -1;  ///< 1 when the last raid earned a star, else 0
    static constinit inline int PlunderMonsterMount = 2;    ///< the guide to raids needs more creatures than this
    static void CheckPlunderTutorialIndex();
    static void AdjustPlunderTutorialIndex();
    static void SwitchingPlunderState(PlunderInProgressUIState phase);
    static void ChoiceBattleMonster();
    static void OnDragEnd();
    static void PutMonsterIntoScene();
    static void StopPlunderFightingTutorial();
    static void StopFinghtTutorial();

    // --- full stores; with `checkMount` only if the amount does not fit
    static void OpenGoldBlowUPTutorial(int amount, bool checkMount);
    static void OpenStoneBlowUPTutorial(int amount, bool checkMount);
    static void CloseBlowUPTutorial(const UIBase* hidden = nullptr);

    // --- anniversary
    static void AdjustOutpostTutorialIndex();
    /// Whoever has left the map, or lost the connection, is led there again, as after a restart.
    static void DisconnectAdjustIndex();

protected:
    static void AfterAnniversaryStep(int index);
    static void ArriveAtAnniversary();
};
