#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/main/main.pb.h"

// The VIP shop, whose goods the client picks at random, and the gifts for VIP levels.

namespace Server {
namespace {

GameProto::Vip_shop_data& Shop(Call& call) {
    return *call.player.Home().mutable_vip_data()->mutable_shop_data();
}

/// Fills a new player's shop with articles that need no level and no item.
void StockFirstShop(Call& call) {
    const int slots = call.tables.Find("VIPDataTable", 0).Number("storeField");
    for (const Row& article : call.tables.Rows("RandomShopDataTable")) {
        const bool isForAll = article.Number("startLevel") <= 1 && article.Number("needItemID") == 0;
        if (isForAll && Shop(call).list_size() < slots) Shop(call).add_list()->set_id(article.Id());
    }
}

/// Replaces the shop's articles by those of the request. Sold articles stay sold until the player refreshes the whole
/// shop.
void KeepShop(Call& call, const GameProto::Refresh_vip_shop_event& event) {
    Pay(call, kDiamond, event.cost_mount());
    const GameProto::Vip_shop_data old = std::exchange(Shop(call), event.data());
    if (old.refresh_all_mount() != event.data().refresh_all_mount()) return;
    for (int slot = 0; slot < std::min(old.list_size(), Shop(call).list_size()); ++slot) {
        GameProto::Vip_shop_info& article = *Shop(call).mutable_list(slot);
        article.set_sell_flag(old.list(slot).sell_flag() && old.list(slot).id() == article.id());
    }
}

void Buy(Call& call, const GameProto::Buy_vip_shop_article_event& event) {
    auto& articles = *Shop(call).mutable_list();
    const auto slot = static_cast<int>(event.index());
    if (slot < 0 || slot >= articles.size() || articles[slot].sell_flag()) {
        call.refusal = GameProto::GAME_COMMON_STATUS_FAILED;
        return;
    }
    const Row row = call.tables.Find("RandomShopDataTable", articles[slot].id());
    Pay(call, static_cast<unsigned>(row.Number("currency")), row.Number("basePrice"));
    articles[slot].set_sell_flag(true);
    *call.player.Camp().add_floating() = event.data();
}

void PlaceGifts(Call& call, const GameProto::Receive_vip_reward_event& event) {
    Board(call.player.Camp()).PutAll(event.add_object());
    if (event.has_add_floating()) *call.player.Camp().add_floating() = event.add_floating();
    call.player.Home().mutable_vip_data()->clear_reward_data();
}

/// Mails the gifts for VIP levels that the player has newly reached.
void MailGifts(Call& call) {
    auto& services = call.Saved<ServerSave::PlayerServices>();
    while (services.gifted_vip_level() < call.player.Profile().vip_level()) {
        services.set_gifted_vip_level(services.gifted_vip_level() + 1);
        const Row row = call.tables.Find("VIPDataTable", services.gifted_vip_level());
        Items gifts = row.Goods("eggsReward");
        std::ranges::copy(row.Goods("reward"), std::back_inserter(gifts));
        const std::string level = "VIP " + std::to_string(row.Id());
        SendMail(call, {level + " 礼包", level + " gift", "恭喜你升到了 " + level + "！请收下这份礼物。",
                        "You have reached " + level + "! Please take this gift.", gifts});
    }
}

void RegisterVip(Registry& on) {
    on.NewPlayer(StockFirstShop);
    on.Command(CmdProto::UpdateVipShop, KeepShop);
    on.Command(CmdProto::BuyVipShopItem, Buy);
    on.Command(CmdProto::GetVipReward, PlaceGifts);
    on.CatchUp(MailGifts);
}
const Feature vipPart("vip", RegisterVip);

}  // namespace
}  // namespace Server
