#pragma once

/// The gardener's moves, all by touches. Each returns false if the game offers no opportunity for it, or if the touch
/// had no effect.
namespace moves {

// --- merging.cpp
bool Merge();
/// Moves an object to equal ones, to prepare a merge that the next moves will make.
bool Gather();

// --- tending.cpp
bool OpenArea();
bool OpenBall();
bool OpenChest();
bool BuyChest();
bool Build();
bool Harvest();
bool ShakeTree();
/// Taps crystals, coins, stones, dew and diamonds that have grown large enough.
bool UseUpRipe();
bool UseUpAnything();
bool MakeRoom();

// --- errands.cpp
void FollowFirstLessons();
bool IsScreenCovered();
void CloseWindows();
bool TakeNewTasks();
bool MergeCreatures();
bool BuyEggs();
bool BuyHouse();
bool BuySacredTree();
bool TakeDailyChest();
bool PlayChapter();

// --- tidying.cpp
/// Arranges the player's objects where the camera starts, in one bed for each merge chain.
void LayBeds();
/// Marks all new entries as viewed. Does so by calls instead of touches, because there are about eighty.
void ReadHandbook();

}  // namespace moves
