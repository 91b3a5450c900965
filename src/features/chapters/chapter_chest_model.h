#pragma once

#include <map>

#include "config/row.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"

struct TimedChestData;

namespace GameProto {
class Level_treasure_box_info;
}

enum class ChapterChestState : int { Empty = 0, Lock = 1, Unlocking = 2, Unlock = 3 };
/// Whether the player's VIP level allows the use of a slot.
enum class ChapterChestSlotState : int { Lock = 1, Unlock = 2 };

/// A slot for a chapter chest.
struct ChapterChestData {
    int pos = 0;
    int id = 0;         ///< id of the chest's `TimedChestData` row
    int timeStamp = 0;  ///< when the unlocking ends, in seconds of server time
    ChapterChestState state = ChapterChestState::Empty;
    OwnedTimer delayTimer;

    RowPtr<TimedChestData> Data() const;  ///< may be null for an empty slot
    ChapterChestSlotState SlotState() const;
    int TimeLeft() const;  ///< seconds, never below 0
};

/// The chests won in chapters, by slot. Only one chest can be unlocking at a time, but gems open any chest immediately.
class ChapterChestModel {
public:
    static constexpr int INITIAL_FEILD_COUNT = 3;  ///< the slots from this index on need a VIP level

    static constinit Event<void()> Event_StateChange;
    /// Raised when a chest is opened outside the home map. Its content then waits on the home map in a trophy ball.
    static constinit Event<void(int objectId, int pos)> Event_ShowUnlockAnim;

    static std::map<int, ChapterChestData>& ChapterChestDic();
    static std::map<int, ChapterChestSlotState>& ChapterChestSlotStateDic();

    static void VariableReset();
    static void InitDataFromServer(const GameProto::Level_treasure_box_info& serverData);
    static void InitDataFromCache();

    static int GetMaxFieldCount();
    static void CheckVipLevel();
    static ChapterChestSlotState GetCurrentFieldState(int pos);
    static bool ChestSlotIsEmpty();    ///< true if a slot is free for a new chest
    static bool CanUnlocking();        ///< true if no chest is unlocking
    static bool HasUnlockableChest();  ///< true if a chest is ready to be opened

    /// Puts a chest into the first free slot, or returns false if there is none. Does not inform the server: the report
    /// of the chapter's result names the chest.
    static bool CreateNewChest(int id);
    /// Changes the state of the chest in slot `pos`. `Unlocking` starts its timer. `Empty` opens it for
    /// `useDiamondCount` gems, which the player must have.
    static void ChangeState(ChapterChestState state, int pos, int useDiamondCount);
    static void ChestUnlockTimerFinish(int pos);
};
