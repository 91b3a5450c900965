#include "features/festival/unanswered_purchase.h"

#include "core/app/dm_data_id.h"
#include "core/player/com_util.h"
#include "core/player/reserved.h"
#include "core/player/unanswered.h"
#include "engine/base/describe.h"
#include "map/merge/trophy_ball_mgr.h"
#include "storage/local_cache.h"

namespace {

struct Purchase {
    UnansweredPrice price;
    int item = 0, map = 0;
    int currency = 0, left = 0;  ///< in place of the price, earlier versions kept what the purse holds if it was taken
};
BOOST_DESCRIBE_STRUCT(Purchase, (), (price, item, map, currency, left))

constexpr Unanswered<Purchase> kPurchases("UnansweredPurchase");

bool IsPaid(const Purchase& purchase) {
    if (purchase.currency == 0) return purchase.price.IsPaid();
    return ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(purchase.currency)) <= purchase.left;
}

}  // namespace

Request<>::Handler UnansweredPurchase::Until(int currency, int price, int item, int map, Request<>::Handler handler) {
    const auto record = [=] {
        return Purchase{.price = UnansweredPrice::Of(currency, price), .item = item, .map = map};
    };
    return kPurchases.OnceSent(record, Reserving(currency, price, std::move(handler)));
}

void UnansweredPurchase::Settle() {
    kPurchases.SettleEach([](const Purchase& purchase) {
        if (purchase.map == 0 || !IsPaid(purchase)) return;
        if (!TrophyBallMgr::IsMapObjectValid(purchase.item)) return;  // the cat butler comes by himself
        TrophyBallMgr::AddTrophyBallDataToChapter(purchase.item, purchase.map);
        LocalCache::SaveBallsOfChapters();
    });
}
