#pragma once

#include "core/player/player_state.h"

class UIBase;
enum class PlunderInProgressUIState : int;
enum class TutorialSection : int;

/// Controls the guides for raids, for full coin or stone storage, and for the anniversary.
class FeatureGuides {
public:
    static void CheckMergeItem(int id);  ///< call after a merge; `id` is the id of the new object

    // --- raids
    static inline auto& PlunderExit = PlayerState<bool>();  ///< true if the player has left a raid since the login
    /// 1 if the last raid earned a star, 0 if not, and -1 if there was no raid since the login.
    static inline auto& PlunderFightingValue = PlayerState<int, -1>();
    /// the raid guide starts only if the player has more creatures than this
    static constinit inline int PlunderMonsterMount = 2;
    static void CheckPlunderTutorialIndex();
    static void AdjustPlunderTutorialIndex();
    static void SwitchingPlunderState(PlunderInProgressUIState phase);
    static void ChoiceBattleMonster();
    static void OnDragEnd();
    static void PutMonsterIntoScene();
    static void StopPlunderFightingTutorial();
    static void StopFinghtTutorial();

    // --- full coin or stone storage; if `checkMount` is true, the guide starts only if `amount` does not fit
    static void OpenGoldBlowUPTutorial(int amount, bool checkMount);
    static void OpenStoneBlowUPTutorial(int amount, bool checkMount);
    static void CloseBlowUPTutorial(const UIBase* hidden = nullptr);

    // --- anniversary
    static void AdjustOutpostTutorialIndex();
    /// Sets the anniversary guide back, so that it leads to the anniversary map again. Does nothing while the player is
    /// there. Call this after a map load, and when the connection is lost.
    static void DisconnectAdjustIndex();

protected:
    static void AfterAnniversaryStep(int index);
    static void ArriveAtAnniversary();
};
