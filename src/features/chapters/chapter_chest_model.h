#pragma once

#include <map>

#include "engine/base/event.h"
#include "protocol/forward.h"

enum class ChapterChestState : int { Empty = 0, Lock = 1, Unlocking = 2, Unlock = 3 };

/// A slot for a chapter chest.
struct ChapterChestData {
    int pos = 0;
    int id = 0;         ///< of its `TimedChestData` row
    int timeStamp = 0;  ///< end of the unlocking, in server seconds
    ChapterChestState state = ChapterChestState::Empty;
    int delayTimer = -1;

    int TimeLeft() const;  ///< seconds, never below 0
};

/// The chests that chapters have brought, by slot.
class ChapterChestModel {
public:
    static bool HasUnlockableChest() { return false; }  // STUB
    static void InitDataFromServer(const GameProto::Level_treasure_box_info& chests);

    static std::map<int, ChapterChestData>& ChapterChestDic();

    static constinit inline Event<void()> Event_StateChange;
};
