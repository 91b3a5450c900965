/*
 * Answers the client's questions from the save and writes its reports back into it. A login runs
 * through `GameInfo`, which first brings levels and waits up to date and then replies with a copy
 * of the home data. The smaller getters each copy one part of the save and change nothing. The
 * remaining handlers store what the client reports, and `BuyEnergy` and `ChangeProfile` also
 * charge diamonds. `KeepGuideProgress` is registered apart from them, as it takes and returns
 * plain text instead of messages.
 */
#include "config/agreed_values.h"
#include "config/rows/const_values.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"

// Handles the client's requests and reports about the login, the profile, money and energy.

namespace Server {
namespace {

/// Shortens waits that end later than possible, because they were begun while the computer's date was wrong. Only those
/// whose end the client checks.
void ShortenWaits(Call& call) {
    const std::int64_t now = call.Now();
    // Takes the earlier of the two times, so an end that is past or 0 stays as it is. If a wait of
    // 600 seconds seems to end in a day, it is cut to 600 seconds from now. The cast gives
    // `std::min` two arguments of the field's own type.
    const auto limit = [](auto end, std::int64_t latest) { return std::min(end, static_cast<decltype(end)>(latest)); };
    const auto longest = [&](const char* table, unsigned row, const char* column) {
        // Widened to 64 bits, so that the result can be multiplied by 1000 and added to a date
        // without overflow.
        return std::int64_t{call.tables.Find(table, row).Number(column)};
    };
    for (GameProto::Grid_data& cell : *call.player.Camp().mutable_grid()) {
        // Asks through the read-only getter first, because `mutable_entity` would put a blank
        // object on every empty cell.
        if (!cell.entity().has_building_data()) continue;
        auto& house = *cell.mutable_entity()->mutable_building_data();
        const std::int64_t rest = longest("BuildingAttributesDataTable", cell.entity().id(), "time");
        // The rest time in the table is in seconds, but this timestamp is in milliseconds: 600
        // seconds allow an end up to 600,000 after `NowMs`.
        house.set_timestamp(limit(house.timestamp(), call.world.NowMs() + rest * 1000));
    }
    for (GameProto::Grid_data& cell : *call.player.Anniversary().mutable_grid()) {
        if (!cell.entity().has_outpost_building()) continue;
        auto& outpost = *cell.mutable_entity()->mutable_outpost_building();
        const std::int64_t rest = call.tables.Constant(ConstValues::AnniversaryOutpostRestTime);
        // Outposts count in seconds, unlike the buildings at home.
        outpost.set_finish_time(limit(outpost.finish_time(), now + rest));
    }
    GameProto::Treasure_data& chests = *call.player.Game().mutable_treasure_data();
    chests.mutable_daily_box()->set_finish_time(
        limit(chests.daily_box().finish_time(), now + AgreedValues::DailyChestSeconds));
    for (auto& chest : *chests.mutable_level_box()->mutable_box_list()) {
        // Each chest has its own unlocking time, found by the row that it was made from.
        const std::int64_t unlocking = longest("TimedChestDataTable", chest.config_index(), "unlockTime");
        chest.set_finish_time(limit(chest.finish_time(), now + unlocking));
    }
    for (auto& shop : *call.player.Game().mutable_shop_data()->mutable_list_data()) {
        if (shop.type() != GameProto::TIMED_SHOP) continue;
        // An offer lasts until the end of the current day at the latest. The day is reckoned in
        // seconds and the limit is kept in milliseconds, hence the factor 1000.
        for (auto& offer : *shop.mutable_shop_item())
            offer.set_limit_time(limit(offer.limit_time(), (StartOfDay(now) + kDay) * 1000));
    }
    // Without this check, `mutable_weather_data` would create weather for a player who has none
    // yet.
    if (call.player.Game().has_weather_data()) {
        GameProto::Weather_data& weather = *call.player.Game().mutable_weather_data();
        // The duration already includes time added by `CallWeather`, so prolonged weather is not
        // cut short. A spell of 300 seconds with 200 added may still last up to 500 from now.
        weather.set_end_time(limit(weather.end_time(), now + weather.duration_time()));
    }
    auto& vipShop = *call.player.Home().mutable_vip_data()->mutable_shop_data();
    vipShop.set_refresh_time(limit(vipShop.refresh_time(), now + AgreedValues::VipShopSeconds));
}

GameProto::Login_data GameInfo(Call& call) {
    // Both steps change the save and must run before it is copied, or the client would start from
    // the old state.
    ReachDueLevels(call);
    ShortenWaits(call);
    // This is a copy, so the total that is set below goes into the reply and not into the saved
    // home data.
    GameProto::Login_data game = call.player.Home();
    game.mutable_game_data()->set_cost_diamond_total(call.player.Record().spent_diamonds());
    return game;
}

// Sends the save index with just a few parts of the home data. Of the essential data only the
// trophies are filled in, so the other fields there say nothing about the player.
GameProto::Login_data SaveIndex(Call& call) {
    GameProto::Login_data reply;
    const GameProto::Login_data& home = call.player.Home();
    reply.set_data_save_index(home.data_save_index());
    *reply.mutable_plunder_data() = home.plunder_data();
    *reply.mutable_vip_data() = home.vip_data();
    reply.mutable_essential_data()->set_trophy(home.essential_data().trophy());
    return reply;
}

GameProto::Get_extend_data_response Bag(Call& call) {
    GameProto::Get_extend_data_response reply;
    *reply.mutable_extend_data() = call.player.Bag();
    return reply;
}

GameProto::Get_skin_piece_data_response Pieces(Call& call) {
    GameProto::Get_skin_piece_data_response reply;
    *reply.mutable_data() = call.player.Pieces();
    return reply;
}

GameProto::Get_total_consume_diamond_response SpentDiamonds(Call& call) {
    GameProto::Get_total_consume_diamond_response reply;
    reply.set_total(call.player.Record().spent_diamonds());
    return reply;
}

void ChangeMaterials(Call& call, const GameProto::Update_material_event& event) {
    for (const auto& change : event.list()) ChangeMaterial(call, change);
}

void BuyEnergy(Call& call, const GameProto::AP_act_event& event) {
    // The price is for one point of energy: 50 points at 2 diamonds cost 100. The count is widened
    // first, so that the product can't overflow 32 bits.
    Pay(call, kDiamond, std::int64_t{event.count()} * call.tables.Constant(ConstValues::BuyApDiamond));
    ChangeEnergy(call, static_cast<int>(event.count()));
}

void ChangeProfile(Call& call, const GameProto::Modify_base_info_event& event) {
    GameProto::Player_data& profile = call.player.Profile();
    // An empty name or an icon of 0 means that the client has not changed it.
    if (!event.name().empty()) profile.set_name(event.name());
    if (event.icon() != 0) profile.set_icon(event.icon());
    if (!event.pay_flag()) return;
    // The first change of name is free and only counted. With the count at 0 nothing is paid and
    // it becomes 1, so the next change costs diamonds. Changes without the flag are neither paid
    // nor counted.
    if (profile.change_name_count() > 0) Pay(call, kDiamond, call.tables.Constant(ConstValues::ModifyNameSpendDiamond));
    profile.set_change_name_count(profile.change_name_count() + 1);
}

void ChangeAvatars(Call& call, const GameProto::Avatar_event& event) {
    GameProto::Avatar_data& avatars = *call.player.Game().mutable_avatar_data();
    for (const auto& change : event.list()) {
        const bool isFrame = change.type() == GameProto::ICON_TYPE_FRAME;
        // Every type other than a frame goes to the list of icons.
        auto& list = isFrame ? *avatars.mutable_frame_data() : *avatars.mutable_index_data();
        // The entry is replaced as a whole, so a field that the report leaves out loses its old
        // value.
        EntryWithId(list, change.data().id()) = change.data();
    }
}

void KeepLineUps(Call& call, const GameProto::Plunder_army_data& army) {
    // This replaces all line-ups at once. One that is missing from the report is gone afterwards.
    call.player.Army() = army;
}

std::string KeepGuideProgress(Call& call, const std::string& json) {
    call.player.Game().set_tutorial_data(json);
    return Registry::PlainReply(0);
}

void RegisterPlayer(Registry& on) {
    on.CatchUp(RecoverEnergy);
    on.Command(CmdProto::GetGameInfo, GameInfo);
    on.Command(CmdProto::GetDataSaveIndex, SaveIndex);
    on.Command(CmdProto::GetExtendData, Bag);
    on.Command(CmdProto::GetSkinPieceData, Pieces);
    on.Command(CmdProto::GetTotalConsumeDiamond, SpentDiamonds);
    on.Command(CmdProto::UpdateMaterial, ChangeMaterials);
    on.Command(CmdProto::ActAp, BuyEnergy);
    on.Command(CmdProto::UpdateBaseInfo, ChangeProfile);
    on.Command(CmdProto::UpdateAvatar, ChangeAvatars);
    on.Command(CmdProto::UpdateArmyInfo, KeepLineUps);
    on.Own(CmdProto::SaveTutorial, KeepGuideProgress);
}
const Feature playerPart(Feature::kBasics, RegisterPlayer);

}  // namespace
}  // namespace Server
