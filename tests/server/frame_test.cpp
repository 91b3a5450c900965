/*
 * Checks the rules that the server's features share: amounts and their limits, saved records, the
 * calendar, leagues and bots. A test changes the world through helpers such as Grant and
 * JoinLeague or through commands given to Send. It then often calls Restart and reads the same
 * fields again, so the values have to survive being saved and loaded. ClockControl moves the time,
 * with kNoon as the reference in seconds. After a restart the tests build a new Call and look
 * players and leagues up again.
 */
#include "config/rows/const_values.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "protocol/messages.h"
#include "server/features/main/main.pb.h"
#include "server/frame/save.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"
#include "small_world.h"

using namespace Server;
using testing::ElementsAre;

namespace {

constexpr unsigned kCrystal = 10101, kSkin = 5011, kPiece = 5741, kGoldStore = 30301;

class Frame : public SmallWorld {};

}  // namespace

TEST_F(Frame, EachCommandBelongsToOneFeature) {
    // ElementsAre() without arguments matches only an empty list, and a failure prints the entries
    // found.
    EXPECT_THAT(world->Features().conflicts, ElementsAre());
}

TEST_F(Frame, PricesAndRewardsFollowTheClientsRules) {
    // The rows run in order on one player. A gain of 20'000 gold stops at the limit of 10'000, and
    // a price of 10'001 then takes nothing. Diamonds start at 100, so 100 + 5 - 30 leaves 75.
    // Trophies are not refused like gold: 3 - 5 ends at 0.
    const struct {
        unsigned id;
        std::int64_t granted, paid, left;
    } cases[] = {{kGold, 20'000, 0, 10'000},
                 {kGold, 0, 10'001, 10'000},
                 {kStone, 0, 501, 0},
                 {kDiamond, 5, 30, 75},
                 {kTrophy, 3, 5, 0},
                 {9, 7, 2, 5},
                 {22, 7, 2, 5},
                 {24, 7, 2, 5},
                 {kPiece, 12, 10, 2},
                 {kSkin, 1, 0, 1}};
    Call call{*world, Me()};
    for (const auto& [id, granted, paid, left] : cases) {
        Grant(call, id, granted);
        Pay(call, id, paid);
        EXPECT_EQ(Amount(call, id), left) << id;
    }
    EXPECT_EQ(Me().Record().spent_diamonds(), 30u);
    EXPECT_EQ(Me().Camp().floating_size(), 0);
    // Prices with the same id are added up: the 75 diamonds left cover 40, but not 40 + 40 = 80.
    EXPECT_FALSE(CanPay(call, {{kDiamond, 40}, {kDiamond, 40}}));

    // One Grant puts its objects into a single floating bundle. Two of kCrystal and one of the
    // next id account for the three entries.
    Grant(call, {{kCrystal, 2}, {kDiamond, 1}, {kCrystal + 1, 1}, {987'654, 1}});
    ASSERT_EQ(Me().Camp().floating_size(), 1);
    EXPECT_EQ(Me().Camp().floating(0).include_objects_size(), 3);
}

TEST_F(Frame, VipLevelsAndStoresRaiseTheLimits) {
    Call call{*world, Me()};
    const auto vip = [&](int level, const char* column) {
        return call.tables.Find("VIPDataTable", level).Number(column);
    };
    // A level uses up its exp, and the rest counts towards the next one. The exp of levels 0 and 1
    // plus one point therefore ends at level 2 with a score of 1.
    Grant(call, kVipPoints, vip(0, "exp") + vip(1, "exp") + 1);
    EXPECT_EQ(Me().Profile().vip_level(), 2u);
    EXPECT_EQ(Me().Profile().vip_score(), 1u);
    const unsigned ceiling = 10'000 + vip(1, "resourcesLimit") + vip(2, "resourcesLimit");

    GameProto::Update_object_event built, sold;
    built.add_add_object()->mutable_object()->set_id(kGoldStore);
    built.mutable_add_object(0)->mutable_coord();
    sold.add_remove_coord();
    Send(CmdProto::UpdateObject, built);
    Restart();
    // This report is empty, so the storage in the expected limit can come only from the building
    // reported before the restart.
    Send(CmdProto::UpdateObject, GameProto::Update_object_event());
    EXPECT_EQ(Me().Game().limit_money(),
              ceiling + world->tables.Find("BuildingAttributesDataTable", kGoldStore).Number("coinStorage"));
    EXPECT_EQ(Me().Game().limit_stone(), ceiling);
    Call later{*world, Me()};
    Grant(later, kGold, ceiling + 500);
    const std::int64_t gold = Amount(later, kGold);
    Send(CmdProto::UpdateObject, sold);
    EXPECT_EQ(Me().Game().limit_money(), ceiling);
    // The last check needs an amount above the ceiling: only then would cutting it to the limit
    // show up as a loss.
    ASSERT_GT(gold, ceiling);
    Grant(later, kGold, 50);
    EXPECT_EQ(Amount(later, kGold), gold) << "a gain never lowers the amount";
}

TEST_F(Frame, EnergyRecoversWhileTheServerIsOff) {
    Call call{*world, Me()};
    const int step = call.tables.Find("VIPDataTable", 0).Number("apRecoverTime");
    EXPECT_EQ(static_cast<std::int64_t>(Me().Game().ap_data().next_ap_time()), kNoon + step) << "a new player's energy";
    // A new player has 20 points, so 20 - 5 + 2 gives the 17 below. Of the 2.5 steps only two
    // count, but the half step is kept: the next point is due at kNoon + 3 * step.
    ChangeEnergy(call, -5);
    Restart();
    ClockControl::Jump(2.5 * step);
    CatchUp(*world, Me());
    EXPECT_EQ(Me().Game().ap_data().ap(), 17u);
    EXPECT_EQ(static_cast<std::int64_t>(Me().Game().ap_data().next_ap_time()), kNoon + 3 * step);
    ClockControl::Jump(kWeek);
    CatchUp(*world, Me());
    EXPECT_EQ(Me().Game().ap_data().ap(), 50u);
    EXPECT_EQ(Me().Game().ap_data().next_ap_time(), 0u);

    Call later{*world, Me()};
    ChangeEnergy(later, -5);
    // SetDate takes milliseconds, while kNoon counts seconds. The next point is now due more than
    // a week ahead, and CatchUp must count one step from the present instead of waiting for it.
    ClockControl::SetDate(kNoon * 1000);
    CatchUp(*world, Me());
    EXPECT_EQ(static_cast<std::int64_t>(Me().Game().ap_data().next_ap_time()), kNoon + step) << "the clock was wrong";
}

TEST_F(Frame, OnlyTheFirstRenameIsFree) {
    GameProto::Modify_base_info_event rename;
    rename.set_pay_flag(true);
    // The same event is sent twice with pay_flag set, so the difference in price has to come from
    // what the server remembers.
    Send(CmdProto::UpdateBaseInfo, rename);
    EXPECT_EQ(Me().Essential().diamond(), 100u);
    Send(CmdProto::UpdateBaseInfo, rename);
    EXPECT_EQ(Me().Essential().diamond(), 100u - world->tables.Constant(ConstValues::ModifyNameSpendDiamond));
}

TEST_F(Frame, TheCalendarRepeatsAndCanBeControlled) {
    EXPECT_EQ(PeriodOf(*world, "week").start, StartOfDay(kNoon));
    // Rounds count from 0 and last a week. Day 15 lies in round 2, which runs from day 14 to day
    // 21 and so ends three weeks after the first start.
    ClockControl::Jump(15 * kDay);
    Restart();
    EXPECT_EQ(PeriodOf(*world, "week").round, 2);
    EXPECT_EQ(PeriodOf(*world, "week").end, StartOfDay(kNoon) + 3 * kWeek);
    ClosePeriod(*world, "week");
    EXPECT_FALSE(PeriodOf(*world, "week").isOpen);
    OpenPeriod(*world, "week", 7);
    const Period opened = PeriodOf(*world, "week");
    EXPECT_TRUE(opened.isOpen);
    EXPECT_EQ(opened.round, 7);
    EXPECT_EQ(opened.start, StartOfDay(world->Now()));
}

TEST_F(Frame, BotsAndLeaguesOutliveARestart) {
    ASSERT_EQ(Leagues(*world).size(), 4u);
    JoinLeague(*world, Me(), *Leagues(*world).front());
    world->Bots().front()->Saved<GameProto::Coord>().set_x(7);
    const std::string lineUps = world->Bots().front()->Army().SerializeAsString();
    world->Bots().front()->Army().mutable_defense_army()->DeleteSubrange(2, 3);
    Restart();
    EXPECT_EQ(world->Bots().front()->Army().SerializeAsString(), lineUps)
        << "bots of a saved world get the current line-ups";
    EXPECT_EQ(world->Bots().size(), World::kBotCount);
    EXPECT_EQ(world->Bots().front()->Saved<GameProto::Coord>().x(), 7u);
    EXPECT_GT(world->Bots().back()->Army().defend_power(), world->Bots().front()->Army().defend_power());
    ASSERT_NE(LeagueOf(*world, Me()), nullptr);
    EXPECT_EQ(LeagueOf(*world, Me())->base().member_count(), 7u);

    FoundLeague(*world, Me(), "Mine");
    EXPECT_EQ(Leagues(*world).front()->base().member_count(), 6u);
    const unsigned bot = World::kFirstBot + kLoners + 1;
    LeaveLeague(*world, *world->Find(bot));
    world->Save();
    // Both files have to go, because the copy would still hold the bot.
    for (const char* ending : {".save", ".save.copy"})
        std::filesystem::remove(folder + "/" + std::to_string(bot) + ending);
    Restart();
    EXPECT_NE(LeagueOf(*world, *world->Find(bot)), LeagueOf(*world, Me())) << "the bot was created again";
    // The player is the only member of this league, so it disappears with the departure and four
    // of five remain.
    LeaveLeague(*world, Me());
    EXPECT_EQ(Leagues(*world).size(), 4u);
}

TEST_F(Frame, ABotLeadsAPlayersLeagueOnlyUntilAPersonComesBack) {
    Player &bot = *world->Bots().front(), &mate = world->Add(World::kFirstUser + 1);
    // The reference stays valid through the steps below, because the bot stays a member and the
    // league does not become empty.
    ServerSave::SharedLeague& league = FoundLeague(*world, Me(), "Mine");
    JoinLeague(*world, bot, league);
    JoinLeague(*world, mate, league);
    // The steps run in order. The bot joined before mate, yet mate takes over from the founder, so
    // people come before bots. The founder's return does not take the lead from mate. The bot
    // leads once mate has left too, and the next person to join replaces it.
    const struct {
        Player& mover;
        bool joins;
        Player& leader;
    } steps[] = {{Me(), false, mate}, {Me(), true, mate}, {Me(), false, mate}, {mate, false, bot}, {Me(), true, Me()}};
    for (const auto& [mover, joins, leader] : steps) {
        if (joins) {
            JoinLeague(*world, mover, league);
        } else {
            LeaveLeague(*world, mover);
        }
        EXPECT_EQ(league.base().leader_id(), leader.Id());
    }
    ServerSave::SharedLeague& ofBots = *Leagues(*world).front();
    const unsigned leader = ofBots.base().leader_id();
    JoinLeague(*world, Me(), ofBots);
    EXPECT_EQ(ofBots.base().leader_id(), leader);
}

TEST_F(Frame, LeaguesLoseMissingMembersAndPlayersMissingLeagues) {
    const unsigned founder = World::kFirstUser + 1;
    FoundLeague(*world, world->Add(founder), "Mine");
    ServerSave::SharedLeague& league = *LeagueOf(*world, *world->Find(founder));
    JoinLeague(*world, Me(), league);
    Leagues(*world).front()->mutable_data()->mutable_apply_data()->add_list()->set_apply_user_id(founder);
    world->Save();
    // 10002 is the founder's id, kFirstUser + 1. Without these files the founder is missing at the
    // next start, so the lead passes to the remaining member and the founder's application
    // elsewhere is dropped.
    for (const char* ending : {".save", ".save.copy"}) std::filesystem::remove(folder + "/10002" + ending);
    Restart();
    ASSERT_NE(LeagueOf(*world, Me()), nullptr);
    EXPECT_EQ(LeagueOf(*world, Me())->base().leader_id(), Me().Id());
    EXPECT_EQ(LeagueOf(*world, Me())->base().member_count(), 1u);
    EXPECT_TRUE(Leagues(*world).front()->data().apply_data().list().empty());

    // as if the server had been killed before it could write the leagues
    Me().Profile().set_alliance_id(Leagues(*world).front()->base().alliance_id());
    // The profile now names a league that does not list this player as a member. The id is
    // cleared, and the player's former league, left without members, goes too, which brings the
    // count back to 4.
    Restart();
    EXPECT_EQ(Me().Profile().alliance_id(), 0u);
    EXPECT_EQ(Leagues(*world).size(), 4u);
}

TEST_F(Frame, ADeletedAccountDisappearsFromRankingsAndLeagues) {
    constexpr std::int64_t kDeletion = kNoon + 100;
    Player& leaver = world->Add(World::kFirstUser + 1);
    ServerSave::SharedLeague& league = FoundLeague(*world, leaver, "Mine");
    JoinLeague(*world, Me(), league);
    Leagues(*world).front()->mutable_data()->mutable_apply_data()->add_list()->set_apply_user_id(leaver.Id());
    leaver.Saved<ServerSave::PlayerServices>().set_delete_time(kDeletion);
    // Greet logs in Me() whoever the reader is. The ranking also lists the bots, so subtracting
    // kBotCount leaves the number of people.
    const auto rankedAfterALogin = [&](Player& reader) {
        GameProto::Login_response greeting;
        Greet(*world, Me(), greeting);
        GameProto::Rank_event event;
        event.set_type(GameProto::RANK_TYPE_PLUNDER);
        GameProto::Rank_response ranking;
        ranking.ParseFromString(Dispatch(*world, reader, CmdProto::RankSerCmdRank, event.SerializeAsString()));
        return ranking.data().info_size() - static_cast<int>(World::kBotCount);
    };
    EXPECT_EQ(rankedAfterALogin(Me()), 2);
    EXPECT_EQ(league.base().leader_id(), leaver.Id());
    Raid(GameProto::PLUNDER_OPERATE_PK, leaver.Id());

    ClockControl::SetDate(kDeletion * 1000);
    EXPECT_EQ(rankedAfterALogin(Me()), 1);
    EXPECT_EQ(rankedAfterALogin(leaver), 1) << "the connection is still open";
    EXPECT_EQ(league.base().leader_id(), me);
    EXPECT_EQ(MemberOf(league, leaver.Id()), nullptr);
    EXPECT_TRUE(Leagues(*world).front()->data().apply_data().list().empty());
    GameProto::Report_plunder_result_event victory;
    victory.set_user_id(leaver.Id());
    victory.set_star(3);
    Send(CmdProto::PlunderCmdReportPlunderResult, victory);
    EXPECT_GT(Me().Essential().trophy(), 0u) << "a fight that has begun still counts";

    // The account is ranked again once the date lies before kDeletion, so reaching that date must
    // hide the player without erasing the record.
    ClockControl::SetDate(kNoon * 1000);
    EXPECT_EQ(rankedAfterALogin(Me()), 2) << "the date was wrong";
}

TEST_F(Frame, ADamagedSaveIsReadFromItsCopyAndKeepsItsUserId) {
    const auto startWith = [&](std::string_view bytes, const std::vector<std::string>& files) {
        for (const std::string& file : files) WriteFile(folder + "/" + file, bytes);
        world.emplace(folder, SOURCE_DIR "/content");
        return TakeLoggedFailures().size();
    };
    ASSERT_EQ(world->Bots().size(), World::kBotCount);
    Me().Profile().set_name("Mei");
    world->Save();
    // An empty file and an unreadable one both count as damaged. The second pass also shows that
    // the copies can still be read after the first recovery.
    for (const std::string_view bytes : {"", "nonsense"}) {
        EXPECT_EQ(startWith(bytes, {"10001.save", "5007.save", "world.state"}), 3u);
        EXPECT_EQ(Me().Profile().name(), "Mei");
        EXPECT_EQ(Leagues(*world).size(), 4u);
    }
    // With the copies damaged as well, there is one failure for each of the four files. The player
    // is lost, but the id 10001 is not given out again: the next free one is 10002.
    EXPECT_EQ(startWith("", {"10001.save", "10001.save.copy", "5007.save", "5007.save.copy"}), 4u);
    EXPECT_EQ(world->Find(World::kFirstUser), nullptr);
    EXPECT_EQ(world->FreeUserId(), World::kFirstUser + 1);
    EXPECT_EQ(world->Bots().size(), World::kBotCount) << "a lost bot is replaced";
    EXPECT_EQ(Leagues(*world).size(), 4u) << "the new bot leads the same league";
}

TEST_F(Frame, ARecordThatCannotBeReadIsKeptBesideTheNewOne) {
    const std::string name = GameProto::Coord().GetTypeName();
    // Both bytes have the top bit set, which announces another byte of a varint, so parsing fails
    // at the end of the input. The second pass finds the name ending in .damaged taken and adds a
    // 2.
    for (const char* bytes : {"\xff", "\xfe"}) {
        (*Me().Record().mutable_features())[name] = bytes;
        Restart();
        Me().Saved<GameProto::Coord>().set_x(7);
        EXPECT_EQ(TakeLoggedFailures().size(), 1u);
        Restart();
    }
    EXPECT_EQ(Me().Saved<GameProto::Coord>().x(), 7u);
    const auto& saved = Me().Record().features();
    EXPECT_EQ(saved.at(name + ".damaged"), "\xff");
    EXPECT_EQ(saved.at(name + ".damaged2"), "\xfe");
}

TEST_F(Frame, OldGardensGetTheAreasAndMapsThatAreNew) {
    static constexpr unsigned kNew = 504, kOld = 107;
    const auto count = [this] {
        return std::ranges::count(Me().Camp().grid(), kNew, &GameProto::Grid_data::seallock_id);
    };
    const auto size = count();
    ASSERT_GT(size, 1);
    // std::exchange yields true once, so the first cell becomes open land (0) and the others get
    // the old area's id. The restart must turn only those others back into 504, which gives size -
    // 1.
    bool isFirst = true;
    for (auto& cell : *Me().Camp().mutable_grid()) {
        if (cell.seallock_id() == kNew) cell.set_seallock_id(std::exchange(isFirst, false) ? 0 : kOld);
    }
    const int cells = Me().Anniversary().grid_size();
    Me().Anniversary().Clear();
    Restart();
    EXPECT_EQ(count(), size - 1) << "open land stays open";
    GameProto::Get_anniversary_data_response map;
    map.ParseFromString(Send(CmdProto::AnniversaryCmdGetData, GameProto::Coord()));
    EXPECT_EQ(map.data().grid_size(), cells);
}

TEST_F(Frame, PaidLandOpensOnceAnOldGardenHasIt) {
    const auto count = [this](unsigned area) {
        return std::ranges::count(Me().Camp().grid(), area, &GameProto::Grid_data::seallock_id);
    };
    // At the time of payment the garden has no cell of area 504 to open, so the purchase has to
    // take effect at the restart.
    for (auto& cell : *Me().Camp().mutable_grid()) {
        if (cell.seallock_id() == 504) cell.set_seallock_id(107);
    }
    for (const unsigned goods : {301, 303}) {
        RechargeProto::Create_ticket_request order;
        order.mutable_info()->set_type(RechargeProto::RECHARGE_TYPE_NORMAL);
        order.mutable_info()->set_value(goods);
        order.mutable_info()->set_identifier(world->tables.Find("PurchaseDataTable", goods).Number("productId"));
        RechargeProto::Create_ticket_response ticket;
        ticket.ParseFromString(Send(CmdProto::LoginCmdCreateTicket, order));
        RechargeProto::Web_verification_request receipt;
        receipt.set_platform_user_id(std::to_string(Me().Id()));
        receipt.set_ticket_id(std::to_string(ticket.ticket_id()));
        receipt.set_receipt(ticket.ticket_message());
        // Both orders get a ticket, but only the one for goods 303 has its receipt handed in.
        const bool isPaid = goods == 303;
        if (isPaid) world->Features().pages.at("pretend_receipt")(*world, {"", receipt.SerializeAsString()});
    }
    Restart();
    EXPECT_EQ(count(504), 0);
    EXPECT_GT(count(503), 0) << "its order was never paid";
}
