#include "features/festival/unanswered_purchase.h"

#include "core/app/dm_data_id.h"
#include "core/player/com_util.h"
#include "core/player/player_record.h"
#include "engine/base/describe.h"
#include "engine/base/log.h"
#include "map/merge/trophy_ball_mgr.h"
#include "storage/local_cache.h"

namespace {

struct Purchase {
    int currency = 0, left = 0;  ///< what the purse holds if the price was taken
    int item = 0, map = 0;
};
BOOST_DESCRIBE_STRUCT(Purchase, (), (currency, left, item, map))

constexpr PlayerRecord<Purchase> kKeptPurchase("UnansweredPurchase");

int InPurse(int currency) {
    return ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(currency));
}

}  // namespace

void UnansweredPurchase::Keep(int currency, int price, int item, int map) {
    if (price <= 0) return;  // nothing would show that it was booked
    kKeptPurchase.Save({currency, InPurse(currency) - price, item, map});
}

void UnansweredPurchase::Settle() {
    const auto purchase = kKeptPurchase.Load();
    if (!purchase) return;
    if (InPurse(purchase->currency) <= purchase->left && purchase->map != 0) {
        Guarded([&] {
            TrophyBallMgr::AddTrophyBallDataToChapter(purchase->item, purchase->map);
            LocalCache::SaveBallsOfChapters();
        });
    }
    kKeptPurchase.Delete();
}
