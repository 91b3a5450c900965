#pragma once

#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "monsters/skin_pieces/skin_pieces_data.h"
#include "ui/rewards/common_reward_data.h"

struct LuckyRouletteLottery;
struct TimeFormData;

namespace GameProto {
class Roulette_activity_reward_config;
}

enum class SkinPiecesLotteryActvityState : int { NotOpen, Waiting, Opening };

/// The lucky wheel: when it is open, what it offers, and its draws. Whoever shows the prizes of a draw grants them.
class SkinLottery {
public:
    using Rewards = std::vector<CommonRewardData>;
    static constexpr int kCoinsOfTenDraw = 9;

    /// Once, when the application starts.
    static void Initialize();
    static void Server_GetRouletteLotteryActivityData();

    /// Missing coins are paid in gems; nothing happens when these don't suffice.
    static void SingleLottery();
    static void TenLottery();
    static bool isLottering();  ///< a draw waits for its reply
    static int GemsForOneCoin();

    static RowPtr<LuckyRouletteLottery> lotteryTableData();
    static GameProto::Roulette_activity_reward_config& rouletteActivityConfigServerData();
    static std::vector<SkinPiecesReultDataClass>& showRewardList();  ///< the newest first

    static constinit inline int lotteryCoinCount = 0;
    static constinit inline int rewardProgress = 0;
    static constinit inline SkinPiecesLotteryActvityState lotteryState = SkinPiecesLotteryActvityState::NotOpen;
    static constinit inline bool lotteryOpen = false;  ///< its data has come
    static TimeFormData& timeForm();                   ///< to the next change of state

    static constinit inline Event<void()> Event_RefreshCallBack;
    static constinit inline Event<void(int lotteryType)> Event_ScoreCountChange;
    /// With the prizes, the hidden prize and that of the bar.
    static constinit inline Event<void(const Rewards&, const Rewards&, const Rewards&)> Event_LotteryOver;

protected:
    static void ForgetLottery();

private:
    static void Server_SkinPiecesLottery(int count, int costDiamond);
};
