#include "features/festival/unanswered_purchase.h"

#include "core/app/dm_data_id.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "map/merge/trophy_ball_mgr.h"
#include "storage/local_cache.h"

namespace {

struct Purchase {
    int currency = 0, left = 0;  ///< what the purse holds if the price was taken
    int item = 0, map = 0;
};
BOOST_DESCRIBE_STRUCT(Purchase, (), (currency, left, item, map))

std::string Key() {
    return Format("UnansweredPurchase{0}", PlayerModel::Data().UserID());
}

int InPurse(int currency) {
    return ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(currency));
}

}  // namespace

void UnansweredPurchase::Keep(int currency, int price, int item, int map) {
    if (price <= 0) return;  // nothing would show that it was booked
    const Purchase purchase{currency, InPurse(currency) - price, item, map};
    Preferences::SetText(Key(), ToJson(purchase));
    Preferences::Save();
}

void UnansweredPurchase::Settle() {
    const std::string text = Preferences::GetText(Key());
    if (text.empty()) return;
    Guarded([&] {
        const auto purchase = FromJson<Purchase>(text);
        if (InPurse(purchase.currency) > purchase.left || purchase.map == 0) return;
        TrophyBallMgr::AddTrophyBallDataToChapter(purchase.item, purchase.map);
        LocalCache::SaveBallsOfChapters();
    });
    Preferences::Delete(Key());
    Preferences::Save();
}
