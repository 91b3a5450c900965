/*
 * Tests the guide to the first raid, from choosing a team to the speech after the settlement.
 * FirstRaid prepares a player who has finished the lessons before it, and its tests obey the hand
 * or leave it. WaywardRaider does things in another order and asks after each deed which step the
 * guide shows, where 0 means none. Steps are known by their numbers, and PlunderProgressState
 * tells which phase the raid has reached. Several expectations depend on the deeds before them, so
 * the order within a test matters.
 */
#include "features/festival/monthly_activity_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid_steps.h"
#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guided_game.h"
#include "guides/guide_progress.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;
using enum PlunderInProgressUIState;
using Raid = PlunderInProgressModel;

namespace {

/// Leads a player to the first raid, by default with as few creatures as the guide allows.
class FirstRaid : public GuidedGame {
protected:
    explicit FirstRaid(int creatures = 3) : creatures(creatures) {}

    // The raid's guides are reopened before CatchUp, and the restart comes last, so that the
    // client loads the new level and creatures from the server.
    void SetUp() override {
        GuidedGame::SetUp();
        ReopenGuides({UnlockingPlunder, PlunderFighting, PlunderWin, PlunderFail});
        CatchUp();
        Order("level 10");
        Server().Visit([this](Server::Call& call) {
            // Counts from 1 because the player already owns one creature: for 3, two are added.
            for (int has = 1; has < creatures; ++has) Server::AddNewMonster(call, TutorialMgr::DRAGON_ID);
        });
        Restart();
    }

private:
    int creatures;
};

TEST_F(FirstRaid, CanBeWonWithThreeCreaturesByFollowingTheHand) {
    Press("plunderUIButton");
    Follow(UnlockingPlunder, 14050);
    Follow(UnlockingPlunder, 14060);
    // Leaves the editor without saving, which is what brings up step 14070.
    Press("closeLineUp");
    // Follow step 14070 twice: the first tap only leads back to the editor of the line-up.
    for (const int step : {14070, 14070, 14080, 14110, 14120}) Follow(UnlockingPlunder, step);
    EXPECT_TRUE(IsDone(UnlockingPlunder));

    for (const int step : {21029, 21060, 21070, 21080}) {
        // Interrupts each step before following it, so the guide has to find its way back to the
        // same step in the middle of a raid.
        LoseLineAt(PlunderFighting, step);
        Follow(PlunderFighting, step);
    }
    // Drag the card sideways, which does not choose it. The hand must keep pointing at it.
    const Vec2 card = HandOf(WaitForStep(PlunderFighting, 21090));
    Pan(card, card + Vec2(90, 0));
    // Now chooses the card properly and puts the creature down, which is step 21080 for the second
    // time.
    for (const int step : {21090, 21080}) Follow(PlunderFighting, step);
    // The button can be there before the settlement accepts it, so prohibitTip must have been
    // cleared as well. The battle runs its course, hence the long limit.
    WaitFor("the settlement", [] { return CanPress("returnPlunderButton") && !PlunderSettlementUI::prohibitTip; }, 200);
    EXPECT_TRUE(IsDone(PlunderFighting));
    Press("returnPlunderButton");
    Follow(PlunderWin, 22010);
    EXPECT_TRUE(IsDone(PlunderWin));
    // PlunderFail was reopened too, so a victory must also settle the guide for a defeat.
    EXPECT_FALSE(TutorialModel::HasAnyNotCompletedTutorial());
}

TEST_F(FirstRaid, LetsNewsAppearOnceThePlayerHasLeftItsGuide) {
    Order("festival 1");
    MonthlyActivityModel::RequestMajorDestivalsBaseData();
    WaitFor("the festival", MonthlyActivityModel::HaveActivityIsOpen);
    Press("plunderUIButton");
    WaitForStep(UnlockingPlunder, 14050);
    // Leaves the window while its step is showing; a guide that still counted as running would
    // hold back the news expected below.
    Press("PlunderUI/closeButton");
    WaitForWindow("MainUI");
    Order("festival 2");
    Order("clock 0");  // makes the server push the change of festival
    WaitForWindow("MonthActivityOverUI");
}

/// Plays with more creatures than the line-up editor shows at once, and does not follow the guide.
class WaywardRaider : public FirstRaid {
protected:
    WaywardRaider() : FirstRaid(14) {}

    /// Returns the step that the guide shows, or 0 if it shows none.
    static int ShownStep(TutorialSection section) {
        // Gives the guide half a second to react to the last deed, because a step that is just
        // about to change would be read wrongly.
        Wait(0.5);
        return TutorialUIModel::ShowsStep(section) ? TutorialUIModel::WindowOf(section)->tutorialId : 0;
    }
    static void Choose(int creatures) {
        for (int row = 0; row < creatures; ++row) Press(Row(row, "creatureList"), "itemButton");
    }
    static void BeginRaid() {
        Press("plunderButton");
        Wait(1);
        Picture("first_raid_search");
        EXPECT_FALSE(IsShown("plunderCancelButton")) << "the button would do nothing";
        RaidSteps::WaitForOtherGarden();
    }
    static void SendOut(std::initializer_list<const char*> cards) {
        for (const char* card : cards) Press(Find(card), "choiceButton");
        // The loop only chooses the cards; this single tap puts the creatures down.
        Tap(RaidSteps::NearThePlants());
    }
    static void Win() {
        WaitFor("the victory", [] { return Raid::PlunderProgressState == BattleOverPeriod; }, 120);
    }
    /// Expects a speech of the guide at home, and reads it. Then reopens the guides, as if the player had never raided.
    static void ExpectAtHome(TutorialSection words) {
        // The speech is followed from its first step, whatever number that has.
        Follow(words, GuideProgress::GetTutorialStartIndex(words));
        EXPECT_FALSE(TutorialModel::HasAnyNotCompletedTutorial());
        ReopenGuides({PlunderFighting, PlunderWin, PlunderFail});
    }
};

// Walks through a table in which each deed starts from the state left by the one before, so rows
// cannot be moved or dropped alone. Looking at or filling the defence brings no step. Only the
// attack team counts: the guide asks for it, for its gaps to be filled and for it to be saved, and
// sends the player off once it is full.
TEST_F(WaywardRaider, IsSentToARaidOnlyWithAnAttackTeam) {
    constexpr int kLook = 14050, kFirst = 14060, kLast = 14100, kSave = 14110, kOff = 14120;
    const struct {
        const char* deed;
        std::function<void()> act;
        int step;
    } deeds[] = {
        {"opens the window", [] { Press("plunderUIButton"); }, kLook},
        {"opens the defence first", [] { Press("defensiveUIButton"); }, 0},
        {"fills the defence", [] { Choose(5); }, 0},
        {"saves the defence", [] { Press("conserveButton"); }, kLook},
        {"opens the attack", [] { Press("battleUIButton"); }, kFirst},
        {"fills the attack", [] { Choose(5); }, kSave},
        {"takes one creature out", [] { Press(Find("slot2"), "itemButton"); }, kLast},
        {"leaves the gap", [] { Press("closeLineUp"); }, kLast},
        {"looks at the defence", [] { Press("defensiveUIButton"); }, 0},
        {"closes all windows", [] { UIMgr::BackwardToUI("MainUI"); }, 0},
        {"comes back", [] { Press("plunderUIButton"); }, kLast},
        {"fills the gap", [] { Press("battleUIButton"), Press(Row(4, "creatureList"), "itemButton"); }, kSave},
        {"closes in place of saving", [] { Press("closeLineUp"); }, kOff},
        {"empties the team",
         [] {
             Press("battleUIButton");
             for (const char* slot : {"slot1", "slot2", "slot3", "slot4", "slot5"}) Press(Find(slot), "itemButton");
         },
         kFirst},
        {"saves the empty team", [] { Press("conserveButton"); }, kLook},
        {"fills the team again", [] { Press("battleUIButton"), Choose(5), Press("conserveButton"); }, kOff},
        {"loses them all in merges",
         [] {
             Press("PlunderUI/closeButton");
             // Goes through a line-up built from the list, not through the list itself, which
             // RemoveMonster may change during the loop.
             for (const auto* creature : PlunderLineUp(PlunderUIModel::battleLineUpList)) {
                 PlunderUIModel::RemoveMonster(*creature);
             }
             Press("plunderUIButton");
         },
         kLook},
    };
    for (const auto& [deed, act, step] : deeds) {
        act();
        // The message completes the sentence that each deed begins.
        EXPECT_EQ(ShownStep(UnlockingPlunder), step) << "after the player " << deed;
    }
}

TEST_F(WaywardRaider, GetsNoHintsAboutUnneededCardsOrUnwonRaids) {
    constexpr int kDrag = 21029, kWellDone = 21050, kPutDown = 21080;
    Press("plunderUIButton");
    Press("battleUIButton");
    Choose(5);
    Press("conserveButton");

    BeginRaid();
    EXPECT_EQ(ShownStep(PlunderFighting), kDrag);
    // Turns back before any creature has been sent out, which counts as a raid that was not won.
    Press("returnButton");
    ExpectAtHome(PlunderFail);

    BeginRaid();
    SendOut({"card1", "card2", "card3", "card4"});
    EXPECT_EQ(ShownStep(PlunderFighting), kWellDone) << "a tap is as good as a drag";
    Press("declareWarButton");
    // Chooses the last card without putting it down, so one creature is still waiting when the
    // battle is won.
    Press(Find("card5"), "choiceButton");
    EXPECT_EQ(ShownStep(PlunderFighting), kPutDown) << "the card is still chosen";
    Win();
    // The hint about the chosen card must disappear with the victory.
    EXPECT_EQ(ShownStep(PlunderFighting), 0);
    Press("retreatButton");
    RaidSteps::WaitForSettlement(5);
    Press("returnPlunderButton");
    ExpectAtHome(PlunderWin);

    BeginRaid();
    // All five are out at once, so no card is left that a hint could point to.
    SendOut({"card1", "card2", "card3", "card4", "card5"});
    Press("declareWarButton");
    Wait(5);
    EXPECT_EQ(ShownStep(PlunderFighting), 0);
    // Retreats without waiting for the victory, so the speech at home must be the one for a
    // defeat.
    Press("retreatButton");
    RaidSteps::WaitForSettlement(5);
    Press("returnPlunderButton");
    CutConnection();  // loses the connection while the garden is loading
    Wait(7);
    Press("ReConnectUI/closeBtn");
    UntilPlaying();
    ExpectAtHome(PlunderFail);
}

TEST_F(WaywardRaider, IsShownTheNextCreatureAndStartsOverAfterAnInterruption) {
    constexpr int kDrag = 21030, kPutDown = 21080, kSendThird = 21090;
    Press("plunderUIButton");
    Press("battleUIButton");
    Choose(4);
    // Leaves three creatures in slots 2 to 4. The guide must therefore not take the first, second
    // and third card for granted.
    Press(Find("slot1"), "itemButton");
    Press("conserveButton");

    BeginRaid();
    // The hand is awaited only after the preview, when creatures can be sent out.
    WaitFor("the end of the preview", [] { return Raid::PlunderProgressState == SafetyPeriod; }, 40);
    const Vec2 card = HandOf(WaitForStep(PlunderFighting, kDrag));
    // Chooses the card, then drags it sideways, which undoes the choice; the tap on the garden
    // therefore sends nobody.
    Press(Find("card2"), "choiceButton");
    Pan(card, card + Vec2(90, 0));
    Tap(RaidSteps::NearThePlants());
    EXPECT_EQ(ShownStep(PlunderFighting), kDrag) << "the player has put the card back";

    SendOut({"card2"});
    Press(Find("card3"), "choiceButton");
    // Lets the phase change while a card is chosen but not put down; the hint to put it down must
    // survive the change.
    WaitFor("the defenders", [] { return Raid::PlunderProgressState == BattlePeriod; }, 60);
    WaitForStep(PlunderFighting, kPutDown);
    Tap(RaidSteps::NearThePlants());
    EXPECT_EQ(ShownStep(PlunderFighting), kSendThird) << "the third creature is in the fourth slot";
    SendOut({"card4"});
    // All three creatures are out, so the guide has nothing more to show during the raid.
    EXPECT_EQ(ShownStep(PlunderFighting), 0);

    Restart();
    // The restart interrupts the raid, so its guide must not have been saved as finished.
    EXPECT_FALSE(IsDone(PlunderFighting));
}

}  // namespace
