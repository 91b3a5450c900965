// An hour of random play in which most moves have a purpose. PLAY_SEEDS="4 5" selects other seeds, PLAY_TRACE=1 prints
// each step; scripts/soak tries many seeds.

#include <iostream>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/scene/life.h"
#include "engine/ui/button.h"
#include "features/activities/check_activity_model.h"
#include "features/handbook/item_sheet/map_object_detail.h"
#include "game/board_hand.h"
#include "ledger.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/map_unlock_slider.h"
#include "map/reports/data_convert.h"
#include "map/touch/click_object_mgr.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// Random play presses buttons only in these windows, because `Ledger` knows their effects.
constexpr std::string_view kBoardWindows[] = {"BuySpecialUI",
                                              "NotEnoughDiamondBuyTreasureChestUI",
                                              "WeatherTriggerUI",
                                              "ConfirmUI",
                                              "MonsterPowerUnlockTipUI",
                                              "CurrencyNotEnoughUI"};

class EndlessPlay : public Game, public BoardHand, public testing::WithParamInterface<unsigned> {
protected:
    struct Move {
        const char* name;
        int weight;
        bool (EndlessPlay::*make)();  ///< makes the move; returns false if it is impossible now
    };

    EndlessPlay() : BoardHand(GetParam()) {}

    void SetUp() override {
        Game::SetUp();
        ledger = new Ledger;  // never deleted, because the game's events call it until the process ends
        WatchButtons();
    }

    void PlayFor(int minutes) {
        using P = EndlessPlay;
        std::vector<Move> moves = {
            {"gather", 170, &P::Gather},
            {"tap a producer", 90, &P::TapProducer},
            {"open a ball", 45, &P::OpenBall},
            {"send to harvest", 40, &P::SendToHarvest},
            {"sell", 15, &P::Sell},
            {"unlock", 10, &P::Unlock},
            {"receive a present", 30, &P::ReceivePresent},
            {"drop anywhere", 35, &P::DropAnywhere},
            {"move by two taps", 12, &P::MoveByTwoTaps},
            {"tap anything", 25, &P::TapAnything},
            {"dither", 10, &P::Dither},
            {"look around", 10, &P::LookAround},
            {"use two fingers", 12, &P::UseTwoFingers},
            {"open a window", 6, &P::OpenWindow},
            {"leave the map", 3, &P::LeaveMap},
            {"lose the connection", 6, &P::LoseConnection},
            {"pause", 4, &P::Pause},
            {"restart", 1, &P::CloseAndOpen},
        };
        std::vector<int> weights;  // random, so that each seed prefers different moves
        for (const Move& move : moves) weights.push_back(move.weight * (2 + Below(5)));
        std::discrete_distribution<std::size_t> choose(weights.begin(), weights.end());

        const double start = FrameClock::RealTime();
        for (int minute = 1; minute <= minutes && !HasFailure(); ++minute) {
            while (FrameClock::RealTime() < start + 60.0f * minute && !HasFailure()) Step(moves[choose(dice)]);
            SCOPED_TRACE(Format("minute {0}", minute));
            if (HasFailure()) return;
            ExpectAgreement();
            ExpectNoStrays();
        }
    }

    Ledger* ledger = nullptr;

private:
    void Step(const Move& move) {
        const std::string name = Format("step {0} at {1} s: {2}", ++steps, FrameClock::RealTime(), move.name);
        SCOPED_TRACE(name);
        Seed(dice());
        if (!(this->*move.make)()) return;
        if (isTraced) std::cout << name << std::endl;
        ++ledger->tally[move.name];
        if (!OneIn(3)) WaitUnheard(0.7);  // lets merges and flights end before the next move
        AnswerWindows();
        if (OneIn(3)) WaitUnheard(1 + Below(10), kIdleFrameSeconds);
        CatchUp();
        ExpectSoundBoard();
        ledger->Balance();
        // Players can cause this error by dropping a large object across the edge of the map.
        EXPECT_THAT(TakeLoggedFailures(), testing::Each(testing::EndsWith("寻找到的格子信息为NUll")));
        if (isTraced && std::getenv("PLAY_TRACE")[0] == '2') ExpectAgreement();
    }

    /// Taps the screen where the button is, so a window that covers the button receives the tap.
    static void Click(const Button& button) { Tap(Simulated::ScreenPointOf(button.Object()).value()); }

    // --- moves with a purpose

    bool TapProducer() {
        const MapObject* producer = AnyThat([](const MapObject& object) {
            return object.IsUnLocked() && (object.ClickOutPutCurrentMount() > 0 || object.IsSpecialBall());
        });
        const auto point = producer ? Aim(*producer) : std::nullopt;
        // Stop if a tap has opened the window of the other maps: the next tap could travel to one of them.
        for (int taps = OneIn(3) ? 3 : 1; point && taps > 0 && !IsOpen("DuplicateEnranceUI"); --taps) Tap(*point);
        return point.has_value();
    }

    bool OpenBall() {
        const MapObject* ball = AnyOf(TrophyBallMgr::allTrophyBallList());
        return ball && Tap(*ball);
    }

    bool SendToHarvest() {
        const MapObject* plant = AnyThat(
            [](const MapObject& object) { return object.CanCollected() == CanNoBeCollectedReasonEnum::Normal; });
        if (!plant) return false;
        return OneIn(4) ? Drag(*AnyThat(std::mem_fn(&MapObject::IsMonster)), plant->StaticPos()) : DoubleTap(*plant);
    }

    bool Sell() {
        const MapObject* ware =
            AnyThat([](const MapObject& each) { return IsMovable(each) && each.BasicData()->canSell; });
        const auto point = ware ? Aim(*ware) : std::nullopt;
        if (!point) return false;
        Simulated::Press(*point);
        WaitUnheard(1.5, kIdleFrameSeconds);  // a shorter press would be a tap, which may use the object up
        Release();
        for (const auto& button : {Panel().sellButton, Panel().destroyButton}) {
            if (button->Object().IsActiveInTree()) return Click(*button), true;
        }
        return true;
    }

    bool Unlock() {
        for (const auto& [id, area] : MapMgr::mapUnlockCacheDict()) {
            if (!area.slider || !area.slider->unlockGroup->IsActiveInTree()) continue;
            LookAt(area.slider->Object().Position(), area.slider->Object().Position());
            Click(*area.slider->unlockButton);
            return true;
        }
        return false;
    }

    /// Puts a reward ball with several equal objects on the map.
    bool ReceivePresent() {
        constexpr int kPresents[] = {10102, 10103, 10104, 10203, 10301, 10302, 20101, 20103, 20201, 20202, 20601,
                                     30101, 30201, 40101, 40201, 50101, 50201, 70001, 70004, 70023, 70049, 70050};
        std::vector<int> ids(2 + Below(9), kPresents[Below(std::size(kPresents))]);
        for (const int id : ids) ledger->Expect(id, 1, 1);
        DataConvert::ClearAllList();
        const Vec3 place = AnywhereNear(*AnyThat(IsUnsealed));
        DataConvert::addTrophyBallList().push_back(TrophyBallMgr::AddTrophyBall(place, ids));
        DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
        return true;
    }

    // --- windows

    static MapObjectDetail& Panel() { return *UIMgr::GetUI("MainUI")->Object().GetBelow<MapObjectDetail>(true); }

    /// Tells the ledger what each press of a button may sell, buy or destroy, whichever move causes it.
    void WatchButtons() {
        ClickObjectMgr::Event_ClickObject.Add([this](Vec3, MapObject* object) {
            if (!object) return;
            chosen = {&object->Object(), Ledger::CountedAs(*object), object->BasicData()->price};
            chosen.needsQuestion = object->BasicData()->ensureSale;
            if (object->OfferedData()) chosen.offerId = object->OfferedData()->originData->id;
        });
        Panel().sellButton->clicked.Add([this] {
            if (chosen.use) return;  // the object is still there, so nothing was sold
            ++ledger->tally["sales"];
            const bool isFull = PlayerModel::Data().CurrentGold() >= PlayerModel::Data().GoldCeiling();
            ledger->Expect(chosen.id, -1, chosen.needsQuestion ? 0 : -1);
            ledger->Expect(Ledger::kGold, isFull || chosen.needsQuestion ? 0 : chosen.price, chosen.price);
        });
        Panel().destroyButton->clicked.Add([this] { isDestroying = true; });
        UIMgr::Event_UIShow.Add([this](UIBase& window) {
            const std::string& name = window.Name();
            if (name == "BuySpecialUI") ledger->Expect(chosen.offerId, 0, 1);
            const bool canSell = name == "BuySpecialUI" || name == "NotEnoughDiamondBuyTreasureChestUI";
            if (canSell) ledger->Expect(Ledger::kGold, 0, chosen.price);
            if (canSell || name == "WeatherTriggerUI") ledger->Expect(chosen.id, -1, 0);
            if (name == "NoviceWelfareUI") {  // opens by itself, so a move on the board may press its button
                Find("receiveNoviceButton").Get<Button>()->clicked.Add([this] {
                    const auto& gift = CheckActivityModel::NoviceDay(CheckActivityModel::CurrentCheckIndex())->reward;
                    ledger->Expect(gift.rewardID, 0, gift.rewardCount);
                });
            }
        });
    }

    bool OpenWindow() {
        const bool isHolding = OneIn(2) && HoldToEquals();
        UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentGold));
        if (isHolding) Frame(), Release();
        return true;
    }

    /// Closes all open windows. In those of `kBoardWindows`, may press random buttons first.
    void AnswerWindows() {
        if (std::exchange(isDestroying, false)) ledger->Expect(chosen.id, -1, 0), WaitUnheard(0.7);
        for (int presses = 0; Top() != "MainUI"; ++presses) {
            ++ledger->tally["windows"];
            WaitUnheard(0.5);
            if (Top() == "MainUI") return;
            if (Top() == "ChapterSelectUI") return Press("backBaseCampButton"), UntilPlaying();
            const Button* button = AnyOf(UIMgr::CurrentUI()->Object().GetAllBelow<Button>());
            if (isTraced) std::cout << "  " << Top() << ": " << (button ? button->Object().Name() : "") << std::endl;
            // Presses nothing while the connection is bad, because the requests would be lost.
            if (button && presses < 3 && !isLineBad && std::ranges::count(kBoardWindows, Top()) > 0) {
                Click(*button);
            } else {
                UIMgr::HideUI(*UIMgr::CurrentUI());
            }
        }
    }

    // --- interruptions

    /// Usually starts a drag, a merge or a tap for the caller to interrupt. Returns true if the finger is still down.
    bool BeginSomething() {
        const int what = Below(4);
        if (what == 0) return HoldToEquals();
        if (what == 1) Gather();
        if (what == 2) TapProducer();
        WaitUnheard(kFrameSeconds * Below(6));
        AnswerWindows();
        return false;
    }

    bool LeaveMap() {
        const bool isHolding = BeginSomething();
        LeaveForChapter(1 + Below(5));
        if (isHolding) Release();
        for (int moves = Below(4); moves > 0; --moves) {
            OneIn(3) ? DropAnywhere() : Gather();
            WaitUnheard(kFrameSeconds * Below(10));
            ExpectSoundBoard();
        }
        ComeHome();
        return true;
    }

    bool LoseConnection() {
        // The server either does not receive the last moves, or receives them but does not reply.
        const std::string trouble = OneIn(2) ? "deaf" : "swallow";
        Server().Control(trouble + " 1000");
        isLineBad = true;
        Gather();
        const bool isHolding = BeginSomething();
        if (trouble == "swallow") CatchUp();
        CutConnection();
        Server().Control(trouble + " 0");
        isLineBad = false;
        ledger->Balance();
        // The finger is lifted in frame 0 or 1, or after the reconnect (2).
        const int letsGoIn = Below(3);
        for (int frame = 0; frame < 2; ++frame) {
            if (isHolding && frame == letsGoIn) Simulated::Release();
            // The clock stands still after frame 0, in which the reconnect begins.
            Frame(frame == 0 ? kFrameSeconds : 0);
        }
        if (Reconnect()) ++ledger->tally["maps fetched anew"];
        if (isHolding && letsGoIn == 2) Release();
        return true;
    }

    bool Pause() {
        const bool isHolding = BeginSomething(), isLong = OneIn(2);
        if (isHolding) Simulated::Release();  // a phone ends all touches when it pauses a game
        CatchUp();
        Life::AppPaused(true);
        ClockControl::Jump(isLong ? 45 : 5);
        Life::AppPaused(false);
        if (isLong) Reconnect();
        Frame();
        return true;
    }

    bool CloseAndOpen() {
        const bool isHolding = BeginSomething();
        Restart();
        if (isHolding) Release();
        return true;
    }

    const bool isTraced = std::getenv("PLAY_TRACE");
    int steps = 0;
    struct {
        UseRef use;
        int id = 0, price = 0, offerId = 0;
        bool needsQuestion = false;
    } chosen;  ///< the object that the panel and the windows are about
    bool isDestroying = false, isLineBad = false;
};

TEST_P(EndlessPlay, LosesNothingInAnHour) {
    PlayFor(60);
    std::cout << "played:";
    for (const auto& [what, count] : ledger->tally) std::cout << " " << what << " " << count << ",";
    std::cout << " level " << PlayerModel::Data().Level() << ", frames " << FrameClock::Count() << std::endl;
    if (HasFailure()) return;
    const std::pair<const char*, int> least[] = {{"merges", 40},      {"taps", 40},   {"harvests", 20},
                                                 {"opened balls", 3}, {"windows", 3}, {"lose the connection", 1}};
    for (const auto& [what, count] : least) EXPECT_GE(ledger->tally[what], count) << what;
}

INSTANTIATE_TEST_SUITE_P(Seed, EndlessPlay, testing::ValuesIn(PlaySeeds("1 2 3")), testing::PrintToStringParamName());

}  // namespace
