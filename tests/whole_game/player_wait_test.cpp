#include "features/anniversary/anniversary_model.h"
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

    static void ExpectNothingReacts() {
        EXPECT_FALSE(Sight::CanTouchAnything());
        Wait(0.7);
        EXPECT_TRUE(IsShown("linkServerText")) << "the player sees that the game waits";
        EXPECT_FALSE(Sight::CanTouchAnything());
    }

    /// A tap whose answer opens a window.
    struct Tapped {
        const char* opened;
        int cmd;
        void (*tap)();
    };
    static const Tapped kTaps[];
};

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
    const auto tapEntrance = [] {
        AnniversaryModel::DropData();
        HoldReplies(CmdProto::AnniversaryCmdGetData);
        Press("activityEntranceButton");
        Press(Row(1), "entranceButton");
    };
    tapEntrance();
    LoseReplies();
    Reconnect();
    Wait(3);
    EXPECT_FALSE(IsOpen("AnniversaryUI"));
    Press("closeButton");

    tapEntrance();
    ExpectNothingReacts();
    ReleaseReplies();
    WaitForWindow("AnniversaryUI");
}

}  // namespace
