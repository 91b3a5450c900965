#include "config/rows/const_values.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/creatures/creatures.pb.h"
#include "server/frame/save.pb.h"

// Skins, their pieces, and the wheel that content/calendar/skin_wheel.json describes.

namespace Server {
namespace {

using namespace GameProto;

constexpr const char* kWheelCalendar = "skin_wheel";
constexpr unsigned kCoin = 22;
constexpr int kDrawsOfTen = 10, kLongestHistory = 30;

void ChangeSkin(Call& call, const Change_skin_event& event) {
    auto& worn = *call.player.Skins().mutable_equip_map();
    if (event.skin_id() == 0) {
        worn.erase(event.monster_type());
    } else if (event.skin_id() / 10 == event.monster_type() && Amount(call, event.skin_id()) > 0) {
        worn[event.monster_type()] = event.skin_id();
    } else {
        call.refusal = GAME_COMMON_STATUS_NOT_EXIST;
    }
}

void MergePieces(Call& call, const Merge_skin_event& event) {
    const Row piece = call.tables.Find("MonsterSkinPieceDataTable", event.piece_id());
    const std::vector<Row> skins = piece.Children("mergeSkinList");
    const Items price = {{event.piece_id(), piece.Number("mergeNeedCount")}};
    if (skins.size() != 1 || !CanPay(call, price) || Amount(call, skins[0].Id()) > 0) {
        call.refusal = GAME_COMMON_STATUS_NOT_EXIST;
        return;
    }
    Pay(call, price);
    Grant(call, skins[0].Id(), 1);
}

// --- the wheel

Row Rules(Call& call) {
    return call.tables.Find("LuckyRouletteLotteryTable", 1);
}
std::vector<Row> Slots(Call& call) {
    return Rules(call).Child("reward").Children("lotteryItemDatas");
}
Item PrizeOf(const Row& slot) {
    return {static_cast<unsigned>(slot.Number("itemId")), slot.Number("count")};
}

/// Returns true if the prize is a piece of a skin that the player already owns or has enough pieces for.
bool IsUseless(Call& call, const Item& prize) {
    const Row piece = call.tables.Find("MonsterSkinPieceDataTable", prize.id);
    if (!piece) return false;
    if (Amount(call, prize.id) >= piece.Number("mergeNeedCount")) return true;
    return std::ranges::any_of(piece.Children("mergeSkinList"),
                               [&](const Row& skin) { return Amount(call, skin.Id()) > 0; });
}

/// Returns the weight of each slot. The wheel never stops at a useless prize.
std::vector<int> Weights(Call& call) {
    std::vector<int> weights;
    for (const Row& slot : Slots(call)) weights.push_back(IsUseless(call, PrizeOf(slot)) ? 0 : slot.Number("rate"));
    return weights;
}

/// Returns the first prize that is not useless. The last one is always useful.
Item FirstUseful(Call& call, const Items& prizes) {
    const auto useful = std::ranges::find_if(prizes, [&](const Item& prize) { return !IsUseless(call, prize); });
    return useful == prizes.end() ? prizes.back() : *useful;
}

/// Returns the player's draws and the state of the progress bar, which continue in the wheel's next round.
Skin_piece_lottery_data& Progress(Call& call) {
    return *call.Saved<ServerSave::SkinWheel>().mutable_data();
}

/// Grants the welcome gifts once. The client shows them when the player first opens the wheel.
void GiveWelcome(Call& call, Login_response&) {
    auto& welcome = call.Saved<ServerSave::SkinWelcome>();
    if (welcome.is_given()) return;
    welcome.set_is_given(true);
    Grant(call, Plan(call, kWheelCalendar).Goods("welcome"));
}

/// Announces the current round of the wheel, or the next one. The client itself hides the wheel from players below the
/// required level.
void Announce(Call& call, Get_open_activity_response& reply) {
    if (call.world.Record().closed_periods().contains(kWheelCalendar)) return;
    const Period period = PeriodAhead(call.world, kWheelCalendar);
    Roulette_lottery_activity_config& schedule = *reply.add_list()->mutable_roulette_lottery();
    schedule.set_status(true);
    schedule.set_start_time(period.start);
    schedule.set_end_time(period.end);
}

Get_roulette_lottery_activity_data_response ShowWheel(Call& call) {
    Get_roulette_lottery_activity_data_response reply;
    const std::vector<int> weights = Weights(call);
    for (std::size_t place = 0; const Row& slot : Slots(call)) {
        ConfProto::LotteryOutputData& prize = *reply.mutable_config()->add_rewards();
        prize.set_id(PrizeOf(slot).id);
        prize.set_count(slot.Number("count"));
        prize.set_weight(weights[place++]);
    }
    *reply.mutable_lottery_data() = Progress(call);
    return reply;
}

Common_item Win(Call& call, const Item& prize, bool isRecorded) {
    Grant(call, prize.id, prize.count);
    const Common_item won = ToMessages({prize})[0];
    if (!isRecorded) return won;
    auto& history = *Progress(call).mutable_reward_records();
    if (history.size() == kLongestHistory) history.DeleteSubrange(0, 1);
    Skin_piece_lottery_record& line = *history.Add();
    *line.mutable_reward() = won;
    line.set_time(call.Now() * 1000);
    return won;
}

void Draw(Call& call, bool isSingle, Play_roulette_lottery_response& reply) {
    const Row rules = Rules(call), plan = Plan(call, kWheelCalendar);
    const std::vector<Row> slots = Slots(call);
    const int draws = isSingle ? 1 : kDrawsOfTen;
    // calculate the weights for each draw, because a prize may complete the pieces of a skin
    for (int i = 0; i < draws; ++i)
        *reply.add_rewards() = Win(call, PrizeOf(slots.at(call.world.Draw(Weights(call)))), true);

    Skin_piece_lottery_data& progress = Progress(call);
    const unsigned before = progress.draw_count(), every = plan.Number("hiddenEvery");
    progress.set_draw_count(before + draws);
    if (progress.draw_count() / every > before / every)
        *reply.mutable_hidden_reward() = Win(call, FirstUseful(call, plan.Goods("hidden")), true);

    progress.set_progress(progress.progress() + rules.Number(isSingle ? "oncePlayAddCount" : "lcPlayAddCount"));
    if (std::cmp_less(progress.progress(), rules.Number("allProgress"))) return;
    progress.set_progress(progress.progress() - rules.Number("allProgress"));
    *reply.mutable_extra_reward() = Win(call, FirstUseful(call, plan.Goods("fullBar")), false);
}

Play_roulette_lottery_response Play(Call& call, const Play_roulette_lottery_event& event) {
    const bool isSingle = event.type() == LOTTERY_NORMAL_TYPE;
    const std::int64_t needed = Rules(call).Number(isSingle ? "costLottery" : "lcLottery");
    const std::int64_t coins = std::min(needed, Amount(call, kCoin));
    const std::int64_t gems = (needed - coins) * call.tables.Constant(ConstValues::SkinPieceCoinDiamond);
    Play_roulette_lottery_response reply;
    if (!PeriodOf(call.world, kWheelCalendar).isOpen) {
        reply.set_status(GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN);
    } else if (gems != event.diamond() || !CanPay(call, {{kDiamond, gems}})) {
        reply.set_status(GAME_COMMON_STATUS_LESS_DIAMOND);
    } else {
        Pay(call, {{kCoin, coins}, {kDiamond, gems}});
        Draw(call, isSingle, reply);
    }
    return reply;
}

void RegisterSkins(Registry& on) {
    on.Command(CmdProto::ChangeSkin, ChangeSkin);
    on.Command(CmdProto::MergeSkin, MergePieces);
    on.Greeting(GiveWelcome);
    on.After(CmdProto::GetOpenActivity, Announce);
    on.Command(CmdProto::GetRouletteLotteryActivityData, ShowWheel);
    on.Command(CmdProto::PlayRouletteLottery, Play);
}
const Feature skinsPart("skins", RegisterSkins);

}  // namespace
}  // namespace Server
