/*
 * Checks that the odds shown in the firework window are the odds by which the server draws. For
 * each pool the test makes 3000 draws by calling the server's code directly, counts the prizes in
 * the replies, reads the percentages from the open window and compares the two. The window belongs
 * to the running game, while the draws change only the second server's player.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "features/anniversary/firework/firework_info_windows.h"
#include "game/game.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/dispatch.h"
#include "ui/rewards/item_cell.h"
#include "ui/windows/ui_mgr.h"

namespace {

using namespace GameProto;
using Shares = std::map<unsigned, double>;  ///< probabilities by prize

/// Checks that the prizes were drawn as often as the game shows, within four standard deviations. The server's draws
/// are seeded, so the outcome is the same in every run.
void ExpectDrawnAsShown(const std::map<unsigned, int>& drawn, const Shares& shown, int draws) {
    for (const auto& [prize, count] : drawn) EXPECT_TRUE(shown.contains(prize)) << prize << " is not listed";
    for (const auto& [prize, share] : shown) {
        // A prize that is listed but was not drawn counts as zero, so it fails too if its share is
        // large enough.
        const int count = drawn.contains(prize) ? drawn.at(prize) : 0;
        // With a share of 0.25 and 3000 draws, 750 are expected and the deviation is about 23.7,
        // so up to 95 more or fewer pass.
        EXPECT_NEAR(count, share * draws, 4 * std::sqrt(draws * share * (1 - share))) << "prize " << prize;
    }
}

/// Compares the odds that the game shows with draws on a second server, which needs no connection.
class Odds : public VeteranGame {
protected:
    Odds() { Server::StartNewGame(world, call.player, true); }

    static Shares ReadWindow(const FireworkActivityModel::Pool& pool) {
        UIMgr::ShowUI("FireProbabilityDetailUI", pool);
        Wait(0.5);
        Shares shown;
        for (int index = 0; index < pool->rewardItem->output_size(); ++index) {
            const auto& row = *Row(index).Get<FireProbabilityDetailItem>();
            // `stod` stops at the percent sign, so "12.5%" becomes 0.125. Two decimals put a share
            // off by 0.0001 at most, or 0.3 of 3000 draws.
            shown[row.cell->Item().rewardID] = std::stod(Texts(Find(row.Object(), "percentText")).at(0)) / 100;
        }
        UIMgr::HideUI("FireProbabilityDetailUI");
        return shown;
    }

    Game_common_reward_response FireTen(unsigned poolId, unsigned cost) {
        constexpr unsigned kTicket = 24;
        // Grants just what the draw costs, so the player can pay for any number of calls.
        Server::Grant(call, kTicket, cost);
        Firing_fireworks_activity_event event;
        event.set_pool_id(poolId);
        event.set_firing_count(10);
        event.set_cost_ticket(cost);
        Game_common_reward_response reply;
        reply.ParseFromString(
            Server::Dispatch(world, call.player, CmdProto::FiringFireworksActivity, event.SerializeAsString()));
        // The prizes are already in the reply. They are removed from the camp so that they do not
        // pile up over hundreds of calls.
        call.player.Camp().clear_floating();
        return reply;
    }

    // `world` must stay above `call`, which is built from it.
    Server::World world{"", SOURCE_DIR "/content"};
    Server::Call call{world, world.Add(Server::World::kFirstUser)};
};

TEST_F(Odds, EachFireworkPoolDrawsAsItsWindowSays) {
    constexpr int kDraws = 3000;
    Press("fireFestivalActivityButton");
    // Uses up the ten free draws, so that those counted below are paid for.
    ASSERT_EQ(FireTen(1, 0).status(), GAME_COMMON_STATUS_SUCCESS) << "the free fireworks";
    int pools = 0;
    for (const auto& pool : FireworkActivityModel::allRewardReceiveStateList) {
        if (!pool) continue;
        SCOPED_TRACE(Format("pool {0}", ++pools));
        std::map<unsigned, int> drawn;
        for (int made = 0; made < kDraws; made += 10) {
            const auto reply = FireTen(pool->rewardItem->id(), pool->rewardItem->cost() * 10);
            for (const auto& prize : reply.reward().floating().include_objects()) ++drawn[prize.id()];
        }
        ExpectDrawnAsShown(drawn, ReadWindow(pool), kDraws);
    }
    // With an empty list the loop would check nothing and the test would still pass.
    EXPECT_GT(pools, 1);
}

}  // namespace
