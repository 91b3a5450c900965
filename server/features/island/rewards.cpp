#include "server/features/island/island.h"

// The island's shop, and the rewards of glory levels and handbook entries.

using namespace GameProto;

namespace Server {
namespace {

void Buy(Call& call, const Davidiv_buy_shop_item_event& event) {
    Island island(call);
    island.RestockShop(event.cur_time());
    ++(*island.data.mutable_shop_data()->mutable_buy_record())[event.id()];
    if (event.consume_material().count() > 0)
        Pay(call, event.consume_material().type(), event.consume_material().count());
    Pay(call, kDiamond, event.cost_diamond());
    if (event.has_add_material())
        island.Gain(event.add_material().type(), event.add_material().count(), event.cur_time());
    island.PutOut(event.add_object_list());
    if (event.has_add_floating()) *island.board.add_floating() = event.add_floating().item();
}

/// Returns the unclaimed rewards of the glory levels, with one entry for each id. Keep their order, because the client
/// fills its trophy ball in the same order.
Items DueRewards(Island& island, bool withAdvanced) {
    constexpr unsigned kFirstLevelWithReward = 5;
    const Davidiv_glory_data& glory = island.data.glory_data();
    Items due;
    const auto add = [&due](const Items& reward) { std::ranges::copy(reward, std::back_inserter(due)); };
    for (unsigned level = kFirstLevelWithReward; level <= island.data.player_data().level(); ++level) {
        const Row row = island.call.tables.Find("RenownDataTable", level);
        if (level > glory.normal_index()) add(row.Goods("freeReward"));
        if (withAdvanced && level > glory.advanced_index()) add(row.Goods("rechargeReward"));
    }
    return Sum(due);
}

void ClaimGlory(Call& call, const Davidiv_get_glory_reward_event& event) {
    Island island(call);
    // Grant only the free rewards if the client claims no others. It may not know yet that the player has bought the
    // pass.
    std::int64_t beyondFree = 0;
    for (const auto& [id, count] : event.reward()) beyondFree += count;
    for (const Item& item : DueRewards(island, false)) beyondFree -= item.count;
    Davidiv_glory_data& glory = *island.data.mutable_glory_data();
    const bool withAdvanced = glory.active() && beyondFree > 0;

    Grant(call, DueRewards(island, withAdvanced));
    glory.set_normal_index(island.data.player_data().level());
    if (withAdvanced) glory.set_advanced_index(glory.normal_index());
}

void ClaimEntry(Call& call, const Davidiv_get_sign_reward_event& event) {
    bool& isClaimed = (*Island(call).data.mutable_sign_data()->mutable_data())[event.id()];
    if (!std::exchange(isClaimed, true)) Grant(call, kSpiritStone, event.stone());
}

void RegisterRewards(Registry& on) {
    on.Command(CmdProto::BuyShopItem, Buy);
    on.Command(CmdProto::GetGloryReward, ClaimGlory);
    on.Command(CmdProto::GetSignReward, ClaimEntry);
}
const Feature rewardsPart("island rewards", RegisterRewards);

}  // namespace
}  // namespace Server
