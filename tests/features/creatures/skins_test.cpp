/*
 * Tests creature skins and the prize wheel through the handbook's windows, with double presses,
 * lost replies and restarts in between. The merge test follows one skin from its pieces to the
 * places that show its name, picture and fighting value, and takes it off and on again. The wheel
 * tests compare coins, gems and prizes with what the server holds, also when the window closes or
 * the gold changes during the spin. Others move the clock to see the wheel rest and open again.
 */
#include "config/dm_data_id.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "creature_game.h"
#include "engine/base/log.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/creatures/skins/monster_msg_replace_skin_ui.h"
#include "game/shown_look.h"
#include "map/creatures/plunder_line_up_data.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr unsigned kCoin = 22, kPeachPiece = 5741;

class Skins : public CreatureGame {
protected:
    // Row 0 of the entrance leads to merging and row 1 to the wheel. An introduction plays on the
    // way in; it is waited for and closed here, so that the caller can press the buttons of the
    // page itself.
    static void Enter(int door) {
        OpenHandbook();
        Press("skinPiecesButton");
        WaitForWindow("SkinPiecesEnranceUI");
        Press(Row(door));
        WaitForWindow("SkinPiecesMergeAnimationUI");
        Wait(2.5);
        Picture("skin_introduction");
        Press("closeButton");
    }
    static int Gems() { return ComUtil::GetDirectModificationDataCount(DMDataID::Gem); }
};

TEST_F(Skins, PiecesBecomeOneSkinThatIsWornEverywhere) {
    Give({}, {{kPeachPiece, 25}});
    // Kept from before the merge, as the base for the skin's bonus and for the later check that
    // taking the skin off brings the old value back.
    const int power = All(50102).front()->FightingValue();
    Enter(0);
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"25/10", "魔女花铃碎片", "5/10"}));
    // Replies are held so that the second press comes while the first request is still unanswered.
    // Just one request may go out.
    HoldReplies(CmdProto::MergeSkin);
    PressTwice("mergeButton");
    ReleaseReplies();
    WaitForWindow("SkinPiecesMergeAnimationUI");
    Wait(3);
    Picture("skin_reveal");
    EXPECT_THAT(Texts(), testing::Contains("桃花苔团"));
    Press("okButton");
    EXPECT_EQ(CountSent(CmdProto::MergeSkin), 1);
    EXPECT_FALSE(IsShown("mergeButton"));
    EXPECT_THAT(Texts(), testing::Contains("已拥有"));
    EXPECT_EQ(All(50102).front()->CurrentSkinId(), 5011);
    // Multiplying before dividing drops the fraction at the very end: 256 becomes 2816 and then
    // 281, the number expected in the window below.
    EXPECT_EQ(All(50102).front()->FightingValue(), power * 11 / 10);
    ExpectSameAfterRestart();

    Restart();
    // The skin isn't tied to one creature id: 50102 and 50103 both wear 5011, and the window of
    // 50104 shows its name too.
    EXPECT_EQ(All(50103).front()->CurrentSkinId(), 5011);
    UIMgr::ShowUI("MapObjectMsgUI", 50104);
    EXPECT_EQ(Text("monsterTitle"), "桃花苔团");
    EXPECT_EQ(Text("fightingValue"), "281") << "a tenth more than 256, without decimals as in a fight";
    EXPECT_EQ(Text("attackValue"), "28");
    UIMgr::HideUI("MapObjectMsgUI");
    OpenHandbook();
    // Returns the pictures of both tabs in a fixed order. Changing the tab must swap them, which
    // can be checked without knowing which picture means selected.
    const auto tabs = [] {
        const auto look = [](const char* tab) { return Find(tab).Get<Image>()->GetPicture(); };
        return std::pair(look("creatureTabButton"), look("skinTabButton"));
    };
    const auto [selected, other] = tabs();
    EXPECT_NE(selected, other);
    Press("skinTabButton");
    EXPECT_EQ(tabs(), std::pair(other, selected));
    Press(Find(Row(0, "skinList"), "skin2"), "itemButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(34902005)) << "the player doesn't own this skin";
    EXPECT_FALSE(IsShown("useDefaultButton") || IsShown("useSkinButton"));
    Press(Find(Row(0, "skinList"), "skin1"), "itemButton");
    Picture("skin_list");
    EXPECT_TRUE(IsShown("skin1/useText") && IsShown("skin1/choiceFrame"));
    EXPECT_FALSE(IsShown("skin2/useText") || IsShown("skin2/choiceFrame"));
    const auto isGrey = [](const char* skin) { return IsGrey(Find(std::string(skin) + "/monsterSkinImage")); };
    EXPECT_TRUE(isGrey("skin2") && !isGrey("skin1")) << "only the second is missing";
    EXPECT_THAT(Texts(Row(0, "skinList")),
                testing::Contains(testing::StartsWith("苔团的皮肤，穿上后更强。春天的第一朵桃花")));
    Press("useDefaultButton");
    Wait(1);
    EXPECT_FALSE(IsShown("skin1/useText"));
    Press(Find(Row(0, "skinList"), "skin1"), "itemButton");
    EXPECT_TRUE(IsShown("useSkinButton") && !IsShown("useDefaultButton"));
    // Looks at the server's own record, because the client could show the default look without
    // having reported the change.
    Server().Visit([](Server::Call& call) { EXPECT_TRUE(call.player.Skins().equip_map().empty()); });
    EXPECT_EQ(MonsterMgr::GetMonsterLineUp(All(50102).front()->MonsterOnlyId())->monsterName, "苔团");
    EXPECT_EQ(All(50102).front()->FightingValue(), power);

    Press("creatureTabButton");
    EXPECT_EQ(tabs(), std::pair(selected, other));
    Press(Row(0, "creatureList"), "itemButton");
    Press("useSkinButton");
    Press("loadButton");
    Picture("skin_chooser");
    EXPECT_EQ(Text("monsterTitleText"), "桃花苔团");

    auto& chooser = *UIMgr::CurrentUI()->Object().GetBelow<MonsterMsgReplaceSkinUI>();
    // After the description, each look is followed by its state: the default look offers to be
    // worn, and the skin is marked as in use.
    EXPECT_THAT(Texts(chooser.Object()), testing::ElementsAre(testing::_, "苔团", "穿上", "桃花苔团", "使用中"));
    // The first entry fixes the tuple type for the braced ones after it. Type 501 must show the
    // same bonus at levels 2 and 10, while 519 has another one.
    for (const auto& [type, level, bonus] : {std::tuple(501, 2, "10%"), {501, 10, "10%"}, {519, 2, "30%"}}) {
        chooser.ShowUI(type, level);
        EXPECT_THAT(chooser.skinDesText->Text(), testing::HasSubstr(bonus))
            << "the text must name the bonus that fights use";
    }
    Press(chooser.Object(), "closeButton");
    EXPECT_TRUE(IsShown("useSkinButton"));
    EXPECT_TRUE(IsShown("monsterMsgText")) << "the description is back";
}

TEST_F(Skins, TheWheelTakesCoinsThenGemsAndGrantsWhatTheServerBooked) {
    // With these skins, the player can't use the most frequent prize, the hidden prize and that of the full bar.
    Give({}, {{kCoin, 23}, {5011, 1}, {5041, 1}, {5051, 1}});
    EXPECT_EQ(SkinPiecesModel::lotteryCoinCount, 26) << "including the three coins of the introduction";
    const int gems = Gems();
    Enter(1);
    Press("ruleButton");
    Wait(0.4);
    Picture("wheel_rules");
    EXPECT_THAT(Texts(Find("rulePanel")), testing::IsSupersetOf({"x500", "20%"}));
    Press(Find("rulePanel"), "closeButton");
    // Ten draws cost nine coins: 26 leave 17, then 8, so the third round lacks one coin and takes
    // 30 gems for it. The progress reads 10/30, 20/30 and, once full, 0/30.
    for (int draw = 0; draw < 3; ++draw) {
        Press("tenButton");
        if (draw == 2) {
            EXPECT_THAT(Texts(), testing::IsSupersetOf({"x1", "30"})) << "the missing coin and its price in gems";
            Press("confirmButton");
        }
        Wait(1);
        // Pressed while the wheel spins, the close button must leave the window open.
        Press("closeButton");
        EXPECT_TRUE(IsOpen("SkinPiecesLotteryUI"));
        Wait(3);
        Picture("wheel");
        // The third time, two more popups open: for the hidden prize and for the prize of the full progress bar.
        for (int popup = 0; popup < (draw == 2 ? 3 : 1); ++popup) {
            Wait(2);
            Press("confirmButton");
        }
        EXPECT_THAT(Texts(Find("openPanel")),
                    testing::AllOf(testing::IsSupersetOf(
                                       {TextOf(Gems()), Format("{0}/30", (draw + 1) * 10 % 30), std::string("x500")}),
                                   testing::Contains(testing::StartsWith("您获得"))));
    }
    EXPECT_EQ(SkinPiecesModel::lotteryCoinCount, 0);
    EXPECT_EQ(Text("openPanel/coinText"), "0");
    EXPECT_FALSE(IsShown("prizeSkeleton") || IsShown("logoSkeleton")) << "the wheel rests";
    EXPECT_EQ(Gems(), gems - 30);
    EXPECT_EQ(SkinPiecesModel::rewardProgress, 0);
    Server().Visit([](Server::Call& call) {
        // Pieces that the player can't use must not have been booked as prizes.
        for (const unsigned piece : {kPeachPiece, 5744u, 5745u}) EXPECT_EQ(Server::Amount(call, piece), 0) << piece;
    });
    Wait(2);
    ExpectSameAfterRestart();
}

TEST_F(Skins, ALostDrawCostsNothingAndAClosedWheelStillPays) {
    Enter(1);
    // The connection is cut at the request for the draw, so the client can't know the outcome by
    // itself. The coins must be settled by reconnecting.
    CutAtNext(CmdProto::PlayRouletteLottery);
    Press("singleButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    EXPECT_EQ(SkinPiecesModel::lotteryCoinCount, 3) << "no second gift at a login";

    UIMgr::ShowUI("SkinPiecesLotteryUI");
    Press("singleButton");
    Wait(1);
    // Hidden one second into the spin, before the prize has been shown. The comparison after a
    // restart reveals a prize that one side has and the other lacks.
    UIMgr::HideUI("SkinPiecesLotteryUI");
    ExpectSameAfterRestart();

    // Let the activity end while the wheel spins. The wheel closes only after it has shown the prize.
    UIMgr::ShowUI("SkinPiecesLotteryUI");
    Press("singleButton");
    Wait(1);
    Skip(std::chrono::days(13));
    EXPECT_FALSE(IsShown("waitText"));
    Wait(6);
    Press("confirmButton");
    Wait(1);
    Picture("wheel_closed");
    EXPECT_TRUE(IsShown("waitText"));
}

TEST_F(Skins, OnItsDayOffTheWheelCountsDownToTheNextRound) {
    // Thirteen days later the wheel rests. The text names 19 hours, so skipping 24 hours below
    // ends inside the next round.
    Restart(13 * 24h);
    OpenHandbook();
    Press("skinPiecesButton");
    Press(Row(1));
    EXPECT_EQ(SkinPiecesModel::lotteryState, SkinPiecesLotteryActvityState::Waiting);
    EXPECT_THAT(Text("waitText"), testing::HasSubstr("19"));  // hours until the next round
    Picture("wheel_waiting");
    Skip(24h);
    EXPECT_EQ(SkinPiecesModel::lotteryState, SkinPiecesLotteryActvityState::Opening);
}

// Builds on Game instead of CreatureGame, so the schedule is read without that fixture's setup and
// without opening a window.
class NewPlayer : public Game {};

TEST_F(NewPlayer, KnowsTheWheelsScheduleBeforeReachingItsLevel) {
    EXPECT_EQ(SkinPiecesModel::lotteryState, SkinPiecesLotteryActvityState::Opening);
}

TEST_F(Skins, APrizeIsGrantedBeforeAPurchaseMadeDuringTheSpin) {
    Enter(1);
    const int ceiling = PlayerModel::Data().GoldCeiling();
    // The final gold tells which change came first. The prize of 300 finds room for 100 and fills
    // the store to the ceiling, and the purchase then leaves ceiling - 300. In the other order,
    // ceiling - 400 plus 300 would give ceiling - 100.
    PlayerModel::Data().SetCurrentGold(ceiling - 100);
    SkinPiecesModel::Event_LotteryOver({{static_cast<int>(DMDataID::Gold), 300}}, {}, {});
    Wait(1);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, -300);
    EXPECT_EQ(Tip(), L10NMgr::GetText(22900005)) << "the store is full";
    // Lets the spin end, to show that the prize isn't added a second time.
    Wait(6);
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), ceiling - 300);
    TakeLoggedFailures();  // expected, because the gold limit leaves no room for the whole prize
}
}  // namespace
