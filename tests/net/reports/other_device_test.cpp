/*
 * Plays one account on several devices and checks whose reports the server keeps. A device that
 * logs in after another one only looks at first: its reports are held back until the player's
 * first own action and then sent, or dropped if the player leaves before. Devices swaps the
 * client's folder between processes, Looks restarts the game after the server has noted another
 * device, and OneDevice breaks the connection at chosen moments. The server's game, the folders
 * and the note given to Kill() carry a test from one process to the next.
 */
#include "net/reports/other_device.h"

#include <algorithm>
#include <filesystem>

#include "config/dm_data_id.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/device/preferences.h"
#include "engine/scene/scene.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "features/activities/qitianle_model.h"
#include "features/chapters/chapter_model.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/player/backpack_model.h"
#include "game/anniversary_trip.h"
#include "game/game.h"
#include "game/relay.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/land/released_powers.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "net/reports/held_reports.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"
#include "server/game_server.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

namespace fs = std::filesystem;

namespace {

/// One player who uses several devices in turn. Each turn runs in a process of its own, and the server keeps the game.
class Devices : public Game {
protected:
    struct Turn {
        std::string device;
        std::function<void()> play;
    };

    Devices() : Game({.isVeteran = true, .logsIn = false}) {}

    // The test body runs again from its start in the next process, and the note left by Kill()
    // holds the index of the turn to play. With three turns the first process has no note and
    // plays turn 0, the second reads "1" and the third "2", after which no Kill() follows.
    static void TakeTurns(const std::vector<Turn>& turns) {
        const std::size_t now = IsAfterKill() ? std::stoul(NoteBeforeKill()) : 0;
        SCOPED_TRACE(Format("turn {0}: {1}", now + 1, turns[now].device));
        // Must come before play(), which already works with the folder of the new device.
        if (now > 0) TakeUp(turns[now - 1].device, turns[now].device);
        turns[now].play();
        if (now + 1 < turns.size()) Kill(std::to_string(now + 1));
    }

    static void Arrive() {
        // Only the first process goes through LogIn(). Later ones load the main scene and rely on
        // the login data in the client's folder.
        if (!IsAfterKill()) return LogIn();
        Scene::Load("Main");
        UntilPlaying();
        Wait(5);
    }

    static void EarnGold(int count) {
        // While this object lives, a report counts as the player's own deed, which ends mere
        // looking.
        const OwnDeed earned;
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_MONEY, {}, count);
    }
    static int Gold() { return PlayerModel::Data().CurrentGold(); }

    /// Returns the numbers of the last reports that the server has received from the anniversary map and the island.
    static std::string OtherMaps() {
        std::string counts;
        Server().Visit([&](Server::Call& call) {
            const auto& record = call.player.Record();
            counts = Format("anniversary {0}, island {1}", record.anniversary_index(), record.island_index());
        });
        return counts;
    }
    static void ReportFromOtherMaps() {
        GameProto::Anniversary_collect_currency_event coin;
        coin.set_count(1);
        NetMgr::CacheSend(CmdProto::AnniversaryCmdCollectCurrency, coin, MapMode::Anniversary);
        NetMgr::CacheSend(CmdProto::Release, GameProto::Davidiv_release_event(), MapMode::MountainsSeas);
    }

    /// Plays on a dead connection: the server receives only the first report, and the reply to it is lost.
    static void PlayOnDeadLine() {
        Arrive();
        // Later turns run in other processes and can learn the amount only from a file.
        WriteFile(Folder() + "/gold", TextOf(Gold()));
        for (const MapMode map : {MapMode::Anniversary, MapMode::MountainsSeas}) NetMgr::InitCache(0, map);
        // The order matters: the 7 gold must reach the server before it goes deaf, while the reply
        // is held. The five single coins after that stay on the phone, so the server knows of 7
        // and the phone of 12.
        HoldReplies(CmdProto::UpdateMaterial);
        EarnGold(7);
        CatchUp();
        Server().Control("deaf 1");
        // makes more reports than the second device will in the tests below, so that the last ones look new to the
        // server by their numbers
        for (int times = 0; times < 5; ++times) {
            EarnGold(1);
            ReportFromOtherMaps();
        }
    }
    static int GoldBefore() { return std::stoi(ReadFile(Folder() + "/gold")); }

private:
    static void TakeUp(const std::string& last, const std::string& next) {
        // The folder in use already belongs to this device.
        if (last == next) return;
        const fs::path client = Folders::persistent, kept = Folder() + "/" + next;
        // The test servers stay the same whichever device plays, so their file is copied into the
        // folder that comes into use. It is read before the renames move it away.
        const std::string servers = ReadFile((client / "test_servers.json").string());
        const bool isNew = !fs::exists(kept);
        if (isNew) {  // gives the new device nothing but the login data of the same account
            fs::create_directories(kept);
            fs::copy(client / "preferences.json", kept / "preferences.json");
        }
        // The folder in use is put away first, because the next one takes over its path.
        fs::rename(client, Folder() + "/" + last);
        fs::rename(kept, client);
        WriteFile((client / "test_servers.json").string(), servers);
        if (!isNew) return;
        // The copied preferences serve only to read the account. They are then wiped, and the
        // account alone is written back.
        const AccountData account = *PlayerProfile::LoadGuestAccountData();
        Preferences::DeleteAll();
        PlayerProfile::SaveGuestAccountData(account);
    }
};

TEST_F(Devices, LookingFromTheTabletLosesNoReportsOfThePhone) {
    TakeTurns({{"phone", &PlayOnDeadLine},
               {"tablet",
                [] {
                    ClockControl::Jump(24 * 3600);  // to the next day, when the shop has new offers
                    Arrive();
                    Wait(200, 2);  // gives trees and creatures time to make reports, which must be held back
                    EXPECT_EQ(OtherMaps(), "anniversary 0, island 0");
                }},
               {"phone", [] {
                    Arrive();
                    // The 7 that the server had already and the 5 that the phone had kept. On the
                    // other maps five reports each give the number 10, because each report raises
                    // it by 2.
                    EXPECT_EQ(Gold(), GoldBefore() + 12);
                    EXPECT_EQ(OtherMaps(), "anniversary 10, island 10");
                }}});
}

TEST_F(Devices, ThePhonesReportsAreDroppedAfterPlayingOnTheTablet) {
    TakeTurns({{"phone", &PlayOnDeadLine},
               {"tablet",
                [] {
                    Arrive();
                    EXPECT_EQ(Gold(), GoldBefore() + 7);
                    // Makes the tablet's reports a deed of the player, so that they are sent and
                    // outdate those of the phone.
                    const OwnDeed played;
                    ReportFromOtherMaps();
                    CatchUp();
                }},
               {"phone", [] {
                    // ends the connection after the login, when the client asks which reports the server has received
                    Order("drop-at 12291");
                    // Arrive() won't do here, because it waits until the game is playing, and the
                    // connection ends before that.
                    Scene::Load("Main");
                    Until("the loss of the connection", [] { return Top() == "ReConnectUI"; });
                    Wait(6);
                    Press("closeBtn");
                    UntilPlaying();
                    Wait(5);
                    EXPECT_EQ(Gold(), GoldBefore() + 7);
                    EXPECT_EQ(OtherMaps(), "anniversary 2, island 2") << "only the tablet's reports count";
                }}});
}

TEST_F(Devices, TheDeviceThatPlayedLastMayPlayOnAtTheNextStart) {
    const auto playOnce = [] {
        Arrive();
        // In the first turn no other device has played, while before the third the tablet has
        // logged in; IsAfterKill() tells the two apart. EarnGold() then makes the phone the device
        // that played last, so the fourth turn must not begin with mere looking.
        EXPECT_EQ(OtherDevice::IsOnlyLooking(), IsAfterKill());
        EarnGold(1);
        CatchUp();
    };
    TakeTurns({{"phone", playOnce},
               {"tablet", &Arrive},
               {"phone", playOnce},
               {"phone", [] {
                    Arrive();
                    EXPECT_FALSE(OtherDevice::IsOnlyLooking())
                        << "harvests before the player's first action would be lost";
                }}});
}

/// Tests in which the player only looks at a garden that was last played on another device. The game continues by
/// itself meanwhile.
class Looks : public Devices {
protected:
    // Changes the server's record and the client's objects alike, because the next restart loads
    // the game from the server again.
    static void SendAllToBed() {
        Server().Visit([](Server::Call& call) {
            for (auto& kind : *call.player.Game().mutable_monster_list()) {
                for (auto& creature : *kind.mutable_list()) creature.set_ap(0);
            }
        });
        for (MapObject* creature : MapMgr::activeMonsterList()) creature->SetCurrentAP(0);
        WaitFor("the last creature in bed", [] {
            return std::ranges::none_of(MapMgr::activeMonsterList(), [](const MapObject* creature) {
                return creature->CurrentStatusName() != StatusName::Sleeping;
            });
        });
    }

    static void BeginExchange() {
        Order("festival 2");
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        // Leaves time for the festival's data to arrive before the task is created.
        Wait(0.5);
        ExchangeActivityModel::CreateExchangeActivityTask(TrophyBallPlaces::MiddleOfView());
        EXPECT_EQ(ExchangeActivityModel::dataDic().size(), 1u);
    }

    /// Returns how many harvests the tasks of the seven-day event have counted.
    static int Harvests() {
        // A task stops counting when it has what it needs, so the highest count comes closest to
        // the real number. Without such a task the result is 0.
        int most = 0;
        for (const auto& task : QitianleModel::GetTaskListByDay(1)) {
            if (task.type == Qitianle_TaskType::Colect) most = std::max(most, task.curCount);
        }
        return most;
    }

    /// Closes the window that opens by itself at the start, taps a creature to see its details, and watches for some
    /// minutes.
    static void Look() {
        if (Top() == "PlunderInitialPromptUI") Press("closeImage");
        // Stops at the first creature that takes the tap. The list is copied, since a tap may
        // change the original.
        std::ranges::any_of(std::vector(MapMgr::activeMonsterList()), [](const MapObject* each) { return Tap(*each); });
        Wait(200, 2);
    }
};

TEST_F(Looks, DoNotCountAsPlayingWhateverHappenedMeanwhile) {
    const struct {
        const char* what;
        std::vector<std::string> orders;
        std::chrono::seconds away;
    } cases[] = {{"a rest", {}, 20min},
                 {"raids", {"raided 3"}, 1h},
                 {"easter eggs", {"open easter_eggs"}, 1h},
                 {"a week, in which a festival with a notice board ends", {}, 7 * 24h}};
    Arrive();
    BeginExchange();
    SendAllToBed();
    // The cases share one game and build on each other: what one case leaves in the garden is
    // still there in the next.
    for (const auto& [what, orders, away] : cases) {
        SCOPED_TRACE(what);
        for (const std::string& order : orders) Order(order);
        Order("other-device");
        Restart(away);
        Look();
        EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    }
}

TEST_F(Looks, HeldReportsAreSentWithThePlayersFirstAction) {
    Arrive();
    BeginExchange();
    SendAllToBed();
    for (const char* order : {"raided 3", "open easter_eggs", "other-device"}) Order(order);
    Restart(2h);
    Look();
    // Neither a reconnect nor a visit to the chapters and back may send the held reports or lose
    // them.
    CutConnection();
    Reconnect();
    Press("chapterButton");
    WaitForWindow("ChapterSelectUI");
    ComeHome();
    Wait(2);
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    EXPECT_TRUE(NetMgr::IsHolding());
    EXPECT_TRUE(MapMgr::GetMapObjectEntityByID(EasterEggsModel::GroundEasterEggsId));

    // Dragging the exchange item to a free plot is the player's first action. It ends the looking
    // and releases what was held, and the restart below shows whether the server got it all.
    EXPECT_TRUE(Drag(Usable(ExchangeActivityModel::ExchangeActivityItem_ID), MapMgr::GetEnptyPlotList().back()));
    Wait(2);
    EXPECT_FALSE(OtherDevice::IsOnlyLooking());
    EXPECT_FALSE(NetMgr::IsHolding());
    ExpectSameAfterRestart();
}

TEST_F(Looks, FindsOfCreaturesAreBookedTogetherWithTheirHarvests) {
    const auto finds = [] {
        return std::vector{BackpackModel::GetCount(static_cast<int>(DMDataID::Chip)),
                           MajorFestivalsLotteryModel::TicketMount(), Harvests()};
    };
    const auto look = [] {
        Server().Control("other-device");
        Restart();
        // Raises the chance of finds, so that the harvests during a look bring some.
        for (const auto& row : TableDataMgr::GetAllNonObjectDatas()) const_cast<NonObjectData&>(*row).chance = 10'000;
        Look();
        EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    };
    Arrive();
    Order("festival 1");
    Restart();
    const auto before = finds();

    look();
    EXPECT_GT(finds()[0], before[0]);
    // Restarts without any action of the player, so the held reports never reach the server.
    Restart();
    EXPECT_EQ(finds(), before) << "finds are forgotten together with their harvests";

    look();
    const int chips = finds()[0];
    BackpackModel::LoadGameDataFromServer();  // loads the data again, as after joining an alliance
    CatchUp();
    EXPECT_EQ(finds()[0], chips);
    // From here on CountSent() sees only what the first action sends.
    ForgetSent();
    // the player's first action: drags a flower, because creatures that attack a rock can't be dragged
    constexpr int kFlower = 20103;
    EXPECT_TRUE(Drag(Usable(kFlower), MapMgr::GetEnptyPlotList().back()));
    Wait(2);
    EXPECT_EQ(CountSent(CmdProto::FestivalGetDailyTicket), 1)
        << "single requests would take too long on a slow connection";
    // Chips, tickets and harvests must all have grown, in the order in which `finds` lists them.
    for (std::size_t kind = 0; kind < before.size(); ++kind) EXPECT_GT(finds()[kind], before[kind]) << kind;
    ExpectSameAfterRestart();
}

TEST_F(Looks, ContinueWhilePowersOfATreeLand) {
    constexpr int kTree = 20602;
    const auto release = [] {
        MapMgr::GetMapObjectEntityByID(kTree)->DerivativeOutPutData();
        Wait(0.5);
        EXPECT_FALSE(ReleasedPowers::InTheAir().empty());
    };
    Arrive();
    // The process after the Kill() at the end checks only what the first one has left behind.
    if (IsAfterKill()) {
        EXPECT_TRUE(NetMgr::IsHolding()) << "reports of powers that were in flight at the kill must be held back";
        EXPECT_TRUE(OtherDevice::IsOnlyLooking());
        return;
    }
    MapGridList room;
    // Puts the tree on the map and reports it to the server, so that it is still there after the
    // restart.
    MapMgr::GetPlacableGrids(Point{8, 4}, *TableDataMgr::GetSingleMapObjectData(kTree), nullptr, room);
    DataConvert::addList().push_back(MapMgr::AddMapObjectOnGrid(room.at(0)->point, kTree));
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
    CatchUp();
    Server().Control("other-device");
    Restart();
    release();
    // Leaves the garden while the powers are in flight, which makes them land.
    Press("chapterButton");
    WaitForWindow("ChapterSelectUI");
    EXPECT_TRUE(NetMgr::IsHolding()) << "reports of landed powers must be held back";
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());

    EarnGold(1);
    ComeHome();
    // Released once more, but now while the player is playing. The kill below comes before these
    // powers have landed.
    release();
    EarnGold(1);
    CatchUp();
    // Notes the tablet as the last device in the server's record, so the next process begins by
    // looking.
    Server().Visit([](Server::Call& call) { call.player.Record().set_equipment("tablet"); });
    Kill();
}

/// A chapter that was begun on this device can still be won while the player only looks at the garden. This device must
/// not save the win before the server knows of it.
TEST_F(Looks, SaveNoChapterResultThatTheServerDoesNotKnow) {
    const auto isWon = [] { return ChapterModel::FindChapterInfo(1)->pass_count > 0; };
    const auto winsByItself = [&] {
        Server().Control("other-device");
        Restart();
        WaitFor("the run to go on", [] { return ChapterModel::ChapterStatus() == ChapterState::ChapterRun; });
        // Sets the win directly instead of playing the chapter to its end.
        ChapterModel::SetChapterStatus(ChapterState::ChapterSuccess);
        Wait(1);
        EXPECT_TRUE(isWon());
        EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    };
    const auto play = [] {
        ChapterModel::ChapterSceneInChapterScene(1);
        WaitFor("the chapter", [] { return ChapterModel::ChapterStatus() == ChapterState::ChapterRun; });
    };
    Arrive();
    if (IsAfterKill()) {
        EXPECT_NE(ChapterModel::ChapterStatus(), ChapterState::ChapterRun) << "the chapter could be won a second time";
        return;
    }
    play();
    winsByItself();
    // The win was never reported, so after the restart it must be gone and the unfinished run must
    // be back.
    Restart();
    EXPECT_FALSE(isWon());
    EXPECT_TRUE(IsOpen("ChapterSceneUI")) << "the run of the chapter would be lost";

    // Leaving the chapter doesn't count as playing, yet this device has to remember it over the
    // next restart.
    Press("backBaseCampButton");
    Press("returnCmapButton");
    UntilPlaying();
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    Restart();
    EXPECT_TRUE(IsOpen("MainUI")) << "the player has left the chapter";

    play();
    winsByItself();
    // Takes the game over for this device, so that CatchUp() can bring the win to the server
    // before the kill.
    OwnDeed::TakeHold();
    CatchUp();
    Kill();
    Restart();
    EXPECT_TRUE(isWon());
}

TEST_F(Looks, EndWhenACreatureCarriesOutAnOrder) {
    constexpr int kFlower = 20103;
    Arrive();
    Server().Control("other-device");
    Restart();
    EXPECT_TRUE(DoubleTap(Usable(kFlower)));
    // Giving the order is not enough: the looking ends only when the creature carries it out.
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    WaitFor("his harvest", [] { return !OtherDevice::IsOnlyLooking(); });
}

TEST_F(Looks, EndWithAnActionThatIsReportedLaterThanItsTap) {
    constexpr int kFlower = 20103, kCreature = 50102;
    const struct {
        const char* what;
        void (*tap)();
    } cases[] = {{"a task of the notice board is deleted",
                  [] {
                      ASSERT_TRUE(Tap(Usable(ExchangeActivityModel::ExchangeActivityItem_ID)));
                      WaitForWindow("ExchangeActivityUI");
                      Press("deleteButton");
                  }},
                 {"an object is removed",
                  [] {
                      UIMgr::ShowUI("DestroyGoodWindowUI", Ref<MapObject>(&Usable(kFlower)));
                      Press("DestroyGoodWindowUI/okButton");
                  }},
                 {"an area that was paid for opens", [] { EXPECT_EQ(Server().Control("buy 1 302"), ""); }},
                 {"creatures merge in their handbook", [] {
                      Press("monsterButton");
                      WaitForWindow("MonsterAndSkinHandBookUI");
                      Press(Row(0, "creatureList"), "mergeButton");
                  }}};
    Arrive();
    BeginExchange();
    Server().Visit([](Server::Call& call) {
        // Three creatures of one kind, for the last case to merge.
        for (int count = 0; count < 3; ++count) Server::AddNewMonster(call, kCreature);
    });
    for (const auto& [what, tap] : cases) {
        SCOPED_TRACE(what);
        // The action of the case before has ended the looking, so it has to begin anew.
        Order("other-device");
        Restart();
        tap();
        // Right after the tap the report is still to come. Three seconds later it must have been
        // made, without any further action of the player.
        EXPECT_TRUE(OtherDevice::IsOnlyLooking());
        Wait(3);
        EXPECT_FALSE(OtherDevice::IsOnlyLooking()) << "the action would be lost if the player left now";
    }
}

TEST_F(Looks, DoNotCountAsPlayingOnTheAnniversaryMapEither) {
    // Held reports of this map show that the creatures there have been at work.
    const auto isAtWork = [] { return HeldReports::HasAnyOf(MapMode::Anniversary); };
    Arrive();
    AnniversaryTrip::GoThere();
    AnniversaryTrip::OpenOutpost(Usable(AnniversaryTrip::kOutpost));
    // Sends two creatures to the outpost, so that harvests happen there without the player.
    for (int seat = 0; seat < 2; ++seat) Press(Row(seat, "monsterWrapContent"), "itemButton");
    Press("confirmButton");
    AnniversaryTrip::GoHome();
    CatchUp();
    Server().Control("other-device");
    Restart(24h);

    AnniversaryTrip::GoThere();
    WaitFor("a harvest", isAtWork);
    CutConnection();
    Reconnect();
    Wait(60);
    EXPECT_TRUE(isAtWork());
    AnniversaryTrip::GoHome();
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());

    AnniversaryTrip::GoThere();
    WaitFor("a harvest", isAtWork);
    Wait(20);  // for fewer harvests than the task needs, because it counts no more
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    // The count starts here, so that only the harvests sent with or after the first action are
    // compared with the task.
    ForgetSent();
    EXPECT_TRUE(Drag(Usable(AnniversaryTrip::kLight), Usable(AnniversaryTrip::kCoin).StaticPos()));
    Wait(2);
    EXPECT_FALSE(OtherDevice::IsOnlyLooking());
    EXPECT_EQ(Harvests(), CountSent(CmdProto::AnniversaryCmdMonsterCollect))
        << "harvests of the first visit must not count";
    AnniversaryTrip::ExpectMapAgrees();
}

/// Tests in which one device loses its connection. Another device may log in before the first one reconnects.
class OneDevice : public Devices {
protected:
    static void PlayOnBrokenLine(int gold) {
        // Lets earlier reports through before the server goes deaf. The connection is dropped
        // while the server is still deaf, so it never reads the report about the gold; then it
        // hears again, ready for the reconnect.
        Wait(1);
        Server().Control("deaf 1");
        EarnGold(gold);
        Server().Control("drop");
        Server().Control("deaf 0");
    }
    // Ends the connection when the login request arrives, so the client never gets the answer to
    // it.
    static void LoseALogin() { Server().Control("drop-at 16385"); }
    static void LookFromTheTablet() {
        // Changes only the server's record of the last device. Nothing is reported from a tablet,
        // so the moves of this device are not outdated.
        Server().Visit([](Server::Call& call) { call.player.Record().set_equipment("tablet"); });
    }
};

TEST_F(OneDevice, MayPlayOnAfterALostLogin) {
    Arrive();
    PlayOnBrokenLine(7);
    LoseALogin();
    Reconnect();
    EXPECT_FALSE(OtherDevice::IsOnlyLooking()) << "reports of trees and creatures would be held back";
}

TEST_F(OneDevice, WarnsThePlayerOnlyIfMovesAreLost) {
    Arrive();
    for (const bool isHeard : {true, false}) {
        SCOPED_TRACE(isHeard);
        // Before its first change after another device's login, this device sends the server a new mark (see
        // `OtherDevice`). Send it now, so that only the report about gold is unanswered below.
        OtherDevice::LeaveMark();
        CatchUp();
        const int gold = Gold();
        // Either the server receives the report and only its reply is lost, or the relay stops and
        // the server receives nothing. In the first case the 7 gold remain and no window opens; in
        // the second they are gone and ConfirmUI tells the player.
        isHeard ? HoldReplies(CmdProto::UpdateMaterial) : TheRelay().Stall();
        EarnGold(7);
        CatchUp();
        Server().Control("other-device");
        LoseReplies();
        Reconnect();
        Wait(2);
        EXPECT_EQ(Gold(), isHeard ? gold + 7 : gold);
        EXPECT_EQ(Top(), isHeard ? "MainUI" : "ConfirmUI");
    }
    Picture("lost_moves");
}

TEST_F(OneDevice, ForgetsAMarkThatTheServerWillNeverReceive) {
    Arrive();
    CutConnection();
    LookFromTheTablet();
    Reconnect();
    ASSERT_TRUE(OtherDevice::IsOnlyLooking());
    // as if the tablet had logged in again
    LoginState::StatusWhenDisconnected = DisconnectStatus::AccountAlreadyInGame;
    CutConnection();
    // The gold is earned after the connection was cut, so the mark that goes with it never reaches
    // the server, and the looking must last.
    EarnGold(7);
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
}

TEST_F(OneDevice, RecognisesItsMarkThatArrivedLate) {
    Arrive();
    const int gold = Gold();
    CutConnection();
    LookFromTheTablet();
    Reconnect();
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    PlayOnBrokenLine(7);
    // The login after the first 7 gold is cut off too, so the client can't tell what the server
    // has received of it.
    LoseALogin();
    Reconnect();
    PlayOnBrokenLine(5);
    LookFromTheTablet();
    Reconnect();
    // Both amounts count, 7 + 5 = 12, although the tablet was noted after the 5 were earned: the
    // server's mark must be recognised as this device's own.
    EXPECT_EQ(Gold(), gold + 12);
}

}  // namespace
