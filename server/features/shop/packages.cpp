/*
 * Offers the player one package at a time and sells it for diamonds. `Offer` moves on to the next
 * package once the current one has been sold or has run out and the player's level is high enough,
 * and `Sell` accepts only the latest one. Both share the saved `ShopPackages`: `offered` counts
 * the packages offered so far, so it is also the latest one's id, and `ends_at` is when that offer
 * ends.
 */
#include "server/features/shop/shop.h"
#include "server/features/shop/shop.pb.h"

// Packages that are sold for a limited time, one after the other. Each is offered only once.

using namespace GameProto;

namespace Server::Shop {
namespace {

constexpr unsigned kEvolutionMaterial = 9;
constexpr std::int64_t kOfferSeconds = 8 * kHour;

/// The packages in the order in which they are offered. Their ids are 1, 2, 3 and so on.
constexpr struct Package {
    unsigned level, price;
    Item currency, object;
} kPackages[] = {
    {6, 60, {kEvolutionMaterial, 20}, {50301, 3}},
    {12, 150, {kEvolutionMaterial, 60}, {50401, 5}},
    {18, 320, {kEvolutionMaterial, 150}, {50501, 5}},
};

Get_limited_time_package_response Offer(Call& call) {
    auto& saved = call.Saved<ServerSave::ShopPackages>();
    // `offered` is also the index of the next package: after package 1 it is 1, which is the entry
    // for level 12. The size is checked first, so that the index stays in range after the last
    // package.
    const bool isNextDue =
        saved.offered() < std::size(kPackages) && call.player.Level() >= kPackages[saved.offered()].level;
    if (saved.ends_at() <= call.Now() && isNextDue) {
        saved.set_offered(saved.offered() + 1);
        saved.set_ends_at(call.Now() + kOfferSeconds);
    }
    // This also catches a player who has not been offered anything yet, for whom the index below
    // would be -1.
    if (saved.ends_at() <= call.Now()) return Refusal(GAME_COMMON_STATUS_NO_ELIGIBLE_ACTIVITIES);
    const Package& package = kPackages[saved.offered() - 1];
    Get_limited_time_package_response reply;
    Limited_time_package_data& data = *reply.mutable_current_data();
    data.set_id(saved.offered());
    data.set_need_diamond(package.price);
    data.set_duration(saved.ends_at() - call.Now());
    *data.mutable_reward() = ToMessages({package.currency, package.object});
    return reply;
}

Exchange_limited_time_package_response Sell(Call& call, const Exchange_limited_time_package_request& request) {
    // A purchase may arrive this long after the offer has ended, unless `Offer` has already moved
    // on to the next id.
    constexpr std::int64_t kSecondsOnTheWay = 10;
    auto& saved = call.Saved<ServerSave::ShopPackages>();
    if (request.id() != saved.offered() || call.Now() > saved.ends_at() + kSecondsOnTheWay)
        return Refusal(GAME_COMMON_STATUS_ID_ERROR);
    const Package& package = kPackages[saved.offered() - 1];
    if (Amount(call, kDiamond) < package.price) return Refusal(GAME_COMMON_STATUS_LESS_DIAMOND);
    // Ends the offer, so that a repeated request is refused and the next `Offer` can start another
    // package at once.
    saved.set_ends_at(0);
    Pay(call, kDiamond, package.price);
    Grant(call, {package.currency, package.object});
    Exchange_limited_time_package_response reply;
    *reply.mutable_reward_item() = ToMessages({package.currency});
    *reply.mutable_floating() = MakeBall(call.tables, {package.object});
    return reply;
}

}  // namespace

void RegisterPackages(Registry& on) {
    on.Command(CmdProto::ActivityCmdGetLimitedTimePackage, Offer);
    on.Command(CmdProto::ActivityCmdBuyLimitedTimePackage, Sell);
}

}  // namespace Server::Shop
