/*
 * Plays the alliance's features through the client's own buttons against a server in the same
 * process, and compares what the windows show with the client's models and the server's records.
 * The fixture supplies the steps that the tests share. Server().Visit and As change the world
 * behind the client's back, while HoldReplies, LoseReplies and CutAtNext decide how far a request
 * gets before Reconnect or Restart. Many tests end by comparing the state before and after a
 * restart. The LeagueTasks tests work on a server world alone, without a client.
 */
#include <gmock/gmock.h>

#include "config/dm_data_id.h"
#include "config/rows/league_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/qitianle_model.h"
#include "features/battle/league_war_model.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/league/league_shop_model.h"
#include "features/league/league_timers.h"
#include "features/league/rankings/league_points_ranking_model.h"
#include "features/league/rankings/league_points_ranking_ui_ctrl.h"
#include "features/league/single_contribution_ranking_model.h"
#include "features/player/backpack_model.h"
#include "features/social/chat_ui_model.h"
#include "features/social/mail_model.h"
#include "game/alliance_task.h"
#include "game/game.h"
#include "game/seven_days.h"
#include "game/shown_look.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/dispatch.h"
#include "server/frame/save.pb.h"
#include "server/game_server.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"
#include "ui/widgets/qel_slider.h"

using namespace GameProto;

namespace {

constexpr int kLeagueCoins = 13;
// Ids of texts, not of windows. Tab looks up the words and presses whatever shows them, so the
// tests do not depend on the wording of a label.
constexpr int kMembersTab = 25500001, kTechnologyTab = 25500002, kShopTab = 25500030, kBossTab = 25500036,
              kTaskTab = 33000001;
// The tip that is expected when the server refuses a request because the client's picture is out
// of date: after an expulsion, a withdrawn application, a member's departure or the end of the
// shop's week.
constexpr int kHasChanged = 93700000;
constexpr int kLeader = 25500019, kMember = 25500020, kViceLeader = 25500087;

// The steps are static and keep no state of their own. What one step leaves open on the screen is
// what the next one finds, so their order in a test matters.
class League : public VeteranGame {
protected:
    static constexpr const char* kAppliedTo = "青山会";

    static const std::string& Words(int textId) { return L10NMgr::GetText(textId); }
    static int Diamonds() { return PlayerModel::Data().CurrentGem(); }
    static int Coins() { return BackpackModel::GetCount(kLeagueCoins); }
    static void Tab(int textId) { PressText(Words(textId)); }
    static void Close() { Press("LeagueUI/closeButton"); }
    using GameScreen::Text;
    // Without the using declaration above, this overload would hide the inherited Text that takes
    // a path. A column without any text makes at(0) throw, so a missing text fails the test
    // instead of comparing as an empty string.
    static std::string Text(const SceneObject& row, const std::string& column) {
        return Texts(Find(row, column)).at(0);
    }
    // Lets 0.6 seconds of play pass before taking the picture. A call is therefore also a pause,
    // and the step after it may have come to depend on that time.
    static void Look(const std::string& picture) {
        Wait(0.6);
        Picture("league_" + picture);
    }

    // Asks for exactly one mail with this title. A second copy makes it false just like a missing
    // one, so a reward that is sent twice is noticed.
    static bool HasMail(const std::string& title) {
        return std::ranges::count(MailModel::MailDataList(), title, &MailData::title) == 1;
    }

    /// Joins the first suggested alliance, which has level 1 and is open to all.
    static void Join() {
        // Ends with the greeting closed and the alliance's window still open, so a caller can go
        // on with Tab at once. A test that continues on the island has to call Close first.
        Press("leagueButton");
        Press("league1/joinButton");
        Press("animationPanel/confirmButton");
    }

    /// Applies to an alliance that requires approval, then returns to the suggested alliances.
    static void Apply() {
        // The search by full name brings the wanted alliance into the first row, whose button is
        // then pressed. Afterwards the suggestions are in front again, which is why callers can
        // press league1/joinButton directly.
        Press("leagueButton");
        Tab(26400002);
        Type("searchInput", kAppliedTo);
        Press("searchButton");
        Wait(1);
        Press("resultList/applyButton");
        Tab(26300006);
    }
    /// Applies to all alliances that require approval. The client does not learn of these applications.
    static void HasAppliedEverywhere() {
        // Sends the applications straight to the server in the player's name. Alliances that need
        // no approval are skipped, because applying there would make the player a member at once.
        Server().Visit([](Server::Call& call) {
            for (const auto* league : Server::Leagues(call.world)) {
                if (!league->base().need_apply()) continue;
                Apply_alliance_event application;
                application.set_alliance_id(league->base().alliance_id());
                Server::Dispatch(call.world, call.player, CmdProto::AllianceCmdApply, application.SerializeAsString());
            }
        });
    }
    // Replies are lost before the leader agrees, so the news of the acceptance cannot reach the
    // client. The consent goes out in the leader's name because ordinary members may not answer
    // applications.
    static void IsLetInWhileTheLineIsDown() {
        LoseReplies();
        Server().Visit([](Server::Call& call) {
            Alliance_agree_apply_event consent;
            consent.set_user_id(call.player.Id());
            for (const auto* league : Server::Leagues(call.world)) {
                if (league->base().alliance_name() != kAppliedTo) continue;
                Server::Dispatch(call.world, *call.world.Find(league->base().leader_id()),
                                 CmdProto::AllianceCmdAgreeApply, consent.SerializeAsString());
            }
        });
        // A false result leaves the player where they were, so callers go on in the window that is
        // open. A failed ASSERT ends just this helper; the test itself would continue.
        ASSERT_FALSE(Reconnect());
    }
    // The button belongs to the greeting, so pressing it already shows that the client has noticed
    // the acceptance. The name then tells which alliance let the player in.
    static void ExpectToBeLetIn() {
        Press("animationPanel/confirmButton");
        EXPECT_EQ(LeagueModel::BaseData()->LeagueName, kAppliedTo);
    }

    // Goes on only once the model says that the round is open; until then there are no offers to
    // press.
    static void OpenTasks() {
        Tab(kTaskTab);
        WaitFor("the round", [] { return LeagueModel::ActivityTaskIsOpen; });
    }

    // The order changes the offers on the server, so the window is closed and opened again to load
    // them. No Tab follows: the window is expected to come back on the tasks, with the wanted one
    // in the first row.
    static void Choose(int task) {
        Order(Format("league-tasks offer {0}", task));
        Close();
        Press("leagueButton");
        Press(Row(0, "offerList"), "taskButton");
    }
    static void Accept(int task) {
        Choose(task);
        Press("acceptButton");
    }

    /// Turns the task into one that asks the player to own objects. The tables have no such task.
    static void AskToOwn(int task) {
        // Changes the row in the table itself, so it must happen before the task is accepted. From
        // then on, whatever reads this row sees a task about owning.
        auto& row = const_cast<LeagueTaskData&>(*TableDataMgr::GetSingleLeagueTaskData(task));
        row.targetType = static_cast<int>(TaskType::Have);
    }

    /// Returns what the server knows about the seven-day event.
    static Get_activity_task_config_response SevenDays() {
        // Asks the server directly and bypasses the client's model. A test can thus tell whether a
        // step has really been booked or is merely shown.
        Get_activity_task_config_response event;
        Server().Visit([&](Server::Call& call) {
            event.ParseFromString(
                Server::Dispatch(call.world, call.player, CmdProto::FestivalGetTaskActivityEventData, ""));
        });
        return event;
    }
    /// Lets the event's first task ask for a donation when its data is loaded next. The calendar has no such task.
    static void AskToDonate() {
        // Takes the server's real answer, changes the type of the first task of the first day, and
        // hands it out in place of the next answer. It serves a single load, so a test that loads
        // the event again has to call this again first.
        auto event = SevenDays();
        event.mutable_task()->mutable_list(0)->mutable_list(0)->set_type(
            static_cast<int>(Qitianle_TaskType::AllianceDonate));
        AnswerNext(CmdProto::FestivalGetTaskActivityEventData, event);
    }

    /// Returns what the list of members shows about this one.
    static std::string OfMember(int userId, const std::string& column) { return Text(RowOfMember(userId), column); }

    // Turns a user id into a position in the model's list, which the rows follow even after
    // sorting. For an id that is not a member the position is one past the last row.
    static SceneObject& RowOfMember(int userId) {
        const auto& members = LeagueModel::MemberList();
        return Row(static_cast<int>(std::ranges::find(members, userId, &LeaguePlayerData::UserID) - members.begin()),
                   "memberList");
    }

    /// Sends a request to the server as another player.
    static void As(int userId, int cmd, const google::protobuf::Message& event) {
        // The user must exist in the world, since the result of Find is dereferenced unchecked.
        // The pause afterwards gives the client time to handle what the server tells it about the
        // request.
        Server().Visit([&](Server::Call& call) {
            Server::Dispatch(call.world, *call.world.Find(static_cast<unsigned>(userId)), cmd,
                             event.SerializeAsString());
        });
        Wait(0.3);
    }

    // The one being put out is the signed-in player, and the request is sent by `leader`, who has
    // to lead the player's alliance at that moment. The client gets no word of it and goes on
    // showing the old membership.
    static void IsPutOutBy(int leader) {
        Alliance_kick_out_user_event kick;
        kick.set_user_id(static_cast<unsigned>(PlayerModel::Data().UserID()));
        As(leader, CmdProto::AllianceCmdKickOut, kick);
    }

    // Lets the war run to its own end instead of leaving early. The long limit of 80 covers a full
    // fight; the default would be too short for one.
    static void Fight(const std::string& button) {
        Press(button);
        WaitForWindow("LeagueBossUI");
        WaitFor("the settlement", [] { return IsShown("settlement"); }, 80);
    }

    /// Returns the boss's remaining life in percent.
    static int LifeOf(int boss) { return std::stoi(Text(Row(boss, "bossList"), "percentText")); }

    /// Opens the line-up for the first boss that is alive.
    static void ChooseBoss() {
        // The model returns a negative number when no boss can be attacked. The first row is used
        // then.
        Press(Row(std::max(LeagueBossUIModel::GetIsAttackingBoss(), 0), "bossList"), "bossButton");
    }
    static void OpenBoss() {
        Press("leagueButton");
        Tab(kBossTab);
        ChooseBoss();
    }

    /// Holds back the reply to the war's report, or cuts the connection before the report reaches the server.
    static void InterruptReport(bool hasServerHeard) {
        // Has to be called before the report goes out. With a held reply the server has booked the
        // war and the client does not know it; with a cut the server knows nothing, and the client
        // has to send the report again.
        if (hasServerHeard) {
            HoldReplies(CmdProto::AllianceCmdActLevelBoss);
        } else {
            CutAtNext(CmdProto::AllianceCmdActLevelBoss);
        }
    }
    // After a cut the window about the lost connection must be up before a test goes on. With a
    // held reply the connection still stands, so there is no such window to wait for.
    static void RetreatUnanswered(bool hasServerHeard) {
        InterruptReport(hasServerHeard);
        Press("exitButton");
        CatchUp();
        if (!hasServerHeard) WaitForWindow("ReConnectUI");
    }

    // One command carries several kinds of requests about the boss, such as the start of a war,
    // its result and the loading of data. Counting by command alone would mix them, so the other
    // types are removed.
    static std::vector<Alliance_boss_level_event> SentToBoss(ACT_BOSS_LEVEL_DATA_TYPE type) {
        auto events = Sent<Alliance_boss_level_event>(CmdProto::AllianceCmdActLevelBoss);
        std::erase_if(events, [type](const auto& event) { return event.type() != type; });
        return events;
    }
};

// Follows one alliance from its founding until the player leaves it. Two applicants are let in on
// the way: `first` becomes vice leader and later leader, `second` is put out as a vice leader. The
// member counts and the list of applicants build on each earlier step.
TEST_F(League, IsFoundedLedAndLeft) {
    const int diamonds = Diamonds();
    Press("leagueButton");
    Look("suggested");
    const LeagueBaseData& suggested = *LeagueModel::GetRecommendList().front();
    EXPECT_THAT(Texts(Find("league1")),
                testing::IsSupersetOf({suggested.LeagueName, LeagueModel::DescribeCondition(suggested)}));
    EXPECT_THAT(Text("league1/memberText"), testing::MatchesRegex("[1-9][0-9]*/22"));
    EXPECT_EQ(Text("recommendPanel/languageText"), L10NMgr::GetCountryName(LeagueModel::RecommendLanguage));
    Press("recommendPanel/refreshButton");
    Wait(1);
    EXPECT_EQ(Text("league1/nameText"), "Old Roots") << "the fourth alliance comes after the first three";
    Press("league1/joinButton");
    EXPECT_EQ(Tip(), Words(25700006)) << "the player has too few trophies";
    Tab(25900006);
    // The name is already in use by the alliance that was suggested above. The attempt must cost
    // nothing: after the real founding the player has paid exactly 100 diamonds in all.
    Type("nameInput", "Old Roots");
    EXPECT_THAT(Text("createText"), testing::HasSubstr("100"));
    Press("createButton");
    EXPECT_EQ(Tip(), Words(25900047));
    Press("createPanel/clearButton");
    EXPECT_EQ(Text("nameInput"), "");
    Type("nameInput", "Sunny Side");
    // Choosing twice shows that the mark moves: the second opening must again have one mark, not
    // two. The last choice, 4, is the badge that the panel, the model, the header and the member's
    // row have to agree on.
    for (const int badge : {1, 4}) {
        Press("createPanel/iconButton");
        Look("badges");
        EXPECT_EQ(FindAll("iconPanel/chosenMark").size(), 1u);
        Press(Row(badge, "iconPanel/choiceList"), "itemButton");
    }
    const auto pictureOf = [](const SceneObject& image) { return image.Get<Image>()->GetPicture(); };
    EXPECT_EQ(pictureOf(Find("createPanel/badgeImage")), GlobalVariable::GetLeagueIcon(4));
    Press("createPanel/approvalButton");
    EXPECT_EQ(Text("createPanel/approvalText"), Words(25600003));
    Look("found");
    // The second press comes before the first is answered. One alliance may be founded and one fee
    // taken, which the count of diamonds confirms below.
    PressTwice("createButton");
    Look("founded");
    EXPECT_THAT(Text("animationPanel/messageText"), testing::HasSubstr("Sunny Side"));
    Press("animationPanel/confirmButton");
    EXPECT_EQ(Diamonds(), diamonds - 100);
    EXPECT_EQ(LeagueModel::BaseData()->LeagueName, "Sunny Side");
    EXPECT_EQ(LeagueModel::BaseData()->Icon, 4);
    EXPECT_EQ(Text("headerName"), "Sunny Side");
    EXPECT_EQ(OfMember(PlayerModel::Data().UserID(), "postText"), Words(kLeader));
    for (const SceneObject* badge :
         {&Find("headerBadge"), &Find(RowOfMember(PlayerModel::Data().UserID()), "leagueImage")})
        EXPECT_EQ(pictureOf(*badge), GlobalVariable::GetLeagueIcon(4));

    // Three applicants, of whom two are let in and one is left for the button that refuses all.
    for (int applicant = 0; applicant < 3; ++applicant) Order("league applicant");
    EXPECT_EQ(Text("applyDot"), "3");
    Press("applyListButton");
    Look("applicants");
    // Compares a row with the model instead of fixed values, because the applicants' names, levels
    // and trophies are made by the server. It serves both the applicants' list and the members'
    // list.
    const auto expectProfile = [](const SceneObject& row, const LeaguePlayerData& player) {
        EXPECT_THAT(Texts(row), testing::IsSupersetOf({player.UserName(), Format("Lv.{0}", player.Level()),
                                                       TextOf(player.TrophyCount())}));
    };
    expectProfile(Row(0, "applicantList"), LeagueModel::ApplyList().at(0));
    const int first = LeagueModel::ApplyList().at(0).UserID(), second = LeagueModel::ApplyList().at(1).UserID();
    // The same row is pressed twice on purpose. Once the first applicant has left the list, the
    // second moves up to row 0. With the founder this makes 3 of 22 members. Both ids were noted
    // before, as the list no longer holds them afterwards.
    Press(Row(0, "applicantList"), "agreeButton");
    Press(Row(0, "applicantList"), "agreeButton");
    EXPECT_EQ(Text("headerMembers"), "3/22");
    EXPECT_EQ(Tip(), Words(25700011));
    // Opens a question, and the next applicant arrives while it is still on the screen. The list
    // then holds two, but the confirmation may refuse just the one that was there when the button
    // was pressed.
    Press("refuseAllButton");
    Order("league applicant");
    WaitFor("the next applicant", [] { return LeagueModel::ApplyList().size() == 2; });
    const int next = LeagueModel::ApplyList().at(1).UserID();
    Press("TipInforUI/confirmButton");
    ASSERT_EQ(LeagueModel::ApplyList().size(), 1u);
    EXPECT_EQ(LeagueModel::ApplyList().at(0).UserID(), next) << "nobody has decided about this one yet";
    Press("refuseAllButton");
    Press("TipInforUI/confirmButton");
    EXPECT_TRUE(IsShown("applicantList/emptyTip"));
    // Repeats the refusal with a fresh applicant, so that what the first round remembers about
    // refused ids cannot stand in the way of the second.
    Order("league applicant");
    WaitFor("another applicant", [] { return LeagueModel::ApplyList().size() == 1; });
    Press("refuseAllButton");
    Press("TipInforUI/confirmButton");
    EXPECT_TRUE(IsShown("applicantList/emptyTip")) << "all can be refused more than once";
    Press("applyListPanel/closeButton");
    EXPECT_FALSE(IsShown("applyDot"));

    Press(RowOfMember(first), "avatarButton");
    Look("actions");
    expectProfile(RowOfMember(first), *LeagueModel::IsAllianceMember(first));
    EXPECT_EQ(Text("memberName"), LeagueModel::IsAllianceMember(first)->UserName());
    EXPECT_NE(OfMember(first, "offlineText"), "");
    EXPECT_FALSE(IsShown("removeViceButton"));
    Press("appointViceButton");
    EXPECT_TRUE(LeagueModel::IsViceLeader(first));
    EXPECT_EQ(OfMember(first, "postText"), Words(kViceLeader));
    Press(RowOfMember(first), "avatarButton");
    Press("removeViceButton");
    EXPECT_FALSE(LeagueModel::IsViceLeader(first));
    EXPECT_EQ(OfMember(first, "postText"), Words(kMember));
    Press(RowOfMember(second), "avatarButton");
    Press("moreInfoButton");
    EXPECT_EQ(Text("PlayerDetailedInforUI/nameText"), LeagueModel::IsAllianceMember(second)->UserName());
    Press("PlayerDetailedInforUI/confirmButton");
    Press(RowOfMember(second), "avatarButton");
    EXPECT_TRUE(IsShown("shortcutPanel"));
    // A tap near the corner of the screen, outside the panel, must close it without choosing an
    // action.
    GameScreen::Tap(Vec2{20, 20});
    EXPECT_FALSE(IsShown("shortcutPanel"));
    const auto arrowColor = [](const char* arrow) { return ColourOf(Find(arrow)); };
    // The first press sorts from high to low and the second turns the order round. The arrow is
    // flipped by a negative vertical scale, so its sign has to agree with the order of the first
    // and last member in the model.
    for (const bool isDescending : {true, false}) {
        Press("levelColumn");
        EXPECT_EQ(Find("levelArrow").LocalScale().y < 0, isDescending);
        EXPECT_NE(arrowColor("levelArrow"), arrowColor("timeArrow"));
        const int above = LeagueModel::MemberList().front().Level(), below = LeagueModel::MemberList().back().Level();
        EXPECT_EQ(above > below, isDescending);
        EXPECT_EQ(Text(Row(0, "memberList"), "levelText"), Format("Lv.{0}", above));
    }
    Press("timeColumn");
    EXPECT_NE(arrowColor("levelArrow"), arrowColor("timeArrow"));
    EXPECT_EQ(arrowColor("levelArrow"), arrowColor("trophyArrow")) << "only one column is marked";
    Press(RowOfMember(second), "avatarButton");
    // Sorting has changed the texts of the first row several times. Wait until `Glance` has forgotten this. Otherwise,
    // it takes the text that the appointment changes for a blinking one, and `Press` may tap too early.
    Wait(1.3);
    Press("appointViceButton");
    // The member is put out while holding the post of vice leader. The count drops from 3 to 2,
    // and the post must not stay taken by someone who has left.
    Press(RowOfMember(second), "avatarButton");
    Press("kickButton");
    EXPECT_EQ(Text("headerMembers"), "2/22");
    EXPECT_THAT(LeagueModel::ViceLeaderSet(), testing::IsEmpty()) << "another member can take the vacant post";

    // Nobody answers this applicant. The application is still pending when the leadership is
    // handed over, so the empty list afterwards shows that the client has dropped it along with
    // the right to decide.
    Order("league applicant");
    WaitFor("an applicant", [] { return !LeagueModel::ApplyList().empty(); });
    Press("editButton");
    Type("editPanel/announcementInput", "Hello");
    Press("editPanel/conditionButton");
    Look("conditions");
    Press(Row(2, "conditionPanel/choiceList"), "itemButton");
    Look("edit");
    Press("modifyButton");
    EXPECT_EQ(Text("announcementText"), "Hello");
    EXPECT_EQ(LeagueModel::BaseData()->ConditionType, CONDITION_TYPE_TROPHY);
    EXPECT_EQ(Tip(), Words(25600007));
    // Reopens the panel to see that it starts from the stored condition, with a single mark, and
    // that this mark is on the chosen row.
    Press("editButton");
    EXPECT_EQ(Text("editPanel/conditionText"), LeagueModel::ConditionList().at(2).Describe);
    Press("editPanel/conditionButton");
    EXPECT_EQ(FindAll("conditionPanel/chosenMark").size(), 1u);
    EXPECT_NO_THROW(Find(Row(2, "conditionPanel/choiceList"), "chosenMark"));
    Press("conditionPanel/closeButton");
    Press("editPanel/closeButton");

    // From here on the player is an ordinary member. The edit button still answers, but with a tip
    // instead of the panel.
    Press(RowOfMember(first), "avatarButton");
    Press("appointLeaderButton");
    Press("TipInforUI/confirmButton");
    CatchUp();
    EXPECT_THAT(LeagueModel::ApplyList(), testing::IsEmpty()) << "only the leaders answer applicants";
    Press("editButton");
    EXPECT_EQ(Tip(), Words(25500012));
    ExpectSameAfterRestart();

    Tab(kTaskTab);
    Press("leagueRankButton");
    // An alliance without points has no row in the ranking, so it appears in the pinned row with a
    // text in place of a rank.
    EXPECT_THAT(Texts(Find("pinnedRow")), testing::IsSupersetOf({std::string("Sunny Side"), Words(33000083)}))
        << "the alliance has no points yet";
    Press("LeaguePointsRankingUI/closeButton");
    Tab(kMembersTab);
    Press("quitButton");
    Look("leave");
    Press("exitPanel/confirmButton");
    EXPECT_TRUE(IsShown("notJoinedFace"));
    Tab(26300006);
    Press("recommendPanel/refreshButton");  // begins again with the first suggestions
    Wait(1);
    Press("league1/joinButton");
    Press("animationPanel/confirmButton");
    EXPECT_NE(Text("headerName"), "Sunny Side");
    EXPECT_EQ(OfMember(PlayerModel::Data().UserID(), "postText"), Words(kMember));
}

// The changes come either from the server's side without notice, or from the player's own requests
// whose replies are lost. In both cases the client has to end up with the server's state and stay
// usable.
TEST_F(League, ALeaderSeesChangesByOthersAndByRequestsWithoutAReply) {
    Press("leagueButton");
    Tab(25900006);
    Type("nameInput", "Firm Ground");
    Press("createPanel/approvalButton");
    Press("createButton");
    Press("animationPanel/confirmButton");
    for (int applicant = 0; applicant < 4; ++applicant) Order("league applicant");
    WaitFor("the applicants", [] { return LeagueModel::ApplyList().size() == 4; });
    const int first = LeagueModel::ApplyList().at(0).UserID(), second = LeagueModel::ApplyList().at(1).UserID();
    // The order makes the request succeed unseen. Replies are held before the act, so the server
    // handles it; then they are thrown away and the connection is renewed. What the client shows
    // afterwards can only come from the data it loads again.
    const auto losing = [](int cmd, const std::function<void()>& act) {
        HoldReplies(cmd);
        act();
        LoseReplies();
        ASSERT_FALSE(Reconnect());
        CatchUp();
    };
    Press("applyListButton");
    losing(CmdProto::AllianceCmdAgreeApply, [] { Press(Row(0, "applicantList"), "agreeButton"); });
    EXPECT_EQ(Text("headerMembers"), "2/22");
    Press(Row(0, "applicantList"), "agreeButton");
    EXPECT_EQ(Text("headerMembers"), "3/22") << "the leader can go on with the next applicant";
    // Empties the server's list while the client still shows two applicants. Agreeing to one of
    // them must bring the tip and reload the list, not leave rows that can no longer be answered.
    Server().Visit([](Server::Call& call) {
        Server::LeagueOf(call.world, call.player)->mutable_data()->mutable_apply_data()->clear_list();
    });
    Press(Row(0, "applicantList"), "agreeButton");
    EXPECT_EQ(Tip(), Words(kHasChanged));
    EXPECT_TRUE(IsShown("applicantList/emptyTip"));
    Press("applyListPanel/closeButton");

    losing(CmdProto::AllianceCmdAppointViceLeader, [&] {
        Press(RowOfMember(first), "avatarButton");
        Press("appointViceButton");
    });
    EXPECT_TRUE(LeagueModel::IsViceLeader(first));
    // The window is closed before the reply is lost, so the new announcement has to reach the
    // model without an open window asking for it.
    losing(CmdProto::AllianceCmdUpdate, [] {
        Press("editButton");
        Type("editPanel/announcementInput", "Come in");
        Press("modifyButton");
        Close();
    });
    EXPECT_EQ(LeagueModel::BaseData()->Announcement, "Come in");
    Press("leagueButton");
    // Removes `second` on the server alone. The client still shows three members, so the row can
    // be pressed; the refused appointment then corrects the count to two.
    Server().Visit(
        [&](Server::Call& call) { Server::LeaveLeague(call.world, *call.world.Find(static_cast<unsigned>(second))); });
    Press(RowOfMember(second), "avatarButton");
    Press("appointLeaderButton");
    Press("TipInforUI/confirmButton");
    EXPECT_EQ(Tip(), Words(kHasChanged));
    EXPECT_EQ(Text("headerMembers"), "2/22");
    // Once this has gone through, `first` leads the alliance, which is what allows the expulsion
    // below to be sent in that name.
    losing(CmdProto::AllianceCmdAppointLeader, [&] {
        Press(RowOfMember(first), "avatarButton");
        Press("appointLeaderButton");
        Press("TipInforUI/confirmButton");
    });
    EXPECT_TRUE(LeagueModel::IsLeader(first));
    Press("editButton");
    EXPECT_EQ(Tip(), Words(25500012));

    Tab(kTechnologyTab);
    Wait(0.5);
    const int gold = PlayerModel::Data().CurrentGold();
    // The donation is the client's first contact after the expulsion. It must be refused without
    // taking gold, and the refusal must not count as a broken connection, so the socket stays
    // connected.
    IsPutOutBy(first);
    Press("attackTrack/singleButton");
    EXPECT_EQ(Tip(), Words(kHasChanged)) << "the client was not told about the expulsion";
    EXPECT_TRUE(IsShown("notJoinedFace"));
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold);
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
    Close();
    ExpectSameAfterRestart();
}

// The player goes through each rank: applicant, member, vice leader, leader, member again, and at
// last expelled. What the list of applicants shows has to follow the rank.
TEST_F(League, AnApplicantIsAcceptedPromotedAndExpelled) {
    Press("leagueButton");
    Tab(26400002);
    GlobalVariable::inputTextMaxLimit = 1;  // a limit that another window could have left behind
    Type("searchInput", "青");
    Press("searchPanel/clearButton");
    EXPECT_EQ(Text("searchInput"), "");
    Type("searchInput", "青山");
    // The search request is lost on the way, so no result will ever answer it. A second search and
    // a change of tabs follow, and the animation must not go on running for the lost one.
    CutAtNext(CmdProto::AllianceCmdSearch);
    Press("searchButton");
    ASSERT_FALSE(Reconnect());
    Wait(3);
    Press("searchButton");
    Wait(0.5);
    Tab(26300006);
    Tab(26400002);
    Wait(2);
    EXPECT_FALSE(IsShown("searchingAnimation"));
    Press(Row(0, "resultList"), "badgeButton");
    EXPECT_EQ(Text("LeagueDetailUI/headerName"), kAppliedTo);
    EXPECT_EQ(Text("LeagueDetailUI/headerMembers"), Text("resultList/memberText"));
    // Skips the three characters of "Lv." before reading the number.
    const auto levelOf = [](int row) { return std::stoi(Text(Row(row, "memberList"), "levelText").substr(3)); };
    Press("LeagueDetailUI/levelColumn");
    EXPECT_GT(levelOf(0), levelOf(1));
    Press("LeagueDetailUI/levelColumn");
    EXPECT_LT(levelOf(0), levelOf(1));
    EXPECT_EQ(Text("LeagueDetailUI/conditionText"), Words(25800001));
    EXPECT_THAT(Texts(), testing::Contains(Words(kLeader)));
    Press("LeagueDetailUI/closeButton");
    // Two quick presses must send a single application. The button's text changes as soon as the
    // application is on its way.
    PressTwice("resultList/applyButton");
    EXPECT_EQ(CountSent(CmdProto::AllianceCmdApply), 1);
    EXPECT_EQ(Text("resultList/applyText"), Words(26300007));
    Look("search");
    // The alliance accepts the player within the skipped minute, and the greeting that follows is
    // closed.
    Skip(1min);
    Press("animationPanel/confirmButton");

    // There is an applicant on the server now, so an empty list means that the client withholds it
    // from an ordinary member, not that there is nobody to show.
    Order("league applicant");
    Tab(kMembersTab);  // pressing the open tab again reloads the alliance
    CatchUp();
    EXPECT_TRUE(LeagueModel::ApplyList().empty()) << "ordinary members may not answer applications";

    const int own = PlayerModel::Data().UserID(), leader = LeagueModel::BaseData()->LeaderID;
    // The leader promotes the player on the server. With the new post the next applicant must show
    // up in the list, where the one before did not.
    Alliance_appoint_vice_leader_event promotion;
    promotion.set_user_id(static_cast<unsigned>(own));
    As(leader, CmdProto::AllianceCmdAppointViceLeader, promotion);
    Order("league applicant");
    WaitFor("the applicant", [] { return !LeagueModel::ApplyList().empty(); });
    // A refusal by someone else has to empty this player's list too; otherwise the player would
    // decide about an applicant who is no longer there.
    Alliance_delete_apply_event refusal;
    refusal.set_delete_all_apply(true);
    As(leader, CmdProto::AllianceCmdDeleteApply, refusal);
    EXPECT_TRUE(LeagueModel::ApplyList().empty()) << "another officer has refused the applicant";
    Order("league leader-away");
    Close();
    Press("leagueButton");
    Press("ConfirmUI/yesButton");  // closes the hint about the leader's absence
    Close();
    Press("leagueButton");  // without another hint
    // A vice leader may not put out the leader, but may take over from one who has been away.
    // Taking over must also end the old post, so the player is not counted as leader and vice
    // leader at once.
    Press(RowOfMember(leader), "avatarButton");
    EXPECT_FALSE(IsShown("kickButton"));
    Press("inheritButton");
    Press("ConfirmUI/yesButton");
    EXPECT_TRUE(LeagueModel::IsLeader(own));
    EXPECT_FALSE(LeagueModel::IsViceLeader(own));
    // Gives the leadership back. The expulsion below is sent in the leader's name and would be
    // refused if the player still led the alliance.
    Press(RowOfMember(leader), "avatarButton");
    Press("appointLeaderButton");
    Press("TipInforUI/confirmButton");

    Close();
    IsPutOutBy(leader);
    ExpectAgreement();  // requests all data, so the server assumes that the client knows of the expulsion
    Press("leagueButton");
    Wait(0.5);
    EXPECT_TRUE(IsShown("notJoinedFace"));
    EXPECT_EQ(PlayerModel::Data().LeagueId(), 0);
}

TEST_F(League, ApplicantsWhoMeetTheConditionJoinWithoutApproval) {
    Press("leagueButton");
    Tab(25900006);
    Type("nameInput", "Open Gate");
    // Two presses bring the setting back to where it began, so the alliance is founded without the
    // need for approval. The text confirms it before founding.
    for (int times = 0; times < 2; ++times) Press("createPanel/approvalButton");
    EXPECT_EQ(Text("createPanel/approvalText"), Words(25600004));
    Press("createButton");
    Press("animationPanel/confirmButton");
    Order("league applicant");
    Tab(kMembersTab);  // pressing the open tab again reloads the alliance
    WaitFor("the new member", [] { return Text("headerMembers") == "2/22"; });

    // Sets a condition of a million trophies, far more than an applicant has. Approval is still
    // not needed, so an applicant below the limit must be turned away: neither a new member nor an
    // entry in the list.
    Server().Visit([](Server::Call& call) {
        Join_condition& condition = *Server::LeagueOf(call.world, call.player)->mutable_base()->mutable_condition();
        condition.set_type(CONDITION_TYPE_TROPHY);
        condition.set_value(1'000'000);
    });
    Order("league applicant");
    Tab(kMembersTab);
    // A fixed pause, because the expected result is that nothing changes and there is no event to
    // wait for.
    Wait(0.5);
    EXPECT_EQ(Text("headerMembers"), "2/22");
    EXPECT_TRUE(LeagueModel::ApplyList().empty());
}

TEST_F(League, APlayerAcceptedEarlyIsGreetedAndFindsGoodsInTheShop) {
    // The applications go out while the client knows nothing of them, and an alliance accepts the
    // player within the skipped minute. One reply is held meanwhile and then lost, so the alliance
    // comes into view over a renewed connection. The greeting and the shop's goods must still be
    // there.
    HasAppliedEverywhere();
    HoldReplies(CmdProto::GetExtendData);
    Skip(1min);
    WaitFor("the alliance", [] { return LeagueModel::LeaguePlayer(); });
    LoseReplies();
    EXPECT_FALSE(Reconnect());
    Wait(0.5);
    Press("leagueButton");
    Press("animationPanel/confirmButton");  // closes the greeting
    Tab(kShopTab);
    EXPECT_EQ(Text("shopPanel/currencyText"), TextOf(Coins()));
    Press(Row(0, "goodsList"), "buyButton");
    EXPECT_EQ(Top(), "MapObjectMsgUI");
}

TEST_F(League, AnAcceptedPlayerIsToldWhenTryingToJoinAnotherAlliance) {
    Apply();
    Wait(10);
    // The other alliance has accepted the player by now, while the suggestions are still on the
    // screen. The attempt must neither break the connection nor change the alliance: the player
    // ends in the one that was applied to.
    Press("league1/joinButton");
    Wait(1);
    Look("joined_meanwhile");
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
    ExpectToBeLetIn();
}

TEST_F(League, JoiningAnAllianceThatHasClosedMeanwhileShowsAMessage) {
    Join();
    Press("quitButton");
    Press("exitPanel/confirmButton");
    // Closes each alliance on the server while the client still shows the suggestions. The join
    // button therefore looks usable, and the refusal has to be explained in a window.
    Server().Visit([](Server::Call& call) {
        for (auto* league : Server::Leagues(call.world))
            league->mutable_base()->mutable_condition()->set_type(CONDITION_TYPE_FORBID);
    });
    Press("league1/joinButton");
    Wait(1);
    EXPECT_EQ(Top(), "AbnormalInfoUI");
}

TEST_F(League, AcceptanceDuringALostConnectionIsShownAfterwards) {
    // The client does not learn that its application has arrived.
    HoldReplies(CmdProto::AllianceCmdApply);
    Apply();
    // The application has been booked, but both its reply and the acceptance are lost. After
    // reconnecting, the client is greeted by an alliance to which, as far as it knows, it has
    // never applied.
    IsLetInWhileTheLineIsDown();
    ExpectToBeLetIn();
    ExpectSameAfterRestart();
}

TEST_F(League, AcceptanceDuringALostConnectionIsShownAtTheFirstVisit) {
    HasAppliedEverywhere();
    IsLetInWhileTheLineIsDown();
    // Keeps the alliance's data back while the window is already open. The player still sees
    // suggestions and tries to join one, which brings a message; the greeting follows once the
    // data has arrived.
    HoldReplies(CmdProto::AllianceCmdGetData);
    Press("leagueButton");
    Press("league1/joinButton");
    WaitForWindow("AbnormalInfoUI");
    ReleaseReplies();
    ExpectToBeLetIn();
}

TEST_F(League, AnExpelledPlayerCanBeAcceptedElsewhereWhileDisconnected) {
    Join();
    // The client is not told, so it still believes in the first alliance when the connection is
    // renewed. It has to go from one alliance to another without having seen the time between
    // them.
    IsPutOutBy(LeagueModel::BaseData()->LeaderID);
    HasAppliedEverywhere();
    IsLetInWhileTheLineIsDown();
    ExpectToBeLetIn();
}

TEST_F(League, JoiningAnAllianceEndsTheApplicationsToOthers) {
    Apply();
    Press("league1/joinButton");
    Press("animationPanel/confirmButton");
    EXPECT_NE(LeagueModel::BaseData()->LeagueName, kAppliedTo);
    Press("quitButton");
    Press("exitPanel/confirmButton");
    // Longer than an alliance takes to answer an application. If the old one were still pending,
    // the player would be let in during this minute.
    Skip(1min);
    Wait(1);
    EXPECT_TRUE(IsShown("notJoinedFace")) << "no alliance lets in a player who has joined another one since";

    Close();
    Apply();
    // Together the two pauses mark the delay of the answer: after 5 seconds the player is still
    // outside, after 13 the greeting is there. A shorter delay on the server would break the first
    // check, a longer one the second.
    Wait(5);
    EXPECT_TRUE(IsShown("notJoinedFace")) << "the player can look around before the alliance answers";
    Wait(8);
    ExpectToBeLetIn();

    Press("quitButton");
    Press("exitPanel/confirmButton");
    Skip(1min);
    EXPECT_TRUE(IsShown("notJoinedFace"));
    ExpectSameAfterRestart();
}

TEST_F(League, AFormerMemberWhoAppliesAgainIsAccepted) {
    Apply();
    Wait(13);
    ExpectToBeLetIn();
    // The first round leaves in the ordinary way. In the second the player is put out just before
    // pressing the same buttons, so the client asks to leave an alliance that it no longer belongs
    // to. Both must leave the way free for a new application.
    for (const bool isPutOut : {false, true}) {
        if (isPutOut) IsPutOutBy(LeagueModel::BaseData()->LeaderID);
        Press("quitButton");
        Press("exitPanel/confirmButton");
        Close();
        Apply();
        Wait(13);
        ExpectToBeLetIn();
    }
    Close();
    ExpectSameAfterRestart();
    // Replies are held across the restart, so the client starts without knowing its alliance.
    // Neither the chat nor the alliance's window may take this for having none, which would invite
    // a member to join another.
    HoldReplies(CmdProto::AllianceCmdGetData);
    Restart();
    OpenChat();
    Press("allianceInfoButton");
    EXPECT_FALSE(IsShown("joinNowButton")) << "the data of the player's alliance is still loading";
    Press("ChatUI/closeButton");
    Press("leagueButton");
    EXPECT_FALSE(IsShown("notJoinedFace"));
    ReleaseReplies();
    EXPECT_TRUE(IsShown("joinedFace"));
}

TEST_F(League, AnExpulsionIsShownBeforeTheAcceptanceByAnotherAlliance) {
    Join();
    // Both events happen while the client still shows the old alliance. The player must see them
    // in order: first being without an alliance, and the greeting of the new one only some seconds
    // later.
    IsPutOutBy(LeagueModel::BaseData()->LeaderID);
    HasAppliedEverywhere();
    Skip(1min);
    EXPECT_NE(LeagueModel::BaseData()->LeagueName, kAppliedTo);
    Close();
    Press("leagueButton");
    Wait(0.5);
    EXPECT_TRUE(IsShown("notJoinedFace"));
    Wait(15);
    ExpectToBeLetIn();
    Close();
    ExpectSameAfterRestart();
}

// One alliance goes through research, three wars, a new level, the rankings and the shop's change
// of week. Amounts are compared with the values noted just before each step, and the totals near
// the end count on the earlier donations and wars.
TEST_F(League, DonationsBossAndShopAreBookedOnce) {
    Join();
    Look("members");
    // A level needs 2400, as the other track shows. With 800 already given, the attack track lacks
    // 1600, which is eight donations of 200. The tenfold button would take ten and must be hidden.
    Server().Visit([](Server::Call& call) {
        for (auto& technology :
             *Server::LeagueOf(call.world, call.player)->mutable_data()->mutable_black_tech()->mutable_list())
            technology.set_count(technology.type() == BLACK_TECH_TYPE_ATTACK ? 4 * 200 : 0);
    });
    // The server's records were changed directly, so the window is opened again to load them.
    Close();
    Press("leagueButton");
    Tab(kTechnologyTab);
    Look("technology");
    const auto bonuses = [](const std::string& track) {
        return std::pair(Text(track + "/currentText"), Text(track + "/nextText"));
    };
    EXPECT_EQ(Text("hpTrack/singleButton"), "200");
    EXPECT_EQ(Text("hpTrack/tenfoldButton"), "2000");
    EXPECT_EQ(bonuses("hpTrack"), std::pair(Format(Words(26100002), 10), Format(Words(26100004), 20)));
    EXPECT_EQ(bonuses("attackTrack"), std::pair(Format(Words(26100003), 1), Format(Words(26100005), 2)));
    EXPECT_FALSE(IsShown("attackTrack/tenfoldButton")) << "only eight donations more would count";
    const int stone = PlayerModel::Data().CurrentStone();
    // Two quick presses must be booked as one: 2000 stones are gone, not 4000. The remaining 400
    // are worth two single donations, so the tenfold button disappears.
    PressTwice("hpTrack/tenfoldButton");
    EXPECT_EQ(PlayerModel::Data().CurrentStone(), stone - 2000);
    EXPECT_FALSE(IsShown("hpTrack/tenfoldButton"));
    EXPECT_EQ(Text("hpTrack/progressText"), "2000/2400");
    // The loop below presses until the level rises. The gold must then have fallen by 8 x 200 =
    // 1600, which fails if a press is booked twice or counts for nothing.
    const int gold = PlayerModel::Data().CurrentGold();
    while (LeagueModel::AttackLevel() == 1) Press("attackTrack/singleButton");
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold - 8 * 200);
    Look("research");
    EXPECT_EQ(Text("technologyUpgradePanel/oldBonusText"), "1");
    EXPECT_EQ(Text("technologyUpgradePanel/newBonusText"), "2");
    // The slider shows the same share as the text, 2000 of 2400 or about 0.83. Other donations in
    // between must not have moved it.
    EXPECT_NEAR(Find("hpTrack/progressSlider").Get<QelSlider>()->GetCurrentValue(), 2000 / 2400.0, 0.01);
    Press("technologyUpgradePanel/confirmButton");
    EXPECT_TRUE(IsShown("attackTrack/maxGroup"));
    EXPECT_FALSE(IsShown("attackTrack/normalGroup"));
    EXPECT_EQ(Text("attackTrack/levelText"), "2级");
    // Completes the technologies on the server while the client still offers a donation. The press
    // must not take any stones, and the track has to change to its finished look.
    Server().Visit([](Server::Call& call) {
        for (auto& technology :
             *Server::LeagueOf(call.world, call.player)->mutable_data()->mutable_black_tech()->mutable_list())
            technology.set_level(2);
    });
    const int stoneLeft = PlayerModel::Data().CurrentStone();
    Press("hpTrack/singleButton");
    EXPECT_EQ(PlayerModel::Data().CurrentStone(), stoneLeft) << "another member has just completed the last level";
    EXPECT_TRUE(IsShown("hpTrack/maxGroup"));

    Tab(kBossTab);
    Look("bosses");
    EXPECT_THAT(Texts(Row(0, "bossList")), testing::IsSupersetOf({std::string("第1关"), Words(25500038)}));
    EXPECT_EQ(Text(Row(1, "bossList"), "unlockLevelText"), "Lv.2");
    EXPECT_THAT(Text("bossPanel/timeLeft"), testing::HasSubstr("天"));
    EXPECT_TRUE(Find(Row(0, "bossList"), "bossIcon").Get<Image>()->GetPicture());
    const int life = LifeOf(0);
    Press("bossPanel/helpButton");
    Visit("DescribeUI");
    Press(Row(0, "bossList"), "bossButton");
    Press("readyUI/helpButton");
    Visit("DescribeUI");
    Press("readyUI/attributeButton");
    Visit("PlunderAttributeInterUI");
    // Without any creature in the line-up the war must not start, and the tip says so. The free
    // attack is still available afterwards.
    Press("freeAttackButton");
    EXPECT_EQ(Tip(), Words(29300008));
    // Chooses three creatures and notes their power as the measure for the next steps. Taking the
    // one in the third slot out must change the power and break the bond.
    for (int creature = 0; creature < 3; ++creature) Press(Row(creature, "creatureList"), "itemButton");
    Look("line_up");
    const std::string power = Text("powerMountText");
    Press("slot2");
    EXPECT_NE(Text("powerMountText"), power);
    EXPECT_FALSE(IsShown("activatedYokeScroll/yokeCount")) << "the bond needs this creature";
    // The same three rows are pressed again after one slot was emptied. The line-up has to come
    // out as before: equal power, three marked creatures and the bond back at 2 of 2.
    for (int creature = 0; creature < 3; ++creature) Press(Row(creature, "creatureList"), "itemButton");
    EXPECT_EQ(Text("powerMountText"), power);
    EXPECT_EQ(FindAll("creatureList/maskImage").size(), 3u) << "the chosen ones";
    EXPECT_THAT(Texts(Find("activatedYokeScroll")), testing::Contains("2/2"));
    EXPECT_TRUE(Find("counterIcon").Get<Image>()->GetPicture());
    const int diamonds = Diamonds(), coins = Coins();
    // Two presses may start one war. The count of sent attack requests confirms it once the war is
    // over.
    PressTwice("freeAttackButton");
    WaitForWindow("LeagueBossUI");
    const std::string untouched = Text("bossLifeText");
    Wait(6);
    Look("war");
    EXPECT_EQ(Text("speedText"), "x1");
    EXPECT_THAT(FindAll("yokeGroup/yokeIcon"), testing::SizeIs(1)) << "the bond of the line-up";
    EXPECT_NE(Text("bossLifeText"), untouched);
    WaitFor("the settlement", [] { return IsShown("settlement"); }, 80);
    Press("bond1");  // the result has not appeared yet
    EXPECT_EQ(Top(), "YokeDetailUI");
    Wait(1.5);
    EXPECT_EQ(Top(), "LeagueBossUI") << "the sheet of a bond would cover the result";
    EXPECT_EQ(SentToBoss(ACT_BOSS_LEVEL_TYPE_ATTACK).size(), 1u);
    // The report is what the server books, so it is compared with the screen: three fighters, the
    // damage shown in the settlement, and a bonus of 2 from the technology that reached level 2
    // above.
    const Alliance_boss_level_event result = SentToBoss(ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT).at(0);
    EXPECT_EQ(result.calculate_data().monster_calculate_list_size(), 3);
    EXPECT_GT(result.attack_value(), 0u);
    EXPECT_EQ(result.calculate_data().alliance_attack_bonus(), 2) << "the technology at level 2";
    EXPECT_EQ(Text("resultSelfText"), TextOf(result.attack_value()));
    EXPECT_THAT(FindAll("settlement/rewardItem"), testing::SizeIs(4));
    EXPECT_THAT(FindAll("settlement/hurtRow"), testing::SizeIs(3)) << "one for each fighter";
    CatchUp();
    // The report has already been answered. A break at this point must neither close the
    // settlement nor cost the player the result.
    CutConnection();
    EXPECT_FALSE(Reconnect());
    // Keeps back the boss's new data while the settlement is closed. The price of the next attack
    // must nevertheless be right at once, or the player would expect another free one.
    HoldReplies(CmdProto::AllianceCmdActLevelBoss);
    Press("settlement/confirmButton");
    EXPECT_EQ(Diamonds(), diamonds);

    // Retreat before the first shot. The report must hold no damage from the previous fight.
    Press(Row(0, "bossList"), "bossButton");
    EXPECT_TRUE(IsShown("paidAttackButton")) << "the next attack has its price before the new data has come";
    EXPECT_THAT(Texts(Find("activatedYokeScroll")), testing::Contains("2/2")) << "the line-up stays, with its bond";
    EXPECT_EQ(Text("powerMountText"), power);
    ReleaseReplies();
    EXPECT_EQ(Text("paidAttackButton"), "20");
    EXPECT_LT(LifeOf(0), life);
    // The full bar is 200 wide, so half its width is the life in percent. One percent of tolerance
    // covers the rounding of the text.
    const float bar = Find(Row(0, "bossList"), "lifeBar").GetRectangle()->Width();
    EXPECT_NEAR(bar / 2, LifeOf(0), 1) << "the bar has 200 pixels";
    // Leaves immediately after paying. The second report has to hold 0 damage, and the war still
    // counts for the price of the next one and for the loot.
    Press("paidAttackButton");
    Press("exitButton");
    EXPECT_EQ(SentToBoss(ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT).at(1).attack_value(), 0u);
    Press("settlement/confirmButton");
    // Leaves the boss so little life that the next war kills it. That raises the alliance to level
    // 2 and ends the boss's damage ranking, whose reward comes by mail.
    Order("boss-life 5");
    Press(Row(0, "bossList"), "bossButton");
    Fight("paidAttackButton");
    Press("settlement/confirmButton");
    // The first war was free, the second cost 20 and the third 40.
    EXPECT_EQ(Diamonds(), diamonds - 20 - 40);
    EXPECT_EQ(LeagueModel::BaseData()->Level, 2);
    EXPECT_TRUE(HasMail("首领伤害奖励"));

    Look("risen");
    FailNext(CmdProto::AllianceCmdActLevelBoss);
    Press("upgradePanel/okButton");
    Tab(kMembersTab);  // the failed request must not leave the screen covered
    Tab(kBossTab);
    EXPECT_EQ(CountSent(CmdProto::AllianceCmdExtendEvent), 1);
    Wait(1.5);
    Look("next_boss");
    EXPECT_EQ(LifeOf(0), 0);
    EXPECT_TRUE(Find("bossList/deadLabel").IsBelow(Row(0, "bossList")));
    EXPECT_EQ(LifeOf(1), 100);
    EXPECT_EQ(Text("headerLevel"), "2级");
    Tab(kTechnologyTab);
    EXPECT_THAT(Text("attackTrack/progressText"), testing::StartsWith("0/"))
        << "the progress starts from 0 at each level";
    Tab(kBossTab);
    // The request for the ranking gets lost with the connection. The window must still open after
    // reconnecting, without a second press.
    CutAtNext(CmdProto::AllianceCmdActLevelBoss);
    Press(Row(0, "bossList"), "rankButton");
    ASSERT_FALSE(Reconnect());
    Look("damage");
    // The first war's damage, nothing from the second, and 5 from the last: a blow that kills
    // counts only for the life that was left.
    EXPECT_THAT(Texts(), testing::IsSupersetOf({PlayerModel::Data().UserName(), TextOf(result.attack_value() + 5)}));
    EXPECT_THAT(Texts(Row(0, "rankingList")), testing::Contains("x60"));
    EXPECT_FALSE(IsShown("AllianceDamageRankingUI/timeText")) << "this ranking ends with the boss";
    Press("AllianceDamageRankingUI/closeButton");
    CutAtNext(CmdProto::RankSerCmdAllianceRank);
    Press("worldRankButton");
    ASSERT_FALSE(Reconnect());
    Look("alliances");
    EXPECT_THAT(Text("AllianceDamageRankingUI/timeText"), testing::Not(testing::HasSubstr("--")));
    EXPECT_THAT(Texts(), testing::Contains(LeagueModel::BaseData()->LeagueName));
    Press("AllianceDamageRankingUI/closeButton");
    Tab(kMembersTab);
    // 2000 stones for one track and 8 x 200 gold for the other make 3600, shown as 3.6K.
    EXPECT_EQ(OfMember(PlayerModel::Data().UserID(), "donateText"), "3.6K");
    EXPECT_EQ(OfMember(PlayerModel::Data().UserID(), "onlineText"), Words(25100005));

    EXPECT_TRUE(IsShown("announcementText"));
    Tab(kShopTab);
    EXPECT_FALSE(IsShown("announcementText")) << "the goods need the room";
    // Three wars bring 20 coins each, including the one that was left without any damage.
    EXPECT_EQ(Coins(), coins + 3 * 20);
    for (const char* button : {"levelButton", "shopPanel/helpButton"}) {
        Press(button);
        Visit("DescribeUI");
    }
    // New goods cost 20 coins. Of the 60 that were earned 40 are left, and the price of the chosen
    // goods comes off these.
    Press("shopPanel/refreshButton");
    const LeagueShopData& goods = *LeagueShopModel::refreshList.at(1)->data;
    Press(Row(1, "goodsList"), "buyButton");
    Press("MapObjectMsgUI/buyButton");
    Look("shop");
    EXPECT_EQ(Coins(), coins + 2 * 20 - goods.basePrice);
    EXPECT_THAT(InBalls(), testing::Contains(goods.index));
    EXPECT_EQ(Text("shopPanel/currencyText"), TextOf(Coins()));
    EXPECT_THAT(Text("shopPanel/timeLeft"), testing::HasSubstr("天"));
    EXPECT_FALSE(Find(Row(1, "goodsList"), "buyButton").Get<Button>()->IsInteractable()) << "it is sold out";

    // The window of the goods is open when the week ends underneath it. The purchase must be
    // refused without taking coins, since those goods are no longer for sale. The next attempt,
    // with the new goods, goes through.
    const int left = Coins();
    Press(Row(2, "goodsList"), "buyButton");
    LeagueShopModel::RefreshShopData(0);  // ends the week while the player is looking at the goods
    Press("MapObjectMsgUI/buyButton");
    EXPECT_EQ(Tip(), Words(kHasChanged));
    EXPECT_EQ(Coins(), left);
    Press(Row(0, "goodsList"), "buyButton");
    Press("MapObjectMsgUI/buyButton");
    EXPECT_LT(Coins(), left);
    EXPECT_TRUE(IsShown("goodsList/soldOut"));
    Close();
    ExpectSameAfterRestart();
    // More than a week, so the reset certainly lies in between, whatever weekday the test began
    // on.
    Skip(8 * 24h);
    Press("leagueButton");
    Press("upgradePanel/okButton");  // the other members have beaten the next boss
    Wait(1.5);
    Close();
    const auto colorsOfPrices = [] {
        Press("leagueButton");
        Tab(kShopTab);
        return std::vector{ColourOf(Find(Row(0, "goodsList"), "costText")), ColourOf(Find("refreshCostText"))};
    };
    // Reads the colours of both prices once with plenty of coins and once with none. They have to
    // differ, because the colour tells the player what is affordable.
    ComUtil::ChangeDirectModificationData(DMDataID::UnionCurrency, 10'000);
    const auto affordable = colorsOfPrices();
    EXPECT_FALSE(IsShown("goodsList/soldOut")) << "the new week has new goods";
    EXPECT_THAT(Text("shopPanel/timeLeft"), testing::HasSubstr("天"));
    Close();
    // Takes away exactly what is there. With 0 coins the refresh below must answer with a tip.
    ComUtil::ChangeDirectModificationData(DMDataID::UnionCurrency, -Coins());
    const auto tooDear = colorsOfPrices();
    for (std::size_t price = 0; price < affordable.size(); ++price) EXPECT_NE(tooDear[price], affordable[price]);
    Press("shopPanel/refreshButton");
    EXPECT_EQ(Tip(), Words(25500074));
    EXPECT_TRUE(HasMail("联盟伤害排行奖励"));
}

TEST_F(League, ANewLevelIsAnnouncedOnceOnASlowConnection) {
    Join();
    // Makes the new level known on the server alone and marks each member as not yet told. The
    // restart then brings this to the client as if others had raised the level while the player
    // was away.
    Server().Visit([](Server::Call& call) {
        auto& league = *Server::LeagueOf(call.world, call.player);
        league.mutable_base()->set_level(2);
        for (auto& member : *league.mutable_data()->mutable_member_data()->mutable_list())
            member.set_display_level_up(true);
    });
    Restart();
    for (const int cmd : {CmdProto::AllianceCmdGetData, CmdProto::AllianceCmdActLevelBoss}) HoldReplies(cmd);
    Press("leagueButton");
    EXPECT_THAT(Texts(Find("upgradePanel")), testing::IsSupersetOf({"22", "24", "2级", "4级", "第1关", "第2关"}));
    Press("upgradePanel/okButton");
    // These replies were asked for before the player pressed OK, so they can still carry the
    // announcement. They must not open the panel a second time, neither now nor at the next visit.
    ReleaseReplies();
    Wait(0.5);
    Look("unlocked");
    EXPECT_FALSE(IsShown("upgradePanel"));
    Close();
    Press("leagueButton");
    Wait(0.5);
    EXPECT_FALSE(IsShown("upgradePanel"));
    Tab(kMembersTab);
    Press("quitButton");
    Press("exitPanel/confirmButton");
    Wait(1);
    EXPECT_TRUE(CanPress("league1/joinButton")) << "other alliances are suggested";
}

TEST_F(League, TheChatFollowsThePlayerIntoAndOutOfAnAlliance) {
    Apply();
    Close();
    // The chat stays open while the player is let in. Its panel for players without an alliance
    // has to give way by itself, and the end of the ban must free the send button without
    // reopening.
    OpenChat();
    Press("allianceInfoButton");
    EXPECT_TRUE(CanPress("joinNowButton"));
    Order("ban 100 99");
    Skip(1min);
    WaitFor("the alliance", [] { return LeagueModel::LeaguePlayer(); });
    EXPECT_FALSE(IsShown("noAddAlliancePanel"));
    Skip(1min);
    EXPECT_TRUE(CanPress("sendButton")) << "the ban has ended while the chat was open";
    Press("ChatUI/closeButton");
    Wait(0.3);

    // The chat is closed, so each message counts as unread, in the model as well as on the button.
    for (const char* text : {"a", "b", "c"}) Order(Format("say league {0}", text));
    EXPECT_EQ(ChatUIModel::MsgMount(), 3);
    EXPECT_EQ(Text("chatUnReadCountText"), "3");
    LeagueBossUIModel::showTip = true;  // as after the bosses' weekly return
    Wait(0.1);
    EXPECT_TRUE(IsShown("leagueRedPoint"));
    Press("leagueButton");
    Press("animationPanel/confirmButton");
    // Leaving must clear both signs of the old alliance, the unread messages and the red point.
    // Otherwise they would lead to news that the player can no longer read.
    Press("quitButton");
    Press("exitPanel/confirmButton");
    Close();
    EXPECT_EQ(ChatUIModel::MsgMount(), 0);
    EXPECT_FALSE(IsShown("leagueRedPoint"));

    Join();
    Close();
    EXPECT_FALSE(IsShown("leagueRedPoint")) << "the player has seen the bosses' return";
    Order("say league d");
    EXPECT_EQ(ChatUIModel::MsgMount(), 1);
    OpenChat();
    EXPECT_THAT(Texts(Row(0, "allianceInfoScrollView")), testing::Contains("d")) << "the channel with news opens";
    EXPECT_FALSE(IsShown("chatUnReadCountText"));
    // The player's own message appears in the channel but must not count as unread. That is why
    // the count is 1, not 2, after the next message from somebody else.
    Type("inputField", "嗨");
    Press("sendButton");
    EXPECT_EQ(CountSent(CmdProto::AllianceCmdChatEvent), 1);
    EXPECT_THAT(Texts(Row(1, "allianceInfoScrollView")), testing::Contains("嗨"));
    Press("ChatUI/closeButton");
    Wait(0.3);
    Order("say league e");
    EXPECT_EQ(ChatUIModel::MsgMount(), 1);
    // The player leaves on the server, and the news of it is lost. The client learns it from the
    // data that it loads on reconnecting, and the unread message has to go with the alliance.
    Server().Control("other-device");
    Server().Visit([](Server::Call& call) { Server::LeaveLeague(call.world, call.player); });
    LoseReplies();
    Reconnect();
    EXPECT_EQ(ChatUIModel::MsgMount(), 0) << "the player has left the alliance on another device";
}

TEST_F(League, ADonationCountsForTheSevenDaysEvenIfItsReplyIsLost) {
    // Reads the progress of the first task from the server, where AskToDonate has no effect. It
    // changes just the answer that the client gets.
    const auto donations = [] { return SevenDays().task().list(0).list(0).progress(); };
    AskToDonate();
    Restart();
    Join();
    ASSERT_EQ(donations(), 0u);
    Tab(kTechnologyTab);
    const int gold = PlayerModel::Data().CurrentGold();
    // In the first round the server books the donation and its reply is lost, so the progress
    // becomes 1. In the second the request never arrives, and the progress must stay at 1: the
    // client may not report a donation that did not take place.
    for (const bool isHeard : {true, false}) {
        // Reconnecting loads the event again. The changed answer serves once, so each round has to
        // prepare its own.
        AskToDonate();
        if (isHeard) {
            HoldReplies(CmdProto::AllianceCmdDonate);
        } else {
            CutAtNext(CmdProto::AllianceCmdDonate);
        }
        Press("attackTrack/singleButton");
        CatchUp();
        if (isHeard) LoseReplies();
        EXPECT_TRUE(Reconnect());
        CatchUp();
        EXPECT_LT(PlayerModel::Data().CurrentGold(), gold);
        EXPECT_EQ(donations(), 1u) << (isHeard ? "the server has booked it" : "it has not heard of this one");
        Press("leagueButton");
        Tab(kTechnologyTab);
    }
    Close();
    ExpectSameAfterRestart();
    // One donation completes the task. Reopen it, so that the next donation counts.
    for (const auto& day : QitianleModel::DailyItemList()) {
        for (const auto& task : QitianleModel::GetTaskListByDay(day.id)) {
            if (task.type == Qitianle_TaskType::AllianceDonate)
                QitianleModel::FindTask(day.id, task.taskId)->curCount = 0;
        }
    }
    Press("leagueButton");
    Press("attackTrack/singleButton");
    EXPECT_EQ(donations(), 2u) << "a donation without any trouble";
    // Takes the gold down to exactly 0, so the same button now has to open the window about
    // missing currency instead of sending a donation.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, -PlayerModel::Data().CurrentGold());
    Press("attackTrack/singleButton");
    EXPECT_EQ(Top(), "CurrencyNotEnoughUI");
}

TEST_F(League, AWarBringsItsLootEvenIfItsReportIsInterrupted) {
    // The event's calendar decides which tasks are open. The count starts at 0 and may reach 1
    // once, although six wars follow.
    Skip(7 * 24h);  // until the seven-day event asks for an attack
    Join();
    int coins = Coins();
    bool isFirst = true, isFree = true;
    ASSERT_EQ(CountedForSevenDays(Qitianle_TaskType::AttackAllianceBoss), 0);
    // The flags say whether the report reached the server, whether the game is closed and opened a
    // day later instead of reconnecting, and whether the player is put out during the war. In each
    // combination the loot has to arrive once.
    const struct {
        bool hasServerHeard, isKilledUntilTomorrow, isPutOut;
    } cases[] = {{true, false, false}, {false, false, false}, {true, true, false},
                 {true, false, true},  {false, false, true},  {true, true, true}};
    for (const auto& [hasServerHeard, isKilledUntilTomorrow, isPutOut] : cases) {
        SCOPED_TRACE(Format("report received {0}, killed until tomorrow {1}, expelled {2}", hasServerHeard,
                            isKilledUntilTomorrow, isPutOut));
        Tab(kBossTab);
        Press(Row(0, "bossList"), "bossButton");
        // The line-up is kept from war to war, so a creature is chosen in the first round only.
        if (std::exchange(isFirst, false)) Press(Row(0, "creatureList"), "itemButton");
        // The exchange uses the flag for this round and sets it for the next: an attack is free
        // again after a day has passed. The six rounds thus run free, paid, paid, free, paid,
        // paid.
        Press(std::exchange(isFree, isKilledUntilTomorrow) ? "freeAttackButton" : "paidAttackButton");
        WaitForWindow("LeagueBossUI");
        if (isPutOut) IsPutOutBy(LeagueModel::BaseData()->LeaderID);
        Wait(4);
        InterruptReport(hasServerHeard);
        // After a cut the settlement may not appear at all, so a lost connection ends the wait as
        // well.
        WaitFor(
            "the settlement",
            [] { return IsShown("settlement") || NetMgr::GetClientState() != SocketState::Connected; }, 80);
        CatchUp();
        // Forgets what was sent so far. The count below then covers just what the client sends
        // after it has come back.
        ForgetSent();
        if (isKilledUntilTomorrow) {
            Restart(24h);
            ReleaseReplies();
        } else {
            // The cut comes before the release, so the held reply cannot reach the client in the
            // ordinary way and it has to find out for itself that the war is booked.
            if (hasServerHeard) CutConnection();
            ReleaseReplies();
            EXPECT_TRUE(Reconnect());
        }
        CatchUp();
        // Adds to the running total inside the check: after each round the player must own exactly
        // 20 coins more than after the one before.
        EXPECT_EQ(Coins(), coins += 20);
        EXPECT_EQ(CountedForSevenDays(Qitianle_TaskType::AttackAllianceBoss), 1) << "one attack completes the task";
        // A report that the server has booked must not be sent again, and one that it never
        // received has to be sent exactly once.
        EXPECT_EQ(SentToBoss(ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT).size(), hasServerHeard ? 0u : 1u);
        Press("leagueButton");
        if (!isPutOut) continue;
        Press("league1/joinButton");
        Press("animationPanel/confirmButton");
    }
    Close();
    ExpectSameAfterRestart();
}

TEST_F(League, AWarIsPaidOnceEvenIfItIsSettledDaysLater) {
    // Picks the new alliance while the player still belongs to the old one. After leaving,
    // LeagueOf could no longer tell which to exclude, and the player might return to the same
    // alliance.
    const auto joinAnother = [](Server::Call& call) {
        auto leagues = Server::Leagues(call.world);
        std::erase(leagues, Server::LeagueOf(call.world, call.player));
        Server::LeaveLeague(call.world, call.player);
        Server::JoinLeague(call.world, call.player, *leagues.front());
    };
    constexpr int kPrice = 20;
    // Each case names just what differs from the usual one: the server has booked the report, the
    // player stays to fight, keeps the alliance and comes back a day later.
    const struct {
        const char* name;
        bool hasServerHeard = true, retreats = false, joinsAnother = false;
        std::chrono::hours away = 24h;
    } cases[] = {{.name = "another alliance", .joinsAnother = true},
                 {.name = "no damage", .retreats = true},
                 {.name = "never booked", .hasServerHeard = false},
                 {.name = "the bosses have returned", .away = 7 * 24h}};
    Join();
    Tab(kBossTab);
    Press(Row(0, "bossList"), "bossButton");
    Press(Row(0, "creatureList"), "itemButton");
    for (const auto& [name, hasServerHeard, retreats, joinsAnother, away] : cases) {
        SCOPED_TRACE(name);
        // Each round begins on a new day, whose free attack is used up here. The war under test
        // then has a price, the first one of 20.
        Press("freeAttackButton");
        if (!hasServerHeard) Wait(6);  // the damage of this war must not be taken for that of the next one
        Press("exitButton");
        Press("settlement/confirmButton");
        // Noted after the free war has been settled, so its loot does not enter the comparison
        // below.
        const int diamonds = Diamonds(), coins = Coins();
        ChooseBoss();
        Press("paidAttackButton");
        WaitForWindow("LeagueBossUI");
        // A player who retreats at once does no damage. The war has to be paid for and bring its
        // 20 coins all the same.
        if (!retreats) Wait(4);
        RetreatUnanswered(hasServerHeard);
        if (joinsAnother) Server().Visit(joinAnother);
        // Keep the bots from beating the boss. If the boss were dead, the game would assume that the server has already
        // counted the attack.
        Order("boss-life 100000");
        // Clears the record before the restart, so that one result is found if the report has to
        // be made up for and none if it was booked before.
        ForgetSent();
        Restart(away);
        ReleaseReplies();
        CatchUp();
        EXPECT_EQ(SentToBoss(ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT).size(), hasServerHeard ? 0u : 1u);
        EXPECT_EQ(Diamonds(), diamonds - kPrice);
        EXPECT_EQ(Coins(), coins + 20);
        // Brings the line-up back to the screen. The next round starts by pressing the free attack
        // there.
        OpenBoss();
    }

    constexpr int kByLevel = 1, kWithoutBond = 1;
    Press("sortButton");
    Press("sortRuleButton");
    Press(Row(kByLevel, "battleSortRuleUI/apContent"));
    Press("battleSortRuleUI/backButton");
    EXPECT_EQ(Text("sortRuleButtonText"), Words(35001001));
    // Noted after sorting and before filtering. Sorting keeps the number of creatures, while the
    // filter has to reduce it.
    const std::size_t all = LeagueBossReadyModel::OperateMonsterList.size();
    Press("sortYokeButton");
    Press(Row(kWithoutBond, "battleSortYokeUI/apContent"));
    Press("battleSortYokeUI/backButton");
    EXPECT_LT(LeagueBossReadyModel::OperateMonsterList.size(), all);
    EXPECT_TRUE(IsShown("sortButtonHasText")) << "a filter is set";
    // Sets the speed and leaves with a sort order and a filter chosen. All of them belong to what
    // has to be the same after the restart.
    LeagueWarModel::AddSpeedIndex = 2;  // as a player of a high level has chosen during a war
    Press("sortButton");
    Press("leaveButton");
    Close();
    ExpectSameAfterRestart();
}

TEST_F(League, AWarOverTheWeeklyResetIsPaidOnce) {
    // The price is what the war under test costs. In the last case it is the free attack of the
    // week's final day, which takes a different path to the reset below.
    const struct {
        const char* name;
        int price;
        bool hasServerHeard;
    } cases[] = {{"paid", 20, true}, {"paid, never booked", 20, false}, {"free", 0, true}};
    Join();
    Tab(kBossTab);
    Press(Row(0, "bossList"), "bossButton");
    for (int creature = 0; creature < 3; ++creature) Press(Row(creature, "creatureList"), "itemButton");
    for (const auto& [name, price, hasServerHeard] : cases) {
        SCOPED_TRACE(name);
        // Measured anew in each round, because the round before has ended in the following week.
        const std::chrono::seconds untilReset(LeagueTimers::SecondsUntil(LeagueBossReadyModel::bossesEnd));
        // Stops a minute before the week ends. For the free case it stops a day earlier: the first
        // war uses up that day's free attack at 23:59, and two more minutes lead into the last
        // day, which has a free attack of its own.
        Skip(untilReset - 1min - (price == 0 ? 24h : 0h));
        Order("boss-life 100000");
        // Damage the old bosses first. This must not be mistaken for damage to the new ones.
        Press("freeAttackButton");
        WaitForWindow("LeagueBossUI");
        Wait(6);
        Press("exitButton");
        Press("settlement/confirmButton");
        if (price == 0) Skip(2min);  // until the next free attack
        Press(Row(0, "bossList"), "bossButton");
        // Noted after the first war is settled, so the comparison covers only the war that runs
        // across the reset.
        const int diamonds = Diamonds(), coins = Coins(), gold = PlayerModel::Data().CurrentGold();
        // Three seconds before midnight: the war begins against the old bosses and is still
        // running when the new ones arrive.
        SkipTo(24h - 3s);
        Press(price == 0 ? "freeAttackButton" : "paidAttackButton");
        // Just before the reset fewer than 60 seconds are left until the bosses' end. More than
        // that means that the model has moved on to the new week, and only then does the player
        // retreat.
        WaitFor(
            "the new week's bosses", [] { return LeagueTimers::SecondsUntil(LeagueBossReadyModel::bossesEnd) > 60; },
            20);
        RetreatUnanswered(hasServerHeard);
        Restart();
        ReleaseReplies();
        CatchUp();
        EXPECT_EQ(Diamonds(), diamonds - price);
        EXPECT_EQ(Coins(), coins + 20);
        // The loot of the first boss is 500 gold and 20 coins. It has to come once, with the price
        // taken once, no matter which week the server puts the war into.
        EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold + 500);
        OpenBoss();
    }
    Press("leaveButton");
    Close();
    ExpectSameAfterRestart();
}

TEST_F(League, AFreeWarBringsItsGoldOnceEvenIfItIsSettledDaysLater) {
    // Marks the listed bosses as dead on the server, as if other members had done it while the
    // player was away.
    const auto beatBosses = [](Server::Call& call) {
        auto& bosses = *Server::LeagueOf(call.world, call.player)->mutable_data()->mutable_level_data();
        for (auto& boss : *bosses.mutable_level_list()) boss.set_is_dead(true);
    };
    // `boss` is the number of the boss that is fought and also the factor for the loot: 500 gold
    // and 20 coins for the first, 1000 and 40 for the second. The second is up once the first is
    // beaten; after the weekly return the first is alive again.
    const struct {
        const char* name;
        bool hasServerHeard, isBossDead;
        int boss;
    } cases[] = {{"has beaten the first boss, and raised the alliance's level", true, true, 1},
                 {"never booked, and the bosses have returned", false, false, 2},
                 {"never booked, and others have beaten the boss", false, true, 1}};
    Join();
    Tab(kBossTab);
    ChooseBoss();
    // Chooses the line-up in advance and leaves without fighting, so that each round can start its
    // war at once with the day's free attack unused.
    Press(Row(0, "creatureList"), "itemButton");
    Press("leaveButton");
    Close();
    for (const auto& [name, hasServerHeard, isBossDead, boss] : cases) {
        SCOPED_TRACE(name);
        Press("leagueButton");
        // The panel is there only if the alliance has risen since the last visit, which depends on
        // the case before.
        if (IsShown("upgradePanel")) Press("upgradePanel/okButton");
        Tab(kBossTab);
        ChooseBoss();
        Press("freeAttackButton");
        WaitForWindow("LeagueBossUI");
        Wait(4);
        const int gold = PlayerModel::Data().CurrentGold(), coins = Coins();
        // With 1 life left the report beats the boss. This is done only where the server receives
        // the report, as otherwise nothing would be booked.
        if (hasServerHeard) Order("boss-life 1");
        RetreatUnanswered(hasServerHeard);
        if (isBossDead) Server().Visit(beatBosses);
        const std::chrono::seconds untilReset(LeagueTimers::SecondsUntil(LeagueBossReadyModel::bossesEnd));
        // Where the boss is dead, a day later is enough to lie outside the day of the war. In the
        // other case the absence lasts until a minute after the bosses have returned.
        Restart(isBossDead ? 24h : untilReset + 1min);
        ReleaseReplies();
        CatchUp();
        // The war is settled today but belongs to an earlier day. If it were counted for today,
        // the next attack would already have a price.
        EXPECT_EQ(LeagueBossReadyModel::GetCostDiamondCount(), 0) << "it does not use up today's free attack";
        EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold + 500 * boss);
        EXPECT_EQ(Coins(), coins + 20 * boss);
    }
    ExpectSameAfterRestart();
}

TEST_F(League, AnExpelledMemberIsToldAndKeepsTheLootOfTheWar) {
    // Presses a button whose window was opened before the expulsion. After the tip and the change
    // to the face without an alliance, the player joins again, so that the next step starts as a
    // member.
    const auto expectToHearIt = [](const std::string& button) {
        Press(button);
        EXPECT_EQ(Tip(), Words(kHasChanged)) << button;
        EXPECT_TRUE(IsShown("notJoinedFace")) << button;
        Press("league1/joinButton");
        Press("animationPanel/confirmButton");
    };
    Join();
    OpenTasks();
    Press(Row(0, "offerList"), "taskButton");
    IsPutOutBy(LeagueModel::BaseData()->LeaderID);
    expectToHearIt("acceptButton");
    Tab(kBossTab);
    Press(Row(0, "bossList"), "bossButton");
    Press(Row(0, "creatureList"), "itemButton");
    // The line-up is already open when the player is put out. The refused attack must not use up
    // the free one, which is pressed again in the next alliance.
    IsPutOutBy(LeagueModel::BaseData()->LeaderID);
    expectToHearIt("freeAttackButton");

    Tab(kBossTab);
    Press(Row(0, "bossList"), "bossButton");
    Press("freeAttackButton");
    WaitForWindow("LeagueBossUI");
    // The expulsion comes in the middle of the war. The gold still has to be paid at the end,
    // although the window then shows a player without an alliance.
    IsPutOutBy(LeagueModel::BaseData()->LeaderID);
    const int gold = PlayerModel::Data().CurrentGold();
    Press("exitButton");
    Press("settlement/confirmButton");
    EXPECT_TRUE(IsShown("notJoinedFace"));
    EXPECT_GT(PlayerModel::Data().CurrentGold(), gold);
    Press("league1/joinButton");
    Press("animationPanel/confirmButton");
    Tab(kBossTab);
    Press(Row(0, "bossList"), "bossButton");
    EXPECT_TRUE(CanPress("paidAttackButton")) << "another alliance brings no second free attack";
    // The boss dies on the server while its line-up is open. The paid attack must then be taken
    // off the screen rather than start a war.
    Server().Visit([](Server::Call& call) {
        auto& bosses = *Server::LeagueOf(call.world, call.player)->mutable_data()->mutable_level_data();
        bosses.mutable_level_list(0)->set_is_dead(true);
    });
    Press("paidAttackButton");
    EXPECT_FALSE(IsShown("paidAttackButton")) << "another member has beaten the boss";
    Close();
    ExpectSameAfterRestart();
}

TEST_F(League, AWarOverMidnightLeavesTheNewDayItsFreeAttack) {
    constexpr int kSprout = 10101;  // only gives the alliance's task a picture
    Skip(7 * 24h);                  // until the seven-day event asks for an attack
    Join();
    Tab(kBossTab);
    // Five seconds before midnight, less than a war lasts. It begins on the old day and ends on
    // the new one.
    SkipTo(24h - 5s);
    Press(Row(0, "bossList"), "bossButton");
    Press(Row(0, "creatureList"), "itemButton");
    Fight("freeAttackButton");
    Press("settlement/confirmButton");
    EXPECT_EQ(CountedForSevenDays(Qitianle_TaskType::AttackAllianceBoss), 1);
    Press(Row(0, "bossList"), "bossButton");
    // The war counts for the day on which it began, so the new day still has its free attack.
    EXPECT_TRUE(CanPress("freeAttackButton"));

    Press("freeAttackButton");
    WaitForWindow("LeagueBossUI");
    // Raises the VIP score, which unlocks the higher speed; a player without it gets a tip
    // instead.
    PlayerModel::ChangePlayerData(PlayerDataType::VIPScore, 10'000);
    Press("speedButton");
    EXPECT_EQ(Text("speedText"), "x2");
    // At double speed three seconds take about six from the countdown. One is allowed for reading
    // whole numbers, so at least five must be gone; normal speed would give three.
    const int second = std::stoi(Text("bossTimeText"));
    Wait(3);
    EXPECT_LE(std::stoi(Text("bossTimeText")), second - 5);
    Press("exitButton");
    Press("settlement/confirmButton");
    Press(Row(0, "bossList"), "bossButton");
    Press("paidAttackButton");
    WaitForWindow("LeagueBossUI");
    EXPECT_EQ(Text("speedText"), "x2") << "the next war begins as fast";
    Wait(1);
    // The same test for a war that begins at double speed: two seconds take about four, and three
    // must be gone at the least.
    const int next = std::stoi(Text("bossTimeText"));
    Wait(2);
    EXPECT_LE(std::stoi(Text("bossTimeText")), next - 3);
    Press("speedButton");
    EXPECT_EQ(Text("speedText"), "x1");
    FailNext(CmdProto::AllianceCmdActTask, GAME_COMMON_STATUS_SUCCESS);  // the server does not know the task
    const LeagueActivity_TaskData& task = BeginAllianceTask(TaskType::BossAttackCount, 9, kSprout);
    Press("exitButton");
    EXPECT_EQ(task.CurrentCount(), 1) << "the alliance's task counts the attack";
    // The server does not know this task, so it is removed from the client before the test ends.
    LeagueModel::ResetActivityTasks();
}

TEST_F(League, ALostConnectionEndsAWarFreeOfCharge) {
    Press("leagueButton");
    // The server lets the player in, but the reply is held and the connection is cut. The client
    // cannot know the outcome, so it has to load its data again.
    HoldReplies(CmdProto::AllianceCmdJoin);
    Press("league1/joinButton");
    CutConnection();
    EXPECT_TRUE(Reconnect()) << "the server may have accepted the player";
    Press("leagueButton");
    Tab(kBossTab);
    for (const PlunderLineUpData* creature : MonsterMgr::AllMonsterLineUpList())  // as if the player had chosen them
        LeagueBossReadyModel::battleServerData.push_back(creature->monsterOnlyId);
    // Rebuilds the line-up from the list filled above, so it has to come after the loop and before
    // the window opens.
    LeagueBossReadyModel::InitData();
    Press(Row(0, "bossList"), "bossButton");
    EXPECT_TRUE(IsShown("activatedYokeScroll/yokeCount")) << "the line-up has bonds";
    Press("freeAttackButton");
    WaitForWindow("LeagueBossUI");
    Frame();
    // Compares the countdown from frame to frame for four seconds. Steps of 0 and 1 pass; a jump
    // of two, or a number that rises, fails.
    int seconds = std::stoi(Text("bossTimeText"));
    for (int frame = 0; frame < 4 / kFrameSeconds; ++frame) {
        Frame();
        const int before = std::exchange(seconds, std::stoi(Text("bossTimeText")));
        ASSERT_THAT(before - seconds, testing::AnyOf(0, 1)) << "the countdown jumps from " << before;
    }
    Press("speedButton");
    EXPECT_EQ(Tip(), Words(25500063));
    // Breaks off a running war. No result may be sent, since a report would make the player pay
    // for, or use up, an attack that could not be finished.
    CutConnection();
    ASSERT_FALSE(Reconnect());
    EXPECT_THAT(SentToBoss(ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT), testing::IsEmpty());
    Tab(kTaskTab);
    // The ranking's request is lost, and after reconnecting the button is pressed a second time.
    // The lost request must not block it.
    CutAtNext(CmdProto::RankSerCmdAllianceTaskRank);
    Press("leagueRankButton");
    ASSERT_FALSE(Reconnect());
    Press("leagueRankButton");
    WaitForWindow("LeaguePointsRankingUI");
}

TEST_F(League, TaskProgressCountsEvenIfItsReportIsInterrupted) {
    constexpr int kFourMerges = 5;
    Join();
    OpenTasks();
    Choose(kFourMerges);
    // The server books the acceptance, but its reply never arrives. The task has to come back with
    // the data that is loaded on reconnecting.
    HoldReplies(CmdProto::AllianceCmdActTask);
    Press("acceptButton");
    LoseReplies();
    ASSERT_FALSE(Reconnect());
    WaitFor("the accepted task", [] { return LeagueModel::CurTask() != nullptr; });
    Close();
    // Three merges are reported in peace and the fourth is cut off. The client has to report it
    // again, or the task would stay at 3 of 4.
    LeagueModel::UpdateTask(TaskType::AnyMerge, 3);
    CutAtNext(CmdProto::AllianceCmdActTask);
    LeagueModel::UpdateTask(TaskType::AnyMerge, 1);
    ASSERT_FALSE(Reconnect());
    // The task allows four hours. It was completed before they ended, so the reward must still be
    // there after five.
    Skip(5h);  // until the task's time limit has passed
    Press("leagueButton");
    const int coins = Coins();
    Press("receiveButton");
    EXPECT_EQ(Coins(), coins + 10);
    Press("GetObjectUI/confirmButton");
    Close();
    ExpectSameAfterRestart();
}

TEST_F(League, ATaskThatWasCompletedInTimeIsPaidEvenIfItsReportComesTooLate) {
    constexpr int kFourMerges = 5;
    Join();
    OpenTasks();
    Accept(kFourMerges);
    Close();
    // The report of the last step does not reach the server before the game is closed. After the
    // restart it arrives an hour past the limit, and the time of completion has to count, not that
    // of arrival.
    CutAtNext(CmdProto::AllianceCmdActTask);
    LeagueModel::UpdateTask(TaskType::AnyMerge, 4);
    // Holds the replies before the restart, so the task window opens while the late report is
    // still unanswered.
    HoldReplies(CmdProto::AllianceCmdActTask);
    Restart(5h);  // until the task's time limit has passed
    Press("leagueButton");
    Tab(kTaskTab);
    ReleaseReplies();
    const int coins = Coins();
    Press("receiveButton");
    EXPECT_EQ(Coins(), coins + 10);
}

TEST_F(League, AttacksMadeWhileTheTasksLoadAreNotAddedUp) {
    constexpr int kOneStrongAttack = 9;
    Join();
    OpenTasks();
    Accept(kOneStrongAttack);
    Close();
    HoldReplies(CmdProto::AllianceCmdActTask);
    // Asks for the tasks while the replies are held. The two attacks that follow therefore happen
    // during loading, and the client has to work them into the data that arrives later.
    LeagueModel::ReqeustLeagueActivityTaskData();
    // The task is about the damage of a single attack. The latest value, 150, has to remain;
    // adding up would give 350 and could complete the task with several weak attacks.
    for (const int damage : {200, 150}) LeagueModel::UpdateTask(TaskType::BossSingleDamage, damage);
    ReleaseReplies();
    EXPECT_EQ(LeagueModel::CurTask()->CurrentCount(), 150);
}

TEST_F(League, LostObjectsReduceATaskEvenIfTheReportIsInterrupted) {
    constexpr int kThreeClusters = 7, kCluster = 10103;
    const auto count = [] { return LeagueModel::CurTask()->CurrentCount(); };
    Join();
    OpenTasks();
    AskToOwn(kThreeClusters);
    Accept(kThreeClusters);
    Close();
    HoldReplies(CmdProto::AllianceCmdActTask);
    // Uses the difference to the current count, so the result is 2 no matter how many the player
    // already owned. The reply to this report is held.
    LeagueModel::UpdateTask(TaskType::Have, kCluster, 2 - count());
    CutAtNext(CmdProto::AllianceCmdActTask);
    // Takes one object away, and this second report is cut off while the first is unanswered. The
    // count must end at 1: repeating the first report afterwards would bring it back to 2.
    LeagueModel::UpdateTask(TaskType::Have, kCluster, -1);
    CatchUp();
    ReleaseReplies();
    ASSERT_FALSE(Reconnect());
    CatchUp();
    EXPECT_EQ(count(), 1);
    ExpectSameAfterRestart();
}

TEST_F(League, ATasksRewardComesAfterAMailThatWasClaimedBefore) {
    constexpr int kFourMerges = 5, kEgg = 55001, kCrystal = 10103;
    Join();
    OpenTasks();
    Accept(kFourMerges);
    Close();
    LeagueModel::UpdateTask(TaskType::AnyMerge, 4);
    MailModel::RequestMailList();
    CatchUp();

    // Keeps the claim of the mail unanswered while the task's reward is asked for. Both put balls
    // on the board, so the second has to wait until the first has been settled.
    HoldReplies(CmdProto::MessageCmdReceivedMail);
    PressDoor("mailButton");
    Press("recieveCurrentMailButton");
    Press("MailUI/closeButton");
    Press("leagueButton");
    Press("receiveButton");
    Wait(1.5);
    EXPECT_EQ(Top(), "LinkServerUI") << "the player sees that the task waits for the mail";
    Picture("waiting_for_the_server");
    ReleaseReplies();
    // The mail's two eggs come before the task's crystal. In another order, the indices on the
    // client and on the server would name different balls.
    EXPECT_THAT(InBalls(), testing::ElementsAre(kEgg, kEgg, kCrystal)) << "the server opens balls by their index";
    // one window for the mail's present, one for the task's
    for (int presents = 0; presents < 2; ++presents) Press("GetObjectUI/confirmButton");
    Close();
    ExpectSameAfterRestart();
}

TEST(LeagueTasks, AreNotOfferedAgainSoonAfterBeingTaken) {
    constexpr std::size_t kOffers = 8, kRest = 9;
    Server::World world("", SOURCE_DIR "/content");
    // The seconds that turn the present time into noon: at 9 o'clock the result is plus three
    // hours, at 15 o'clock minus three. The test thus runs at the same time of day whenever it is
    // started.
    const std::int64_t noon = Server::StartOfDay(world.Now()) + Server::kDay / 2 - world.Now();
    world.Record().set_clock_offset(noon);
    Server::Player& player = world.Add(10001);
    Server::FoundLeague(world, player, "One");
    world.Record().set_clock_offset(noon + 120);

    // Sends one request about tasks and returns the offers in its reply. A refused request fails
    // the check instead of passing on as an empty list.
    const auto offersAfter = [&](ACT_TASK_TYPE type, unsigned task) {
        Alliance_task_event event;
        event.set_type(type);
        event.set_task_id(task);
        Alliance_task_response reply;
        reply.ParseFromString(Server::Dispatch(world, player, CmdProto::AllianceCmdActTask, event.SerializeAsString()));
        EXPECT_EQ(reply.status(), GAME_COMMON_STATUS_SUCCESS);
        return std::vector<unsigned>(reply.data().task_list().begin(), reply.data().task_list().end());
    };
    std::vector<unsigned> offers = offersAfter(ACT_TASK_TYPE_GET_DATA, 0), taken;
    // Takes the first offer again and again. At each turn there must be eight different offers,
    // none of them among the last nine that were taken.
    for (int turn = 0; turn < 50; ++turn) {
        ASSERT_EQ(std::set(offers.begin(), offers.end()).size(), kOffers);
        for (const unsigned task : taken) ASSERT_THAT(offers, testing::Not(testing::Contains(task))) << turn;
        taken.push_back(offers.front());
        // Forgets the oldest once more than nine are noted. The task from turn 0 is thus excluded
        // up to turn 9 and may be offered again from turn 10.
        if (taken.size() > kRest) taken.erase(taken.begin());
        offersAfter(ACT_TASK_TYPE_ACCEPT_NEW, offers.front());
        // Letting the task run out frees the place for the next one, and the reply holds the
        // offers for the following turn.
        offers = offersAfter(ACT_TASK_TYPE_TIMER_OUT, offers.front());
    }
}

TEST(LeagueTasks, AskOnlyForWhatThePlayerCanStillDoWithoutDiamonds) {
    using Kinds = std::pair<TaskType, TaskType>;
    // Each pair is an inclusive range of task types. A range of a single type names it twice.
    constexpr Kinds kFights{TaskType::BossCumulativeDamage, TaskType::BossAttackCount},
        kSpins{TaskType::LuckyDraw, TaskType::LuckyDraw};
    Server::World world("", SOURCE_DIR "/content");
    const std::int64_t noon = Server::StartOfDay(world.Now()) + Server::kDay / 2 - world.Now();
    world.Record().set_clock_offset(noon);
    Server::Player& player = world.Add(10001);
    Server::FoundLeague(world, player, "One");
    world.Record().set_clock_offset(noon + 120);

    const auto areOffered = [&](const Kinds& kinds) {
        Alliance_task_event question;
        question.set_type(ACT_TASK_TYPE_GET_DATA);
        Alliance_task_response reply;
        reply.ParseFromString(
            Server::Dispatch(world, player, CmdProto::AllianceCmdActTask, question.SerializeAsString()));
        EXPECT_EQ(reply.data().task_list_size(), 8);
        // Looks up each offered id in the server's table and asks whether its type lies within the
        // range.
        return std::ranges::any_of(reply.data().task_list(), [&](unsigned id) {
            const TaskType kind{world.tables.Find("LeagueTaskDataTable", id).Number("targetType")};
            return kind >= kinds.first && kind <= kinds.second;
        });
    };
    // Goes through 30 days and counts those on which such a task is still offered after the deed.
    // The clock moves on by whole days, so the time stays just after noon.
    const auto countDaysWith = [&](const Kinds& kinds, const std::function<void()>& deed) {
        int days = 0;
        for (int day = 0; day < 30; ++day) {
            world.Record().set_clock_offset(world.Record().clock_offset() + Server::kDay);
            areOffered(kinds);  // makes the server choose the day's tasks before the deed
            deed();
            days += areOffered(kinds) ? 1 : 0;
        }
        return days;
    };
    const auto fight = [&] {
        // A war consists of two requests, its start and its result. The free attack of the day is
        // used up afterwards, and another would cost diamonds.
        for (const auto step : {ACT_BOSS_LEVEL_TYPE_ATTACK, ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT}) {
            Alliance_boss_level_event event;
            event.set_type(step);
            event.set_attack_level(1);
            Server::Dispatch(world, player, CmdProto::AllianceCmdActLevelBoss, event.SerializeAsString());
        }
    };
    const auto emptyTheWheel = [&] {
        constexpr unsigned kCoupon = 10;
        Server::Call call{world, player};
        // A hundred coupons are more than enough for seven spins, so it is the wheel that runs
        // short, not the player's coupons.
        Server::Grant(call, kCoupon, 100);
        for (int spin = 0; spin < 7; ++spin) Server::Dispatch(world, player, CmdProto::ActivityCmdDealRoulette, "");
    };
    // The same count without a deed comes first. It shows that these tasks do turn up within the
    // 30 days; without it, the zero in the next line would prove nothing.
    EXPECT_GT(countDaysWith(kFights, [] {}), 0);
    EXPECT_EQ(countDaysWith(kFights, fight), 0);
    EXPECT_GT(countDaysWith(kSpins, [] {}), 0);
    EXPECT_EQ(countDaysWith(kSpins, emptyTheWheel), 0) << "one prize is left, but the task asks for two";
}

TEST_F(League, ATaskIsPaidOnlyAfterTheServerHasBookedItsReward) {
    constexpr int kFourMerges = 5, kCrystal = 10103;
    Join();
    OpenTasks();
    Accept(kFourMerges);
    Press("curTaskButton");
    LeagueModel::UpdateTask(TaskType::AnyMerge, 1);
    EXPECT_THAT(Texts(), testing::Contains("1/4")) << "the open window follows the progress";
    Press("giveUpButton");
    WaitForWindow("LeagueActivityTaskCancelUI");
    // One merge was counted before, so four more go past the four that are needed. The task is
    // complete, and the window for giving it up has to close.
    LeagueModel::UpdateTask(TaskType::AnyMerge, 4);
    EXPECT_FALSE(IsOpen("LeagueActivityTaskCancelUI")) << "giving up now would lose the reward";
    // Calls the request directly, as a late tap would. A completed task must not be given up, so
    // it has to be still there.
    LeagueModel::RequestGiveUpTask();
    ASSERT_NE(LeagueModel::CurTask(), nullptr);
    Close();
    CatchUp();
    // The server refuses the reward. The client may neither remove the task nor add its points
    // before it has a good answer.
    FailNext(CmdProto::AllianceCmdActTask);
    LeagueModel::RequestServerReceiveReward();
    CatchUp();
    ASSERT_NE(LeagueModel::CurTask(), nullptr) << "the server has refused, so the task is still there";
    EXPECT_EQ(LeagueModel::ActivityTaskScore, 0);

    // The connection breaks before the server hears of the request. No ball may appear yet, and
    // after loading the data again the reward can be asked for once more and arrives once.
    CutAtNext(CmdProto::AllianceCmdActTask);
    LeagueModel::RequestServerReceiveReward();
    EXPECT_THAT(InBalls(), testing::IsEmpty()) << "the server would open another ball with this index";
    EXPECT_TRUE(Reconnect());
    WaitFor("the task", [] { return LeagueModel::CurTask() != nullptr; });
    LeagueModel::RequestServerReceiveReward();
    CatchUp();
    EXPECT_THAT(InBalls(), testing::ElementsAre(kCrystal));
    ExpectSameAfterRestart();

    constexpr int kTwoSpins = 19;
    Press("GetObjectUI/confirmButton");
    Press("leagueButton");
    Accept(kTwoSpins);
    Close();
    Press("activityButton");
    Press("consumptionActivityButton");
    // The roulette stands in the last row, so its position is computed from the number of
    // activities.
    Press(Row(static_cast<int>(ActivityTaskUIModel::residentActivityData.size()) - 1, "wrapContent"), "enterButton");
    Wait(1);
    Press("lotteryButton");
    EXPECT_EQ(LeagueModel::CurTask()->CurrentCount(), 1) << "the roulette counts for the alliance";
}

TEST_F(League, TasksPayTheirStagesOnce) {
    constexpr int kFourMerges = 5, kThreeClusters = 7, kBossAttack = 8, kCluster = 10103;
    // Gives the player points in another alliance of the same round, in the last one of the
    // server's list. Older records there are removed first, so the second call replaces the points
    // and does not add to them. Reopening the window loads the result.
    const auto havePointsElsewhere = [](unsigned points) {
        Server().Visit([points](Server::Call& call) {
            auto& round = *Server::Leagues(call.world).back()->mutable_data()->mutable_task_data();
            round.clear_member_data();
            Member_task_data& record = *round.add_member_data();
            record.set_user_id(call.player.Id());
            record.set_total_score(points);
        });
        Close();
        Press("leagueButton");
        Tab(kTaskTab);
    };
    Join();
    // Points earned elsewhere bar the player from this round's rewards, and the window shows the
    // pause. The call with 0 lifts this again for the rest of the test.
    havePointsElsewhere(20);
    Look("pause");
    EXPECT_TRUE(LeagueModel::CanNotGetCurActivityReward);
    EXPECT_NE(Text("nextActivityTime"), "");
    EXPECT_EQ(Text("activityEnd/totalText"), TextOf(LeagueModel::LeagueTotalScore));
    havePointsElsewhere(0);
    Choose(kFourMerges);
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"在花园里合成4次", "20", "4小时0分"}));
    EXPECT_EQ(Text(Row(0, "offerList"), "pointsText"), "20");
    Press("acceptButton");
    Look("tasks");
    EXPECT_THAT(Text("taskTime"), testing::StartsWith("3小时"));
    EXPECT_THAT(Text("activityStart/activityTime"), testing::HasSubstr("小时"));
    Press("activityStart/helpButton");
    Visit("DescribeUI");
    Press("curTaskButton");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"在花园里合成4次", "0/4"}));
    EXPECT_THAT(Text("LeagueActivityTaskRuningUI/timeText"), testing::StartsWith("3小时"));
    Press("LeagueActivityTaskRuningUI/closeButton");
    Close();
    // Reports one merge at a time so that the tip can be read at each step. It has to show the new
    // count shortly after each and vanish once nothing more happens.
    for (int merge = 1; merge <= 4; ++merge) {
        LeagueModel::UpdateTask(TaskType::AnyMerge, 1);
        Wait(0.4);
        EXPECT_EQ(Text("taskTipBar"), Format("{0}/4", merge));
        EXPECT_EQ(Text("taskTipText"), "在花园里合成4次");
    }
    Picture("league_tip");
    Wait(1.5);
    EXPECT_FALSE(IsShown("taskTipBar"));
    Press("leagueButton");
    Skip(5h);  // until the task's time limit has passed
    // The alliance's points are enough for the first chest, which glows. The player has not been
    // paid for a task yet, so a tap brings just a tip.
    Order("league-tasks total 490");
    Close();
    Press("leagueButton");
    EXPECT_TRUE(IsShown("chest1/glowImage"));
    Press("chest1/chestButton");
    EXPECT_EQ(Tip(), Words(33000085)) << "the player must first complete a task";
    const int coins = Coins();
    // Two quick presses may pay the reward once: 20 points and 10 coins.
    PressTwice("receiveButton");
    EXPECT_EQ(LeagueModel::ActivityTaskScore, 20);
    EXPECT_EQ(Coins(), coins + 10);
    Press("GetObjectUI/confirmButton");
    // The next personal stage needs 60 points, so text and slider both stand at a third.
    EXPECT_EQ(Text("scoreText"), "20/60");
    EXPECT_NEAR(Find("scoreSlider").Get<QelSlider>()->Value(), 20 / 60.0, 0.01);
    Press("scoreStageButton");
    EXPECT_THAT(Texts(), testing::Contains("20/<color=#edc44c>60</color>"));
    const auto& bar = *Find("LeagueActivityStageRewardShowUI/progressBar").Get<QelSlider>();
    EXPECT_NEAR(bar.Value(), 20 / 60.0, 0.01);
    Press("LeagueActivityStageRewardShowUI/closeButton");
    EXPECT_FALSE(CanPress("receiveButton"));
    Close();
    Press("leagueButton");
    Look("chests");
    Order("league-tasks total 0");  // as if midnight had reset the total before the player opens the chest
    Press("chest1/chestButton");
    EXPECT_EQ(Tip(), Words(kHasChanged));
    Order("league-tasks total 510");
    Close();
    Press("leagueButton");
    Press("totalIconButton");
    EXPECT_EQ(Text("totalText"), "510") << "the tip's sentence must not replace the number";
    EXPECT_EQ(Text("chest3/stageText"), "1000");
    const int highest = LeagueModel::ActivityTaskLeagueStageRewardTabledataMax()->achievePoint;
    EXPECT_NEAR(Find("totalSlider").Get<QelSlider>()->Value(), 510.0 / highest, 0.01);
    EXPECT_TRUE(IsShown("chest1/glowImage"));
    const int gold = PlayerModel::Data().CurrentGold();
    // Leaves room for 400 gold, less than the first chest's 500. The chest has to stay closed
    // rather than pay what does not fit.
    PlayerModel::Data().SetCurrentGold(PlayerModel::Data().GoldCeiling() - 400);
    Press("chest1/chestButton");
    EXPECT_EQ(Tip(), Words(22900005)) << "the coins would be lost";
    PlayerModel::Data().SetCurrentGold(gold);
    Press("chest1/chestButton");
    // The total is enough for two chests, with 500 and 1000 gold, and one tap pays both. The stage
    // moves on to 3, the next one to be reached.
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold + 500 + 1000) << "one tap opens all chests that are ready";
    EXPECT_THAT(InBalls(), testing::IsSupersetOf({10103, 10103, 10104, 10104}));
    EXPECT_EQ(LeagueModel::ActivityTaskLeagueRewardStage, 3);
    Press("GetObjectUI/confirmButton");
    EXPECT_FALSE(CanPress("chest1/chestButton"));
    Press("chest3/chestButton");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"510/<color=#edc44c>1000</color>", "x1500", "x2"}));
    Press("LeagueActivityStageRewardShowUI/closeButton");

    // Sets the client back to the first chest and leaves room for 1250 gold: enough for its 500,
    // but not for the 1000 of the second on top. With the replies held, the second tap has to
    // reckon with the 500 that are still on their way, so the stage stops at 2.
    LeagueModel::ActivityTaskLeagueRewardStage = 1;
    PlayerModel::Data().SetCurrentGold(PlayerModel::Data().GoldCeiling() - 1250);
    HoldReplies(CmdProto::AllianceCmdActTask);
    for (int tap = 1; tap <= 2; ++tap) LeagueModel::RequestReceiveLeagueStageReward();
    EXPECT_EQ(LeagueModel::ActivityTaskLeagueRewardStage, 2) << "the first chest's coins are still to come";
    ReleaseReplies();
    // Puts gold and stage back to what the server has booked, because the steps above changed them
    // on the client alone.
    PlayerModel::Data().SetCurrentGold(gold + 500 + 1000);
    LeagueModel::ActivityTaskLeagueRewardStage = 3;

    // Takes a task and gives it up, which starts a wait of an hour. During this time an offer can
    // be looked at but not accepted.
    Accept(kBossAttack);
    Press("curTaskButton");
    Press("giveUpButton");
    Press("LeagueActivityTaskCancelUI/confirmButton");
    Wait(0.3);
    EXPECT_FALSE(CanPress("curTaskButton")) << "the task has left its place";
    EXPECT_NE(Text("taskHint"), Words(92800026)) << "the player has to wait before the next task";
    Press(Row(0, "offerList"), "taskButton");
    EXPECT_FALSE(IsShown("acceptButton"));
    EXPECT_TRUE(IsShown("cooldownLabel"));
    Skip(1h);
    Press("acceptButton");
    ExpectSameAfterRestart();
    // The task was accepted with a limit of four hours, which are over now, so it has to be gone
    // without the player's doing.
    Skip(4h);
    EXPECT_FALSE(LeagueModel::CurTask());
    // The press is lost with the connection. The ranking that is loaded later for another reason
    // must not open its window in place of that press.
    CutAtNext(CmdProto::AllianceCmdActTask);
    Press("scoreRankButton");
    ASSERT_FALSE(Reconnect());
    SingleContributionRankingModel::ReqeustLeagueRankData();  // asks again for the ranking, as a login does
    CatchUp();
    EXPECT_FALSE(IsOpen("SingleContributionRankingUI"));
    Press("scoreRankButton");
    Look("contributions");
    const auto& ranking = SingleContributionRankingModel::singleContributionRankingList;
    const auto own = std::ranges::find(ranking, PlayerModel::Data().UserID(), &SingleContributionRankingData::id);
    const auto row = Texts(Row(static_cast<int>(own - ranking.begin()), "rankingList"));
    // The last four columns tell the whole story of this test: 20 points, one task finished, one
    // given up and one that ran out.
    EXPECT_THAT(std::vector(row.end() - 4, row.end()), testing::ElementsAre("20", "1", "1", "1"))
        << "points, finished, given up, too late";
    Press("SingleContributionRankingUI/closeButton");
    Press("leagueRankButton");
    Wait(0.5);
    const SceneObject& ownAlliance = Row(LeaguePointsRankingModel::mineIndex, "rankingList");
    EXPECT_EQ(Text(ownAlliance, "nameText"), LeagueModel::BaseData()->LeagueName);
    EXPECT_GE(std::stoi(Text(ownAlliance, "scoreText")), 510);
    EXPECT_FALSE(IsShown("pinnedRow")) << "the own alliance is in view";
    EXPECT_EQ(Text(Row(3, "rankingList"), "placeText"), "4");
    EXPECT_THAT(Text(Row(0, "rankingList"), "changeText"), testing::StartsWith("+")) << "new in the ranking";
    // A row is reused for different alliances. It is shown first with a fall and then with the
    // original data, so the arrow has to turn back; a row that only ever turns it down would stay
    // wrong.
    auto& top = *Row(0, "rankingList").Get<LeaguePointsRankingItem>();
    const LeaguePointsRankingData first = LeaguePointsRankingModel::leaguePointsRankingDataList.at(0);
    LeaguePointsRankingData loser = first;
    loser.rankingChange = -1;
    for (const auto& alliance : {loser, first}) top.Show(alliance);
    EXPECT_EQ(top.arrowImage->Object().LocalScale().y, 1) << "the arrow points up again";
    EXPECT_THAT(Texts(), testing::Contains(Words(TableDataMgr::GetAllLeagueLeaderboardRewardDatas()[0]->rangeText)));
    Press("LeaguePointsRankingUI/closeButton");

    // Accept a task that is already fulfilled. Its time limit still runs.
    Close();
    AskToOwn(kThreeClusters);
    // The player receives three clusters before accepting, so the task about owning them is
    // fulfilled from the start.
    ASSERT_TRUE(Tap(Receive({kCluster, kCluster, kCluster})));
    WaitForRest();
    Press("leagueButton");
    Accept(kThreeClusters);
    EXPECT_TRUE(LeagueModel::CurTask()->isCompleted);
    EXPECT_TRUE(TimerMgr::IsTimerOpen(LeagueModel::ActivityCurTaskTimer));
    // Passes into the next day and then gives the server a minute to settle the round. The points
    // begin again at 0, and the reward for the ranking comes by mail.
    Skip(24h);
    Skip(1min);  // until the round has been settled
    EXPECT_EQ(Text("scoreText"), "0/20") << "each day begins a new round";
    EXPECT_TRUE(HasMail("联盟任务排行奖励"));
    // Another player signs in within the same process. The models are static, so the task and the
    // open round of the first player must have been cleared.
    SignOut();
    SignInAsNewPlayer();
    EXPECT_FALSE(LeagueModel::CurTask());
    EXPECT_FALSE(LeagueModel::ActivityTaskIsOpen);
}

}  // namespace
