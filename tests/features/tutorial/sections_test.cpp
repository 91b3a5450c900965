/*
 * Plays the tutorial guides through the real windows and checks at which numbered step each one
 * appears, gives way, resumes or ends. Most tests reopen chosen sections on a veteran's game,
 * cause the event that starts a guide, and then alternate between following a step and waiting for
 * the next. The state of the guides is static and shared by GuideProgress, TutorialMgr and
 * TutorialUIModel, so the order of events within a test matters. The last test works without
 * guided play: it loads saved progress as text and checks what becomes of it.
 */
#include "core/app/login_state.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/device/device.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/ui/button.h"
#include "engine/ui/rectangle.h"
#include "features/anniversary/anniversary_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/select/chapter_select_ui_ctrl.h"
#include "features/island/ms_model.h"
#include "features/main/main_ui_ctrl.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "game/anniversary_trip.h"
#include "guided_game.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

// The initializer names NewMandatory_Merge first, yet the text must begin with Save, so the
// written order does not follow the initializer. The version is written as a string, the steps as
// numbers.
TEST(TutorialProgress, IsSavedWithItsVersionAndRefusesInvalidNumbers) {
    const TutorialGameData progress{{{NewMandatory_Merge, 48010}, {Save, 20}}, 2};
    EXPECT_EQ(progress.ToText(), R"({"VERSION":"2","Save":20,"NewMandatory_Merge":48010})");
    // Reading is more lenient than writing: version and steps may be numbers or strings, and a
    // section with an unknown name is dropped without an error.
    const auto read = TutorialGameData::FromText(R"({"VERSION":2,"Save":"30","Unknown":1})");
    EXPECT_EQ(read.versionNumber, 2);
    EXPECT_THAT(read.gameDataDic, testing::ElementsAre(testing::Pair(Save, 30)));
    // Each text breaks another rule: the root must be an object, the JSON must be complete, the
    // version must be present, a step must be whole, and the version must be a number.
    for (const char* text : {"[]", "{", R"({"Save":20})", R"({"VERSION":"2","Save":2.5})", R"({"VERSION":"x"})"}) {
        EXPECT_ANY_THROW(TutorialGameData::FromText(text)) << text;
    }
}

/// A veteran's game, in which the tests reopen single guides.
class Guides : public GuidedGame {
protected:
    Guides() : GuidedGame({.isVeteran = true}) {}

    static bool IsEvolutionInView() {
        return IsOnScreen(OnScreen(MapMgr::Instance()->evolutionaryEntrance->Position()));
    }
    static void TapEvolution() {
        const Vec3 entrance = MapMgr::Instance()->evolutionaryEntrance->Position();
        LookAt(entrance, entrance);
        // The screen point is computed after LookAt, because moving the camera changes where the
        // entrance appears.
        Tap(OnScreen(entrance));
    }

    // The guide's window must already be shown, because the result of WindowOf is dereferenced
    // unchecked. Callers therefore wait for the step first.
    static const SceneObject& SpeechOf(TutorialSection section) {
        return *TutorialUIModel::WindowOf(section)->formationList.at(TutorialUIDataEditor::DIALOGUE).basicSceneObject;
    }

    /// Expects that the guide's speech covers neither the buttons nor the weather forecast of the main screen.
    static void ExpectSpeechBesideDoors(TutorialSection section) {
        const SceneObject& speech = SpeechOf(section);
        const Vec2 middle = Simulated::ScreenPointOf(speech).value();
        // Half of the speech's size, widened by 30 on each side. A speech of 300 x 100 gives a
        // reach of 180 x 80: a button whose middle is 170 to the right and 70 above counts as
        // hidden, one that is 190 to the right does not.
        const Vec2 reach = (speech.GetRectangle()->Size() + Vec2{60, 60}) / 2;
        for (const Button* door : UIMgr::GetUI("MainUI")->Object().GetAllBelow<Button>()) {
            const auto place = Simulated::ScreenPointOf(door->Object());
            // Buttons without a screen point, or within an inactive branch, cannot be covered by
            // the speech.
            if (!place || !door->Object().IsActiveInTree()) continue;
            EXPECT_FALSE(std::abs(place->x - middle.x) < reach.x && std::abs(place->y - middle.y) < reach.y)
                << NameOf(section) << " hides " << door->Object().Name();
        }
        const SceneObject& forecast = *UIMgr::GetUI<MainUICtrl>("MainUI")->weatherTip;
        // Only the heights count here: the two rectangles are apart if their middles are further
        // from each other than half the sum of their heights. With heights of 100 and 40, the
        // distance must exceed 70.
        EXPECT_GT(std::abs(Simulated::ScreenPointOf(forecast).value().y - middle.y),
                  (speech.GetRectangle()->Size().y + forecast.GetRectangle()->Size().y) / 2)
            << NameOf(section) << " hides what the weather will be";
    }
};

TEST_F(Guides, LeadToTheStoresToEvolutionAndThroughALostRaid) {
    // An index of -1 means that a section has no first step, so this finds sections that were
    // added without one.
    for (const auto& [section, name] : AllTutorialSections()) {
        EXPECT_NE(GuideProgress::GetTutorialStartIndex(section), -1) << name;
    }

    // Pairs each store's guide with its step, its ceiling and the function that reports a gain.
    // The ceilings are read once, before the loop.
    const struct {
        TutorialSection section;
        int step, ceiling;
        void (*gain)(int amount, bool checkMount);
    } stores[] = {{CoinBlowUP, 24010, PlayerModel::Data().GoldCeiling(), TutorialMgr::OpenGoldBlowUPTutorial},
                  {StoneBlowUP, 25010, PlayerModel::Data().StoneCeiling(), TutorialMgr::OpenStoneBlowUPTutorial}};
    for (const auto& store : stores) {
        ReopenGuides({store.section});
        store.gain(0, true);
        EXPECT_TRUE(GuideProgress::IsTutorialLockAndNotComplete(store.section)) << "the amount fits into the store";
        // One more than the ceiling cannot fit even into an empty store, so the result does not
        // depend on what the player owns.
        store.gain(store.ceiling + 1, true);
        Follow(store.section, store.step);
        Press("ShopUI/closeButton");
        WaitFor("the guide's end", [&] { return IsDone(store.section); });
    }

    PlayerProfile::SaveEvolutionarySystemStart(0);  // as on a new device
    MapMgr::PlayerLevelChanged();
    // Leaves time for a camera move. Without it, the negative checks below could pass before
    // anything had a chance to happen.
    Wait(1.2);
    EXPECT_FALSE(IsEvolutionInView() || MapMgr::Instance()->evolutionaryHand->IsActive())
        << "an experienced player needs no introduction";
    TapEvolution();
    Press("EvolutionUI/closeButton");

    // With the guide open again, the same level change must now show the hand and move the view,
    // unlike above.
    ReopenGuides({PurificationHouse});
    PlayerProfile::SaveEvolutionarySystemStart(0);
    // Starts away from the entrance, so that seeing it later proves that the view has moved.
    LookAt(MiddleOf({8, 2}), MiddleOf({8, 2}));
    MapMgr::PlayerLevelChanged();
    Wait(1.2);
    Picture("guide_evolution_hand");
    ASSERT_TRUE(MapMgr::Instance()->evolutionaryHand->IsActiveInTree());
    EXPECT_TRUE(IsEvolutionInView());
    // Looks away once more, so that a second move of the view after the sign-in would be noticed.
    LookAt(MiddleOf({8, 2}), MiddleOf({8, 2}));
    SignOut();
    SignInAgain();
    Wait(1.2);
    EXPECT_TRUE(MapMgr::Instance()->evolutionaryHand->IsActiveInTree()) << "the hand has not been followed yet";
    EXPECT_FALSE(IsEvolutionInView()) << "the view moves to the entrance only once";
    TapEvolution();
    Follow(PurificationHouse, 20000);
    WaitForStep(PurificationHouse, 20010);
    // Going back returns the guide to step 20000, which must then work a second time.
    Press("speech/backButton");
    Follow(PurificationHouse, 20000);
    GuideProgress::HideAllSteps();  // hides the guide, as a restart does
    GuideProgress::LockTutorial(PurificationHouse);
    // The guide had reached 20010 before it was hidden, so opening the window again must continue
    // there and not at 20000.
    TapEvolution();
    Follow(PurificationHouse, 20010);
    Press("EvolutionGuideUI/closeButton");
    Press("EvolutionUI/closeButton");
    EXPECT_TRUE(IsDone(PurificationHouse));

    // Both outcomes of a raid are opened, to show that only the guide for the lost one runs.
    ReopenGuides({PlunderWin, PlunderFail});
    // The value must be set before the check below, which then picks PlunderFail. PlunderWin has
    // to stay unfinished.
    TutorialMgr::PlunderFightingValue = 0;
    TutorialMgr::StopFinghtTutorial();
    TutorialMgr::CheckToShowTutorialUI();
    WaitForStep(PlunderFail, 23010);
    EXPECT_FALSE(CanPress("shopButton"));
    Follow(PlunderFail, 23010);
    EXPECT_TRUE(IsDone(PlunderFail));
    EXPECT_FALSE(IsDone(PlunderWin));
}

TEST_F(Guides, LeadHomeWithoutEnergyAndToTheGodOfTheFirstChapter) {
    constexpr int kGod = 70022;
    ReopenGuides({RescueAncientGod, APNotEnough});
    const int energy = PlayerModel::Data().CurrentAP();
    // The amount is added to the present value, so the negated energy leaves exactly 0. The old
    // value is kept, to be given back later.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, -energy);
    StartFirstChapter();
    Press("APNotEnoughTutorialUI/confirmButton");
    // The step must outlast the lost line: the guide is followed from the same step right
    // afterwards.
    LoseLineAt(APNotEnough, TutorialMgr::APNotEnough_Tip);
    Follow(APNotEnough, TutorialMgr::APNotEnough_Tip);
    UntilPlaying();
    EXPECT_TRUE(IsDone(APNotEnough));

    OpenChapters();
    EXPECT_TRUE(IsShown("ChapterSelectUI/clickHand"));
    // Giving the energy back must hide the hand at once, while the chapter window stays open.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, energy);
    EXPECT_FALSE(IsShown("ChapterSelectUI/clickHand")) << "the player no longer needs the way home";
    StartFirstChapter();
    LoseLineAt(RescueAncientGod, 9010);
    Follow(RescueAncientGod, 9010);
    EXPECT_TRUE(IsDone(RescueAncientGod));
    Wait(1);
    Picture("guide_god");
    const MapObject& god = *MapMgr::GetMapObjectEntityByID(kGod);
    // Stops the test here if there is no tip, because the next line dereferences it.
    ASSERT_TRUE(god.godTip && god.godTip->IsActiveInTree());
    EXPECT_TRUE(IsOnScreen(OnScreen(god.godTip->Position())));
    Tap(god);
    WaitForWindow("AncientGodGuideUI");
}

TEST_F(Guides, DoNotLeadHomeAfterThePlayerBuysEnergy) {
    ReopenGuides({APNotEnough});
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, -PlayerModel::Data().CurrentAP());
    StartFirstChapter();
    Press("APNotEnoughTutorialUI/confirmButton");
    WaitForStep(APNotEnough, TutorialMgr::APNotEnough_Tip);
    // Leaves the guide's path by opening a chapter's page, although the guide still points the way
    // home.
    Press(Row(ChapterSelectUICtrl::CHAPTER_START_INDEX), "itemButton");
    Wait(1);
    Picture("guide_energy_chapter");
    EXPECT_FALSE(TutorialUIModel::ShowsStep(APNotEnough)) << "the chapter's page covers the way home";
    Press("startButton");
    // Buying energy completes the guide, although its step has never been followed.
    Press("APNotEnoughUI/diamondButton");
    WaitForWindow("ChapterSceneUI");
    EXPECT_TRUE(IsDone(APNotEnough));
}

TEST_F(Guides, SpeakOneAtATimeAndPointAtUsableThings) {
    // These two guides compete for the same place. The full store takes precedence over the
    // anniversary, and the tests below switch between them in both directions.
    ReopenGuides({Anniversary, CoinBlowUP});
    AnniversaryModel::Initialize(false);
    AnniversaryTrip::TakeGiftOfGuide();
    WaitForStep(Anniversary, 29010);
    ExpectSpeechBesideDoors(Anniversary);
    TutorialMgr::OpenGoldBlowUPTutorial(PlayerModel::Data().GoldCeiling() + 1, true);
    WaitForStep(CoinBlowUP, 24010);
    ExpectSpeechBesideDoors(CoinBlowUP);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(Anniversary)) << "both hints would be in the same place";
    // Spending a single coin is enough to withdraw the warning, and the guide that had been put
    // off must come back by itself.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, -1);
    WaitForStep(Anniversary, 29010);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(CoinBlowUP)) << "the store has room again";
    TutorialMgr::OpenGoldBlowUPTutorial(PlayerModel::Data().GoldCeiling() + 1, true);
    WaitForStep(CoinBlowUP, 24010);
    GuideProgress::ShowCurrentStep(Anniversary);  // tries to show another guide, as each return to the garden does
    WaitForStep(CoinBlowUP, 24010);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(Anniversary)) << "the way to an island can wait";
    // Visiting the shop settles the guide of the store, so the anniversary gets its turn again.
    Press("shopButton");
    Press("ShopUI/closeButton");
    WaitForStep(Anniversary, 29010);

    AnniversaryTrip::GoThere();
    Follow(Anniversary, 29050);
    WaitForStep(Anniversary, 29060);
    constexpr Point kGround{3, 2};
    Tap(OnScreen(MiddleOf(kGround)));  // a tap on the ground hides the outpost's button "Enter"
    Wait(0.5);
    // The step is followed twice, because the hidden button has to be brought back before it can
    // open the outpost's window.
    Follow(Anniversary, 29060);
    Follow(Anniversary, 29060);
    EXPECT_EQ(Top(), "OutpostUI");
}

TEST_F(Guides, ShowTheOutpostEvenIfVisitedBeforeTheIsland) {
    ReopenGuides({Anniversary, MSEntranceGuide});
    // an earlier session ended at this step
    GuideProgress::TutorialCurrentIndexDict()[Anniversary] = 29010;
    AnniversaryTrip::GoThere();
    // Arriving on the map must carry the guide from 29010 straight to 29050, past the steps that
    // lead there.
    WaitForStep(Anniversary, 29050);
}

TEST_F(Guides, ShowTheWayToTheIslandWithoutCoveringButtons) {
    ReopenGuides({MSEntranceGuide});
    MSModel::Initialize(false);
    Press("MSGuideUI/entranceButton");
    WaitForStep(MSEntranceGuide, 31010);
    ExpectSpeechBesideDoors(MSEntranceGuide);
    Device::Get().safeInsets.right = 90;  // a notch moves the buttons away from the edge
    GameWindow::Resize(1560, 720);
    Wait(1.1);
    ExpectSpeechBesideDoors(MSEntranceGuide);

    SceneObject& door = Find("activityEntranceButton");
    door.SetActive(false);  // without it, the guide points at the gate on the board
    // Looking 8 units to the right of the gate puts the gate left of the middle of the view, so
    // the speech has to find room beside an off-centre target.
    const Vec3 gate = MapMgr::Instance()->anniversaryEntrance->Position(), right = gate + Vec3(8, 0);
    LookAt(right, right);
    Wait(1.1);
    const SceneObject& speech = SpeechOf(MSEntranceGuide);
    // Compares horizontal distances only: with a speech 300 wide, its middle must be more than 150
    // away from the gate.
    EXPECT_GT(std::abs(Simulated::ScreenPointOf(speech).value().x - OnScreen(gate).x),
              speech.GetRectangle()->Width() / 2)
        << "the speech covers the gate";
    door.SetActive(true);
}

// The sign-out happens while the invitation is open, and the guide is complete by the next
// sign-in. Nothing will then finish the invitation in the usual way, so the sign-in itself has to
// make the main screen's buttons usable again.
TEST_F(Guides, RestoreTheMainScreenWhenASignInClosesAnInvitation) {
    ReopenGuides({MSEntranceGuide});
    MSModel::Initialize(false);
    WaitForWindow("MSGuideUI");
    SignOut();
    Order("guides-done");  // completes the guides, as if on another device
    SignInAgain();
    EXPECT_TRUE(CanPress("shopButton"));
}

TEST_F(Guides, LeadToTheAnniversaryWhileTheIslandIsClosed) {
    // Both guides wait at steps that lead through the same button, activityEntranceButton. While
    // the island is closed, the button must serve the anniversary alone.
    ReopenGuides({Anniversary, MSEntranceGuide});
    GuideProgress::SetStep(Anniversary, 29010);
    GuideProgress::SetStep(MSEntranceGuide, 31010);
    Order("island-close");
    Restart();
    WaitForStep(Anniversary, 29010);
    Press("activityEntranceButton");
    WaitForStep(Anniversary, 29020);
    // Closing the window without choosing anything takes the guide back from 29020 to 29010, so
    // that it points at the button again.
    Press("DuplicateEnranceUI/closeButton");
    WaitForStep(Anniversary, 29010);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(MSEntranceGuide));
}

TEST_F(Guides, InviteToTheIslandAgainAfterItWasClosed) {
    ReopenGuides({MSEntranceGuide});
    MSModel::Initialize(false);
    Press("MSGuideUI/entranceButton");
    WaitForStep(MSEntranceGuide, 31010);
    Press("activityEntranceButton");
    WaitForStep(MSEntranceGuide, 31020);
    Order("island-close");
    // Normally, closing this window would take a guide back to the step before. With the island
    // closed, no step of its guide may appear.
    Press("DuplicateEnranceUI/closeButton");
    Wait(1);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(MSEntranceGuide));
    Order("island-reopen");
    MSModel::MS_GetIslandStatusConfig();  // asks for the island's state, as after each load of the garden
    // The invitation was accepted once already, but the reopened island must offer it again and
    // lead from 31010.
    Press("MSGuideUI/entranceButton");
    WaitForStep(MSEntranceGuide, 31010);

    // The island closes without a push, so the game notices only when it asks.
    AnswerNext(CmdProto::LoginCmdGetIslandStatusConfig, GameProto::Get_island_status_config_response());
    // The prepared answer has no field set, and the client must take that for a closed island.
    MSModel::MS_GetIslandStatusConfig();
    CatchUp();
    Wait(1);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(MSEntranceGuide));
}

TEST_F(Guides, WarnOfAFullStoreOnlyWhenAPileDoesNotFit) {
    constexpr int kCoinPile = 70024;
    ReopenGuides({CoinBlowUP});
    // Receives a pile, sets how many coins it holds and taps it. The assertion needs a function
    // without a result, and on failure it leaves only this lambda.
    const auto takePileOf = [](int coins) {
        Tap(Receive({kCoinPile}));
        Wait(2);
        MapObject& pile = Usable(kCoinPile);
        pile.SetRemain_amount(coins);
        ASSERT_TRUE(Tap(pile));
    };
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, -PlayerModel::Data().CurrentGold());
    takePileOf(10);
    EXPECT_TRUE(GuideProgress::IsTutorialLockAndNotComplete(CoinBlowUP));
    // The store already holds 10 coins, so a pile as large as the whole store is 10 too many. In
    // an empty store it would just fit.
    takePileOf(PlayerModel::Data().GoldCeiling());
    WaitForStep(CoinBlowUP, 24010);
}

class StoredGuides : public Game {};

TEST_F(StoredGuides, AreContinuedOrSkipped) {
    // Loads progress and returns the verdict of CheckAllTutorial. Below, that is false for version
    // 2 and for version 1 without steps, but true for version 1 with a step and for text that
    // cannot be parsed.
    const auto load = [](std::string_view text) {
        TutorialModel::InitTutorialData(text);
        return GuideProgress::CheckAllTutorial();
    };
    const auto rows = GuideProgress::TutorialDataList().size();
    // Each section tests another rule: 99999 is no known step and completes its guide, 13040
    // completes too, 21080 falls back to 21029, and 14080 stays as it is.
    EXPECT_FALSE(load(
        R"({"VERSION":"2","Save":30,"PlunderWin":99999,"UnlockingPlunder":14080,"PlunderFighting":21080,"Evilforest":13040})"));
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(Evilforest)) << "the guide was about to end";
    EXPECT_EQ(GuideProgress::GetSectionIndex(PlunderFighting), 21029) << "the next raid starts the guide again";
    EXPECT_EQ(GuideProgress::TutorialDataList().size(), rows);
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(PlunderWin));
    GuideProgress::NextStep(UnlockingPlunder, 14070);
    EXPECT_EQ(GuideProgress::GetSectionIndex(UnlockingPlunder), 14080) << "an outdated step changes nothing";

    EXPECT_FALSE(load(R"({"VERSION":"1"})")) << "a new player's version does not count";
    EXPECT_TRUE(load(R"({"VERSION":"1","Save":20})"));
    EXPECT_TRUE(load("{broken"));
    // Of all the texts loaded so far, only the broken one may log a failure. The unknown step
    // 99999 must not.
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));

    LoginState::registerVersion = "2.2.3";
    EXPECT_FALSE(load(""));
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(NewMandatory_FiveNerge));

    // Messages still under way have to be dealt with before the record is cleared, or they would
    // be counted below.
    CatchUp();
    ForgetSent();
    GuideProgress::RequestSaveTutorialData();
    CatchUp();
    EXPECT_EQ(CountSent(CmdProto::SaveTutorial), 0) << "nothing has changed";

    Order("level 2");
    Restart();
    EXPECT_TRUE(load("")) << "only a new player has no progress";
}

}  // namespace
