#pragma once

#include <map>

#include "config/row.h"
#include "engine/base/event.h"

struct TimedChestData;

namespace GameProto {
class Level_treasure_box_info;
}

enum class ChapterChestState : int { Empty = 0, Lock = 1, Unlocking = 2, Unlock = 3 };
/// Whether the player's VIP level lets him use a slot.
enum class ChapterChestSlotState : int { Lock = 1, Unlock = 2 };

/// A slot for a chapter chest.
struct ChapterChestData {
    int pos = 0;
    int id = 0;         ///< of its `TimedChestData` row
    int timeStamp = 0;  ///< end of the unlocking, in server seconds
    ChapterChestState state = ChapterChestState::Empty;
    int delayTimer = -1;

    RowPtr<TimedChestData> Data() const;  ///< every slot that is not empty has one
    ChapterChestSlotState SlotState() const;
    int TimeLeft() const;  ///< seconds, never below 0
};

/// The chests that chapters have brought, by slot. One at a time unlocks; gems open any of them at once.
class ChapterChestModel {
public:
    static constexpr int INITIAL_FEILD_COUNT = 3;  ///< the slots after these are for VIPs

    static constinit Event<void()> Event_StateChange;
    /// The object of the chest in this slot went into a ball at home, while the player is elsewhere.
    static constinit Event<void(int objectId, int pos)> Event_ShowUnlockAnim;

    static std::map<int, ChapterChestData>& ChapterChestDic();
    static std::map<int, ChapterChestSlotState>& ChapterChestSlotStateDic();

    static void VariableReset();
    static void InitDataFromServer(const GameProto::Level_treasure_box_info& serverData);
    static void InitDataFromCache();

    static int GetMaxFieldCount();
    static void CheckVipLevel();
    static ChapterChestSlotState GetCurrentFieldState(int pos);
    static bool ChestSlotIsEmpty();    ///< a new chest would find a slot
    static bool CanUnlocking();        ///< no chest is unlocking
    static bool HasUnlockableChest();  ///< one is ready to be opened

    /// Into the first free slot. The server hears of it with the report of the chapter.
    static bool CreateNewChest(int id);
    /// `Unlocking` starts the wait; `Empty` opens the chest and takes the gems, which the caller has counted.
    static void ChangeState(ChapterChestState state, int pos, int useDiamondCount);
    static void ChestUnlockTimerFinish(int pos);
};
