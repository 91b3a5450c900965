/*
 * Turns event scores into levels, and levels into pass rewards and access to chapters; tickets pay
 * for lottery draws. Most commands pass through WhileGloryIsOn, which hands the rule the saved
 * data and sends back the status it returns. That one saved message holds the score, level,
 * chapter, claimed rewards and lottery luck, and DataOf prepares it on first use in a festival.
 * Claim and TakeUnclaimed share the last claimed level of the free and the paid track. A pass
 * bought during the festival opens the paid track for later claims, while one that arrives too
 * late is settled by mail.
 */
#include "config/agreed_values.h"
#include "server/feature.h"
#include "server/features/festival/glory.pb.h"
#include "server/features/festival/schedule.h"

// The glory festival: score and levels, the festival pass with rewards for each level, chapters, tickets and the
// lottery.

namespace Server {
namespace {

using namespace GameProto;
using Status = Large_festival_event_status;
using Data = Large_festival_event_data;

constexpr int kName = 31200005;  // text id
// kGloryScore and kTicket are ids under which amounts are granted, paid and counted. kFirstChapter
// is the base from which DataOf works out the month's first chapter, and kAdvancedPass is compared
// with the value of a purchase.
constexpr unsigned kGloryScore = 7, kTicket = 8, kFirstChapter = 10001, kAdvancedPass = 2,
                   kHighestLevel = AgreedValues::HighestPassLevel;

bool IsGloryOn(Call& call) {
    return IsFestivalOn(call, FESTIVAL_GLORY);
}

// Call this only while the festival is running, because it starts new data if there is none.
Data& DataOf(Call& call) {
    Data& data = *SavedForFestival<ServerSave::GloryFestival>(call).mutable_data();
    // Chapter 0 marks data that hasn't been started. Without this early return, each call would
    // throw the player back to the first chapter.
    if (data.current_level() != 0) return data;
    data.set_glory_activity_month(FestivalOf(call.world).month);
    // Month 3 gives 10001 + 300 = 10301, and EnterChapter then moves on from there one by one.
    data.set_current_level(kFirstChapter + 100 * data.glory_activity_month());
    return data;
}

/// Makes a command handler that calls `rule` while the festival is running, and refuses all requests otherwise.
template <class Event>
auto WhileGloryIsOn(Status (*rule)(Call&, Data&, const Event&)) {
    return [rule](Call& call, const Event& event) {
        Large_festival_event_common_response reply;
        // The conditional evaluates just one branch, so DataOf isn't called, and starts no data,
        // when the festival is off.
        reply.set_status(IsGloryOn(call) ? rule(call, DataOf(call), event) : LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
        return reply;
    };
}

// Checks that the offer exists, that the price named by the client equals the table's price, and
// that the player can pay. Diamonds are taken after all three checks, so callers may grant the
// goods on kSuccess and have nothing to undo otherwise.
Status PayOffer(Call& call, const Row& offer, unsigned named) {
    if (!offer) return LARGE_FESTIVAL_EVENT_STATUS_CONFIG_NOT_FOUND;
    if (std::cmp_not_equal(offer.Number("costGem"), named)) return LARGE_FESTIVAL_EVENT_STATUS_DIAMOND_NOT_MATCH;
    if (!CanPay(call, {{kDiamond, named}})) return LARGE_FESTIVAL_EVENT_STATUS_LESS_DIAMOND;
    Pay(call, kDiamond, named);
    return kSuccess;
}

// --- score, levels and the festival pass

Row PassRow(Call& call, const Data& data, unsigned level) {
    return call.tables.Find("PassportDataTable", data.glory_activity_month() * 100 + level);
}

// Levels beyond the highest are dropped. The score is not touched, so progress towards the next
// level survives.
void RaiseLevel(Data& data, unsigned levels) {
    data.set_level(std::min(data.level() + levels, kHighestLevel));
}

// Takes the new total and stores what is left after paying for levels. At level 4, with needExp
// 100 and then 150, a total of 270 leads to level 6 with a score of 20, provided that level 6
// needs more than 20.
void SetScore(Call& call, Data& data, std::int64_t score) {
    while (data.level() < kHighestLevel) {
        const Row row = PassRow(call, data, data.level());
        // A missing row ends the climb, and the rest stays as score. The same happens at the
        // highest level, where the loop no longer runs.
        if (!row || score < row.Number("needExp")) break;
        score -= row.Number("needExp");
        RaiseLevel(data, 1);
    }
    data.set_score(score);
}

Status AddEventScore(Call& call, Data& data, const Event_update_score_event& event) {
    const auto counts = call.tables.Find("EventTemplateTapEventDataTable", event.id()).Numbers("outputCount");
    // The second number is the score that the event is worth, so the list needs two entries before
    // it can be read.
    if (counts.size() < 2 || std::cmp_not_equal(counts[1], event.score()))
        return LARGE_FESTIVAL_EVENT_STATUS_SCORE_NOT_MATCH;
    // The sum is made in 64 bits, because two large unsigned values could wrap around. SetScore
    // expects the total, not the gain.
    SetScore(call, data, std::int64_t{data.score()} + event.score());
    return kSuccess;
}

Status BuyLevels(Call& call, Data& data, const Event_increase_level_event& event) {
    const Row offer = call.tables.Find("PassportLevelDataTable", event.id());
    const Status status = PayOffer(call, offer, event.diamond_count());
    // The row is read for its levels after PayOffer has confirmed that it exists.
    if (status == kSuccess) RaiseLevel(data, offer.Number("num"));
    return status;
}

/// Returns the rewards of the levels [first, last] on the paid or the free track.
Items RewardsOf(Call& call, const Data& data, bool isGlory, unsigned first, unsigned last) {
    Items rewards;
    // If `first` is greater than `last`, the result is empty. TakeUnclaimed relies on this: with
    // all 5 levels claimed it asks for 6 to 5.
    for (unsigned level = first; level <= last; ++level)
        std::ranges::copy(PassRow(call, data, level).Goods(isGlory ? "superReward" : "ordinaryReward"),
                          std::back_inserter(rewards));
    return rewards;
}

// Pays a range of levels on one track. With normal_index 3, the range must begin at 4; if it ends
// at 6 and the player has reached level 6, the levels 4, 5 and 6 are paid and the index becomes 6.
// Because ranges must join up, no level is skipped or paid twice.
Status Claim(Call& call, Data& data, const Event_get_reward_event& event) {
    const bool isGlory = event.has_glory_reward();
    const auto& range = isGlory ? event.glory_reward() : event.normal_reward();
    auto& claimed = *data.mutable_reward_record();
    if (isGlory && data.glory_type() != NORMAL_GLORY_MEDAL) return LARGE_FESTIVAL_EVENT_STATUS_HAS_NOT_GLORY;
    if (range.begin_index() != (isGlory ? claimed.glory_index() : claimed.normal_index()) + 1)
        return LARGE_FESTIVAL_EVENT_STATUS_REWARD_BEGIN_ERROR;
    // The upper bound also limits the loop in RewardsOf, which looks up a row for each level.
    if (range.end_index() < range.begin_index() || range.end_index() > data.level())
        return LARGE_FESTIVAL_EVENT_STATUS_REWARD_END_ERROR;
    Grant(call, RewardsOf(call, data, isGlory, range.begin_index(), range.end_index()));
    if (isGlory) claimed.set_glory_index(range.end_index());
    if (!isGlory) claimed.set_normal_index(range.end_index());
    return kSuccess;
}

/// Returns the unclaimed rewards of the levels that the player has reached, and marks them as claimed.
Items TakeUnclaimed(Call& call, ServerSave::GloryFestival& saved) {
    // Uses the record it is given instead of DataOf, so that it can settle a festival that is
    // over.
    Data& data = *saved.mutable_data();
    auto& claimed = *data.mutable_reward_record();
    Items rewards = RewardsOf(call, data, false, claimed.normal_index() + 1, data.level());
    claimed.set_normal_index(data.level());
    // Without the pass, glory_index stays where it is. If the pass arrives later, DeliverLatePass
    // can therefore still pay the paid track from that point, even though the free track is
    // already settled.
    if (data.glory_type() != NORMAL_GLORY_MEDAL) return rewards;
    std::ranges::copy(RewardsOf(call, data, true, claimed.glory_index() + 1, data.level()),
                      std::back_inserter(rewards));
    claimed.set_glory_index(data.level());
    return rewards;
}

/// Mails the rewards of a festival pass whose purchase arrived after the festival's end. Don't call `DataOf` here,
/// because it would begin the data of the next festival.
void DeliverLatePass(Call& call, unsigned levels) {
    auto& saved = call.Saved<ServerSave::GloryFestival>();
    // The medal and the levels must be set before TakeUnclaimed runs, since it reads both to
    // decide what is owed.
    saved.mutable_data()->set_glory_type(NORMAL_GLORY_MEDAL);
    // Even a buyer who has reached no level gets the first rewards, or the mail would be empty.
    RaiseLevel(*saved.mutable_data(), saved.data().level() == 0 ? std::max(levels, 1u) : levels);
    SendLateRewards(call, TakeUnclaimed(call, saved));
}

void DeliverPass(Call& call, Purchase& purchase) {
    const Row pass = call.tables.Find("PassportActivationDataTable", purchase.value);
    // Only the advanced pass brings levels. Any other pass just opens the paid track.
    const unsigned levels = purchase.value == kAdvancedPass ? pass.Number("getLevel") : 0;
    // Test the festival before the first DataOf below. While it is running, nothing is granted
    // here: the player collects the newly opened rewards through Claim.
    if (!IsGloryOn(call)) return DeliverLatePass(call, levels);
    DataOf(call).set_glory_type(NORMAL_GLORY_MEDAL);
    RaiseLevel(DataOf(call), levels);
}

// --- chapters

Status EnterChapter(Call& call, Data& data, const Event_enter_level_event& event) {
    const Row next = call.tables.Find("EventLevelDataTable", event.next_level());
    // Chapters can be entered only in order, such as 10302 after 10301, and the player's level
    // must have reached the chapter's eventLevel.
    if (!next || event.next_level() != data.current_level() + 1 ||
        std::cmp_less(data.level(), next.Number("eventLevel"))) {
        return LARGE_FESTIVAL_EVENT_STATUS_ENTER_LEVEL_ERROR;
    }
    data.set_current_level(event.next_level());
    // Finished tasks and purchases are counted per chapter. If they were kept, RecordTask would
    // ignore a task id that it had already seen in the chapter before.
    data.clear_task_record();
    data.clear_bought_list();
    return kSuccess;
}

/// Records a finished task. Always answers with success, because the client closes the connection after almost any
/// other status.
void RecordTask(Call& call, const Event_complete_task_event& event) {
    if (!IsGloryOn(call)) return;
    Data& data = DataOf(call);
    // A task that is reported again is left out, so the list holds each id once.
    if (std::ranges::count(data.task_record(), event.task_id()) == 0) data.add_task_record(event.task_id());
}

/// Takes the price of a special bubble's content. Always answers with success, because the client closes the connection
/// after almost any other status.
void BuyBubble(Call& call, const Event_buy_special_offer_product_event& event) {
    Pay(call, kDiamond, event.diamond_count());
}

// Runs after the shop's own handler and reads its reply, so that a refused purchase isn't counted.
void RecordPurchase(Call& call, const Event_buy_shop_product_event& event,
                    Large_festival_event_common_response& reply) {
    if (reply.status() != kSuccess || !IsGloryOn(call)) return;
    auto& bought = *DataOf(call).mutable_bought_list();
    const auto known = std::ranges::find(bought, event.id(), &Common_item::id);
    Common_item& entry = known != bought.end() ? *known : *bought.Add();
    entry.set_id(event.id());
    // A newly added entry starts with the count 0, so the first purchase makes it 1.
    entry.set_count(entry.count() + 1);
}

// --- tickets and the lottery

Status BuyTickets(Call& call, Data&, const Event_buy_ticket_event& event) {
    const Row offer = call.tables.Find("LotteryPriceDataTable", event.id());
    const Status status = PayOffer(call, offer, event.diamond_count());
    if (status == kSuccess) Grant(call, kTicket, offer.Number("num"));
    return status;
}

Status FindTickets(Call& call, Data& data, const Event_get_daily_ticket_event& event) {
    auto& today = *data.mutable_glory_medal_limit();
    // The count belongs to the day of the stored time. The first request on another day moves the
    // time and starts again from 0, and this reset stays even if the request is then refused.
    if (StartOfDay(static_cast<std::int64_t>(today.first_update_time())) != StartOfDay(call.Now())) {
        today.set_first_update_time(call.Now());
        today.set_get_count(0);
    }
    // Summing in 64 bits keeps a huge count from wrapping to a small number that would pass the
    // limit. With a limit of 10 and 8 already found, 2 more are accepted and 3 are refused as a
    // whole.
    const std::int64_t found = std::int64_t{today.get_count()} + event.count();
    if (found > call.tables.Find("NonObjectDataTable", kTicket).Number("maxDailyFreeOutput"))
        return LARGE_FESTIVAL_EVENT_STATUS_DIALY_TICKET_LIMIT;
    today.set_get_count(found);
    Grant(call, kTicket, event.count());
    return kSuccess;
}

/// Returns the skin of this grade, "SS" or "S", that can be won this month.
unsigned SkinOf(Call& call, const std::string& grade) {
    const auto skins = call.tables.Find("LotterySkinDataTable", 1).Numbers("skinOutput" + grade);
    // The month walks through the list in a circle: with 3 skins, month 7 picks index 1. The
    // result 0 stands for no skin, and DrawPrize skips that grade.
    return skins.empty() ? 0 : skins[FestivalOf(call.world).month % skins.size()];
}

void Announce(Call& call, unsigned skin) {
    Full_server_notification_data banner;
    banner.set_nickname(call.player.Profile().name());
    banner.mutable_glory_lottery()->set_skin_id(skin);
    call.world.PushToAll(CmdProto::MessageCmdFullServerNotification, banner);
}

// Tries the skins first, the SS grade before the S grade, and falls back to the weighted pool. A
// skin is granted here at once, but a prize from the pool is only returned, and DrawForTicket has
// to grant it.
Event_item_data DrawPrize(Call& call, const Row& lottery) {
    Event_item_data prize;
    for (const std::string grade : {"SS", "S"}) {
        const unsigned skin = SkinOf(call, grade);
        const int ofThousand = call.tables.Find("LotterySkinDataTable", 1).Number("outputWeight" + grade);
        // A weight of 5 wins on the rolls 1 to 5 of 1000. A skin that the player already owns is
        // passed over, and since a win is granted at once, this also holds for the later draws of
        // the same ten.
        if (skin == 0 || Amount(call, skin) > 0 || call.world.Random(1, 1000) > ofThousand) continue;
        Grant(call, skin, 1);
        Announce(call, skin);
        prize.set_id(skin);
        prize.set_count(1);
        prize.set_rarity(call.tables.Find("MonsterSkinDataTable", skin).Number("lotteryShow"));
        return prize;
    }
    const std::vector<Row> pool = lottery.Child("showOutput").Children("lotteryItemDatas");
    std::vector<int> weights;
    // The weights keep the order of the pool, because the drawn index is used to look up the entry
    // there.
    for (const Row& entry : pool) weights.push_back(entry.Number("rate"));
    const Row& drawn = pool.at(call.world.Draw(weights));
    prize.set_id(drawn.Number("itemId"));
    prize.set_count(drawn.Number("count"));
    prize.set_rarity(call.tables.Find("MapObjectDataTable", prize.id()).Number("rarity"));
    return prize;
}

// `stages` is a flat list of triples: needed count, item id, item count. One call pays at most one
// stage, and after the last one the round starts over with the surplus. With {10, 501, 1, 30, 502,
// 1}, stage index 1 and a count of 28, a luck of 5 makes 33: item 502 is granted, the index
// returns to 0 and the count to 3.
void AddLuck(Call& call, Data& data, const std::vector<int>& stages, unsigned luck) {
    data.set_play_lottery_count(data.play_lottery_count() + luck);
    const std::size_t at = 3 * data.lottery_stage_reward_index();
    if (at + 2 >= stages.size() || std::cmp_less(data.play_lottery_count(), stages[at])) return;
    // The stage is the last if no complete triple follows it. The next triple would end at index
    // at + 5.
    const bool isLast = at + 5 >= stages.size();
    data.set_lottery_stage_reward_index(isLast ? 0 : data.lottery_stage_reward_index() + 1);
    if (isLast) data.set_play_lottery_count(data.play_lottery_count() - stages[at]);
    const Items reward = {{static_cast<unsigned>(stages[at + 1]), stages[at + 2]}};
    Grant(call, reward);
    call.Push(CmdProto::FestivalNotifyLotteryStageReward, ToMessages(reward)[0]);
}

// Checks the festival itself instead of using WhileGloryIsOn, whose reply type has no list of
// prizes.
Event_use_ticket_play_lottery_response DrawForTicket(Call& call, const Event_use_ticket_play_lottery_event& event) {
    if (!IsGloryOn(call)) return Refusal(LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
    Data& data = DataOf(call);
    const Row lottery = call.tables.Find("LotteryDataTable", data.glory_activity_month());
    const bool isSingle = event.type() == LOTTERY_NORMAL_TYPE;
    // A single draw and a bundle of ten have separate prices in the row, so the bundle need not
    // cost ten times as much.
    const Items price = {{kTicket, lottery.Number(isSingle ? "costLottery" : "lcLottery")}};
    if (!CanPay(call, price)) return Refusal(LARGE_FESTIVAL_EVENT_STATUS_LESS_TICKET);
    Pay(call, price);
    Event_use_ticket_play_lottery_response reply;
    reply.set_status(kSuccess);
    Items objects;
    for (int left = isSingle ? 1 : 10; left > 0; --left) {
        const Event_item_data& prize = *reply.add_list() = DrawPrize(call, lottery);
        // DrawPrize has already granted a skin, so adding it here would grant it twice.
        if (!call.tables.Find("MonsterSkinDataTable", prize.id())) objects.push_back({prize.id(), prize.count()});
    }
    Grant(call, objects);
    // Luck is added once for the whole request, with a separate amount for the bundle, and not
    // once for each draw.
    AddLuck(call, data, lottery.Numbers("stageOutput"),
            lottery.Number(isSingle ? "oncePlayAddCount" : "lcPlayAddCount"));
    return reply;
}

void AddGlory(Call& call, Response_large_festival_event_data& reply) {
    if (!IsGloryOn(call)) return;
    Data& data = *reply.mutable_data();
    // Merging keeps the fields that are already in the reply and adds the saved ones to them.
    data.MergeFrom(DataOf(call));
    // Set after the merge, so that the amount the player really holds replaces a count that is
    // still in the saved data.
    data.set_lottery_ticket_count(static_cast<unsigned>(Amount(call, kTicket)));
    data.mutable_glory()->mutable_ss_skin()->set_id(SkinOf(call, "SS"));
    data.mutable_glory()->mutable_s_skin()->set_id(SkinOf(call, "S"));
}

// Empties the saved count as it returns it, so a second call gives 0 and the tickets can't be
// moved out twice.
unsigned TakeTickets(ServerSave::GloryFestival& saved) {
    const unsigned tickets = saved.data().lottery_ticket_count();
    if (tickets > 0) saved.mutable_data()->clear_lottery_ticket_count();
    return tickets;
}

void RegisterGlory(Registry& on) {
    on.CatchUp([](Call& call) { MailUnclaimedOfFestival<ServerSave::GloryFestival>(call, kName, TakeUnclaimed); });
    on.After(CmdProto::FestivalGetEventData, AddGlory);
    on.Command(CmdProto::FestivalUpdateScore, WhileGloryIsOn(AddEventScore));
    on.Command(CmdProto::FestivalIncreaseLevel, WhileGloryIsOn(BuyLevels));
    on.Command(CmdProto::FestivalGetReward, WhileGloryIsOn(Claim));
    on.Command(CmdProto::FestivalEnterLevel, WhileGloryIsOn(EnterChapter));
    on.Command(CmdProto::FestivalBuyTicket, WhileGloryIsOn(BuyTickets));
    on.Command(CmdProto::FestivalGetDailyTicket, WhileGloryIsOn(FindTickets));
    // The next three handlers test the festival themselves or have no refusal to send, so they are
    // registered without WhileGloryIsOn.
    on.Command(CmdProto::FestivalPlayLottery, DrawForTicket);
    on.Command(CmdProto::FestivalCompleteTask, RecordTask);
    on.Command(CmdProto::FestivalBuySpecialOffer, BuyBubble);
    on.After(CmdProto::FestivalBuyShopItem, RecordPurchase);
    on.Delivery(RechargeProto::RECHARGE_TYPE_FESTIVAL, DeliverPass);

    on.EachStart([](Call& call) { MoveOutOfFestivals<ServerSave::GloryFestival>(call, kTicket, TakeTickets); });

    // Outside the festival, the score is 0 and cannot be granted.
    on.Currency(
        kGloryScore, [](Call& call) { return IsGloryOn(call) ? DataOf(call).score() : 0; },
        [](Call& call, std::int64_t score) {
            // Setting the score may raise levels, after which the getter above returns just the
            // remainder and not the value that was set.
            if (IsGloryOn(call)) SetScore(call, DataOf(call), score);
        });
}
const Feature gloryPart("glory festival", RegisterGlory);

}  // namespace
}  // namespace Server
