#pragma once

class UIBase;
enum class PlunderInProgressUIState : int;
enum class TutorialSection : int;

/// Starts the guides of single features, and keeps their steps in line with what the player has done there.
class FeatureGuides {
public:
    static void CheckMergeItem(int id);  ///< `id` is the object that a merge has produced

    // --- raids
    static constinit inline bool PlunderExit = false;  ///< true if the player has left a raid since the login
    /// 1 if the last raid earned a star, 0 if not, and -1 before the first raid.
    static constinit inline int PlunderFightingValue = -1;
    /// the raid guide starts only if there are more creatures than this
    static constinit inline int PlunderMonsterMount = 2;
    static void CheckPlunderTutorialIndex();
    static void AdjustPlunderTutorialIndex();
    static void SwitchingPlunderState(PlunderInProgressUIState phase);
    static void ChoiceBattleMonster();
    static void OnDragEnd();
    static void PutMonsterIntoScene();
    static void StopPlunderFightingTutorial();
    static void StopFinghtTutorial();

    // --- full stores; if `checkMount` is true, the guide starts only if `amount` does not fit into the store
    static void OpenGoldBlowUPTutorial(int amount, bool checkMount);
    static void OpenStoneBlowUPTutorial(int amount, bool checkMount);
    static void CloseBlowUPTutorial(const UIBase* hidden = nullptr);

    // --- anniversary
    static void AdjustOutpostTutorialIndex();
    /// Call this when the player has left the map or lost the connection. The guide then leads to the map again, as
    /// after a restart.
    static void DisconnectAdjustIndex();

protected:
    static void AfterAnniversaryStep(int index);
    static void ArriveAtAnniversary();
};
