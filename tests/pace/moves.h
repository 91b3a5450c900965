#pragma once

/// The moves of the simulated player (see `Gardener`). A move returns false if it was impossible or had no effect.
namespace moves {

// --- merging.cpp
bool Merge();
/// Moves an object closer to equal ones, so that they can be merged later.
bool Gather();

// --- tending.cpp
bool OpenArea();
bool OpenBall();
bool OpenChest();
bool BuyChest();
bool Build();
bool Harvest();
bool ShakeTree();
/// Drags a thing away that hides a tree.
bool UncoverTree();
/// Uses up a crystal, coin, stone, dewdrop or diamond whose level is high enough, or that a task asks the player to
/// tap.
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
/// Groups the player's objects by merge chain, around the point where the camera starts.
void LayBeds();
/// Marks all new handbook entries as viewed. Does not tap them, because there are about eighty.
void ReadHandbook();

}  // namespace moves
