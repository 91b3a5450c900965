#include "config/rows/const_values.h"
#include "server/features/island/island.h"
#include "server/features/island/island.pb.h"

// Goods for real money on the island: the pass, areas, an extra fox, and limited offers.

using namespace GameProto;

namespace Server {
namespace {

constexpr unsigned kPass = 501;

void DeliverProduct(Call& call, Purchase& purchase) {
    Island island(call);
    bool opensArea = false;
    for (const Row& area : call.tables.Rows("GreenHillMapUnlockDataTable")) {
        if (std::cmp_not_equal(area.Number("purchaseID"), purchase.value)) continue;
        island.OpenArea(area.Id());
        opensArea = true;
    }
    if (opensArea) {
        Grant(call, kVipPoints, call.tables.Find("PurchaseDataTable", purchase.value).Number("vipExp"));
    } else {
        island.ExtendExtraFox(call.tables.Constant(ConstValues::DavidivBuyWorkerDuration), call.world.NowMs());
    }
    if (purchase.value == kPass) island.data.mutable_glory_data()->set_active(true);

    Davidiv_recharge_notify_data notice;
    notice.set_recharge_code(purchase.value);
    call.Push(CmdProto::NotifyPurchase, notice);
    // The push above already makes the client grant the goods. So choose a type for which the client grants nothing
    // when `Deliver` sends its own push, `PurchaseNotify`.
    purchase.noticeType = RechargeProto::RECHARGE_TYPE_DAVIDIV_AP_STONE;
}

// --- offers

std::vector<Row> Offers(Call& call) {
    return Plan(call, "island_offers").Children("offers");
}

/// Returns when the offer ends for this player, and how often the player has bought it; null if the offer has not
/// begun.
ServerSave::IslandOffer* ProgressOf(Call& call, unsigned id) {
    auto& begun = *call.Saved<ServerSave::PlayerIsland>().mutable_offers();
    return begun.contains(id) ? &begun[id] : nullptr;
}

bool HasIslanderOfLevel(Call& call, unsigned id) {
    return std::ranges::any_of(call.Saved<ServerSave::PlayerIsland>().data().role_data().list(),
                               [id](const Role_item& role) { return role.id() / 100 == id / 100 && role.id() >= id; });
}

Activity_base_data RecordOf(Call& call, const Row& offer, const ServerSave::IslandOffer& progress) {
    Activity_base_data record = ListedActivity(call, offer, offer.Id(), progress.end());
    record.set_activity_type(ACTIVITY_DAVIDIV);
    record.set_count(progress.bought());
    return record;
}

void ListOffers(Call& call, Get_all_activity_data_response& reply) {
    for (const Row& offer : Offers(call)) {
        if (!HasIslanderOfLevel(call, offer.Number("islander"))) continue;
        ServerSave::IslandOffer& progress = (*call.Saved<ServerSave::PlayerIsland>().mutable_offers())[offer.Id()];
        if (progress.end() == 0) progress.set_end(call.Now() + offer.Number("hours") * kHour);
        if (call.Now() < progress.end()) *reply.add_data() = RecordOf(call, offer, progress);
    }
}

void GetOffer(Call& call, const Get_single_activity_data_event& event, Get_single_activity_data_response& reply) {
    for (const Row& offer : Offers(call)) {
        const auto* progress = offer.Id() == event.only_id() ? ProgressOf(call, offer.Id()) : nullptr;
        if (progress) *reply.mutable_data() = RecordOf(call, offer, *progress);
    }
}

void DeliverOffer(Call& call, Purchase& purchase) {
    for (const Row& offer : Offers(call)) {
        auto* progress = offer.Id() == purchase.value ? ProgressOf(call, offer.Id()) : nullptr;
        if (!progress) continue;
        progress->set_bought(progress->bought() + 1);
        Grant(call, offer.Goods("reward"));
        Grant(call, kVipPoints, offer.Number("vipExp"));
        // The client would grant nothing for `RECHARGE_TYPE_DAVIDIV_AP_STONE`, so send this type instead.
        purchase.noticeType = RechargeProto::RECHARGE_TYPE_DAVIDIV;
    }
}

void RegisterPaidGoods(Registry& on) {
    on.Delivery(RechargeProto::RECHARGE_TYPE_DAVIDIV, DeliverProduct);
    on.Delivery(RechargeProto::RECHARGE_TYPE_DAVIDIV_AP_STONE, DeliverOffer);
    on.After(CmdProto::ActivityCmdGetActivityInfo, ListOffers);
    on.After(CmdProto::ActivityCmdGetSingleActivity, GetOffer);
}
const Feature paidGoodsPart("island paid goods", RegisterPaidGoods);

}  // namespace
}  // namespace Server
