/*
 * Sends festival purchases together with a record of each, and uses the records left without an
 * answer to deliver goods later. The two kinds need different proof: a special offer is judged by
 * whether its gem price was paid, a shop item by the server's purchase count for its row. Both end
 * in `Deliver`, which puts the item into a chapter's trophy balls.
 */
#include "features/festival/unanswered_purchase.h"

#include "config/dm_data_id.h"
#include "core/app/player_wait.h"
#include "core/player/common_reward_data.h"
#include "core/player/unanswered/reserved.h"
#include "engine/base/describe.h"
#include "features/shop/common_shop_game_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"

namespace {

struct Purchase {
    UnansweredPrice price;
    int item = 0, map = 0;
};
BOOST_DESCRIBE_STRUCT(Purchase, (), (price, item, map))

/// A purchase from the shop that has no answer yet. If the server's purchase count for the shop row has grown, the
/// purchase has succeeded.
struct Goods {
    int row = 0, before = 0;  ///< shop row, and how often it had been bought before this purchase
    int item = 0, map = 0;
};
BOOST_DESCRIBE_STRUCT(Goods, (), (row, before, item, map))

constexpr Unanswered<Purchase> kPurchases("UnansweredPurchase");
constexpr Unanswered<Goods> kGoods("UnansweredGoods");

// Saves the balls itself, because the settling methods do not save after a delivery.
void Deliver(int item, int map) {
    // the cat butler cannot come in a trophy ball; the festival's screen places him instead
    if (map == 0 || !TrophyBallMgr::IsMapObjectValid(item)) return;
    TrophyBallMgr::AddTrophyBallDataToChapter(item, map);
    LocalCache::SaveBallsOfChapters();
}

}  // namespace

void UnansweredPurchase::Buy(const GameProto::Event_buy_special_offer_product_event& offer, int item, int map,
                             Request<>::Handler bought) {
    const auto price = static_cast<int>(offer.diamond_count());
    const auto record = [=] {
        return Purchase{UnansweredPrice::Of(static_cast<int>(DMDataID::Gem), price), item, map};
    };
    kPurchases.Send(Request<>(), CmdProto::FestivalBuySpecialOffer, offer, record,
                    Awaited(Paying(DMDataID::Gem, price, std::move(bought))));
}

void UnansweredPurchase::Buy(const GameProto::Event_buy_shop_product_event& event, const CommonShopGameData& goods,
                             int map, Request<>::Handler bought) {
    const CommonRewardData price(event.item());
    // The count must be read before the request goes out, as it is the baseline for `SettleGoods`.
    // With `before` 2, a later server count of 3 speaks for success. The record holds copies, so
    // the lambda below does not depend on `goods` staying alive.
    const Goods record{.row = goods.ShopID(), .before = goods.BuyCount(), .item = goods.id, .map = map};
    kGoods.Send(
        Request<>(), CmdProto::FestivalBuyShopItem, event, [record] { return record; },
        Awaited(Paying(DMDataID{price.rewardID}, price.rewardCount, std::move(bought))));
}

void UnansweredPurchase::Settle() {
    kPurchases.SettleEach([](const Purchase& purchase) {
        if (purchase.price.IsPaid()) Deliver(purchase.item, purchase.map);
    });
}

void UnansweredPurchase::SettleGoods(const std::map<int, CommonRewardData>& bought) {
    std::map<int, BookedGains> counts;
    kGoods.SettleEach([&](const Goods& goods) {
        const auto told = bought.find(goods.row);
        // A row that the server does not list counts as never bought.
        const int count = told == bought.end() ? 0 : told->second.rewardCount;
        // `try_emplace` keeps an existing entry, so several records of one row are checked against
        // the same `BookedGains` instead of each starting afresh from the server's count.
        const auto [row, isFirst] = counts.try_emplace(goods.row, count);
        if (row->second.Include(1, goods.before)) Deliver(goods.item, goods.map);
    });
}
