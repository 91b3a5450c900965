#include "features/festival/unanswered_purchase.h"

#include "account/login/other_device.h"
#include "core/app/dm_data_id.h"
#include "core/player/com_util.h"
#include "core/player/reserved.h"
#include "core/player/unanswered.h"
#include "engine/base/describe.h"
#include "features/shop/common_shop_game_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "storage/local_cache.h"
#include "ui/rewards/common_reward_data.h"

namespace {

struct Purchase {
    UnansweredPrice price;
    int item = 0, map = 0;
    /// What the purse holds if the price was taken and nothing else has changed it. Earlier versions kept only that.
    int currency = 0, left = 0;
};
BOOST_DESCRIBE_STRUCT(Purchase, (), (price, item, map, currency, left))

/// The server counts these.
struct Goods {
    int row = 0, before = 0;  ///< of the shop, and how often it was bought
    int item = 0, map = 0;
};
BOOST_DESCRIBE_STRUCT(Goods, (), (row, before, item, map))

constexpr Unanswered<Purchase> kPurchases("UnansweredPurchase");
constexpr Unanswered<Goods> kGoods("UnansweredGoods");

int InPurse(int currency) {
    return ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(currency)) + Reserved::Of(currency);
}

/// Once another device has gone on, every price passes for paid. That must not give something for nothing.
bool IsPaid(const Purchase& purchase) {
    const bool hasPrice = purchase.price.amount != 0;
    const bool looksAtPurse = purchase.currency != 0 && (!hasPrice || OtherDevice::HasGoneOn());
    return looksAtPurse ? InPurse(purchase.currency) <= purchase.left : purchase.price.IsPaid();
}

void Deliver(int item, int map) {
    if (map == 0 || !TrophyBallMgr::IsMapObjectValid(item)) return;  // the cat butler comes by himself
    TrophyBallMgr::AddTrophyBallDataToChapter(item, map);
    LocalCache::SaveBallsOfChapters();
}

}  // namespace

Request<>::Handler UnansweredPurchase::Until(int currency, int price, int item, int map, Request<>::Handler handler) {
    const auto record = [=] {
        return Purchase{.price = UnansweredPrice::Of(currency, price),
                        .item = item,
                        .map = map,
                        .currency = currency,
                        .left = InPurse(currency) - price};
    };
    return kPurchases.OnceSent(record, Reserving(currency, price, std::move(handler)));
}

Request<>::Handler UnansweredPurchase::Until(const CommonShopGameData& goods, int map, Request<>::Handler handler) {
    const Goods record{.row = goods.ShopID(), .before = goods.BuyCount(), .item = goods.id, .map = map};
    return kGoods.OnceSent([record] { return record; }, Reserving(goods.Currency(), goods.Price(), std::move(handler)));
}

void UnansweredPurchase::Settle() {
    kPurchases.SettleEach([](const Purchase& purchase) {
        if (IsPaid(purchase)) Deliver(purchase.item, purchase.map);
    });
}

void UnansweredPurchase::SettleGoods(const std::map<int, CommonRewardData>& bought) {
    std::map<int, BookedGains> counts;
    kGoods.SettleEach([&](const Goods& goods) {
        const auto told = bought.find(goods.row);
        const int count = told == bought.end() ? 0 : told->second.rewardCount;
        const auto [row, isFirst] = counts.try_emplace(goods.row, count);
        if (row->second.Include(1, goods.before)) Deliver(goods.item, goods.map);
    });
}
