// A hand that goes back and forth between the home map and the anniversary map. HAND_MINUTES says for how long,
// PLAY_SEEDS="4 5" picks other hands, PLAY_TRACE=1 prints each step; scripts/soak --anniversary tries many.

#include <iostream>
#include <random>
#include <sstream>

#include "config/map_rows.h"
#include "config/row_values.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/outpost_model.h"
#include "game/anniversary_trip.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "game/opened_windows.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "monsters/monster_mgr.h"
#include "server/game_server.h"
#include "ui/windows/ui_mgr.h"

namespace {

using namespace AnniversaryTrip;

bool IsOnPage(const MapObject& object, Handbook page) {
    return object.BasicData()->illustration == static_cast<int>(page);
}

/// Eggs stay where they are, so that the creatures remain the same ones.
bool IsMovable(const MapObject& object) {
    return object.IsGroundObject() && object.IsUnLocked() && object.BasicData()->canDrag &&
           !IsOnPage(object, Handbook::Monster) &&
           IsOnPage(object, Handbook::Anniversary) == Game::IsOpen("AnniversaryUI");
}

class AnniversaryPlay : public VeteranGame, public testing::WithParamInterface<unsigned> {
protected:
    struct Move {
        const char* name;
        int weightThere, weightAtHome;
        bool (AnniversaryPlay::*make)();  ///< false when the board offers no chance for it
    };

    void PlayFor(int minutes) {
        using P = AnniversaryPlay;
        const Move moves[] = {
            {"gather", 30, 10, &P::Gather},
            {"bring the key", 6, 0, &P::BringKey},
            {"tap a light or a coin", 12, 0, &P::TapProducer},
            {"open a ball", 5, 0, &P::OpenBall},
            {"drop anywhere", 8, 3, &P::DropAnywhere},
            {"send to harvest", 8, 5, &P::SendToHarvest},
            {"change a line-up", 8, 0, &P::ChangeLineUp},
            {"skip a rest", 8, 0, &P::PayForRest},
            {"let time pass", 2, 2, &P::LetTimePass},
            {"travel", 5, 14, &P::Travel},
            {"lose the connection", 5, 3, &P::LoseConnection},
            {"restart", 1, 1, &P::CloseAndOpen},
        };
        homeSize = {MapMgr::mapWidth, MapMgr::mapHeight};
        creatures = MonsterMgr::AllMonsterLineUpList().size();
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

    void Step(const Move& move) {
        const std::string name = Format("step {0} on {1}: {2}", ++steps, Screen(), move.name);
        SCOPED_TRACE(name);
        if (isTraced) std::cout << name << std::endl;
        Seed(dice());
        const double start = FrameClock::RealTime(), skippedBefore = skipped;
        if (!(this->*move.make)()) return;
        ++tally[move.name];
        Wait(OneIn(3) ? 1 + Below(10) : 1, kIdleFrameSeconds);
        CloseWindows();
        ExpectNothingLost();
        played += std::max(FrameClock::RealTime() - start - (skipped - skippedBefore), 1.0);
    }

    void ExpectNothingLost() const {
        EXPECT_EQ(Point(MapMgr::mapWidth, MapMgr::mapHeight) == homeSize, !IsThere());
        for (const MapObject* object : AllObjects()) {
            const bool isOfHome = IsOnPage(*object, Handbook::Building);
            EXPECT_FALSE(IsThere() ? isOfHome : IsOnPage(*object, Handbook::Anniversary))
                << object->Id() << " has strayed";
        }
        EXPECT_EQ(MonsterMgr::AllMonsterLineUpList().size(), creatures);
        if (IsThere()) {
            ExpectMapAgrees();
        } else {
            ExpectAgreement();
            ExpectCreaturesInOnePlace();
        }
        EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
    }

    static void CloseWindows() {
        while (Top() != Screen()) UIMgr::HideUI(*UIMgr::CurrentUI());
    }

    // --- chance

    int Below(int bound) { return static_cast<int>(dice() % static_cast<unsigned>(bound)); }
    bool OneIn(int count) { return Below(count) == 0; }
    template <class Test>
    MapObject* AnyThat(Test test) {
        std::vector<MapObject*> found = AllObjects();
        std::erase_if(found, [&](const MapObject* object) { return !test(*object); });
        return found.empty() ? nullptr : found[Below(static_cast<int>(found.size()))];
    }
    MapObject* AnyOutpost(bool mustRest) {
        return AnyThat([=](const MapObject& each) {
            return each.Id() == kOutpost && each.IsUnLocked() && (!mustRest || each.HaveSleepTimer());
        });
    }

    // --- on a board

    /// One equal beside another, and a third on top.
    bool Gather() {
        const MapObject* goal = AnyThat([](const MapObject& each) {
            return IsMovable(each) && TableDataMgr::GetSingleMergeEventData(each.Id()) &&
                   std::ranges::count_if(*MapMgr::GetMapObjectEntityListByID(each.Id()), &MapObject::IsUnLocked) >= 3;
        });
        if (!goal) return false;
        const int id = goal->Id();
        const Point place = goal->StaticPos(), beside = place + (OneIn(2) ? Point::east : Point::north);
        for (const Point to : {beside, place}) {
            const MapObject* mover = AnyThat([=](const MapObject& each) {
                return each.Id() == id && IsMovable(each) && each.StaticPos() != place && each.StaticPos() != beside;
            });
            if (mover) Drag(*mover, to);
        }
        return true;
    }

    bool BringKey() {
        const auto place = AnniversaryModel::CurrentKeyPlace();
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

    bool DropAnywhere() {
        const MapObject* object = AnyThat(IsMovable);
        return object && Drag(*object, object->StaticPos() + Point(Below(7) - 3, Below(7) - 3));
    }

    bool SendToHarvest() {
        const MapObject* plant =
            AnyThat([](const MapObject& each) { return each.CanCollected() == CanNoBeCollectedReasonEnum::Normal; });
        return plant && DoubleTap(*plant);
    }

    // --- outposts

    /// False when something else has got the tap.
    bool EditOutpost() {
        const MapObject* outpost = AnyOutpost(false);
        if (!outpost || !Tap(*outpost)) return false;
        Wait(0.6);
        if (!CanPress("confirmButton")) return false;
        Press("confirmButton");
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
            CloseWindows();
            return false;
        }
        const bool losesReply = OneIn(8);
        if (losesReply) Server().Control("swallow 1000");
        Press(OneIn(6) ? "OutpostUI/closeButton" : "OutpostUI/confirmButton");
        if (losesReply) CutAndReconnect("swallow");
        return true;
    }

    bool PayForRest() {
        const MapObject* outpost = AnyOutpost(true);
        if (!outpost || PlayerModel::Data().CurrentGem() < 100) return false;
        SkipRest(*outpost);
        return true;
    }

    // --- interruptions

    /// Leaves a merge gathering, powers flying, a coin on its way, or nothing.
    void BeginSomething() {
        const int what = Below(4);
        if (what == 0) Gather();
        if (what == 1 && IsThere()) TapProducer();
        if (what == 2 && IsThere()) BringKey();
        WaitUnheard(kFrameSeconds * Below(OneIn(3) ? 80 : 6));
        CloseWindows();
    }

    bool LetTimePass() {
        const std::chrono::seconds time = 1min * (5 + Below(70));
        const double start = FrameClock::RealTime();
        Skip(time);
        skipped += FrameClock::RealTime() - start;
        return true;
    }

    bool Travel() {
        BeginSomething();
        if (!IsThere() && !AnniversaryModel::ExitMonsterForAnniversary()) return LetTimePass();
        IsThere() ? GoHome() : GoThere();
        return true;
    }

    void CutAndReconnect(const std::string& trouble) {
        if (trouble == "swallow") CatchUp();
        CutConnection();
        Server().Control(trouble + " 0");
        if (Reconnect()) ++tally["games fetched anew"];
        Wait(3, kIdleFrameSeconds);
    }

    /// What the hand does last is not heard, or heard and not answered.
    bool LoseConnection() {
        const std::string trouble = OneIn(2) ? "deaf" : "swallow";
        Server().Control(trouble + " 1000");
        BeginSomething();
        CutAndReconnect(trouble);
        return true;
    }

    bool CloseAndOpen() {
        BeginSomething();
        const double start = FrameClock::RealTime();
        Restart(OneIn(2) ? 0h : 2h);
        skipped += FrameClock::RealTime() - start;
        Wait(3, kIdleFrameSeconds);
        return true;
    }

    const bool isTraced = std::getenv("PLAY_TRACE");
    std::mt19937 dice{GetParam()};
    int steps = 0;
    double played = 0, skipped = 0;  ///< seconds
    Point homeSize;
    std::size_t creatures = 0;
};

TEST_P(AnniversaryPlay, NoCreatureIsLostAndTheBoardsStayApart) {
    OpenedWindows::LeaveToChance();
    const char* minutes = std::getenv("HAND_MINUTES");
    PlayFor(minutes ? std::stoi(minutes) : 4);
    std::cout << "played:";
    for (const auto& [what, count] : tally) std::cout << " " << what << " " << count << ",";
    std::cout << " next area " << AnniversaryModel::SeallockId << std::endl;
    EXPECT_GE(tally["travel"], 1);
}

std::vector<unsigned> Seeds() {
    const char* chosen = std::getenv("PLAY_SEEDS");
    std::istringstream words(chosen ? chosen : "1");
    return {std::istream_iterator<unsigned>(words), {}};
}

INSTANTIATE_TEST_SUITE_P(Trip, AnniversaryPlay, testing::ValuesIn(Seeds()), testing::PrintToStringParamName());

}  // namespace
