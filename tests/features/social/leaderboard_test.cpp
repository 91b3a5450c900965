/*
 * Checks how ranking replies turn into ranks and changes, and how the ranking window shows them.
 * The first two tests feed hand-made replies straight into LeaderboardModel, which remembers the
 * previous reply, so the order of the replies is part of the expected values. The Rankings tests
 * play in a running game instead: they open the window, go through its tabs, popup and profile,
 * and let an hour pass or restart to see changes appear. Later steps build on the tab and window
 * that earlier ones left open.
 */
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/ui/image.h"
#include "features/social/leaderboard_model.h"
#include "features/social/player_detailed_infor_ui_ctrl.h"
#include "features/social/rankings/leaderboard_item.h"
#include "game/game.h"
#include "game/shown_look.h"
#include "protocol/messages.h"
#include "social_messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

using namespace std::chrono_literals;
using enum GameProto::RANK_TYPE;
using testing::Contains;
using testing::IsSupersetOf;

namespace {

// The player's user id in the hand-made rankings; the other rows use 1 to 4.
constexpr unsigned kMe = 9;

/// Returns "user:actual rank/displayed rank/change" for each row of the ranking.
std::string Rows(GameProto::RANK_TYPE type) {
    std::string text;
    for (const auto& row : LeaderboardModel::RankDic()[type]) {
        text += Format("{0}:{1}/{2}/{3} ", row->info->user_id(), row->actualRanking, row->displayRanking,
                       row->rankingChange);
    }
    return text;
}

class Rankings : public VeteranGame {
protected:
    static void Open() {
        PressDoor("leaderboardButton");
        WaitForWindow("LeaderboardUI");
        Wait(0.3);
    }
};

}  // namespace

// The change is the old displayed rank minus the new one: in "far behind" user 3 goes from 3 to 1
// and gets 2, although its actual rank was 4. Equal scores share a displayed rank and the next
// score takes the next number, so 90, 80, 80, 70 show 1, 2, 2, 3. Among equals the player comes
// first.
TEST(Ranking, RanksAndChangesAreComputedFromConsecutiveReplies) {
    const struct {
        const char* what;
        std::vector<Scored> rows;
        Scored own;
        // The rank sent with the reply. With 412 the player stays outside the rows and it is shown
        // as sent. With 7 the player ties with the last row, is inserted above it at 2, and that
        // row gets the actual rank 7.
        int ownRank;
        const char* expected;
        int shownOwnRank;
    } replies[] = {
        {"first among equals",
         {{1, 90}, {2, 80}, {kMe, 80}, {3, 70}},
         {kMe, 80},
         3,
         "1:1/1/0 9:2/2/0 2:3/2/0 3:4/3/0 ",
         2},
        {"the same again", {{1, 90}, {2, 80}, {kMe, 80}, {3, 70}}, {kMe, 80}, 3, "1:1/1/0 9:2/2/0 2:3/2/0 3:4/3/0 ", 2},
        {"far behind", {{3, 95}, {2, 91}, {1, 90}}, {kMe, 5}, 412, "3:1/1/2 2:2/2/0 1:3/3/-2 ", 412},
        {"as good as the last", {{3, 95}, {2, 91}}, {kMe, 91}, 7, "3:1/1/0 9:2/2/0 2:7/2/0 ", 2},
        {"alone", {}, {kMe, 91}, 1, "9:1/1/1 ", 1},
    };
    for (const auto& reply : replies) {
        LeaderboardModel::GetRankData(RankingOf(RANK_TYPE_TASK, reply.rows, reply.own, reply.ownRank));
        EXPECT_EQ(Rows(RANK_TYPE_TASK), reply.expected) << reply.what;
        EXPECT_EQ(LeaderboardModel::GetCurrentRank(RANK_TYPE_TASK), reply.shownOwnRank) << reply.what;
    }
    // A ranking of alliances must not be added, so the task ranking stays the sole entry.
    LeaderboardModel::GetRankData(RankingOf(RANK_TYPE_ALLIANCE, {{1, 1}}, {kMe, 1}, 1));
    EXPECT_EQ(LeaderboardModel::RankDic().size(), 1u);
}

// Ranks count from 0 here: user 3 climbs from 2 to 0 and gets 2, while the newcomer 4 gets 0. The
// third reply alters only a score; computing the changes afresh would turn them all to 0.
TEST(Ranking, TheArenaKeepsItsChangesWhileTheOrderStays) {
    const std::pair<std::vector<Scored>, const char*> replies[] = {
        {{{1, 3}, {2, 2}, {3, 1}}, "1:0/0/0 2:1/1/0 3:2/2/0 "},
        {{{3, 4}, {1, 3}, {2, 2}, {4, 1}}, "3:0/0/2 1:1/1/-1 2:2/2/-1 4:3/3/0 "},
        {{{3, 9}, {1, 3}, {2, 2}, {4, 1}}, "3:0/0/2 1:1/1/-1 2:2/2/-1 4:3/3/0 "},
    };
    for (const auto& [rows, expected] : replies) {
        LeaderboardModel::GetRankChange(RANK_TYPE_PLUNDER, RankingOf(RANK_TYPE_PLUNDER, rows, {kMe, 0}, -1));
        EXPECT_EQ(Rows(RANK_TYPE_PLUNDER), expected);
    }
}

TEST_F(Rankings, ShowPlayersAndLeadToTheirProfiles) {
    LeaderboardModel::InitFinish()[RANK_TYPE_SIGN] = false;  // as if the answer were late
    Open();
    EXPECT_TRUE(IsShown("emptyTip"));
    LeaderboardModel::RequestRankData(RANK_TYPE_SIGN);
    CatchUp();
    EXPECT_FALSE(IsShown("emptyTip"));
    const std::pair<const char*, GameProto::RANK_TYPE> tabs[] = {{"taskBtn", RANK_TYPE_TASK},
                                                                 {"monsterBtn", RANK_TYPE_MONSTER},
                                                                 {"handbookBtn", RANK_TYPE_SIGN},
                                                                 {"levelBtn", RANK_TYPE_LEVEL}};
    // The loop ends on the level tab, which the checks after it rely on.
    for (const auto& [tab, type] : tabs) {
        Press(tab);
        const LeaderboardData& own = *LeaderboardModel::MyRankData()[type];
        EXPECT_THAT(
            Texts(Find("selfInfoItem")),
            IsSupersetOf({TextOf(own.displayRanking), Format("<color=#f2f3e4ff>{0}</color>", own.info->score())}))
            << tab;
    }
    EXPECT_EQ(LeaderboardModel::MyRankData()[RANK_TYPE_LEVEL]->info->score(), 20u);
    EXPECT_NE(PictureOf(Find("levelBtn")), PictureOf(Find("taskBtn"))) << "the open tab is marked";
    EXPECT_EQ(PictureOf(Find("taskBtn")), PictureOf(Find("monsterBtn")));
    EXPECT_EQ(std::stoi(Text("refreshText")), 0) << "the rankings change each hour";
    Picture("rankings");
    const auto& rows = LeaderboardModel::RankDic()[RANK_TYPE_LEVEL];
    EXPECT_THAT(Texts(Row(0)), IsSupersetOf({"老橡树", "Old Roots"}));
    // The angle brackets belong to the tags around the number, so a longer number that merely
    // contains the score doesn't match.
    EXPECT_THAT(Text("score"), testing::HasSubstr(Format(">{0}<", rows.at(0)->info->score())));
    EXPECT_FALSE(IsShown("defaultImage") && Find("defaultImage").IsBelow(Row(0))) << "the first has a medal";
    EXPECT_THAT(Texts(Row(4)), Contains(TextOf(rows.at(4)->displayRanking)));
    // Called for its effect: it brings row 19 into view, and the player's own row with it.
    Row(19);
    EXPECT_FALSE(IsShown("selfInfoItem")) << "the player's own row is in view";
    Picture("rankings_own");
    const auto own = std::ranges::find(rows, PlayerModel::Data().UserID(),
                                       [](const auto& row) { return static_cast<int>(row->info->user_id()); });
    // The player must be in the ranking and not first, because the row above serves for
    // comparison.
    const int ownIndex = static_cast<int>(own - rows.begin());
    const auto highlight = [](int row) { return Find(Row(row), "myselfBg").Get<Image>()->GetColor().a; };
    EXPECT_GT(highlight(ownIndex), highlight(ownIndex - 1));
    // The list is still scrolled down to the player's row, so finding item 0 shows that the switch
    // took it back to the top.
    Press("taskBtn");
    EXPECT_TRUE(Find("scrollComponent").Get<QelWrapContent>()->GetItem(0)) << "another ranking begins at its top";
    Press("levelBtn");

    Press(Row(0), "avatarButton");
    WaitForWindow("PlayerMsgUI");
    Wait(0.3);
    Picture("rankings_popup");
    EXPECT_EQ(Text("playerMsgText"), "老橡树");
    EXPECT_LT(Length(Find("playerMsgImage").Position() - Find("LeaderboardUI/avatarButton").Position()), 1)
        << "the popup is beside the player's picture";
    Tap(Vec2{20, 20});
    Wait(0.3);
    EXPECT_EQ(Top(), "LeaderboardUI");

    Press(Row(0), "avatarButton");
    // While the reply is held, the second press meets a request in progress and must not send
    // another.
    HoldReplies(CmdProto::FriendCmdGetUserMoreInfo);
    PressTwice("moreInfoButton");
    ReleaseReplies();
    WaitForWindow("PlayerDetailedInforUI");
    EXPECT_EQ(CountSent(CmdProto::FriendCmdGetUserMoreInfo), 1);
    EXPECT_EQ(Text("PlayerDetailedInforUI/nameText"), "老橡树");
    EXPECT_EQ(Text("leagueName"), "Old Roots");
    EXPECT_NE(Find("PlayerDetailedInforUI/leagueIcon").Get<Image>()->GetPicture(), GlobalVariable::GetLeagueIcon(-1));
    EXPECT_EQ(Text("combatPowerAddition"), "+7.25%");
    EXPECT_GT(std::stof(Text("combatPower")), 0);
    EXPECT_NE(Texts(Find("creature1")), Texts(Find("creature2")));
    Wait(0.3);
    Picture("profile");
    Press("creature1/haveMonster");
    WaitForWindow("MapObjectMsgUI");
    Press("MapObjectMsgUI/closeButton");
    // Shows a made-up player directly: the reply has a defence team of four but no team for raids.
    UIMgr::GetUI<PlayerDetailedInforUICtrl>("PlayerDetailedInforUI")
        ->ShowUI(FromText<GameProto::Get_more_info_response>(R"(
            player {name: "a"} essential {level: 5} plunder_army_data {defense_army [
                {identity {only_id: 1 monster_id: 50103}}, {identity {only_id: 2 monster_id: 50202}},
                {identity {only_id: 3 monster_id: 50303}}, {identity {only_id: 4 monster_id: 50403}}]})"));
    EXPECT_FALSE(IsShown("noBondTip"));
    Press("plunderButton");
    EXPECT_NE(PictureOf(Find("plunderButton")), PictureOf(Find("defendButton")));
    EXPECT_TRUE(IsShown("noBondTip")) << "only the defence has bonds";
    EXPECT_FALSE(IsShown("PlayerDetailedInforUI/yokeIcon"));
    EXPECT_FALSE(IsShown("creature1/haveMonster")) << "this player has no team for raids";
    Press("confirmButton");
    Wait(0.3);
    EXPECT_EQ(Top(), "LeaderboardUI");

    FailNext(CmdProto::AllianceCmdGetData, GameProto::GAME_COMMON_STATUS_NOT_EXIST);
    Press(Row(0), "alliaceBtn");
    EXPECT_EQ(Tip(), "没有找到这个联盟");

    Press(Row(0), "avatarButton");
    Press("reportButton");
    EXPECT_EQ(Top(), "ReportPanelUI");
}

TEST_F(Rankings, ShowChangesAfterAnHourAndAfterARestart) {
    const auto ownChange = [] { return LeaderboardModel::MyRankData()[RANK_TYPE_LEVEL]->rankingChange; };
    Order("level 26");  // the closest bots in the ranking have the levels 21 to 25 and 27
    // The main screen has already requested the rankings. A second request must not start a second timer for the hourly
    // update.
    LeaderboardModel::RequestAllRankData();
    CatchUp();
    // At level 20 the player was behind the bots of levels 21 to 25; level 26 passes these five
    // but not 27.
    EXPECT_EQ(ownChange(), 5);
    Order("level 23");
    // Clears the record so that the count covers just the coming hour; a second timer would make
    // it 2.
    ForgetSent();
    Skip(1h);
    const auto asked = Sent<GameProto::Rank_event>(CmdProto::RankSerCmdRank);
    EXPECT_EQ(std::ranges::count(asked, RANK_TYPE_LEVEL, &GameProto::Rank_event::type), 1);
    // Level 23 falls behind 24 and 25 and shares the rank of the bot with 23, hence -2.
    EXPECT_EQ(ownChange(), -2);
    Open();
    Press("levelBtn");
    // The text gives the size of the change without its sign; only the arrow tells the direction.
    EXPECT_EQ(Text("selfInfoItem/rankVarietyText"), "2");
    EXPECT_NEAR(Find("selfInfoItem/rankVarietyImage").LocalAngles().z, 180, 1) << "the arrow points down";
    Press("LeaderboardUI/closeButton");

    // A first reply gives only zeros, so a change right after a restart means that the earlier
    // ranking was kept and compared.
    Restart();
    Order("level 28");
    Restart();
    EXPECT_EQ(ownChange(), 4);

    LeaderboardModel::GetRankChange(RANK_TYPE_PLUNDER, RankingOf(RANK_TYPE_PLUNDER, {{2, 2}, {1, 1}}, {kMe, 0}, -1));
    // Saved twice on purpose: the second save must replace the first, while appending would give
    // four rows.
    LocalCache::SaveRankData();
    LocalCache::SaveRankData();
    EXPECT_EQ(LocalCache::LoadTable("plunder_rank_data").RowCount(), 2u);
}
