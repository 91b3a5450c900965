#pragma once

#include <vector>

#include "config/row.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"

struct LuckyRouletteLottery;
struct TimeFormData;

namespace GameProto {
class Roulette_activity_reward_config;
}

enum class SkinPiecesLotteryActvityState : int { NotOpen, Waiting, Opening };

/// The lucky wheel: its opening times, its prizes and the draws. The handler of `Event_LotteryOver` must grant the
/// prizes.
class SkinLottery {
public:
    using Rewards = std::vector<CommonRewardData>;

    /// Call this once, when the application starts.
    static void Initialize();
    static void Server_GetRouletteLotteryActivityData();

    /// Draw one prize or ten prizes. Gems replace missing coins; nothing happens if the player has too few gems.
    static void SingleLottery();
    static void TenLottery();
    static bool isLottering();  ///< true while a draw waits for its reply
    static int GemsForOneCoin();
    static int CoinsOfTenDraw();

    static RowPtr<LuckyRouletteLottery> lotteryTableData();
    static GameProto::Roulette_activity_reward_config& rouletteActivityConfigServerData();
    /// the latest prizes that the player has won, newest first; without those of the progress bar
    static std::vector<SkinPiecesReultDataClass>& showRewardList();

    static inline auto& lotteryCoinCount = PlayerState<int>();
    static inline auto& rewardProgress = PlayerState<int>();
    static inline auto& lotteryState = PlayerState<SkinPiecesLotteryActvityState>();
    static inline auto& lotteryOpen = PlayerState<bool>();  ///< true once the wheel's data has arrived
    static TimeFormData& timeForm();                        ///< counts down to the next change of `lotteryState`

    static constinit inline Event<void()> Event_RefreshCallBack;
    static constinit inline Event<void(int lotteryType)> Event_ScoreCountChange;
    /// Raised when the reply to a draw arrives. Passes the draw's prizes, the hidden prize and the prize of the
    /// progress bar. The last two lists are often empty.
    static constinit inline Event<void(const Rewards&, const Rewards&, const Rewards&)> Event_LotteryOver;

private:
    static void Server_SkinPiecesLottery(int count, int costDiamond);
};
