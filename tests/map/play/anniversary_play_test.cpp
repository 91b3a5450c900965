// Random play that alternates between the home map and the anniversary map. HAND_MINUTES sets its length, PLAY_SEEDS="4
// 5" selects other seeds, PLAY_TRACE=1 prints each step; scripts/soak --anniversary tries many seeds.

#include <iostream>
#include <random>

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/outpost_model.h"
#include "game/anniversary_trip.h"
#include "game/board_hand.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/windows/ui_mgr.h"

namespace {

using namespace AnniversaryTrip;

// The handbook page of an object tells which map it belongs to, and ExpectNothingLost uses it to
// find objects on the wrong one.
bool IsOnPage(const MapObject& object, Handbook page) {
    return object.BasicData()->illustration == static_cast<int>(page);
}

// Draws random moves and makes them on whichever map is open, then checks after each completed
// move that client and server still agree and that nothing has changed maps. The test parameter
// seeds the hand that makes the moves.
class AnniversaryPlay : public VeteranGame, public testing::WithParamInterface<unsigned>, protected BoardHand {
protected:
    AnniversaryPlay() : BoardHand(GetParam()) {}

    // A weight is relative to the sum of its column, and 0 means that the move is not drawn on
    // that map.
    struct Move {
        const char* name;
        int weightThere, weightAtHome;
        bool (AnniversaryPlay::*make)();  ///< makes the move; returns false if it is impossible now
    };

    void PlayFor(int minutes) {
        using P = AnniversaryPlay;
        // The weights at home add up to 38, so travel comes up in 14 of 38 draws there, against 5
        // of 111 on the anniversary map. This keeps the stays at home short.
        const Move moves[] = {
            {"gather", 30, 10, &P::Gather},
            {"bring the key", 6, 0, &P::BringKey},
            {"tap a light or a coin", 12, 0, &P::TapProducer},
            {"receive a present", 4, 0, &P::ReceivePresent},
            {"open a ball", 8, 0, &P::OpenBall},
            {"tap anything", 4, 0, &P::TapAnything},
            {"dither", 2, 0, &P::Dither},
            {"drop anywhere", 8, 3, &P::DropAnywhere},
            {"send to harvest", 8, 5, &P::SendToHarvest},
            {"change a line-up", 8, 0, &P::ChangeLineUp},
            {"skip a rest", 8, 0, &P::PayForRest},
            {"let time pass", 2, 2, &P::LetTimePass},
            {"travel", 5, 14, &P::Travel},
            {"lose the connection", 5, 3, &P::LoseConnection},
            {"restart", 1, 1, &P::CloseAndOpen},
        };
        // The size must be taken before the first trip, while the home map is still loaded,
        // because ExpectNothingLost tells the two maps apart by it.
        homeSize = {MapMgr::mapWidth, MapMgr::mapHeight};
        // These two moves are made outside the draw, since the test requires both in the tally
        // even after a short run.
        Step({"travel", 0, 0, &P::Travel});
        Step({"change a line-up", 0, 0, &P::ChangeLineUp});
        // An impossible move adds no time, so the loop simply draws again. The first failure ends
        // the run, because later steps would only repeat its consequences.
        while (played < 60.0 * minutes && !HasFailure()) {
            std::vector<int> weights;
            for (const Move& move : moves) weights.push_back(IsThere() ? move.weightThere : move.weightAtHome);
            Step(moves[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(dice)]);
        }
    }

    std::map<std::string, int> tally;

private:
    static bool IsThere() { return IsOpen("AnniversaryUI"); }
    static std::string Screen() { return IsThere() ? "AnniversaryUI" : "MainUI"; }

    // Makes one move, lets the game settle and checks the result. An impossible move returns early
    // and is neither tallied nor checked.
    void Step(const Move& move) {
        const std::string name = Format("step {0} on {1}: {2}", ++steps, Screen(), move.name);
        SCOPED_TRACE(name);
        if (isTraced) std::cout << name << ", next area " << NextSeal::SeallockId << std::endl;
        Seed(dice());
        const double start = FrameClock::RealTime(), skippedBefore = skipped;
        // Both values are taken before the move, because the move itself may change the map. A
        // trip home is therefore also checked for lost creatures.
        const std::size_t creatures = MonsterMgr::AllMonsterLineUpList().size();
        const bool wasThere = IsThere();
        if (!(this->*move.make)()) return;
        ++tally[move.name];
        if (wasThere && !IsThere()) {  // any tap may hit the button that leads home
            UntilPlaying();
            Wait(3, kIdleFrameSeconds);
        }
        // One step in three waits 1 to 10 seconds instead of 1, so that slow processes get to
        // finish in some steps and are overtaken by the next move in others.
        Wait(OneIn(3) ? 1 + Below(10) : 1, kIdleFrameSeconds);
        CloseWindows();
        ExpectNothingLost();
        if (wasThere)
            EXPECT_EQ(MonsterMgr::AllMonsterLineUpList().size(), creatures) << "creatures hatch and merge only at home";
        // Skipped time does not count as play: a move that skips ten minutes adds little more than
        // the waiting after it. The minimum of one second guarantees that the loop ends, after at
        // most 240 completed moves for 4 minutes.
        played += std::max(FrameClock::RealTime() - start - (skipped - skippedBefore), 1.0);
    }

    void ExpectNothingLost() const {
        // The two conditions must agree: the board has the size of home exactly when the
        // anniversary screen is not open.
        EXPECT_EQ(Point(MapMgr::mapWidth, MapMgr::mapHeight) == homeSize, !IsThere());
        for (const MapObject* object : AllObjects()) {
            const bool isOfHome = IsOnPage(*object, Handbook::Building);
            EXPECT_FALSE(IsThere() ? isOfHome : IsOnPage(*object, Handbook::Anniversary))
                << object->Id() << " has strayed";
        }
        if (IsThere()) {
            ExpectMapAgrees();
        } else {
            // The check that creatures are in one place is made at home, after the comparison with
            // the server.
            ExpectAgreement();
            ExpectCreaturesInOnePlace();
        }
        // Players can cause this error by dropping a large object across the edge of the map.
        EXPECT_THAT(TakeLoggedFailures(), testing::Each(testing::EndsWith("寻找到的格子信息为NUll")));
    }

    // Screen() is asked again in each round, because closing a window may also change which map is
    // open.
    static void CloseWindows() {
        while (Top() != Screen()) UIMgr::HideUI(*UIMgr::CurrentUI());
    }

    // With mustRest, accepts only an outpost whose sleep timer is running. Returns null if no
    // unlocked outpost qualifies.
    MapObject* AnyOutpost(bool mustRest) {
        return AnyThat([=](const MapObject& each) {
            return each.Id() == kOutpost && each.IsUnLocked() && (!mustRest || each.HaveSleepTimer());
        });
    }

    // --- on a board

    bool BringKey() {
        // The place is asked for anew each time, since both the key and its target depend on the
        // area that is next.
        const auto place = NextSeal::CurrentKeyPlace();
        const MapObject* key =
            AnyThat([&](const MapObject& each) { return each.Id() == place.keyId && IsMovable(each); });
        return key && Drag(*key, place.anchor);
    }

    bool TapProducer() {
        const MapObject* producer =
            AnyThat([](const MapObject& each) { return each.IsUnLocked() && each.ClickOutPutCurrentMount() > 0; });
        return producer && Tap(*producer);
    }

    bool OpenBall() {
        const auto& balls = TrophyBallMgr::allTrophyBallList();
        return !balls.empty() && Tap(*balls.front());
    }

    /// Puts a ball with extra objects on the map, so that random play also reaches the later areas.
    bool ReceivePresent() {
        constexpr int kPresents[] = {kLight, kLight + 1, kLight + 2, kCoin, kWishingTree};
        // Holds 2 to 7 copies of one randomly chosen id, not a mixture.
        std::vector<int> ids(2 + Below(6), kPresents[Below(std::size(kPresents))]);
        // The lists are shared with ordinary moves, so they are emptied first and the report then
        // contains the ball alone. Without the report the server would not know the ball, and the
        // next comparison of the maps would fail.
        DataConvert::ClearAllList();
        DataConvert::addTrophyBallList().push_back(
            TrophyBallMgr::AddTrophyBall(AnywhereNear(*AnyThat(IsUnsealed)), ids));
        DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
        return true;
    }

    bool SendToHarvest() {
        const MapObject* plant =
            AnyThat([](const MapObject& each) { return each.CanCollected() == CanNoBeCollectedReasonEnum::Normal; });
        return plant && DoubleTap(*plant);
    }

    // --- outposts

    /// Changes the line-up in an outpost's window. Returns false if the window is not open afterwards.
    bool EditOutpost() {
        const MapObject* outpost = AnyOutpost(false);
        if (!outpost) return false;
        // An outpost may be hidden or outside the view. This is counted separately so that the
        // final tally shows how often it happened.
        if (!TapVisiblePart(*outpost)) return ++tally["outposts out of reach"], false;
        Wait(0.6);
        if (!CanPress("clickConfirmButton")) return false;
        Press("clickConfirmButton");
        // Makes 1 to 5 changes, but stops as soon as the window is gone. Without candidates only
        // the seats can be pressed; otherwise one press in three goes to a seat and the others to
        // a creature in the list.
        for (int taps = 1 + Below(5); taps > 0 && Top() == "OutpostUI"; --taps) {
            const int candidates = static_cast<int>(OutpostModel::OperateMonsterList().size());
            if (OneIn(3) || candidates == 0) {
                Press(Format("seat{0}", 1 + Below(OutpostModel::kSeats)));
            } else {
                Press(Row(Below(candidates), "monsterWrapContent"), "itemButton");
            }
        }
        return Top() == "OutpostUI";
    }

    bool ChangeLineUp() {
        if (!EditOutpost()) {
            // The attempt may have stopped halfway with a window open, which would cover the map
            // for the next move.
            CloseWindows();
            return false;
        }
        const bool losesReply = OneIn(8);
        // The reply must be blocked before the button is pressed, because the press sends the
        // change. The server then knows the new line-up while the client has heard nothing, and
        // the reconnection has to settle this.
        if (losesReply) Server().Control("swallow 1000");
        Press(OneIn(6) ? "OutpostUI/closeButton" : "OutpostUI/confirmButton");
        if (losesReply) CutAndReconnect("swallow");
        return true;
    }

    bool PayForRest() {
        const MapObject* outpost = AnyOutpost(true);
        // Requires 100 gems in hand, so the move is impossible without them.
        if (!outpost || PlayerModel::Data().CurrentGem() < 100) return false;
        SkipRest(*outpost);
        return true;
    }

    // --- interruptions

    /// Starts a merge, a tap or a drag of the key for the caller to interrupt, or does nothing.
    void BeginSomething() {
        // The value 3 starts nothing, and neither do 1 and 2 at home. The results are ignored,
        // since an interruption with nothing under way is a valid case too.
        const int what = Below(4);
        if (what == 0) Gather();
        if (what == 1 && IsThere()) TapProducer();
        if (what == 2 && IsThere()) BringKey();
        // Waits 0 to 5 frames in two of three cases, which interrupts the action near its
        // beginning, and up to 79 frames otherwise.
        WaitUnheard(kFrameSeconds * Below(OneIn(3) ? 80 : 6));
        CloseWindows();
    }

    bool LetTimePass() {
        // Between 5 and 74 minutes.
        const std::chrono::seconds time = 1min * (5 + Below(70));
        const double start = FrameClock::RealTime();
        Skip(time);
        skipped += FrameClock::RealTime() - start;
        return true;
    }

    bool Travel() {
        BeginSomething();
        // The trip needs creatures that can go. Without them time passes instead, and the step
        // still counts as "travel" in the tally. The map is looked up after BeginSomething, which
        // may itself have led home.
        if (!IsThere() && !AnniversaryModel::ExitMonsterForAnniversary()) return LetTimePass();
        IsThere() ? GoHome() : GoThere();
        return true;
    }

    void CutAndReconnect(const std::string& trouble) {
        // The server must first process the moves whose replies it withholds; with "deaf" they are
        // meant to be lost, so there is no catching up.
        if (trouble == "swallow") CatchUp();
        CutConnection();
        // The trouble ends while the connection is down, so the reconnection itself runs
        // undisturbed.
        Server().Control(trouble + " 0");
        if (Reconnect()) ++tally["games fetched anew"];
        Wait(3, kIdleFrameSeconds);
    }

    /// Cuts the connection. The server has then either missed the last moves, or processed them without a reply.
    bool LoseConnection() {
        const std::string trouble = OneIn(2) ? "deaf" : "swallow";
        // Set before the action starts, so that its very first message is already affected.
        Server().Control(trouble + " 1000");
        BeginSomething();
        CutAndReconnect(trouble);
        return true;
    }

    bool CloseAndOpen() {
        BeginSomething();
        const double start = FrameClock::RealTime();
        // Half of the restarts come at once and the others after two hours. The time is added to
        // skipped, so the absence does not use up the playing time.
        Restart(OneIn(2) ? 0h : 2h);
        skipped += FrameClock::RealTime() - start;
        Wait(3, kIdleFrameSeconds);
        return true;
    }

    // Any value of the variable switches the trace on, even 0 or an empty one, because only the
    // pointer is tested.
    const bool isTraced = std::getenv("PLAY_TRACE");
    int steps = 0;
    double played = 0, skipped = 0;  ///< seconds
    Point homeSize;
};

TEST_P(AnniversaryPlay, LosesNoCreatureAndKeepsTheTwoBoardsSeparate) {
    const char* minutes = std::getenv("HAND_MINUTES");
    // Without HAND_MINUTES the play lasts 4 minutes; a value that does not start with a number
    // makes std::stoi throw.
    PlayFor(minutes ? std::stoi(minutes) : 4);
    std::cout << "played:";
    for (const auto& [what, count] : tally) std::cout << " " << what << " " << count << ",";
    std::cout << " next area " << NextSeal::SeallockId << std::endl;
    // A failed run stops early, so its tally says nothing about whether the required moves would
    // have happened.
    if (HasFailure()) return;
    for (const char* move : {"travel", "change a line-up"}) EXPECT_GE(tally[move], 1) << move;
}

INSTANTIATE_TEST_SUITE_P(Trip, AnniversaryPlay, testing::ValuesIn(PlaySeeds("1")), testing::PrintToStringParamName());

}  // namespace
