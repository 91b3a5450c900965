// Tests the guides with a beginner who does something else at each step, and then follows the guide again. No guide may
// block the player, or point at something that does not react.
//
// ./check tries one deed of `kDeeds` at each step. GUIDES=all tries every deed at every step.

#include <fstream>
#include <set>

#include "../features/tutorial/guided_game.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/input/keys.h"
#include "engine/input/simulate.h"
#include "engine/ui/button.h"
#include "engine/ui/pointer_events.h"
#include "features/anniversary/anniversary_model.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "features/tutorial/tutorial_mgr.h"
#include "follower.h"
#include "game/anniversary_trip.h"
#include "game/board_hand.h"
#include "game/board_rules.h"
#include "game/hasty_tap.h"
#include "game/opened_windows.h"
#include "game/relay.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "hand.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "passes_alone.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "sight.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

// --- the guides

void SpendEnergy() {
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, -PlayerModel::Data().CurrentAP());
}

/// Gives the new player this level and this number of creatures, then restarts the game.
template <int level, int spirits>
void Reach() {
    Game::CatchUp();
    Game::Order(Format("level {0}", level));
    Game::Server().Visit([](Server::Call& call) {
        for (int number = 1; number < spirits; ++number) Server::AddNewMonster(call, TutorialMgr::DRAGON_ID);
    });
    Game::Restart();
}

void Raid() {
    if (Game::IsOpen("PlunderInProgressUI")) {
        const auto isOver = [] { return Game::CanPress("returnPlunderButton") && !PlunderSettlementUI::prohibitTip; };
        Game::WaitFor("the settlement", isOver, 400);
        Game::Press("returnPlunderButton");
        return Game::Wait(3);
    }
    Game::Press("plunderUIButton");
    if (GuideProgress::IsTutorialComplete(UnlockingPlunder)) Game::Press("PlunderUI/plunderButton");
}

void OfferEvolution() {
    PlayerProfile::SaveEvolutionarySystemStart(0);
    MapMgr::EvolutionaryHandHide();
    MapMgr::PlayerLevelChanged();
    Game::Wait(1.2);
}

void TapGate(Vec3 place) {
    Game::LookAt(place, place);
    Game::Tap(Game::OnScreen(place));
}

void ReceiveGift() {
    AnniversaryModel::Initialize(false);
    AnniversaryTrip::TakeGiftOfGuide();
}

void GoToAnniversary() {
    if (Sight::Guide()) return;
    TapGate(MapMgr::Instance()->anniversaryEntrance->Position() + Vec3{0, 0.6f, 0});
    Game::WaitForWindow("DuplicateEnranceUI");
    Game::Press(Game::Row(1), "entranceButton");
}

void GoToIsland() {
    if (Game::IsOpen("MSGuideUI") || Sight::Guide()) return;
    // If the player is already on the island, go home first: the camera shows the guide's target only at the beginning
    // of a visit.
    if (island::IsPlayed()) Game::ComeHome();
    GuidedGame::GoToIsland();
}

void LoadIsland() {
    Game::CatchUp();
    MSModel::Initialize(false);
    Game::WaitFor("the island's data", [] { return MSModel::Initialized; });
}

constexpr int kMirror = 93307;

void OpenIsland() {
    for (const int area : {100, 101, 102, 103}) Game::Order(Format("island-area {0}", area));
    for (const char* cell : {"6 3", "4 8", "6 8", "8 6"}) Game::Order(Format("island-put {0} {1}", kMirror, cell));
    LoadIsland();
}

/// Goes to the island. Once the arrows have shown how to begin a miracle, completes it, because no arrow shows the
/// rest.
void BuildMiracle() {
    constexpr int kPalace = 93308;
    GoToIsland();
    for (const TutorialSection arrow : {MSSecondaryMiracleGuide, MSMiracleSeatGuide}) {
        if (!GuideProgress::IsTutorialComplete(arrow)) return;
    }
    for (int mirrors = 0; mirrors < 4; ++mirrors) {
        if (const MapObject* mirror = MapMgr::GetMapObjectEntityByIDForUnlock(kMirror)) Game::Tap(*mirror);
        Game::Wait(2);
    }
    const MapObject* palace = MapMgr::GetMapObjectEntityByID(kPalace);
    if (!palace || IslandPiece::Of(*palace).IsBuilt()) return;
    Game::Tap(*palace);
    Game::Wait(1);
    Follower::SendFox();
}

/// Guides that follow each other, and how to start them.
struct Guide {
    const char* name;
    bool isForVeteran;
    std::vector<TutorialSection> sections;
    void (*prepare)();
    void (*goThere)();     ///< goes where the guides appear, from the main screen or from the window `map`
    const char* map = "";  ///< name of another window from which `goThere` works
    /// guides that may be unfinished at the end of the test, because they begin only after days of playing
    std::vector<TutorialSection> mayStayOpen = {};
    std::vector<const char*> opens = {};  ///< buttons that are hidden until a guide is over
};
const Guide kGuides[] = {
    {"FirstChapter", true, {RescueAncientGod}, [] {}, &GuidedGame::StartFirstChapter},
    {"NoEnergy",
     true,
     {APNotEnough},
     [] {},
     [] {
         SpendEnergy();  // each login restores the energy, so spend it every time
         GuidedGame::StartFirstChapter();
     }},
    {"Raid",
     false,
     {UnlockingPlunder, PlunderFighting, PlunderWin, PlunderFail},
     Reach<10, 3>,
     Raid,
     "PlunderInProgressUI"},
    {"RaidOfMany",
     false,
     {UnlockingPlunder, PlunderFighting, PlunderWin, PlunderFail},
     Reach<10, 14>,
     Raid,
     "PlunderInProgressUI"},
    {"Evolution",
     true,
     {PurificationHouse},
     OfferEvolution,
     [] { TapGate(MapMgr::Instance()->evolutionaryEntrance->Position()); }},
    {"FullOfCoins",
     true,
     {CoinBlowUP},
     [] {},
     [] { TutorialMgr::OpenGoldBlowUPTutorial(PlayerModel::Data().GoldCeiling() + 1, true); }},
    {"FullOfStone",
     true,
     {StoneBlowUP},
     [] {},
     [] { TutorialMgr::OpenStoneBlowUPTutorial(PlayerModel::Data().StoneCeiling() + 1, true); }},
    {"Anniversary", true, {Anniversary, AnniversarySkip}, ReceiveGift, GoToAnniversary},
    {"AnniversaryAtLevel5",
     false,
     {Anniversary, AnniversarySkip},
     [] {
         Reach<5, 2>();
         ReceiveGift();
     },
     GoToAnniversary},
    {"Island",
     false,
     {MSEntranceGuide, MSMergeNpcGuide, MSCropGuide, MSCollectCropGuide, MSNpcOrderGuide, MSWorkerGuide,
      MSCollectTipGuide, MSCollectTipFinishGuide, MSOpenTreasureChestGuide, MSMiracleSeatGuide, MSShopUnLockGuide,
      MSGetWorkerGuide, MSMiracleGuide, MSSecondaryMiracleGuide, MSBigRuinGuide, MSBigRuinRepairGuide,
      MSGetOnceCollectChest},
     [] {
         Reach<10, 3>();
         LoadIsland();
     },
     GoToIsland,
     "MSUI",
     {MSShopUnLockGuide, MSGetWorkerGuide, MSMiracleGuide, MSBigRuinGuide, MSBigRuinRepairGuide},
     {"MSUI/orderButton", "MSUI/strenghtBarButton", "MSUI/foxBarButton", "MSUI/handBookButton"}},
    {"OpenIsland",
     true,
     {MSOpenTreasureChestGuide, MSMiracleSeatGuide, MSShopUnLockGuide, MSGetWorkerGuide, MSMiracleGuide,
      MSSecondaryMiracleGuide, MSBigRuinGuide, MSBigRuinRepairGuide},
     OpenIsland,
     BuildMiracle,
     "MSUI",
     {},
     {"MSUI/shopButton"}},
};
void PrintTo(const Guide& guide, std::ostream* out) {
    *out << guide.name;
}

// --- the deeds

void WaitLong() {
    Game::Wait(30, GameTime::kIdleFrameSeconds);
}

void TapTwice() {
    const auto hand = Sight::Guide();
    if (!hand) return;
    HastyTap(hand->from);
    HastyTap(hand->from);
}

void CloseWindow() {
    for (const Control& control : Sight::Controls()) {
        const auto point = !control.isSign && Hand::LooksLikeWayOut(control) ? Sight::Reach(control) : std::nullopt;
        if (!point) continue;
        Game::Tap(*point);
        return Game::CatchUp();
    }
}

void PressBack() {
    Simulated::PressKey(Key::Back);
    Game::Frame();
    Simulated::ReleaseKey(Key::Back);
}

/// Presses buttons to which the guide does not point, different ones each time.
void PressOthers() {
    static std::map<std::string, int> uses;
    for (int presses = 0; presses < 2; ++presses) {
        const auto hand = Sight::Guide();
        std::optional<Vec2> place;
        std::string chosen;
        for (const Control& control : Sight::Controls()) {
            if (Hand::LooksLikeWayOut(control) || (control.uses & (TakesClick | TakesPress)) == 0) continue;
            if (place && uses[control.name] >= uses[chosen]) continue;
            const auto point = Sight::Reach(control);
            if (!point || (hand && Distance(*point, hand->from) < 40)) continue;
            place = point;
            chosen = control.name;
        }
        if (!place) return;
        ++uses[chosen];
        Game::Tap(*place);
        Game::CatchUp();
        Game::Wait(1);
    }
}

/// Drags the guide's target away to another cell.
void MoveItAway() {
    const MapObject* thing = Follower::Thing();
    if (!thing || !Sight::IsBoardInReach()) return;
    const auto cells = MapMgr::MapGrids();
    const auto isFree = [](const auto& cell) { return cell->IsCured() && !cell->Entity() && cell->sealLockId == 0; };
    const auto free = std::ranges::find_if(cells, isFree);
    if (free != cells.end()) Game::Drag(*thing, (*free)->point);
}

struct Player : BoardHand {
    Player() : BoardHand(1) {}
    using BoardHand::DropAnywhere, BoardHand::Gather, BoardHand::TapAnything;
};

/// Moves, merges and taps random objects.
void PlayOnBoard() {
    static Player player;
    if (!Sight::IsBoardInReach() || AllObjects().empty()) return;
    for (const auto move : {&Player::DropAnywhere, &Player::Gather, &Player::TapAnything, &Player::TapAnything}) {
        (player.*move)();
        Game::Wait(1);
    }
}

/// On the island, opens the next area and delivers an order before the guide asks for it. Elsewhere, presses buttons to
/// which the guide does not point.
void GoAhead() {
    if (!island::IsPlayed() || Game::Top() != "MSUI") return PressOthers();
    for (const auto& [id, area] : MapMgr::msmapUnlockCacheDict()) {
        if (!area.slider || !area.slider->unlockButton->Object().IsActiveInTree()) continue;
        const SceneObject& button = area.slider->unlockButton->Object();
        Game::LookAt(button.Position(), button.Position());
        Game::Tap(Simulated::ScreenPointOf(button).value_or(Vec2()));
        Game::Wait(3);
        break;
    }
    if (!Game::CanPress("MSUI/orderButton")) return;
    Game::Press("MSUI/orderButton");
    Game::Wait(1);
    if (Game::CanPress("MSOrderUI/completeButton")) Game::Press("MSOrderUI/completeButton");
}

void SpendAll() {
    SpendEnergy();
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -PlayerModel::Data().CurrentGem());
}

void VisitChapter() {
    Game::LeaveForChapter(1);
    Game::Wait(1);
    Game::ComeHome();
}

void CloseGame() {
    Game::Restart();
}

void SignOutAndReturn() {
    Game::SignOut();
    Game::SignInAgain();
}

void LoseLine() {
    Game::CutConnection();
    Game::Reconnect();
}

/// Does what the guide shows. The server receives the requests, but its replies are lost.
void LoseAnswers() {
    Game::CatchUp();
    Game::TheRelay().Hold(Relay::kEveryCommand);
    Follower::Touch();
    Game::Wait(1);
    Game::CutConnection();
    Game::ReleaseReplies();
    Game::Reconnect();
}

void LoseRequests() {
    Game::CatchUp();
    Game::TheRelay().Stall();
    Follower::Touch();
    Game::WaitUnheard(1);
    Game::CutConnection();
    Game::ReleaseReplies();
    Game::Reconnect();
}

struct Deed {
    const char* name;
    void (*happens)();
};
constexpr Deed kDeeds[] = {{"closes the window", CloseWindow},
                           {"presses other buttons", PressOthers},
                           {"restarts", CloseGame},
                           {"taps twice", TapTwice},
                           {"plays on the board", PlayOnBoard},
                           {"loses the replies", LoseAnswers},
                           {"does later steps first", GoAhead},
                           {"visits a chapter", VisitChapter},
                           {"presses back", PressBack},
                           {"moves the shown object away", MoveItAway},
                           {"loses the requests", LoseRequests},
                           {"waits", WaitLong},
                           {"signs out", SignOutAndReturn},
                           {"has spent everything", SpendAll},
                           {"loses the connection", LoseLine}};

constexpr const char* kTriedFile = "WAYWARD_TRIED";

/// Remembers which deeds were tried at which step. With GUIDES=all, each game runs in its own process, so a file passes
/// the list on.
class Tried {
public:
    /// Tries the deeds in the order of `kDeeds`, beginning with the index `firstDeed`.
    explicit Tried(std::size_t firstDeed = 0) : turn(firstDeed) {
        if (!file) return;
        std::ifstream lines(file);
        for (std::string line; std::getline(lines, line);) all.insert(line);
    }
    /// Returns the next deed to try at this step; null if enough were tried.
    const Deed* Next(const std::string& step) {
        if (!steps.insert(step).second && !file) return nullptr;
        for (std::size_t tries = 0; tries < std::size(kDeeds); ++tries) {
            const Deed& deed = kDeeds[turn++ % std::size(kDeeds)];
            const std::string line = step + " " + deed.name;
            if (!all.insert(line).second) continue;
            if (file) std::ofstream(file, std::ios::app) << line << '\n';
            return &deed;
        }
        return nullptr;
    }
    std::size_t Count() const { return all.size(); }

private:
    const char* file = std::getenv(kTriedFile);
    std::set<std::string> all, steps;
    std::size_t turn;
};

// --- the rule

class Wayward : public GuidedGame, public testing::WithParamInterface<Guide> {
protected:
    Wayward() : GuidedGame({.isVeteran = GetParam().isForVeteran}) { OpenedWindows::LeaveToChance(); }

    /// True if the guide is over. A raid shows either `PlunderWin` or `PlunderFail`, so one of them is enough.
    static bool IsPast(TutorialSection section) {
        const bool endsRaid = section == PlunderWin || section == PlunderFail;
        return endsRaid ? IsDone(PlunderWin) || IsDone(PlunderFail) : IsDone(section);
    }
    static bool IsFree() { return Sight::IsBoardFree() || Top() == "ChapterSelectUI"; }
    static bool IsOver() { return std::ranges::all_of(GetParam().sections, IsPast); }

    /// Runs the test again and again in new processes, until a run finds no new deed to try.
    static void TryAll();
    /// Plays until all guides are over, or until several calls of `goThere` in a row have made no guide appear.
    static void StrayAndFollow();
    static void DoSomethingElse(const std::string& step, Tried& tried);
    /// Waits a few seconds until a guide shows what to do next, or the player can use the board without any guide.
    /// Fails the test if neither happens.
    static void ExpectFree();
    /// Checks that all guides are over, except those in `mayStayOpen`, and that none blocks the player any more.
    static void ExpectAllOver();
};

void Wayward::TryAll() {
    const std::string file = Folder() + "-tried";
    setenv(kTriedFile, file.c_str(), 1);
    std::size_t before = 0;
    do {
        before = Tried().Count();
        EXPECT_TRUE(PassesAlone(Format("Wayward.CanAlwaysContinue/{0}", GetParam().name), {}));
    } while (Tried().Count() > before);
    std::filesystem::remove(file);
}

void Wayward::DoSomethingElse(const std::string& step, Tried& tried) {
    const Deed* deed = tried.Next(step);
    if (!deed) return;
    std::printf("    at %s, the player %s\n", step.c_str(), deed->name);
    std::fflush(stdout);
    deed->happens();
    Simulated::Release();
    Wait(2);
    Picture(Format("wayward_{0}_{1}_{2}", GetParam().name, step, deed->name));
}

void Wayward::ExpectFree() {
    const auto leads = [] { return Sight::Guide() || Follower::Lead().starts_with("arrow"); };
    const auto isAlone = [] { return Follower::Lead().empty() && IsFree(); };
    for (int seconds = 0; seconds < 12 && !leads() && !isAlone(); ++seconds) Wait(1);
    EXPECT_TRUE(leads() || isAlone()) << Sight::Describe() << ", " << Follower::Speeches();
}

void Wayward::StrayAndFollow() {
    constexpr int kLongest = 150, kMostReturns = 4;
    const auto number = std::ranges::find(kGuides, std::string_view(GetParam().name), &Guide::name) - kGuides;
    Tried tried(number);
    std::string last;
    int returns = 0;
    const auto givesUp = [&] { return returns >= kMostReturns && Follower::Lead().empty(); };
    for (int turn = 0; turn < kLongest && !IsOver() && !givesUp() && !HasFailure(); ++turn) {
        WaitFor("the map", [] { return !MapMgr::isMapInitializeLoading; });
        Wait(1);
        const std::string step = Follower::Lead();
        if (!step.empty() && step != last) DoSomethingElse(step, tried);
        last = step;
        if (Follower::Follow()) {
            if (!step.empty()) returns = 0;
            EXPECT_EQ(Follower::WhatDoesNotReact(), "") << Sight::Describe() << Follower::Speeches();
            continue;
        }
        ExpectFree();
        if (!Follower::Lead().empty()) continue;
        ++returns;
        if (!IsOpen("MainUI") && !IsOpen(GetParam().map)) ComeHome();
        GetParam().goThere();
    }
}

void Wayward::ExpectAllOver() {
    for (const TutorialSection section : GetParam().sections) {
        const bool mayStayOpen = std::ranges::count(GetParam().mayStayOpen, section) > 0;
        EXPECT_TRUE(mayStayOpen || IsPast(section)) << NameOf(section) << " is still open: " << Sight::Describe();
    }
    for (int pages = 0; pages < 10 && !IsFree() && Follower::Follow(); ++pages) {
    }
    EXPECT_TRUE(IsFree()) << Sight::Describe() << ", " << Follower::Speeches();
    for (const char* button : GetParam().opens) EXPECT_TRUE(IsShown(button)) << button;
    if (!IsOpen("MainUI")) ComeHome();
    Wait(2);
    EXPECT_TRUE(Sight::IsBoardFree()) << Sight::Describe() << ", " << Follower::Speeches();
}

TEST_P(Wayward, CanAlwaysContinue) {
    if (std::getenv("GUIDES") && !std::getenv(kTriedFile)) return TryAll();
    ReopenGuides(GetParam().sections);
    GetParam().prepare();
    GetParam().goThere();
    StrayAndFollow();
    ExpectAllOver();
    for (const std::string& error : TakeLoggedFailures()) ADD_FAILURE() << error;
}

INSTANTIATE_TEST_SUITE_P(, Wayward, testing::ValuesIn(kGuides),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
