// The part of `PlayerData` that takes over names and loads the player's data.

#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "core/player/player_data.h"
#include "protocol/messages.h"
#include "storage/result_table.h"

// Listeners of the event get the filtered name, and `userName` already holds it when they run. The
// two load functions below also filter the name, but raise no event.
void PlayerData::SetUserName(std::string_view name) {
    userName = TextFilter::FilterBlockWords(name, true);
    Event_UserNameChange(userName);
    TDGAModel::UserDefineEvent(SelfEvent::MODIFY_NAME, "");
}

// Protocol numbers are narrowed to int, while the ceilings and the stars come as separate
// arguments. The two calls at the end follow the assignments, so that they run with the new values
// in place.
void PlayerData::InitializeServerData(int newGoldCeiling, int newStoneCeiling, const GameProto::Player_data& player,
                                      const GameProto::Essential_data& essential, const GameProto::AP_data& ap,
                                      int stars) {
    userName = TextFilter::FilterBlockWords(player.name(), true);
    avatarUrl = player.url_icon();
    avatarAndAvatarBox = static_cast<int>(player.icon());
    vipLevel = static_cast<int>(player.vip_level());
    leagueId = static_cast<int>(player.alliance_id());
    vipScore = static_cast<int>(player.vip_score());
    changeNameCount = static_cast<int>(player.change_name_count());
    currentGold = static_cast<int>(essential.coin());
    currentStone = static_cast<int>(essential.stone());
    currentGem = static_cast<int>(essential.diamond());
    currentExp = static_cast<int>(essential.exp());
    level = static_cast<int>(essential.level());
    trophyCount = static_cast<int>(essential.trophy());
    offlineTime = static_cast<int>(essential.offline_time());
    currentAP = static_cast<int>(ap.ap());
    apRecoverTimestamp = static_cast<int>(ap.next_ap_time());
    taskStar = stars;
    goldCeiling = newGoldCeiling;
    stoneCeiling = newStoneCeiling;
    lingshi = 100;  // the island's currency: a placeholder until the island's data arrives
    InitializeVIPData();
    InitializeAP();
}

// Fills most of the same fields from a table. `offlineTime` and `lingshi` have no column and keep
// their values. An empty table assigns nothing here, but the two calls at the end still run.
void PlayerData::InitializeCacheData(const ResultTable& table) {
    // Pairs a column with the field that receives it: the loop below reads "gem" into
    // `currentGem`. The table is asked with these exact spellings, "changNameCount" included.
    static constexpr std::pair<std::string_view, int PlayerData::*> kColumns[] = {
        {"avatarAndAvatarBox", &PlayerData::avatarAndAvatarBox},
        {"exp", &PlayerData::currentExp},
        {"level", &PlayerData::level},
        {"vip_exp", &PlayerData::vipScore},
        {"vip_level", &PlayerData::vipLevel},
        {"changNameCount", &PlayerData::changeNameCount},
        {"league_ID", &PlayerData::leagueId},
        {"currentGold", &PlayerData::currentGold},
        {"goldLimit", &PlayerData::goldCeiling},
        {"currentStone", &PlayerData::currentStone},
        {"stoneLimit", &PlayerData::stoneCeiling},
        {"gem", &PlayerData::currentGem},
        {"currentAP", &PlayerData::currentAP},
        {"taskStar", &PlayerData::taskStar},
        {"timeStamp", &PlayerData::apRecoverTimestamp},
    };
    // Each row overwrites the one before, so with several rows the last one stays.
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        userName = TextFilter::FilterBlockWords(table.Text(row, "name"), true);
        avatarUrl = table.Text(row, "avatar_url");
        for (const auto& [column, member] : kColumns) this->*member = static_cast<int>(table.Integer(row, column));
    }
    InitializeVIPData();
    InitializeAP();
}
