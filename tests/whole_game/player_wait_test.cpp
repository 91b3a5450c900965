/*
 * Checks that the game blocks touches while it waits for a server reply, and accepts them again
 * once the wait is over. The tests hold back the replies to one command, make the tap that sends
 * it, and look at the screen before releasing them. Two of the tests first lose the reply and
 * reconnect, which must end the wait without opening the window. Replies have to be held before
 * the tap, or the answer could arrive before the checks.
 */
#include "core/text/l10n_mgr.h"
#include "features/anniversary/anniversary_model.h"
#include "features/island/ms_model.h"
#include "features/social/player_msg_data.h"
#include "game/anniversary_trip.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/map_unlock_slider.h"
#include "protocol/messages.h"
#include "sight.h"
#include "ui/windows/ui_mgr.h"

namespace {

class PlayerWaits : public VeteranGame {
protected:
    static void OpenRanking() {
        PressDoor("leaderboardButton");
        WaitForWindow("LeaderboardUI");
        Wait(0.3);
    }

    // Call this while a reply is held. Touches must be blocked at once, but the waiting text is
    // only required 0.7 seconds later, and the block must still be in place then.
    static void ExpectNothingReacts() {
        EXPECT_FALSE(Sight::CanTouchAnything());
        Wait(0.7);
        EXPECT_TRUE(IsShown("linkServerText")) << "the player sees that the game waits";
        EXPECT_FALSE(Sight::CanTouchAnything());
    }

    /// A tap whose answer opens a window.
    struct Tapped {
        const char* opened;
        // The command whose replies are held. It must be the one that the last press of `tap`
        // sends, otherwise the window opens without a wait.
        int cmd;
        void (*tap)();
    };
    static const Tapped kTaps[];
};

// Every tap starts from the main screen and goes all the way to the request, so the test can run
// it twice.
const PlayerWaits::Tapped PlayerWaits::kTaps[] = {
    {"PlayerDetailedInforUI", CmdProto::FriendCmdGetUserMoreInfo,
     [] {
         OpenRanking();
         Press(Row(0), "avatarButton");
         Press("moreInfoButton");
     }},
    {"LeagueDetailUI", CmdProto::AllianceCmdGetData,
     [] {
         OpenRanking();
         Press(Row(0), "alliaceBtn");
     }},
    {"AdvancedAreaUnlockTipUI", CmdProto::GetTotalConsumeDiamond,
     [] {
         constexpr int kAreaForSpenders = 505;
         const SceneObject& sign = MapMgr::mapUnlockCacheDict().at(kAreaForSpenders).slider->Object();
         // The sign stands on the map rather than in a window, so the camera has to show it before
         // it can be pressed.
         LookAt(sign.Position(), sign.Position() + Vec3(0, 3));
         Press(sign, "unlockTipButton");
     }},
    {"TipInforUI", CmdProto::MessageCmdReportEvent,
     [] {
         UIMgr::ShowUI("ReportPanelUI", PlayerMsgData{.userName = "Rude", .userId = 5001});
         Press("ReportPanelUI/okButton");
     }},
};

TEST_F(PlayerWaits, UntilTheAnswerOpensItsWindow) {
    for (const auto& [opened, cmd, tap] : kTaps) {
        SCOPED_TRACE(opened);
        HoldReplies(cmd);
        tap();
        LoseReplies();
        Reconnect();
        EXPECT_FALSE(IsOpen(opened));
        EXPECT_TRUE(Sight::CanTouchAnything()) << "a lost answer ends the wait";
        // The tap may have left other windows open, such as the ranking. The second pass needs the
        // main screen again.
        UIMgr::BackwardToUI("MainUI");

        HoldReplies(cmd);
        tap();
        ExpectNothingReacts();
        ReleaseReplies();
        Wait(0.1);
        EXPECT_EQ(Top(), opened);
        EXPECT_TRUE(Sight::CanTouchAnything());
        UIMgr::BackwardToUI("MainUI");
    }
}

TEST_F(PlayerWaits, UntilTheOtherMapHasBeenLoaded) {
    const struct {
        int card;
        const char* screen;
        int cmd;
        void (*forgetData)();
    } maps[] = {{0, "MSUI", CmdProto::GetGameData, [] { MSModel::Initialized = false; }},
                {1, "AnniversaryUI", CmdProto::AnniversaryCmdGetData, &AnniversaryModel::DropData}};
    for (const auto& [card, screen, cmd, forgetData] : maps) {
        SCOPED_TRACE(screen);
        const auto tapEntrance = [&] {
            Press("activityEntranceButton");
            WaitForWindow("DuplicateEnranceUI");
            // With its data still present, the game would have no need to ask for it, and there
            // would be no reply to hold.
            forgetData();
            HoldReplies(cmd);
            Press(Row(card), "entranceButton");
        };
        tapEntrance();
        LoseReplies();
        Reconnect();
        // Leaves time for a wrongly delayed opening to show up before the check.
        Wait(3);
        EXPECT_FALSE(IsOpen(screen));
        // The entrance window is still open after the lost reply, and `tapEntrance` begins at the
        // button on the main screen.
        Press("closeButton");

        tapEntrance();
        ExpectNothingReacts();
        ReleaseReplies();
        WaitForWindow(screen);
        // The screen can open before the map is usable, so wait until the way back can be pressed.
        WaitFor("the map", [] { return CanPress("backBaseCampButton"); });
        Press("backBaseCampButton");
        WaitFor("home", [] { return CanPress("activityEntranceButton"); });
    }
}

TEST_F(PlayerWaits, UntilTheBossFightBegins) {
    // A text id, not a position: the tab is found by its label in the current language.
    constexpr int kBossTab = 25500036;
    Press("leagueButton");
    Press("league1/joinButton");
    Press("animationPanel/confirmButton");
    PressText(L10NMgr::GetText(kBossTab));
    Press(Row(0, "bossList"), "bossButton");
    Press(Row(0, "creatureList"), "itemButton");
    HoldReplies(CmdProto::AllianceCmdActLevelBoss);
    Press("freeAttackButton");
    ExpectNothingReacts();
    ReleaseReplies();
    WaitForWindow("LeagueBossUI");
}

}  // namespace
