#pragma once

#include "features/tutorial/tutorial_model.h"

// Short forms of the calls that the sources of the guides use most.

inline bool IsDone(TutorialSection section) {
    return TutorialModel::IsTutorialComplete(section);
}
inline bool IsRunning(TutorialSection section) {
    return TutorialModel::IsTutorialUnlockAndNotComplete(section);
}
inline void Complete(TutorialSection section) {
    TutorialModel::CompleteSection(section, true);
}

/// The steps that several sources refer to. All steps are listed in content/tables/TutorialTableDataTable.json.
namespace GuideStep {

// Steps on the way to the anniversary map. If the player leaves that map too early, the guide continues with the two
// `…Again` steps, which lead through the entrance and its card once more.
constexpr int AnniversaryNews = 29000, AnniversaryEntrance = 29010, AnniversaryCard = 29020,
              AnniversaryEntranceAgain = 29048, AnniversaryCardAgain = 29049;
constexpr int TapOutpost = 29050, EnterOutpost = 29060, FirstSeat = 29070, SaveOutpost = 29100, OutpostManned = 29110;

// The first islander, and the islander's orders.
constexpr int IslandNews = 31000, IslandEntrance = 31010, IslandCard = 31020;
constexpr int IslandGreeting = 32000, MergeIslanders = 32010, TapIslander = 32020, IslanderPage = 32030,
              FirstIslandArea = 32040, IslandFarewell = 32050;
constexpr int OpenOrders = 35000, FillOrder = 35010, SecondIslandArea = 35020;

// The forced lessons for new players.
constexpr int UnlockForest = 49010, MoveMap = 50010, MergeNotPurified = 51010, MergeFlame = 52010,
              DoubleCollect = 53010, ClickCrystal = 54010, MergeFive = 55010;

}  // namespace GuideStep
