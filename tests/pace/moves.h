#pragma once

/// What the gardener can do, all by touches. Each is false when the game offers no chance for it, or when the touch
/// has brought nothing.
namespace moves {

// --- merging.cpp
bool Merge();
/// Brings a thing to its equals, for a merge that the next moves will make.
bool Gather();

// --- tending.cpp
bool OpenArea();
bool OpenBall();
bool OpenChest();
bool BuyChest();
bool Build();
bool Harvest();
bool ShakeTree();
/// Taps crystals, coins, stones, dew and gems that are large enough.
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
/// Puts his things where the game first shows his home, a bed for each chain.
void LayBeds();
/// Views all new entries. Not by touches, for there are some eighty.
void ReadHandbook();

}  // namespace moves
