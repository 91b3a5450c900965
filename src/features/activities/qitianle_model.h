#pragma once

#include <map>
#include <vector>

#include "engine/base/event.h"
#include "ui/rewards/common_reward_data.h"

/// What a task of the event asks for.
enum class Qitianle_TaskType : int {
    GetItem = 1,
    ClickItem,
    BuyEggs,
    Colect,
    Merge,
    HandselAp,
    LevelFinish,
    AllianceDonate,
    PlunderWin,
    AttackAllianceBoss,
    RefreshVIPShop,
    LockyDraw,
    Online10Min,
};

/// A reward on the event's bar of points.
struct QitianleStageReward {
    int id = 0;
    int needActivePoint = 0;
    std::vector<CommonRewardData> rewardList;
    bool isRecieve = false;
};

/// The seven-day event.
class QitianleModel {
public:
    /// A task waits for the player to stay online.
    static constinit bool startStatisticsTime;
    static void UpdateTaskProGress(Qitianle_TaskType type, int value, int targetId);

    static bool IsOpen();
    static int ParticipateLevel() { return 1; }  ///< of the player, from the server's settings
    static bool IsShow();                        ///< its entrance stands on the home map
    static bool CanShowTipAnmation();            ///< a reward is waiting
    static constinit Event<void()> Event_EnteranceCanShow;
    static constinit Event<void()> Event_UpdateTaskProgress;
    static constinit Event<void()> Event_StageTagetChange;

    static inline std::map<int, QitianleStageReward> CurStageRewardDict;  ///< by stage, from 1
};
