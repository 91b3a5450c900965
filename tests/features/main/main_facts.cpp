/*
 * Turns player state into named lines of text. Each static `Kept` object pairs a tag such as
 * `Kept::Energy` with a function that fills the `Facts` map it is handed from the models. The keys
 * share one map, so two functions that used the same key would overwrite each other's text.
 */
#include "config/rows/shop_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "features/main/setting_model.h"
#include "features/main/vip/vip_model.h"
#include "features/player/backpack_model.h"
#include "game/kept.h"

static void ReadProfile(Facts& facts) {
    const PlayerData& player = PlayerModel::Data();
    facts["profile"] = Format("{0}, renamed {1} times, avatar {2} in frame {3}", player.UserName(),
                              player.ChangeNameCount(), player.AvatarID(), player.AvatarBoxID());
    facts["vip"] = Format("level {0} and {1} points", player.VipLevel(), player.VipScore());
    facts["trophies"] = TextOf(player.TrophyCount());
    for (const auto& [type, setting] : SettingModel::settingItemDict()) {
        facts[Format("setting {0}", static_cast<int>(type))] = TextOf(setting.isOn);
    }
}
static const Kept profile{Kept::Booked, &ReadProfile};

static void ReadEnergy(Facts& facts) {
    const PlayerData& player = PlayerModel::Data();
    facts["energy"] = TextOf(player.CurrentAP());
    facts["energy limit"] = TextOf(player.APCeiling());
}
static const Kept energy{Kept::Energy, &ReadEnergy};

static const Kept stars{Kept::Played, [](Facts& facts) { facts["stars"] = TextOf(PlayerModel::Data().TaskStar()); }};

static void ReadBag(Facts& facts) {
    for (const int id : {9, 10, 13, 16}) facts[Format("bag {0}", id)] = TextOf(BackpackModel::GetCount(id));
}
static const Kept bag{Kept::Bag, &ReadBag};

/// Reads the VIP shop. Registered as `Loose`, because a free refresh becomes available with time.
static void ReadVipShop(Facts& facts) {
    // While `CurrentTime()` is 0 the last number is written as 0, whatever price
    // `RefreshNeedDiamond()` would give.
    facts["vip shop"] =
        Format("{0} refreshes, {1} dry, the next for {2}", VIPModel::RefreshAllMount(), VIPModel::RefreshMount(),
               VIPModel::CurrentTime() > 0 ? VIPModel::RefreshNeedDiamond() : 0);
    for (const auto& article : VIPModel::refreshList()) {
        // Appends to the text assigned above, so that assignment has to come first. The order of
        // the articles is part of the fact, and a sold article 4 adds "; 4 sold".
        facts["vip shop"] += Format("; {0}{1}", article->data->id, article->isBuy ? " sold" : "");
    }
}
static const Kept vipShop{Kept::Loose, &ReadVipShop};
