#pragma once

#include "guides/guide_progress.h"

// Short names for frequently used functions of `GuideProgress`.

inline bool IsDone(TutorialSection section) {
    return GuideProgress::IsTutorialComplete(section);
}
inline bool IsRunning(TutorialSection section) {
    return GuideProgress::IsTutorialUnlockAndNotComplete(section);
}
inline void Complete(TutorialSection section) {
    GuideProgress::CompleteSection(section, true);
}

/// Steps that are used in more than one source file. All steps are listed in
/// content/tables/TutorialTableDataTable.json.
namespace GuideStep {

constexpr int EnergyHint = 10020;  ///< in the chapter selection

// The way to the anniversary map. The `…Again` steps are no longer reached: players who left the map too early resume
// at `AnniversaryEntrance`.
constexpr int AnniversaryNews = 29000, AnniversaryEntrance = 29010, AnniversaryCard = 29020,
              AnniversaryEntranceAgain = 29048, AnniversaryCardAgain = 29049;
constexpr int TapOutpost = 29050, EnterOutpost = 29060, FirstSeat = 29070, SaveOutpost = 29100, OutpostManned = 29110;

// The way to the island, the first islander, and the orders.
constexpr int IslandNews = 31000, IslandEntrance = 31010, IslandCard = 31020;
constexpr int IslandGreeting = 32000, MergeIslanders = 32010, TapIslander = 32020, IslanderPage = 32030,
              FirstIslandArea = 32040, IslandFarewell = 32050;
constexpr int OpenOrders = 35000, FillOrder = 35010, SecondIslandArea = 35020;

// The forced lessons for new players.
constexpr int UnlockForest = 49010, MoveMap = 50010, MergeNotPurified = 51010, MergeFlame = 52010,
              DoubleCollect = 53010, ClickCrystal = 54010, MergeFive = 55010;

}  // namespace GuideStep

/// Objects on the home map that the forced lessons use.
struct LessonObjects {
    static constexpr int MergeNotPurifiedEggId = 50102, mergeFlameId = 20102, doubleCollectId = 20102,
                         clickCrystalId = 10101, fiveNergeId = 20102;
};
