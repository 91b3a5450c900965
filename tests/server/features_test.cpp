/*
 * Plays short stories against the server: a test prepares the player's saved data, sends the
 * commands that a client would send, moves the clock and compares replies, mails and saved data
 * with what the rules demand. Much of it concerns dates that are set ahead or back and corrected
 * later, which must neither lose progress nor pay a reward twice. The server reacts to a new date
 * when a command or a catch-up reaches it, so the clock is moved first and the world is asked
 * afterwards. Mails pile up unless a test clears them, so some expectations count all that have
 * come so far.
 */
#include <set>

#include "server/features/festival/glory.pb.h"
#include "server/features/festival/happiness.pb.h"
#include "server/features/festival/schedule.h"
#include "server/features/hit_brick/hit_brick.pb.h"
#include "server/features/island/island.h"
#include "server/features/league/league.pb.h"
#include "server/features/plunder/plunder.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"
#include "small_world.h"

// Tests rules of the server's features, without a client.

using namespace Server;

namespace {

// Adds short ways to run a control, to send a command and parse its reply, and to read the gifts
// in the mailbox. They look up the world and the player at each call, so they also work after a
// test has restarted or replaced the world.
class Features : public SmallWorld {
protected:
    static constexpr const char* kUnclaimed = "Your unclaimed rewards";

    // Runs one of the world's controls by its name, with the rest of its line in `words`. The
    // lookup with at() turns a misspelt name into a failure instead of a test that silently
    // prepares nothing.
    void Control(const char* name, const char* words) {
        Call call{*world, Me()};
        Words rest(words);
        world->Features().controls.at(name).obey(call, rest);
    }
    // Sends a command and parses the answer as a Reply. Without an event it sends an empty Reply:
    // a message without any field set is serialized to no bytes, whatever its type, so it can
    // stand for the empty event of a command that needs no arguments.
    template <class Reply>
    Reply Ask(int cmd, const google::protobuf::Message& event = Reply()) {
        Reply reply;
        reply.ParseFromString(Send(cmd, event));
        return reply;
    }
    // The question is itself a command, so it also gives the server the occasion to close a day
    // that has ended.
    unsigned WinsToday() {
        return Ask<GameProto::Get_plunder_stage_data_response>(CmdProto::ActivityCmdGetPlunderStageData).win_count();
    }
    /// Returns the gifts in the player's mails with this title.
    std::vector<std::pair<unsigned, unsigned>> MailedAs(const std::string& title) {
        std::vector<std::pair<unsigned, unsigned>> gifts;
        // Fetches the mails as a client does instead of reading them from the saved data, so that
        // rewards which fall due by now can still arrive first. The list is copied because the
        // reply is a temporary.
        const auto mails = Ask<GameProto::Get_mail_list_response>(CmdProto::MessageCmdGetMailList).list();
        for (const auto& mail : mails.list()) {
            if (mail.title_en() != title) continue;
            for (const auto& gift : mail.reward_list()) gifts.emplace_back(gift.id(), gift.count());
        }
        return gifts;
    }
};

TEST_F(Features, AShieldLastsUntilARaidBegins) {
    auto& defence = *Me().Home().mutable_plunder_data();
    defence.set_shield_break_time(kNoon + kDay);
    EXPECT_EQ(Raid(GameProto::PLUNDER_OPERATE_MATCH).state(), GameProto::PLUNDER_WAR_STATE_SUCCESS);
    EXPECT_GT(defence.shield_break_time(), 0u) << "the player may leave the search";
    // The search above leaves the shield alone, and only this check, which begins the raid, ends
    // it. `defence` refers to the saved data and therefore shows both states.
    Raid(GameProto::PLUNDER_OPERATE_GET_CHECK);
    EXPECT_EQ(defence.shield_break_time(), 0u);
}

TEST_F(Features, AWrongDateLosesNoPaidProgress) {
    Control("festival", "1");
    Me().Essential().set_level(10);
    Call call{*world, Me()};
    constexpr unsigned kAdvancedPass = 2, kPaidStep = 3;
    Deliver(call, {.type = RechargeProto::RECHARGE_TYPE_FESTIVAL, .value = kAdvancedPass});
    Deliver(call, {.type = RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, .value = kPaidStep});
    // Reads the level of the festival pass and the number of claimed steps of the chain, both
    // through commands. That works before and after the restart.
    const auto paid = [&] {
        GameProto::Response_large_festival_event_data festival;
        festival.ParseFromString(Send(CmdProto::FestivalGetEventData, GameProto::Game_common_response()));
        GameProto::Get_chain_gift_activity_data_response chain;
        chain.ParseFromString(Send(CmdProto::GetChainGiftActivityData, GameProto::Game_common_response()));
        return std::pair(festival.data().level(), chain.data().data().size());
    };
    const auto before = paid();
    EXPECT_EQ(before, std::pair(10u, std::size_t{1}));
    ClockControl::Jump(4 * kWeek);
    // Four weeks ahead other rounds are running, so nothing is shown of either purchase. Back at
    // the right date the ten levels must return. The chain then counts three steps instead of one,
    // because the end under the wrong date has already mailed the two free ones.
    EXPECT_EQ(paid(), std::pair(0u, std::size_t{0}));
    Restart();
    ClockControl::SetDate(kNoon * 1000);
    EXPECT_EQ(paid(), std::pair(10u, std::size_t{3})) << "the two free steps behind the paid one came by mail";
}

TEST_F(Features, AWrongDateKeepsTheProgressOfAGardensFirstBrickGame) {
    constexpr unsigned kCleared = 3;
    Call call{*world, Me()};
    // Looks up the data of the round that is current at the time of the call, so the same
    // expression refers to another round after the clock has moved. Keeping the reference over a
    // jump would miss this.
    const auto progress = [&]() -> ServerSave::HitBrick& {
        return SavedForRound<ServerSave::HitBrick>(call, PeriodOf(*world, "hit_brick").round);
    };
    progress().set_cleared(kCleared);
    ClockControl::Jump(4 * kWeek);
    EXPECT_EQ(progress().cleared(), 0u);
    ClockControl::SetDate(kNoon * 1000);
    EXPECT_EQ(progress().cleared(), kCleared);
}

TEST_F(Features, TheSkinWheelContinuesInItsNextRound) {
    constexpr unsigned kCoin = 22, kDraws = 10;
    Call call{*world, Me()};
    Grant(call, kCoin, kDraws);
    GameProto::Play_roulette_lottery_event event;
    event.set_type(GameProto::LOTTERY_SENIOR_TYPE);
    Send(CmdProto::PlayRouletteLottery, event);
    const auto wheel = [this] {
        return Ask<GameProto::Get_roulette_lottery_activity_data_response>(CmdProto::GetRouletteLotteryActivityData)
            .lottery_data();
    };
    const auto before = wheel();
    EXPECT_EQ(before.draw_count(), kDraws);
    ClockControl::Jump(2 * kWeek);
    // The whole reply is compared as bytes, so not only the count of draws but everything else the
    // wheel shows must be unchanged two weeks later.
    EXPECT_EQ(wheel().SerializeAsString(), before.SerializeAsString());
}

TEST_F(Features, TicketsAndCoinsForDrawsAreKeptForTheNextFestival) {
    using ServerSave::GloryFestival, ServerSave::HappinessFestival;
    const struct {
        const char* kind;
        unsigned currency;
        void (*saveAsOldVersion)(Call& call, int round, unsigned count);
    } festivals[] = {{"1", 8,
                      [](Call& call, int round, unsigned count) {
                          SavedForRound<GloryFestival>(call, round).mutable_data()->set_lottery_ticket_count(count);
                      }},
                     {"5", 21, [](Call& call, int round, unsigned count) {
                          SavedForRound<HappinessFestival>(call, round).set_coins(count);
                      }}};
    Me().Essential().set_level(10);
    const auto held = [this] {
        return Ask<GameProto::Response_large_festival_event_data>(CmdProto::FestivalGetEventData)
            .data()
            .lottery_ticket_count();
    };
    for (const auto& [kind, currency, saveAsOldVersion] : festivals) {
        SCOPED_TRACE("festival " + std::string(kind));
        Control("festival", kind);
        // Old saves keep them with the data of the latest festival, of the one before and, after a wrong date, of a
        // later one.
        Call call{*world, Me()};
        // The three rounds hold 5, 1 and 4, which makes the 10 that the player must have after the
        // update.
        for (const auto& [round, count] : {std::pair(1, 5), {3, 1}, {2, 4}}) saveAsOldVersion(call, round, count);
        // The second start must find 10 again: if the old fields were added once more, it would be
        // 20.
        for (const char* start : {"first", "second"}) {
            Restart();
            EXPECT_EQ(held(), 10u) << start;
        }
        ClockControl::Jump(2 * kWeek);
        Call later{*world, Me()};
        // The currency is granted while a different festival runs, which must not show it. Two
        // weeks later the first kind is back with the 10 from before and these 3, so 13.
        Grant(later, currency, 3);
        EXPECT_EQ(held(), 0u) << "another festival";
        ClockControl::Jump(2 * kWeek);
        EXPECT_EQ(held(), 13u);
    }
}

TEST_F(Features, WaitsBegunUnderAWrongDateAreShortened) {
    // Each wait below is set about four weeks ahead, as if begun while the date was that far
    // ahead. Buildings and shop offers store milliseconds, the others seconds, hence the different
    // factors.
    constexpr std::int64_t kMonthAhead = kNoon + 4 * kWeek;
    Call call{*world, Me()};
    constexpr unsigned kHouse = 30101;
    auto& home = *Me().Camp().mutable_grid(0)->mutable_entity();
    home.set_id(kHouse);
    home.mutable_building_data()->set_timestamp(kMonthAhead * 1000);
    Me().Home().mutable_vip_data()->mutable_shop_data()->set_refresh_time(kMonthAhead);
    auto& offers = *Me().Game().mutable_shop_data()->add_list_data();
    offers.set_type(GameProto::TIMED_SHOP);
    offers.add_shop_item()->set_limit_time(kMonthAhead * 1000);
    Me().Bag().mutable_alliance_shop()->set_next_refresh_time(kMonthAhead + kWeek);
    auto& weather = *Me().Game().mutable_weather_data();
    weather.set_duration_time(300);
    weather.set_end_time(kMonthAhead);
    JoinLeague(*world, Me(), *Leagues(*world).front());
    // A membership that begins in the future would keep the alliance's tasks closed until then.
    // After the login only one second of this is left.
    MemberOf(*Leagues(*world).front(), Me().Id())->set_join_time(kMonthAhead);
    GameProto::Alliance_task_event tasks;
    tasks.set_type(GameProto::ACT_TASK_TYPE_GET_DATA);

    GameProto::Login_data game;
    game.ParseFromString(Send(CmdProto::GetGameInfo, game));
    // The clock stands at kNoon throughout, so subtracting it gives the remaining seconds. Each
    // wait must be cut to its full length, as though it had begun now: 300 seconds for the
    // weather, four hours for the VIP shop.
    const auto fromNow = [](auto seconds) { return static_cast<std::int64_t>(seconds) - kNoon; };
    EXPECT_EQ(fromNow(game.game_data().camp_data().grid(0).entity().building_data().timestamp() / 1000),
              call.tables.Find("BuildingAttributesDataTable", kHouse).Number("time"));
    EXPECT_EQ(fromNow(game.vip_data().shop_data().refresh_time()), 4 * kHour);
    EXPECT_EQ(fromNow(offers.shop_item(0).limit_time() / 1000), 12 * kHour);
    EXPECT_EQ(fromNow(Me().Bag().alliance_shop().next_refresh_time()), kWeek);
    EXPECT_EQ(fromNow(game.game_data().weather_data().end_time()), 300);
    EXPECT_EQ(fromNow(Ask<GameProto::Alliance_task_response>(CmdProto::AllianceCmdActTask, tasks).end_time()), 1)
        << "the player can take part in the alliance's tasks";
}

TEST_F(Features, AWrongDateEndsASeasonOnlyOnce) {
    // Days count from kNoon, and letters are all that have come so far. From day 8 to day 50 six
    // seasons end, taking 1000 trophies to 900, 825, 769, 727, 696 and 672, but only one letter
    // comes because the player fought in only one of them. Back on day 9 the 1000 return. On day
    // 14 the first of these seasons really ends: 900, without a second letter.
    const struct {
        int day;
        bool fights;
        unsigned trophies;
        int letters;
        const char* reason;
    } steps[] = {{8, true, 1000, 0, "the second season goes on"},    {50, true, 672, 1, "the date is wrong by weeks"},
                 {9, false, 1000, 1, "the date is set right"},       {14, true, 900, 1, "the season ends"},
                 {13, false, 1000, 1, "the date is set back"},       {15, false, 900, 1, "the date is set right"},
                 {21, false, 825, 2, "the next season ends"},        {28, false, 769, 2, "the player has not fought"},
                 {400, false, 603, 2, "the date is wrong"},          {410, false, 603, 2, "for more than a week"},
                 {35, false, 727, 2, "a season has ended meanwhile"}};
    Me().Essential().set_trophy(1000);
    // The reference outlives the temporary Call because it points into the player's saved data.
    // Only the two fields that are set here describe the state from which the seasons are counted.
    auto& oldSave = Call{*world, Me()}.Saved<ServerSave::Plunder>();
    oldSave.set_season(1);
    oldSave.set_has_fought(true);
    for (const auto& [day, fights, trophies, letters, reason] : steps) {
        ClockControl::SetDate((kNoon + day * kDay) * 1000);
        EXPECT_EQ(Raid(GameProto::PLUNDER_OPERATE_GET_TROPHY).trophy(), trophies) << reason;
        EXPECT_EQ(std::ranges::count(Me().Mail().common_list().list(), "Arena season reward",
                                     &GameProto::Mail_data::title_en),
                  letters)
            << reason;
        if (!fights) continue;
        Raid(GameProto::PLUNDER_OPERATE_MATCH);  // the last fight has no result, and must not hold up the season
        // Marks the season as fought, so that its end brings a letter. This comes after the
        // expectations, since it must count for the season of this step and not for the one
        // before.
        Call{*world, Me()}.Saved<ServerSave::Plunder>().set_has_fought(true);
    }
}

TEST_F(Features, AGardenBegunUnderAWrongDateHasActivitiesAndCheckIns) {
    Me().Essential().set_level(6);
    constexpr int kDays = 28, kLongestWait = 1, kSpecialDays = 7;
    for (const int daysAhead : {1, 30, 365}) {
        SCOPED_TRACE(daysAhead);
        std::set<int> festivals, daysWithArena, checkIns;
        for (int day = 0; day < kDays; ++day) {
            // Day 0 lies `daysAhead` days before the date on which the garden was begun. With 30,
            // the first days all come before the garden's own beginning, and only the last ones
            // would be reached if the server waited for it.
            ClockControl::SetDate((kNoon + (day - daysAhead) * kDay) * 1000);
            if (PeriodOf(*world, "arena").isOpen) daysWithArena.insert(day);
            festivals.insert(FestivalOf(*world).kind);
            const auto calendar = Ask<GameProto::Response_get_check_activity>(CmdProto::ActivityCmdGetSigInData);
            const std::int64_t left = static_cast<std::int64_t>(calendar.daily_check().timestamp()) - world->Now();
            GameProto::Receive_check_reward_event claim;
            claim.set_type(GameProto::CHECK_REWARD_TYPE_DAILY_CHECK);
            // Computes today's index from the time that is left: with half a day left it is the
            // last one, and with two and a half days left it is two less. A claim that the server
            // accepts returns exactly one index.
            claim.add_id_list(calendar.daily_check().reward_list_size() - 1 - left / kDay);
            const auto claimed = Ask<GameProto::Response_check_reward>(CmdProto::ActivityCmdActSigInData, claim);
            if (claimed.index_size() == 1) checkIns.insert(day);
        }
        EXPECT_EQ(festivals.size(), 4u);
        // Of the 28 days the arena may be closed on one. Check-ins may also be missing on the
        // seven special days, so at least 20 must succeed.
        EXPECT_GE(daysWithArena.size(), kDays - kLongestWait);
        EXPECT_GE(checkIns.size(), kDays - kLongestWait - kSpecialDays);
    }
}

TEST_F(Features, AMonthCardGivesThirtyGiftsWhateverTheDate) {
    // The gifts are all that have come so far. From day 3 to day 10 seven more arrive, 4 + 7 = 11.
    // Back on day 3 none is added, but day 4 brings the twelfth at once, so the player does not
    // have to wait until day 10 is over. The jump to day 100 stops at 30, although more days have
    // passed.
    const struct {
        int day, gifts;
        const char* reason;
    } steps[] = {{40, 1, "bought while the date is wrong"},
                 {0, 1, "the date is set right"},
                 {1, 2, "the next day"},
                 {2, 3, "the date is ahead by some hours"},
                 {1, 3, "the date is set right"},
                 {2, 3, "this day's gift has come already"},
                 {3, 4, "the next day"},
                 {10, 11, "the date is wrong by a week"},
                 {3, 11, "the date is set right"},
                 {4, 12, "the next day"},
                 {100, 30, "all gifts"}};
    ClockControl::SetDate((kNoon + 40 * kDay) * 1000);
    Control("buy", Format("{0} 201", int{RechargeProto::RECHARGE_TYPE_NORMAL}).c_str());
    for (const auto& [day, gifts, reason] : steps) {
        ClockControl::SetDate((kNoon + day * kDay) * 1000);
        CatchUp(*world, Me());
        EXPECT_EQ(std::ranges::count(Me().Mail().common_list().list(), GameProto::MAIL_TYPE_MONTHLY_CARD,
                                     &GameProto::Mail_data::type),
                  gifts)
            << reason;
    }
}

TEST_F(Features, EachSearchFindsAnotherRivalEvenAfterAFight) {
    unsigned last = 0;
    for (int search = 0; search < 30; ++search) {
        const unsigned found = Raid(GameProto::PLUNDER_OPERATE_MATCH).dest_user_id();
        EXPECT_NE(found, last);
        last = found;
        GameProto::Report_plunder_result_event result;
        result.set_user_id(found);
        // Every second rival is also fought, so that the test covers searches after a fight as
        // well as those after a mere look.
        if (search % 2 == 0) Send(CmdProto::PlunderCmdReportPlunderResult, result);
    }
}

TEST_F(Features, OlderBallsCanBeOpenedWhilePaidGoodsAreOnTheirWay) {
    constexpr unsigned kNew = 4;
    auto& balls = *Me().Camp().mutable_floating();
    balls.Clear();
    for (const unsigned id : {1, 2, 3}) balls.Add()->set_id(id);
    // The purchase puts its ball at the end of the list, where it gets a recognizable id for the
    // comparisons below.
    const auto buy = [&](unsigned id) {
        Control("buy", Format("{0} 7", int{RechargeProto::RECHARGE_TYPE_NORMAL}).c_str());
        balls.rbegin()->set_id(id);
    };
    // Sends the number of balls that the client knows along with the index of the one to open, and
    // returns the ids that remain on the server. The server has to decide from this number whether
    // the index means the same ball on both sides. Paid balls at the end that the client has not
    // received yet may explain a difference.
    const auto open = [&](unsigned known, unsigned index) {
        GameProto::Update_floating_event event;
        event.set_type(GameProto::UPDATE_FLOATING_TYPE_DELETE);
        event.set_total_floating_size(known);
        event.set_index(index);
        Send(CmdProto::GameSerUpdateFloating, event);
        std::vector<unsigned> left;
        for (const auto& ball : balls) left.push_back(ball.id());
        return left;
    };
    using testing::ElementsAre;
    buy(51);
    // The server has 1, 2, 3 and 51, the client only the first three. The difference is the paid
    // ball at the end, so index 0 means ball 1 on both sides.
    EXPECT_THAT(open(3, 0), ElementsAre(2, 3, 51));
    balls.Add()->set_id(kNew);  // the client knows this ball, but not the paid one before it
    // The server has 2, 3, 51 and 4, the client 2, 3 and 4. For the client index 2 is ball 4, but
    // on the server it is ball 51, so nothing may be opened.
    EXPECT_THAT(open(3, 2), ElementsAre(2, 3, 51, kNew)) << "the index means another ball";
    buy(52);
    // Of 2, 3, 51, 4 and 52 the client lacks only the last, so index 2 is ball 51 for both and is
    // opened.
    EXPECT_THAT(open(4, 2), ElementsAre(2, 3, kNew, 52)) << "the client has received the first paid ball";
    // Two balls are missing now, but only one paid ball at the end can explain a gap, so the
    // request is refused. After ball 52 has been opened, even a gap of one has no such excuse.
    EXPECT_THAT(open(2, 0), ElementsAre(2, 3, kNew, 52)) << "the client has lost a ball";
    EXPECT_THAT(open(4, 3), ElementsAre(2, 3, kNew));
    EXPECT_THAT(open(2, 0), ElementsAre(2, 3, kNew));
}

TEST_F(Features, AnObjectOnTheIslandIsNotPutIntoItself) {
    Call call{*world, Me()};
    Island island(call);
    GameProto::Coord_data object;
    // Takes the first cell with an entity. Id and coordinates are stored before the check, so they
    // belong to that cell when the loop ends.
    for (const auto& [key, cell] : island.board.grid()) {
        object.set_id(cell.entity().id());
        *object.mutable_coord() = cell.coord();
        if (cell.has_entity()) break;
    }
    // Source and target are the same object in both messages. If the server used up the source as
    // usual, the object would vanish from the island.
    GameProto::Davidiv_feed_miracle_event feeding;
    *feeding.add_source_list() = *feeding.mutable_target() = object;
    GameProto::Davidiv_put_to_building_base_event building;
    *building.mutable_source() = *building.mutable_target() = object;
    Send(CmdProto::FeedMiracle, feeding);
    Send(CmdProto::PutToBuildingBase, building);
    EXPECT_TRUE(island.Find(object));
}

TEST_F(Features, TheRankingScoresOnlyViewedHandbookEntries) {
    const auto ownScore = [this] {
        GameProto::Rank_event event;
        event.set_type(GameProto::RANK_TYPE_SIGN);
        GameProto::Rank_response ranking;
        ranking.ParseFromString(Send(CmdProto::RankSerCmdRank, event));
        EXPECT_GT(ranking.data().info(0).score(), 0u) << "the bots' handbooks";
        return ranking.my_info().score();
    };
    constexpr unsigned kSprout = 20101, kDawnCluster = 10103;
    GameProto::Update_sign_event event;
    for (const unsigned met : {kSprout, kDawnCluster}) {
        event.set_type(GameProto::ACT_SIGN_TYPE_CREATE);
        event.set_id(met);
        Send(CmdProto::UpdateSign, event);
    }
    EXPECT_EQ(ownScore(), 0u) << "nothing has been looked at";
    // The event still holds the id from the last pass of the loop, so only the second of the two
    // entries is viewed. The score must then be the value of this one alone.
    event.set_type(GameProto::ACT_SIGN_TYPE_VIEW);
    Send(CmdProto::UpdateSign, event);
    EXPECT_EQ(ownScore(), world->tables.Find("MapObjectDataTable", kDawnCluster).Number("chainScore"));
}

TEST_F(Features, ANewcomersVipShopHasADifferentArticleInEachSlot) {
    // Equal articles fall together in the set, so it has as many ids as there are slots at VIP
    // level 0 only if no article appears twice.
    std::set<unsigned> articles;
    for (const auto& slot : Me().Home().vip_data().shop_data().list()) articles.insert(slot.id());
    EXPECT_EQ(static_cast<int>(articles.size()), world->tables.Find("VIPDataTable", 0).Number("storeField"));
}

TEST_F(Features, AFreeRaidCountsForTheDayOnWhichItsOpponentWasFound) {
    // Finds an opponent, lets the time pass and only then reports the raid. It returns the free
    // raids that are left of the three a day.
    const auto freeRaidsAfterReportingAt = [this](std::int64_t time) {
        Raid(GameProto::PLUNDER_OPERATE_MATCH);
        ClockControl::Jump(static_cast<double>(time));
        Send(CmdProto::FreePlunder, GameProto::Plunder_event());
        return Me().Home().plunder_data().free_count();
    };
    EXPECT_EQ(freeRaidsAfterReportingAt(1), 2u);
    // The opponent was found on the first day, so the raid uses up one of that day, although it is
    // reported on the next. The new day keeps its three, and the raid after it leaves two.
    EXPECT_EQ(freeRaidsAfterReportingAt(12 * kHour), 3u) << "the new day starts with all free raids";
    EXPECT_EQ(freeRaidsAfterReportingAt(1), 2u);
}

TEST_F(Features, TheDailyAllowanceOfDropsIsRenewedAtMidnight) {
    constexpr unsigned kTicket = 8;
    // Reports the drop of one ticket under the daily limit and returns the count that the server
    // has saved for today. A restart must not reset it, so the second drop makes 2, while the
    // first after midnight makes 1 again.
    const auto droppedToday = [this] {
        GameProto::Update_special_item_event drop;
        drop.set_limit(true);
        GameProto::Common_item& item = *drop.add_data_list();
        item.set_id(kTicket);
        item.set_count(1);
        Send(CmdProto::UpdateSpecialItem, drop);
        return Me().Bag().limit().list(0).count();
    };
    EXPECT_EQ(droppedToday(), 1u);
    Restart();
    EXPECT_EQ(droppedToday(), 2u);
    ClockControl::Jump(12 * kHour);
    EXPECT_EQ(droppedToday(), 1u);
}

TEST_F(Features, AnUpdateKeepsWhatWasCountedToday) {
    constexpr unsigned kCount = 2;  // wins, enough for the first reward
    const std::int64_t today = StartOfDay(kNoon);
    for (const std::int64_t day : {today - kDay, today}) {
        // The server has to deal with the change of the day before the fields are written, or it
        // would clear them as part of it.
        WinsToday();  // the day's first command
        auto& plunder = Me().Saved<ServerSave::Plunder>();
        auto& attacker = Me().Saved<ServerSave::LeagueMembership>();
        // only older versions save these fields, except `attacks`
        plunder.set_wins(kCount);
        plunder.set_day(day);
        attacker.set_attacks(kCount);
        // The end of the attacks is the end of the same day. For yesterday's pass it is thus over
        // at the restart, and the count must not be carried into today.
        attacker.set_attacks_end(day + kDay);
        Restart();
        EXPECT_EQ(WinsToday(), day == today ? kCount : 0);
        EXPECT_EQ(Me().Saved<ServerSave::LeagueMembership>().attacks(), day == today ? kCount : 0);
        EXPECT_EQ(MailedAs(kUnclaimed).empty(), day == today) << "yesterday's reward comes by mail";
        Me().Mail().clear_common_list();
    }
}

TEST_F(Features, UnclaimedRewardsForTheDaysWinsAreMailedOnceAlsoIfTheDateWasWrong) {
    constexpr unsigned kEvolutionMaterial = 9;
    const auto claim = [this](unsigned stage) {
        GameProto::Receive_plunder_stage_reward_event event;
        event.set_stage_id(stage);
        return Ask<GameProto::Game_common_response>(CmdProto::ActivityCmdReceivePlunderStageReward, event).status();
    };
    // What is due depends on the wins, of which the first stage is always claimed. With 0 wins no
    // stage is reached, and with 1 only the claimed one, so nothing may be mailed. With 3 and 6
    // wins the further stages are due.
    const struct {
        const char* wins;
        unsigned gems, objects;  // of the stages that are reached but not claimed
    } days[] = {{"0", 0, 0}, {"1", 0, 0}, {"3", 10, 2}, {"6", 25, 5}};
    // In each list the date reaches the day after the wins, and then the mail is due. Several
    // lists visit it more than once or return to the day of the wins in between, which must not
    // bring a second mail.
    const struct {
        const char* what;
        std::vector<int> looks;  // days after the wins
    } dates[] = {{"the next day", {1}},
                 {"after a week", {7}},
                 {"after starts under a later date", {1, 0, 1, 0, 1}},
                 {"after a start under an earlier date", {-1, 0, 1, 2}},
                 {"after starts under several earlier dates", {-1, -2, 1}}};
    int day = 0;
    for (const auto& [wins, gems, objects] : days) {
        for (const auto& [what, looks] : dates) {
            SCOPED_TRACE(Format("{0} wins, {1}", wins, what));
            // Cases lie ten days apart, while the looks reach from two days before to seven days
            // after the wins. No look therefore falls on the day of another case.
            const std::int64_t noon = kNoon + (day += 10) * kDay;
            ClockControl::SetDate(noon * 1000);
            Control("wins", wins);
            claim(1);
            for (const int look : looks) {
                ClockControl::SetDate((noon + look * kDay) * 1000);
                // On the day itself the count must be back, even after looks at other dates, and
                // on any other day it must be zero.
                EXPECT_EQ(WinsToday(), look == 0 ? static_cast<unsigned>(std::atoi(wins)) : 0);
            }
            EXPECT_NE(claim(2), GameProto::GAME_COMMON_STATUS_SUCCESS) << "yesterday's reward would be paid twice";
            std::map<unsigned, unsigned> gifts;
            // Puts everything that is not a currency under the key 0, because only the number of
            // these objects is known in advance and not which ones they are.
            for (const auto& [id, count] : MailedAs(kUnclaimed)) gifts[IsCurrency(id) ? id : 0] += count;
            EXPECT_EQ(gifts[kDiamond], gems);
            EXPECT_EQ(gifts[kEvolutionMaterial], gems);
            EXPECT_EQ(gifts[0], objects);
            Me().Mail().clear_common_list();
        }
    }
}

TEST_F(Features, TheEndOfASeasonIsShownOnlyIfItChangesTheRank) {
    // The end of a season leaves 450 trophies as they are and takes 5 of 620 and 100 of 1000. Only
    // the last loss changes the rank, so only that one is to be shown.
    const struct {
        unsigned before, after;
        bool isShown;
    } cases[] = {{450, 450, false}, {620, 615, false}, {1000, 900, true}};
    for (const auto& [before, after, isShown] : cases) {
        Me().Essential().set_trophy(before);
        Call{*world, Me()}.Saved<ServerSave::Plunder>().set_has_fought(true);
        ClockControl::Jump(7 * kDay);
        EXPECT_EQ(Raid(GameProto::PLUNDER_OPERATE_GET_TROPHY).last_week_data().is_display(), isShown) << before;
        EXPECT_EQ(Me().Essential().trophy(), after);
    }
}

TEST_F(Features, APlayerWhoStaysAwayLosesTrophiesAtTheEndOfEachSeason) {
    Player& away = world->Add(World::kFirstUser + 1);
    StartNewGame(*world, away, false);
    GameProto::Login_response greeting;
    Greet(*world, away, greeting);
    // Makes the second player one who was seen just now. The losses that follow then come from the
    // absence that begins here.
    Call{*world, away}.Saved<ServerSave::Plunder>().set_last_seen(world->Now());
    away.Essential().set_trophy(1000);
    for (const unsigned trophies : {900u, 825u, 769u}) {
        ClockControl::Jump(7 * kDay);
        // The first player logs in, but the trophies of the other one are checked. The world has
        // to settle the season for all players and not only for the one who sends a command.
        Greet(*world, Me(), greeting);
        EXPECT_EQ(away.Essential().trophy(), trophies) << "another player has logged in";
    }
    ClockControl::Jump(2 * 7 * kDay);
    Greet(*world, away, greeting);
    // Two more seasons end before this login: 769 becomes 727 and then 696. The summary must
    // nevertheless start from 1000, the last number that this player has seen.
    EXPECT_EQ(away.Essential().trophy(), 696u);
    const auto& plunder = Call{*world, away}.Saved<ServerSave::Plunder>();
    EXPECT_TRUE(plunder.shows_last_week());
    EXPECT_EQ(plunder.last_week_trophy(), 1000u) << "the player has seen none of these losses";
}

TEST_F(Features, ADateThatIsSetBackForAWhileTakesNoTrophies) {
    constexpr int kSeasons = 30;
    // Sets the date to so many weeks after kNoon and returns the trophies that the server then
    // reports, after it has settled the seasons that lie between.
    const auto trophiesInSeason = [this](int season) {
        ClockControl::SetDate((kNoon + season * kWeek) * 1000);
        return Raid(GameProto::PLUNDER_OPERATE_GET_TROPHY).trophy();
    };
    EXPECT_EQ(trophiesInSeason(kSeasons), 0u) << "the player is new, or has been away for long";
    Me().Essential().set_trophy(1000);
    // One season back and forward again. The end of that season has been settled before, so the
    // second arrival must not take anything from the 1000.
    EXPECT_EQ(trophiesInSeason(kSeasons - 1), 1000u);
    EXPECT_EQ(trophiesInSeason(kSeasons), 1000u) << "this season had ended before";
    // Nineteen seasons pass in order, and the end of each takes 350 of the 2000 trophies. The
    // server thereby gathers a history of losses, which the following loop goes back over.
    for (int season = 1; season < 20; ++season) {
        Me().Essential().set_trophy(2000);
        EXPECT_EQ(trophiesInSeason(kSeasons + season), 1650u);
    }
    // The date now goes back from season 49 by up to 45 weeks, to season 4 and thus far before the
    // first recorded loss. Earlier seasons may show more trophies, but on the return exactly 1650
    // must be there again.
    for (const int weeks : {1, 5, 15, 45}) {
        EXPECT_GE(trophiesInSeason(kSeasons + 19 - weeks), 1650u);
        EXPECT_EQ(trophiesInSeason(kSeasons + 19), 1650u) << weeks;
    }
    int now = kSeasons + 19;
    // The current season becomes 49, 55 and then 95. The player gets 3000 trophies only after it
    // has been settled, so whatever goes back and returns to it must end with 3000.
    for (const int absence : {0, 6, 40}) {
        SCOPED_TRACE(absence);
        // a garden of an older version, which did not save these losses
        if (absence == 0) Call{*world, Me()}.Saved<ServerSave::Plunder>().clear_season_losses();
        trophiesInSeason(now += absence);
        Me().Essential().set_trophy(3000);
        for (const int weeks : {4, 2, 5, 1}) {
            trophiesInSeason(now - weeks);
            // A stop on the way, so that the date returns in two steps instead of one.
            if (weeks == 4) trophiesInSeason(now - weeks + 1);
            EXPECT_EQ(trophiesInSeason(now), 3000u) << weeks;
        }
    }
    ClockControl::SetDate(0);
    Raid(GameProto::PLUNDER_OPERATE_GET_TROPHY);
    EXPECT_EQ(trophiesInSeason(now), 3000u);

    for (int season = 0; season < 3; ++season) {
        EXPECT_EQ(trophiesInSeason(++now), 2400u) << "a date that was far ahead does not end the losses";
        Me().Essential().set_trophy(3000);
    }
    // Eight seasons ahead and back again, which must cost nothing. The date then passes on to the
    // next season with 500 trophies, a number from which the end of a season takes none. It must
    // stay 500: neither the losses nor the 3000 from the time ahead may be applied to it.
    trophiesInSeason(now + 8);
    EXPECT_EQ(trophiesInSeason(now), 3000u);
    Me().Essential().set_trophy(500);
    EXPECT_EQ(trophiesInSeason(++now), 500u) << "the date was ahead when the player still had 3000";
}

TEST_F(Features, AnUpdateUnderAWrongDateGivesTrophiesBackOnceTheDateIsRight) {
    Raid(GameProto::PLUNDER_OPERATE_GET_TROPHY);
    auto& plunder = Call{*world, Me()}.Saved<ServerSave::Plunder>();
    auto& season = Call{*world, Me()}.Saved<ServerSave::ArenaSeason>();
    const int round = season.round();
    plunder.clear_season_losses();
    // Writes two records: one that leads from the round to itself without trophies, and one that
    // leads five rounds further and notes the 2000 that the player had before. Together with the
    // saved round below, this is a player who has fallen to 933 by seasons that have not taken
    // place yet.
    for (const int next : {round, round + 5}) {  // as the version before has saved it, five weeks ahead
        auto& end = *plunder.add_season_ends();
        end.set_round(round);
        end.set_next(next);
        end.set_trophies(next == round ? 0 : 2000);
    }
    season.set_round(round + 5);
    Me().Essential().set_trophy(933);
    // At the right date the five seasons have not ended, so the 2000 must be back. The season that
    // really ends a week later takes its normal share and leaves 1650.
    EXPECT_EQ(Raid(GameProto::PLUNDER_OPERATE_GET_TROPHY).trophy(), 2000u);
    ClockControl::Jump(7 * kDay);
    EXPECT_EQ(Raid(GameProto::PLUNDER_OPERATE_GET_TROPHY).trophy(), 1650u);
}

TEST_F(Features, ARaidDuringAnAbsenceCountsForTheSeasonInWhichItHappens) {
    Me().Army().add_defense_army();
    for (const int hoursBeforeTheEnd : {30, 6, 1}) {
        // Read anew in each pass, since the two days of absence always lead into the next season.
        // The player leaves 30, 6 or 1 hours before this end, so the raids fall on different sides
        // of it.
        const std::int64_t end = PeriodOf(*world, "arena").end;
        ClockControl::Jump(static_cast<double>(end - hoursBeforeTheEnd * kHour - world->Now()));
        constexpr unsigned kTrophies = 500;
        Me().Essential().set_trophy(kTrophies);
        auto& plunder = Call{*world, Me()}.Saved<ServerSave::Plunder>();
        plunder.set_has_fought(true);
        plunder.set_last_seen(world->Now());
        // Removes what earlier passes have left, so that the history holds just the three raids of
        // this absence.
        Me().Home().mutable_plunder_data()->Clear();
        ClockControl::Jump(2 * kDay);
        GameProto::Login_response greeting;
        Greet(*world, Me(), greeting);

        int atTheEnd = kTrophies;
        const auto& raids = Me().View().plunder_data().history_list().history_info();
        ASSERT_EQ(raids.size(), 3);
        for (const auto& raid : raids) {
            // Only raids that began before the end count for the season. Compared by
            // std::cmp_less, because one time is unsigned and the other signed.
            if (std::cmp_less(raid.start_time(), end)) atTheEnd += raid.trophy_change();
        }
        EXPECT_EQ(plunder.last_week_trophy(), atTheEnd) << hoursBeforeTheEnd;
    }
}

TEST_F(Features, TheBestOfTheLastSeasonAreShownUntilThisOneEnds) {
    // Returns the first of the three best players of the last season, as the client gets them.
    const auto best = [this] {
        GameProto::Plunder_rank_response season;
        season.ParseFromString(Send(CmdProto::PlunderCmdRankEvent, GameProto::Plunder_event()));
        EXPECT_EQ(season.week().info_list_size(), 3);
        return season.week().info_list(0);
    };
    const unsigned rival = best().user_id();
    Me().Essential().set_trophy(9000);
    // The 9000 trophies belong to the current season and must not change the list of the last one.
    // They appear after its end, and then a restart and a fall to zero must leave the list as it
    // is.
    EXPECT_EQ(best().user_id(), rival);
    ClockControl::Jump(7 * kDay);
    EXPECT_EQ(best().user_id(), Me().Id());
    EXPECT_EQ(best().score(), 9000u) << "the score at the end of the season";
    Restart();
    Me().Essential().set_trophy(0);
    EXPECT_EQ(best().user_id(), Me().Id());
}

TEST_F(Features, AllianceMembersLogInDailyAndAreOnlineWhenTheyWrite) {
    Me().Essential().set_level(10);
    JoinLeague(*world, Me(), *Leagues(*world).front());
    // Returns the full hours since this member was last seen. The command goes first, because it
    // lets the server bring the members' times up to date. The division rounds down, so a result
    // of 24 still allows almost 25 hours.
    const auto hoursAway = [this](unsigned member) {
        Send(CmdProto::AllianceCmdGetData, GameProto::Plunder_event());
        const auto seen = static_cast<std::int64_t>(world->Find(member)->View().essential_data().offline_time());
        EXPECT_LE(seen, world->Now());
        return (world->Now() - seen) / kHour;
    };
    for (const int days : {0, 1, 40}) {
        ClockControl::Jump(days * kDay);
        for (const Player* bot : world->Bots()) EXPECT_LE(hoursAway(bot->Id()), 24) << days;
    }
    int lines = 0;
    for (int turn = 0; turn < 12; ++turn) {
        ClockControl::Jump(150);
        CatchUp(*world, Me());
        // Takes the messages out of the world before reading them. Each is then examined once, and
        // the commands that hoursAway sends inside the loop cannot change the list that is being
        // read.
        for (const World::Pushed& push : std::exchange(world->pushes, {})) {
            GameProto::Chat_event line;
            const bool isOfLeague = push.cmd == CmdProto::AllianceCmdBroadcastChatMessage;
            if (!isOfLeague && push.cmd != CmdProto::MessageCmdWorldChatMsg) continue;
            line.ParseFromString(push.body);
            EXPECT_TRUE(line.essential().level() >= 15 || line.player().vip_level() >= 1)
                << "the game allows chat only from level 15 or VIP 1";
            // The level is checked for both chats, but the rest only for the alliance's, because
            // only its members must be online when they write.
            if (!isOfLeague) continue;
            EXPECT_EQ(hoursAway(line.user_id()), 0);
            ++lines;
        }
    }
    EXPECT_GT(lines, 1);
}

TEST_F(Features, AllianceMembersWriteInTheLanguageOfTheAlliance) {
    Me().Essential().set_level(10);
    const auto leagues = Leagues(*world);
    for (const std::string language : {"Chinese", "English"}) {
        const auto languageOf = [](const auto* league) { return league->base().language(); };
        JoinLeague(*world, Me(), **std::ranges::find(leagues, language, languageOf));
        int lines = 0;
        for (int turn = 0; turn < 24; ++turn) {
            ClockControl::Jump(150);
            CatchUp(*world, Me());
            for (const World::Pushed& push : std::exchange(world->pushes, {})) {
                GameProto::Chat_event line;
                if (push.cmd != CmdProto::AllianceCmdBroadcastChatMessage) continue;
                line.ParseFromString(push.body);
                // Stickers begin with this tag and contain no text, so they say nothing about the
                // language.
                if (line.msg_buf().starts_with("<a Sprite")) continue;
                // In UTF-8 every byte of a character outside ASCII has its highest bit set, which
                // is true of all Chinese characters. An English line must therefore be pure ASCII:
                // even a curly apostrophe would count as Chinese here.
                const bool isChinese = std::ranges::any_of(line.msg_buf(), [](char c) { return (c & 0x80) != 0; });
                EXPECT_EQ(isChinese, language == "Chinese") << line.msg_buf();
                ++lines;
            }
        }
        EXPECT_GT(lines, 3) << language;
    }
}

TEST_F(Features, BotsOfAnAbandonedAllianceJoinThePlayersNextOne) {
    for (const bool needsApproval : {false, false, true}) {
        // The player founds a new alliance while still in the one before, which is thereby
        // abandoned. Its eight bots must be free to come again, or the world would run out of
        // applicants.
        ServerSave::SharedLeague& league = FoundLeague(*world, Me(), "One more");
        league.mutable_base()->set_need_apply(needsApproval);
        for (int i = 0; i < 8; ++i) Control("league", "applicant");
        // Copied, because each consent changes the alliance's own list. Without the need for
        // approval it is empty, and the bots have joined directly.
        const auto applications = league.data().apply_data().list();
        for (const auto& application : applications) {
            GameProto::Alliance_agree_apply_event consent;
            consent.set_user_id(application.apply_user_id());
            Send(CmdProto::AllianceCmdAgreeApply, consent);
        }
        EXPECT_EQ(league.data().member_data().list_size(), 1 + 8);
    }
    // An alliance that all have left must not remain in the list as an empty one.
    for (const auto* league : Leagues(*world)) EXPECT_GT(league->data().member_data().list_size(), 0);
}

TEST_F(Features, ASkinFromTheFestivalDrawIsAnnouncedToAllPlayers) {
    constexpr unsigned kTicket = 8;
    Control("level", "20");
    Control("festival", "1");
    Call call{*world, Me()};
    GameProto::Event_use_ticket_play_lottery_event draw;
    draw.set_type(GameProto::LOTTERY_SENIOR_TYPE);
    // Returns the skin of the latest announcement, or 0 as long as there is none. The pushed
    // messages are not removed, so an announcement is still found after further commands.
    const auto announced = [&] {
        GameProto::Full_server_notification_data banner;
        for (const World::Pushed& push : world->pushes) {
            if (push.cmd == CmdProto::MessageCmdFullServerNotification) banner.ParseFromString(push.body);
        }
        return banner.glory_lottery().skin_id();
    };
    // Draws ten at a time until a skin is announced. The prizes are random, so the count only
    // keeps the test from running forever.
    for (int left = 1000; left > 0 && announced() == 0; --left) {
        Grant(call, kTicket, 10);
        Send(CmdProto::FestivalPlayLottery, draw);
    }
    EXPECT_EQ(Amount(call, announced()), 1);
}

TEST_F(Features, EnoughExperienceRaisesTheLevelAtTheLogin) {
    GameProto::Essential_data& saved = Me().Essential();
    const int needed = world->tables.Find("RoleExpDataTable", 5).Number("exp");
    saved.set_level(5);
    // Three points more than level 5 needs. The login must use up the needed ones and keep the
    // rest: level 6 with 3 points.
    saved.set_exp(needed + 3);
    GameProto::Login_data game;
    game.ParseFromString(Send(CmdProto::GetGameInfo, game));
    EXPECT_EQ(game.essential_data().level(), 6u);
    EXPECT_EQ(game.essential_data().exp(), 3u);
}

TEST_F(Features, AMailsGiftWaitsUntilThePlayerCanClaimIt) {
    // The week in which the gift can be claimed does not run while the mailbox is closed or the
    // player is away. The look after 50 days starts it anew, so the gift is still there 6 days
    // later and is gone after 7. Jumps of 300 days forward and back must not use it up either.
    const struct {
        unsigned level;
        int daysLater;
        bool isThere;
        const char* reason;
    } looks[] = {{1, 40, true, "the mailbox is still closed"},      {5, 40, true, "the mailbox is still closed"},
                 {6, 30, true, "the mailbox has opened"},           {6, 300, true, "the computer's date is wrong"},
                 {6, -300, true, "the date has been set right"},    {6, 50, true, "the player was away"},
                 {6, 6, true, "the player has a week to claim it"}, {6, 1, false, "the week is over"}};
    for (const auto& [level, daysLater, isThere, reason] : looks) {
        Me().Essential().set_level(level);
        ClockControl::Jump(daysLater * kDay);
        EXPECT_EQ(!MailedAs("Welcome to the garden").empty(), isThere) << reason;
    }
}

TEST_F(Features, AFullMailboxLosesOnlyItsOldestClaimedMails) {
    Me().Essential().set_level(6);
    Me().Mail().clear_common_list();
    constexpr int kOfEachKind = 60;
    for (int mail = 0; mail < kOfEachKind; ++mail) Control("mail", "3 1");
    Ask<GameProto::Get_all_mail_reward_response>(CmdProto::MessageCmdReceivedAll);
    const auto ids = [this] {
        std::vector<std::uint64_t> found;
        const auto mails = Ask<GameProto::Get_mail_list_response>(CmdProto::MessageCmdGetMailList).list();
        for (const auto& mail : mails.list()) found.push_back(mail.identity().only_id());
        return found;
    };
    // The first mail is remembered by its id. Later mails get the following ids, so the distance
    // from it tells how many of the oldest have been deleted.
    const std::uint64_t first = ids().front();
    // The first 60 mails are claimed. With 60 more there are 120, and 20 of the claimed ones go,
    // which leaves 100. Another 60 push out the remaining 40 claimed ones, but 120 mails with
    // gifts stay, because none of them may be deleted.
    for (const auto& [added, oldest] : {std::pair(kOfEachKind, first + 20), {kOfEachKind, first + kOfEachKind}}) {
        for (int mail = 0; mail < added; ++mail) Control("mail", "3 1");
        EXPECT_EQ(ids().front(), oldest);
    }
    EXPECT_EQ(ids().size(), 2u * kOfEachKind) << "gifts are never deleted to make room";
}

TEST_F(Features, TheWelcomeGiftsWaitUntilThePlayerCanClaimThem) {
    // The seven gifts wait as long as the check-in is closed. Six days after the last look at
    // level 5 all seven are still offered, and one day later the week is over.
    const struct {
        unsigned level;
        int daysLater, days;
        const char* reason;
    } looks[] = {{5, 40, 7, "the check-in is still closed"}, {6, 6, 7, "the last day"}, {6, 1, 0, "the week is over"}};
    for (const auto& [level, daysLater, days, reason] : looks) {
        Me().Essential().set_level(level);
        ClockControl::Jump(daysLater * kDay);
        const auto reply = Ask<GameProto::Response_get_check_activity>(CmdProto::ActivityCmdGetSigInData);
        EXPECT_EQ(reply.novice_welfare().reward_list_size(), days) << reason;
    }
}

TEST_F(Features, TheNoviceBankIsMailedIfTheLastDayIsMissed) {
    Me().Essential().set_level(6);
    GameProto::Novice_reward_request firstDays;
    // Claims the first two days, which fills the bank with 25 diamonds. As long as the last day is
    // still to come, nothing may be mailed.
    firstDays.add_id_list(0);
    firstDays.add_id_list(1);
    ClockControl::Jump(5 * kDay);
    EXPECT_EQ(
        Ask<GameProto::Novice_reward_response>(CmdProto::ActivityCmdGetNoviceReward, firstDays).all_bank_diamond(),
        25u);
    EXPECT_THAT(MailedAs("Your Piggy Bank"), testing::IsEmpty());
    ClockControl::Jump(2 * kDay);
    // Looks twice, so that a bank which is mailed again at each look would be noticed. ElementsAre
    // allows exactly one gift.
    for (int look = 0; look < 2; ++look)
        EXPECT_THAT(MailedAs("Your Piggy Bank"), testing::ElementsAre(std::pair(kDiamond, 25u)));
}

TEST_F(Features, TheFreeDealComesByMailIfThePlayerHasEarnedButNotTakenIt) {
    constexpr unsigned kFreeDeal = 5, kGift = 40201;
    const std::vector<unsigned> deals = {1, 3, 4, kFreeDeal};
    // Offers the four deals as the client does at the beginning of a day. This replaces the
    // previous deals and is the moment at which the server can mail a free one that was not taken.
    const auto beginDay = [&] {
        GameProto::Shop_event event;
        event.set_operate(GameProto::SHOP_CREATE_LIMIT);
        event.set_type(GameProto::TIMED_SHOP);
        for (const unsigned id : deals) {
            auto& deal = *event.add_object_list()->mutable_item_data();
            deal.set_id(id);
            deal.set_limit_count(1);
            deal.set_object_id(kGift);
        }
        Send(CmdProto::ActShop, event);
        return event;
    };
    // Buys the first 0 to 4 deals. The free one is last: after fewer than three purchases it has
    // not been earned, after four the player has taken it, and only after exactly three does it
    // have to come by mail.
    for (std::size_t bought = 0; bought <= deals.size(); ++bought) {
        const GameProto::Shop_event offered = beginDay();
        for (std::size_t i = 0; i < bought; ++i) {
            GameProto::Shop_event event;
            event.set_operate(GameProto::SHOP_BUY);
            event.set_type(GameProto::TIMED_SHOP);
            *event.mutable_data() = offered.object_list(static_cast<int>(i)).item_data();
            Send(CmdProto::ActShop, event);
        }
        beginDay();
        EXPECT_EQ(MailedAs("Mystery Gift").size(), bought == 3 ? 1u : 0u) << bought;
        Me().Mail().clear_common_list();
    }
}

TEST_F(Features, TheSevenDaysMailAnUnclaimedFinalReward) {
    const auto isPrize = testing::Pair(50802, 1);
    // Reports full progress and then the completion for each task of every day, so that the final
    // reward can be claimed.
    const auto finishAllTasks = [this] {
        const auto event =
            Ask<GameProto::Get_activity_task_config_response>(CmdProto::FestivalGetTaskActivityEventData).task();
        for (int day = 0; day < event.list_size(); ++day) {
            for (const auto& task : event.list(day).list()) {
                GameProto::Update_activity_progress_event progress;
                progress.set_index(day);
                progress.set_only_id(task.only_id());
                progress.set_progress(task.need_num());
                Send(CmdProto::FestivalUpdateTaskActivityProgress, progress);
                GameProto::Finish_activity_task_event finish;
                finish.set_index(day);
                finish.set_only_id(task.only_id());
                Send(CmdProto::FestivalFinishActivityTask, finish);
            }
        }
    };
    ClockControl::Jump(6 * kDay);
    // A round begins every 14 days and lasts for nine.
    for (const auto& [isClaimed, nextLook] : {std::pair(false, 4), {true, 4}, {false, 14}}) {
        // Each pass plays on day 6 of a round. Four days later is day 10, when the round is over;
        // after 14 days the next round has already reached its own day 6, and the reward of the
        // old one must still come.
        finishAllTasks();
        if (isClaimed) Send(CmdProto::FestivalGetTaskActivityReward, GameProto::Game_common_response());
        EXPECT_THAT(MailedAs(kUnclaimed), testing::IsEmpty());
        ClockControl::Jump(nextLook * kDay);
        for (int look = 0; look < 2; ++look)
            EXPECT_THAT(MailedAs(kUnclaimed), testing::Contains(isPrize).Times(isClaimed ? 0 : 1)) << nextLook;
        Me().Mail().clear_common_list();
        // Fills up the 14 days, for example 4 + 10, so that the next pass starts on the same day
        // of the following round.
        ClockControl::Jump((14 - nextLook) * kDay);
    }
}

/// What a player wins in an activity, and what is due at its end.
struct Won {
    const char* activity;
    // Runs in a world that did not exist when the case was written down, so a Call has to be made
    // inside it and not captured from outside.
    std::function<void()> play;
    // Pairs of id and count. Their order does not matter, but an entry too many is an error just
    // like a missing one.
    std::vector<std::pair<unsigned, unsigned>> due;
};

TEST_F(Features, UnclaimedRewardsAreMailedOnceAfterTheEndAlsoIfTheDateWasWrong) {
    const auto buy = [this](RechargeProto::Recharge_type type, unsigned value) {
        Call call{*world, Me()};
        Deliver(call, {.type = type, .value = value});
    };
    const auto fire = [this](unsigned pool, unsigned count, unsigned tickets) {
        Call call{*world, Me()};
        // Grants exactly the tickets that the shot costs, so that none are left over in the
        // player's bag.
        Grant(call, 24, tickets);
        GameProto::Firing_fireworks_activity_event event;
        event.set_pool_id(pool);
        event.set_firing_count(count);
        event.set_cost_ticket(tickets);
        Send(CmdProto::FiringFireworksActivity, event);
    };
    // Completes all tasks of the first day but claims only the first one and the reward of the
    // day. The rewards of the other tasks are what is due later.
    const auto completeFirstDay = [this] {
        const auto days =
            Ask<GameProto::Get_activity_task_config_response>(CmdProto::FestivalGetTaskActivityEventData).task();
        for (const auto& task : days.list(0).list()) {
            GameProto::Update_activity_progress_event progress;
            progress.set_only_id(task.only_id());
            progress.set_progress(task.need_num());
            Send(CmdProto::FestivalUpdateTaskActivityProgress, progress);
        }
        GameProto::Finish_activity_task_event firstTask;
        firstTask.set_only_id(days.list(0).list(0).only_id());
        Send(CmdProto::FestivalFinishActivityTask, firstTask);
        Send(CmdProto::FestivalGetTaskActivityDailyReward, GameProto::Get_activity_daily_reward());
    };
    const Won cases[] = {
        {"free fireworks", [&] { fire(1, 10, 0); }, {}},
        {"paid fireworks",
         [&] {
             // Fires in both pools, buys the paid rewards and then claims only the first paid day,
             // so everything else from the purchase must come by mail.
             fire(1, 10, 0);
             fire(2, 5, 10);
             buy(RechargeProto::RECHARGE_TYPE_FIREWORKS, 0);
             GameProto::Make_up_sign_in_fireworks_activity_event claimed;
             claimed.set_type(GameProto::Pay);
             claimed.set_day(1);
             Send(CmdProto::MakeUpSignInFireworksActivity, claimed);
         },
         {{kGold, 500},
          {kStone, 200},
          {kDiamond, 70},
          {9, 10},
          {24, 69},
          {10103, 4},
          {20103, 2},
          {50101, 1},
          {50201, 1},
          {50301, 2}}},
        {"seven days", completeFirstDay, {{10104, 1}, {kDiamond, 10}}},
        {"free chain gift",
         [&] {
             GameProto::Get_reward_chain_gift_activity_event firstStep;
             firstStep.set_id(1);
             Send(CmdProto::GetRewardChainGiftActivity, firstStep);
         },
         {}},
        {"paid chain gift",
         [&] { buy(RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, 3); },
         {{9, 10}, {10404, 1}, {50101, 1}}},
        {"festival pass",
         [&] {
             Control("festival", "1");
             Call call{*world, Me()};
             Grant(call, 7, 100);  // three levels
             buy(RechargeProto::RECHARGE_TYPE_FESTIVAL, 1);
             GameProto::Event_get_reward_event claimed;
             // Claims a single step of the normal rewards. The remaining ones of both tracks, up
             // to the level reached, are due.
             claimed.mutable_normal_reward()->set_begin_index(1);
             claimed.mutable_normal_reward()->set_end_index(1);
             Send(CmdProto::FestivalGetReward, claimed);
         },
         {{kDiamond, 15}, {8, 2}, {10102, 2}, {10103, 1}, {10203, 1}, {10402, 2}, {20103, 1}}},
        {"exchange festival",
         [&] {
             Control("festival", "2");
             Control("exchange-score", "60");
             GameProto::Exchange_score_reward_event claimed;
             claimed.set_score_level(1);
             Send(CmdProto::FestivalGetExchangeReward, claimed);
         },
         {{kDiamond, 20}, {40301, 2}}},
        {"exchange festival with all rewards claimed",
         [&] {
             Control("festival", "2");
             Control("exchange-score", "160");
             GameProto::Exchange_score_reward_event claimed;
             // All five steps are claimed here, so nothing may be mailed, although the score is
             // higher than in the case before.
             claimed.set_score_level(5);
             Send(CmdProto::FestivalGetExchangeReward, claimed);
         },
         {}},
        {"merge festival",
         [&] {
             Control("festival", "3");
             GameProto::Festival_merge_event merges;
             merges.set_add_count(10);
             Send(CmdProto::ActFestivalMergeData, merges);
             GameProto::Merge_reward_event claimed;
             claimed.set_reward_level(1);
             Send(CmdProto::FestivalGetMergeReward, claimed);
         },
         {{50801, 2}}},
    };
    // Either the date jumps far ahead after the start, returns and passes the end again, or the
    // activity is played on day 22 and the date first falls back to day 1. In both lists the end
    // is passed more than once.
    const struct {
        int begin;
        std::vector<int> looks;
    } dates[] = {{0, {30, 0, 30, 31}}, {22, {1, 33, 34}}};
    for (const auto& [activity, play, due] : cases) {
        for (const auto& [begin, looks] : dates) {
            SCOPED_TRACE(Format("{0} on day {1}", activity, begin));
            ClockControl::SetDate(kNoon * 1000);
            // Each case gets a new world and a new game, so that neither mails nor progress of
            // another activity count.
            world.emplace("", SOURCE_DIR "/content");
            StartNewGame(*world, world->Add(World::kFirstUser), false);
            Me().Essential().set_level(10);
            // Sets the date and loads the four activities like a client that starts on this day.
            // The mails come last, so they include whatever these commands have caused.
            const auto lookOn = [&](int day) {
                ClockControl::SetDate((kNoon + day * kDay) * 1000);
                const int loads[] = {CmdProto::GetFireworksActivityData, CmdProto::GetChainGiftActivityData,
                                     CmdProto::FestivalGetTaskActivityEventData, CmdProto::FestivalGetEventData};
                for (const int cmd : loads) Send(cmd, GameProto::Game_common_response());
                return MailedAs(kUnclaimed);
            };
            lookOn(begin);
            play();
            // Nothing may come while the activity still runs. The last expectation then compares
            // all mails since the beginning, so a reward that was sent at two of the looks would
            // appear twice and fail.
            EXPECT_THAT(lookOn(begin), testing::IsEmpty());
            for (const int day : looks) lookOn(day);
            EXPECT_THAT(MailedAs(kUnclaimed), testing::UnorderedElementsAreArray(due));
        }
    }
}

TEST_F(Features, UnclaimedRewardsAreMailedBeforeTheClientAsksForItsMailsAtMidnight) {
    Me().Essential().set_level(10);
    Control("festival", "2");
    Control("exchange-score", "60");
    constexpr unsigned kPaidStep = 3;
    Call call{*world, Me()};
    Deliver(call, {.type = RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, .value = kPaidStep});
    // Both ends are read before the clock moves, since afterwards other rounds would be running.
    // One second after each end the request for the mails is the only command, so it must itself
    // bring the rewards.
    for (const std::int64_t end : {FestivalOf(*world).end, PeriodOf(*world, "chain_gift").end}) {
        ClockControl::SetDate((end + 1) * 1000);
        EXPECT_THAT(MailedAs(kUnclaimed), testing::Not(testing::IsEmpty()));
        Me().Mail().clear_common_list();
    }
}

TEST_F(Features, AlliancePrizesAreMailedBeforeTheClientAsksForItsMailsAtMidnight) {
    Me().Essential().set_level(10);
    ServerSave::SharedLeague& league = *Leagues(*world).front();
    for (const bool hasLeft : {false, true}) {
        const std::int64_t midnight = StartOfDay(world->Now()) + kDay;
        ClockControl::SetDate((midnight - 60) * 1000);
        JoinLeague(*world, Me(), league);
        // Lets the server open today's round before the record is added. The mailbox is then
        // cleared, so that only a prize which arrives after midnight can be found in it.
        Send(CmdProto::AllianceCmdGetData, GameProto::Plunder_event());
        Me().Mail().clear_common_list();
        auto& record = *league.mutable_data()->mutable_task_data()->add_member_data();
        record.set_user_id(Me().Id());
        record.set_total_score(50);
        // The points were earned before the player left, so the prize of the day is due all the
        // same.
        if (hasLeft) LeaveLeague(*world, Me());
        ClockControl::SetDate((midnight + 1) * 1000);
        EXPECT_THAT(MailedAs("Alliance task ranking reward"), testing::Not(testing::IsEmpty())) << hasLeft;
    }
}

TEST_F(Features, UnopenedChestsOfTheAllianceAreMailedAtMidnight) {
    Me().Essential().set_level(10);
    ServerSave::SharedLeague& league = *Leagues(*world).front();
    JoinLeague(*world, Me(), league);
    // With a total of 600 the alliance has reached two chests. Who has no points of their own gets
    // nothing, and who has opened both has nothing left; only a member with points and one opened
    // chest is sent the second. The mails are not cleared between the days, so this case has to be
    // the last.
    const struct {
        unsigned ownScore, opened;
        std::vector<std::pair<unsigned, unsigned>> due;
    } days[] = {{0, 0, {}}, {50, 2, {}}, {50, 1, {{kGold, 1000}, {10104, 2}}}};
    for (const auto& [ownScore, opened, due] : days) {
        // The first request begins the round of this day, into which the record is written. The
        // one after the jump closes it.
        Send(CmdProto::AllianceCmdGetData, GameProto::Plunder_event());
        auto& round = *league.mutable_data()->mutable_task_data();
        round.set_total_score(600);
        auto& record = *round.add_member_data();
        record.set_user_id(Me().Id());
        record.set_total_score(ownScore);
        record.set_individual_stage(1);
        record.set_group_stage(opened);
        ClockControl::Jump(kDay);
        Send(CmdProto::AllianceCmdGetData, GameProto::Plunder_event());
        EXPECT_THAT(MailedAs(kUnclaimed), testing::UnorderedElementsAreArray(due)) << ownScore << ", " << opened;
    }
    // The bots are members too, but no one reads their mails, so none may pile up there.
    for (Player* bot : world->Bots()) EXPECT_EQ(bot->Mail().common_list().list_size(), 0);
}

TEST_F(Features, AFireworksSignInThatArrivesJustAfterMidnightCountsForTheDayBefore) {
    // The first sign-in comes five seconds after midnight and still counts for day 1; the next at
    // the same moment counts for day 2. Two days and ten seconds later it is 15 seconds past
    // midnight, too late for day 3, so it counts for day 4. The fourth comes five seconds after
    // the end and saves day 7, while the last, ten seconds later, changes nothing.
    const struct {
        std::int64_t secondsLater;
        std::vector<unsigned> days;
    } signIns[] = {{4 * kHour + 5, {1}},  // midnight is at 16:00 UTC
                   {0, {1, 2}},
                   {2 * kDay + 10, {1, 2, 4}},
                   {4 * kDay - 10, {1, 2, 4, 7}},
                   {10, {1, 2, 4, 7}}};
    for (const auto& [secondsLater, days] : signIns) {
        ClockControl::Jump(secondsLater);
        Send(CmdProto::SignInFireworksActivity, GameProto::Sign_in_fireworks_activity_event());
        const auto data =
            Ask<GameProto::Get_fireworks_activity_data_response>(CmdProto::GetFireworksActivityData).data();
        std::vector<unsigned> signedDays;
        for (const auto& [day, second] : data.sign_in().free()) signedDays.push_back(day);
        EXPECT_THAT(signedDays, testing::UnorderedElementsAreArray(days));
    }
}

TEST_F(Features, ACheckInThatArrivesJustAfterMidnightCountsForTheDayBefore) {
    Me().Essential().set_level(6);
    const auto days = static_cast<unsigned>(world->tables.File("activities/check_in.json").Children("days").size());
    const auto isAccepted = [this](unsigned day) {
        GameProto::Receive_check_reward_event event;
        event.set_type(GameProto::CHECK_REWARD_TYPE_DAILY_CHECK);
        event.add_id_list(day);
        const auto reply = Ask<GameProto::Response_check_reward>(CmdProto::ActivityCmdActSigInData, event);
        return reply.status() == GameProto::GAME_COMMON_STATUS_SUCCESS;
    };
    ClockControl::Jump(7 * kDay + 12 * kHour);  // the first seconds of the calendar's second day
    // The jumps add up: the first claim comes 5 seconds into the second day, and the third 15
    // seconds into the third day, which is too late for the day before. The last jump takes off
    // ten seconds again and thus ends 5 seconds after the calendar's last day, which can still be
    // claimed.
    const struct {
        std::int64_t secondsLater;
        unsigned day;
        bool isExpected;
        const char* reason;
    } checkIns[] = {{5, 0, true, "five seconds late"},
                    {0, 0, false, "claimed already"},
                    {kDay + 10, 1, false, "fifteen seconds late"},
                    {0, 2, true, "today"},
                    {(days - 2) * kDay - 10, days - 1, true, "the calendar ended five seconds ago"}};
    for (const auto& [secondsLater, day, isExpected, reason] : checkIns) {
        ClockControl::Jump(static_cast<double>(secondsLater));
        EXPECT_EQ(isAccepted(day), isExpected) << reason;
    }
    // Asking for the calendar shows the next one to the player. From then on a claim refers to it,
    // so its first day is accepted and the last day of the old one is not.
    Ask<GameProto::Response_get_check_activity>(CmdProto::ActivityCmdGetSigInData);
    EXPECT_FALSE(isAccepted(days - 1)) << "the player has seen the next calendar";
    EXPECT_TRUE(isAccepted(0));
}

TEST_F(Features, AWrongDateKeepsTheDaysOfTheCheckInCalendar) {
    Me().Essential().set_level(6);
    const auto claim = [this](GameProto::CHECK_REWARD_TYPE type, unsigned index) {
        GameProto::Receive_check_reward_event event;
        event.set_type(type);
        event.add_id_list(index);
        return Ask<GameProto::Response_check_reward>(CmdProto::ActivityCmdActSigInData, event).index_size() == 1;
    };
    const auto calendar = [this] {
        return Ask<GameProto::Response_get_check_activity>(CmdProto::ActivityCmdGetSigInData);
    };
    constexpr std::int64_t kThirdDay = kNoon + 9 * kDay;
    ClockControl::SetDate(kThirdDay * 1000);
    // On the third day the first one is made up for and today is claimed, so that the second stays
    // open. This gap shows later whether the days themselves have been kept and not only their
    // number.
    ASSERT_TRUE(claim(GameProto::CHECK_REWARD_TYPE_SUPPLEMENT_CHECK, 0));
    ASSERT_TRUE(claim(GameProto::CHECK_REWARD_TYPE_DAILY_CHECK, 2));
    for (const std::int64_t weeks : {4, -4}) {
        SCOPED_TRACE(weeks);
        ClockControl::SetDate((kThirdDay + weeks * kWeek) * 1000);
        EXPECT_FALSE(calendar().daily_check().reward_list(2).receive_flag());
        // The reward for a number of days is granted in the first pass, four weeks ahead. The
        // second pass must refuse it, and at the right date it has to be marked as received.
        EXPECT_EQ(claim(GameProto::CHECK_REWARD_TYPE_COUNT_STAGE_REWARD, 0), weeks == 4);
        ClockControl::SetDate(kThirdDay * 1000);
        const auto known = calendar();
        std::vector<bool> days;
        for (int day = 0; day < 3; ++day) days.push_back(known.daily_check().reward_list(day).receive_flag());
        EXPECT_THAT(days, testing::ElementsAre(true, false, true));
        EXPECT_EQ(known.daily_check().supplement_count(), 2u);
        EXPECT_TRUE(known.daily_check_stage().reward_list(0).receive_flag()) << "must not be paid twice";
    }
}

TEST_F(Features, ActivitiesOfTheSameDayHaveDifferentIds) {
    GameProto::Get_all_activity_data_event event;
    // A high level, so that activities which open only later in the game are in the list as well.
    event.set_level(30);
    for (int day = 0; day < 365; ++day) {
        std::set<unsigned> ids;
        const auto list = Ask<GameProto::Get_all_activity_data_response>(CmdProto::ActivityCmdGetActivityInfo, event);
        for (const auto& activity : list.data())
            EXPECT_TRUE(ids.insert(activity.only_id()).second) << "day " << day << ", id " << activity.only_id();
        ClockControl::Jump(kDay);
    }
}

TEST_F(Features, TheSkinWheelGivesNoPiecesOfACompleteSkin) {
    constexpr unsigned kCoin = 22;
    constexpr int kTenDraws = 9, kPlays = 50;
    Call call{*world, Me()};
    // Nine coins pay for ten draws, so this is just enough for all 50 plays.
    Grant(call, kCoin, kPlays * kTenDraws);
    std::map<unsigned, std::int64_t> owned;
    for (const Row piece : world->tables.Rows("MonsterSkinPieceDataTable"))
        owned[piece.Id()] = Amount(call, piece.Id());
    // Keeps its own account of the pieces, starting from what the player owns. Before a prize is
    // added, the pieces must still be too few for the skin: if 20 are needed, a prize may come at
    // 19 but not at 20. Prizes that are not pieces are ignored.
    const auto win = [&](const GameProto::Common_item& prize) {
        const Row piece = world->tables.Find("MonsterSkinPieceDataTable", prize.id());
        if (!piece) return;
        EXPECT_LT(owned[prize.id()], piece.Number("mergeNeedCount")) << prize.id();
        owned[prize.id()] += prize.count();
    };
    for (int play = 0; play < kPlays; ++play) {
        GameProto::Play_roulette_lottery_event event;
        event.set_type(GameProto::LOTTERY_SENIOR_TYPE);
        const auto reply = Ask<GameProto::Play_roulette_lottery_response>(CmdProto::PlayRouletteLottery, event);
        ASSERT_EQ(reply.rewards_size(), 10);
        // The prizes are counted one after the other, so a skin that is completed by an early draw
        // must not appear in the later ones of the same play.
        for (const auto& prize : reply.rewards()) win(prize);
        win(reply.hidden_reward());
        win(reply.extra_reward());
    }
}

TEST_F(Features, ThePaidCalendarGivesNoPrizeThatThePlayerMayOwnAlready) {
    // Looks for whole skins among the prizes of the calendar's plan. A player can get such a skin
    // elsewhere first, and a paid prize would then be worth nothing.
    for (const Row prize : Plan(*world, "sign_in_calendar").Children("progress"))
        EXPECT_FALSE(world->tables.Find("MonsterSkinDataTable", prize.Id())) << prize.Id();
}

}  // namespace
