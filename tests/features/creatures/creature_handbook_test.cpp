/*
 * Drives the creature handbook through its windows and checks listing, sorting, renaming, selling,
 * three- and five-merges and a festival that counts merges. The player starts with the six
 * creatures of CreatureGame; a test that needs more calls Give, which restarts the game, so
 * creatures and widgets are looked up after it. Creature ids are a type times 100 plus a level:
 * 50203 is type 502 at level 3. The checks compare the windows with the models behind them, and
 * after a completed merge or sale ExpectSameAfterRestart compares the state with that after a
 * restart.
 */
#include <algorithm>
#include <vector>

#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "creature_game.h"
#include "engine/ui/image.h"
#include "features/activities/qitianle_model.h"
#include "features/creatures/evolution/evolution_model.h"
#include "features/creatures/handbook/monster_five_merge_model.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/creatures/line_up/sort_choices.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "features/league/league_boss_ready_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

namespace {
using testing::ElementsAre;
using Model = MonsterIllustrationMsgModel;

class CreatureHandbook : public CreatureGame {
protected:
    // Keeps the order and the duplicates of the list model, so that a position in the result also
    // serves as a row number of "creatureList".
    static std::vector<int> Listed() {
        std::vector<int> ids;
        for (const MapObject* creature : Model::currentOperatingMonsterList()) ids.push_back(creature->Id());
        return ids;
    }
    // Day 1 must hold a task of the type Merge, because the search result is dereferenced at once.
    static int MergesOfSevenDays() {
        const auto& tasks = QitianleModel::GetTaskListByDay(1);
        return std::ranges::find(tasks, Qitianle_TaskType::Merge, &QitianleUI_TaskItemData::type)->curCount;
    }
};

TEST_F(CreatureHandbook, SortsFiltersRenamesAndMerges) {
    // With the one the player already has, this makes four of 50202: three for a merge and one to
    // be spared.
    Give({50202, 50202, 50202, 50810});
    UIMgr::ShowUI("MonsterAndSkinHandBookUI", All(50202).front()->MonsterOnlyId());
    Press("biologicalDetailOKButton");
    OpenHandbook();
    // The level decides first and the type second, so 55002 at level 2 stands before 50103 at
    // level 3.
    EXPECT_THAT(Listed(), ElementsAre(50102, 50202, 50202, 50202, 50202, 50302, 50402, 55002, 50103, 50810));
    Wait(0.5);
    Picture("creature_list");
    EXPECT_THAT(Texts(Row(0, "creatureList")), ElementsAre("优秀", "Lv.2", "苔团", "10", "100"));
    EXPECT_THAT(Texts(Row(1, "creatureList")), ElementsAre("优秀", "Lv.2", "花铃", "三合一"));
    EXPECT_THAT(Text("MonsterAndSkinHandBookUI/title"), testing::HasSubstr("(10)"));
    EXPECT_EQ(Text("totalValue"), "x61960");

    EXPECT_FALSE(IsShown("sortButtonHasGreenText")) << "no filter is active";
    Press("sortButton");
    // The button flips the direction on each press. Three presses end in descending order, on
    // which the later expectations rely.
    for (const bool isDescending : {true, false, true}) {
        Press("upAnDownSortButton");
        EXPECT_EQ(Listed().front(), isDescending ? 50810 : 50102);
        EXPECT_EQ(Text("upAnDownSortButtonText"), L10NMgr::GetText(isDescending ? 35002001 : 35002002));
    }
    EXPECT_EQ(Text("sortChoiceLevelButtonText"), "2,3,4,5,7...");
    Picture("creature_sort");
    Press("sortRaityButton");
    // Each press switches a rarity off, but the last one left cannot be switched off, so the fifth
    // press brings the tip. The list then loses 50810 alone.
    for (const char* rarity : {"ssButton", "sButton", "aButton", "bButton", "cButton"}) Press(rarity);
    EXPECT_EQ(Tip(), "只剩最后一个条件了");
    EXPECT_TRUE(IsShown("sortButtonHasGreenText"));
    Picture("creature_sort_rarity");
    EXPECT_THAT(Listed(), ElementsAre(50103, 55002, 50402, 50302, 50202, 50202, 50202, 50202, 50102));
    Press(Find("monsterSortRaityUI"), "backButton");
    // Returns whether the choice is ticked after the press, so false means that the press switched
    // it off.
    const auto choose = [](const SceneObject& choice) {
        Press(choice);
        return choice.GetBelow<SortButton>()->rightImage->Object().IsActive();  // the tick
    };
    Press("typeSortButton");
    EXPECT_FALSE(choose(Find("collectButton")));
    Press(Find("monsterSortMonsterTypeUI"), "backButton");
    // Both creatures of type 501 are gone, as they are collectors. The rarity filter still
    // applies, and each filter below narrows the list further.
    EXPECT_THAT(Listed(), ElementsAre(55002, 50402, 50302, 50202, 50202, 50202, 50202));
    Press("sortYokeButton");
    EXPECT_FALSE(choose(Row(1, "monsterSortYokeUI")));
    Press(Find("monsterSortYokeUI"), "backButton");
    EXPECT_THAT(Listed(), ElementsAre(50402, 50302));
    EXPECT_THAT(Texts(Row(0, "creatureList")), testing::Contains(ComUtil::GetNameForId(50402)));
    Press("sortChoiceLevelButton");
    // Row 0 stands for level 2. The two creatures left are both of level 2, so the list is empty
    // until the choice is ticked again.
    EXPECT_FALSE(choose(Row(0, "monsterSortLevelUI")));
    EXPECT_THAT(Listed(), testing::IsEmpty());
    EXPECT_TRUE(choose(Row(0, "monsterSortLevelUI")));
    EXPECT_THAT(Listed(), ElementsAre(50402, 50302));
    Press(Find("monsterSortLevelUI"), "backButton");
    // Undoes the type and bond filters directly in the model. The rarity filter stays, which is
    // why 50810 is still absent below.
    Model::sort().selectTypeList = Model::sort().selectYokeList = {0, 1, 2, 3, 4, 5};
    Press("monsterSortUI/sortButton");
    Press("raityButton");  // closes the list of rules
    EXPECT_EQ(Text("monsterSortUI/sortButtonText"), L10NMgr::GetText(35001002));
    // The rarity filter left one rarity, so the new rule finds ties and the type decides before
    // the level: 50103 now comes near the end, whereas it was first when sorted by level.
    EXPECT_THAT(Listed(), ElementsAre(55002, 50402, 50302, 50202, 50202, 50202, 50202, 50103, 50102));
    Press("mergeSortButton");
    Press("noMergeButton");
    EXPECT_THAT(Listed(), testing::IsEmpty());
    Press("canMergeButton");
    // A merge takes three alike. 50202 is there four times and each other id once.
    EXPECT_THAT(Listed(), ElementsAre(50202, 50202, 50202, 50202));

    Press(Row(0, "creatureList"), "itemButton");
    EXPECT_FALSE(IsShown("monsterSortUI"));
    Press("changeNameButton");
    Press("okButton");  // leaves the suggested name unchanged
    Wait(1);
    Press("changeNameButton");
    Press("clearButton");
    Press("okButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(23700003)) << "a name must not be empty";
    // Covers both attempts above: neither the unchanged name nor the empty one may reach the
    // server.
    EXPECT_EQ(CountSent(CmdProto::RenameMonster), 0);
    Type("nameInput", "Tinkle");
    Picture("creature_rename");
    Press("okButton");
    Wait(1);
    EXPECT_EQ(Text("monsterTitleText"), "Tinkle");
    Picture("creature_detail");
    // Opens the sale just to read the name in its question. It must be cancelled, because the
    // merge below needs the named creature to be still there.
    Press("sellButton");
    EXPECT_THAT(Text("SellGoodWindowUI/desText"), testing::HasSubstr("Tinkle"));
    Press("cancelButton");
    Press("biologicalDetailOKButton");

    const int merges = MergesOfSevenDays();
    // Row 1 is an unnamed 50202, since row 0 was renamed. Of the four, three merge into one 50203
    // and the named one remains.
    Press(Row(1, "creatureList"), "mergeButton");
    EXPECT_EQ(Top(), "MainUI") << "the player sees the merge";
    Wait(3);
    EXPECT_THAT(All(50202), ElementsAre(testing::Property(&MapObject::MonsterName, "Tinkle")))
        << "the merge must spare the creature with a name";
    EXPECT_THAT(All(50203), ElementsAre(testing::Property(&MapObject::MonsterName, "")));
    EXPECT_EQ(MergesOfSevenDays(), merges + 1);
    Picture("creatures_at_home");
    ExpectSameAfterRestart();
}

TEST_F(CreatureHandbook, ASoldCreatureLaysDownWhatItCarries) {
    constexpr int kFlower = 20102, kCarrier = 50103;
    const auto countFlowers = [&] { return MapMgr::entityMapObjectDic()[kFlower].size(); };
    // Counted before the creature picks up its flower, so that the flower laid down by the sale
    // shows as exactly one more.
    const std::size_t flowers = countFlowers();
    All(kCarrier).front()->CollectMountingObject(TableDataMgr::GetSingleMapObjectData(kFlower));
    // The carrier leads the team, and the loop skips it to keep its id from occurring twice.
    // Selling it therefore leaves a gap in each line-up.
    std::vector<int> team{All(kCarrier).front()->MonsterOnlyId()};
    for (const PlunderLineUpData* each : MonsterMgr::AllMonsterLineUpList()) {
        if (each->monsterOnlyId != team.front()) team.push_back(each->monsterOnlyId);
    }
    // The models take their line-ups from these server lists, so the lists are filled before
    // InitData and RefreshLineUpList.
    PlunderUIModel::battleServerData = PlunderUIModel::defendServerData = team;
    PlunderUIModel::InitData();
    PlunderUIModel::RefreshLineUpList();
    LeagueBossReadyModel::battleServerData = team;
    LeagueBossReadyModel::InitData();
    LeagueBossReadyModel::RefreshLineUpList();
    Wait(0.1);
    // Shows that the dot is off while the line-ups are full. Without this, the check after the
    // sale would prove nothing.
    EXPECT_FALSE(IsShown("plunderRedDot"));
    MapObject& stationed = *All(55002).front();
    stationed.SetPlacement(MapObject::PLACEMENT_ANNIVERSARY);
    OpenHandbook();
    // Looks the position up anew on each call, because the list may have changed since the last
    // one. The id must be listed, or the row number would lie past the end.
    const auto card = [](int id) -> SceneObject& {
        const std::vector<int> listed = Listed();
        return Row(static_cast<int>(std::ranges::find(listed, id) - listed.begin()), "creatureList");
    };
    EXPECT_TRUE(Find(card(stationed.Id()), "stationedTip").IsActive());
    Press(card(stationed.Id()), "itemButton");
    EXPECT_FALSE(IsShown("detail/sellButton")) << "a creature in the outpost must return first";
    Press("biologicalDetailOKButton");
    // Ends the stay in the outpost, so that the rest of the test depends on the carrier alone.
    stationed.SetPlacement(0);
    Press(card(kCarrier), "itemButton");
    // The first entry spells out std::pair to fix the element type as a pair of C strings. The
    // braced entries after it convert to that type.
    for (const auto& [label, value] : {std::pair("apValue", "16"),
                                       {"dragonPowerValue", "32"},
                                       {"fightingValue", "160"},
                                       {"attackValue", "16"},
                                       {"bloodValue", "240"},
                                       {"collectValue", "227"},
                                       {"buildValue", "161"},
                                       {"moveValue", "120"},
                                       {"qualityText", "优秀"},
                                       {"monsterLevelText", "3级"},
                                       {"monsterTypeText", "采集"},
                                       {"monsterMsgText", "背上开满了小花，采集得更快。"}}) {
        EXPECT_EQ(Text(label), value) << label;
    }
    Press("detail/bond1");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"花园伙伴", "繁盛苔团", "繁盛花铃"}));
    Press("confirmButton");
    Press("sellButton");
    Press("SellGoodWindowUI/okButton");
    Wait(1);
    EXPECT_TRUE(IsShown("plunderRedDot")) << "the line-ups have a gap";
    EXPECT_EQ(LeagueBossReadyModel::GetCurrentBattleLineUpMount(), 4) << "the one against the alliance's boss, too";
    EXPECT_THAT(All(kCarrier), testing::IsEmpty());
    EXPECT_EQ(Top(), "MainUI");
    EXPECT_EQ(countFlowers(), flowers + 1);
    ExpectSameAfterRestart();
}

// The refusal comes on the first press, before the window that asks for confirmation. Once the
// creature is in the status of leaving its house, it counts as awake and the same button opens
// that window.
TEST_F(CreatureHandbook, SaysAtOnceThatASleepingCreatureCannotBeSold) {
    constexpr int kIsAsleep = 22900034;
    MapObject& sleeper = *All(50103).front();
    sleeper.PutInside(*MapMgr::sleepBuildingList().at(0));
    UIMgr::ShowUI("MonsterAndSkinHandBookUI", sleeper.MonsterOnlyId());
    Press("sellButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(kIsAsleep));
    EXPECT_FALSE(IsOpen("SellGoodWindowUI"));
    sleeper.SwitchStatus(StatusName::QuitHomeAnimation);
    Press("sellButton");
    EXPECT_TRUE(IsOpen("SellGoodWindowUI"));
}

TEST_F(CreatureHandbook, KeepsItsScrollPositionAfterARename) {
    std::vector<unsigned> more;
    for (const unsigned type : {501, 502, 503, 504, 505}) {
        // Five types at four levels give 20 different ids, 50104 to 50508, and none that the
        // player already has. No id occurs three times, so nothing can merge.
        for (const unsigned level : {4, 5, 7, 8}) more.push_back(type * 100 + level);
    }
    Give(more);
    OpenHandbook();
    const Vec2 start = Find("creatureList").Get<QelWrapContent>()->ContentOffset();
    // Called for its side effect: fetching the last row scrolls the list to it. Reopening the
    // window must then start from the top again.
    Row(static_cast<int>(Listed().size()) - 1, "creatureList");
    Press("closeButton");
    OpenHandbook();
    EXPECT_EQ(Find("creatureList").Get<QelWrapContent>()->ContentOffset(), start) << "no creatures can merge";

    // Together with the player's own 50102 this makes three, so one merge is now possible.
    Give({50102, 50102});
    OpenHandbook();
    // With 28 creatures this is row 18, far enough down for the list to have scrolled. The
    // references are taken after Give, as the restart replaced the window.
    const SceneObject& card = Row(static_cast<int>(Listed().size()) * 2 / 3, "creatureList");
    const auto& list = *Find("creatureList").Get<QelWrapContent>();
    const Vec2 place = list.ContentOffset();
    // If the list had not moved, keeping its place after the rename would be no evidence.
    ASSERT_GT(Length(place), 100);

    Press(card, "itemButton");
    Press("changeNameButton");
    Type("nameInput", "Tinkle");
    Press("okButton");
    Wait(1);
    EXPECT_EQ(list.ContentOffset(), place);
    EXPECT_THAT(Texts(card), testing::Contains("Tinkle"));
    Press("biologicalDetailOKButton");
    Press("sortButton");
    Press("upAnDownSortButton");
    EXPECT_NE(list.ContentOffset(), place) << "creatures that can merge are brought into view";
}

// With the player's own there are 15 of 50102 and six of 50302. Groups of five are formed from
// creatures without a name. They must be formed anew when a name changes and checked again when
// the merge starts.
TEST_F(CreatureHandbook, AFiveMergeSkipsAGroupThatHasLostAMember) {
    std::vector<unsigned> more(14, 50102);
    more.insert(more.end(), 5, 50302);
    Give(more);
    MapObject& named = *All(50302).front();
    named.SetMonsterName("Tinkle");
    // 15 / 5 gives three groups, and the five unnamed 50302 give one more.
    EXPECT_EQ(Text("monsterCanMergeCountText"), "4") << "groups of five on the main screen";
    OpenHandbook();
    EXPECT_THAT(MonsterFiveMergeModel::fiveMergDataList().at(1).willMergeMonsterList,
                testing::AllOf(testing::SizeIs(5), testing::Each(testing::Ne(&named))));
    MapObject& other = *All(50302).back();
    other.SwitchStatus(StatusName::QuitHomeAnimation);
    EXPECT_THAT(Model::GetOneMonsterMergeList(other),
                testing::AllOf(testing::SizeIs(5), testing::Each(testing::Ne(&named))))
        << "also while one of them is leaving its house";
    // Swaps the name to a member of the group that was already computed. Opening the five-merge
    // window has to build the group again, now with the first creature and without this one.
    named.SetMonsterName("");
    other.SetMonsterName("Tinkle");
    Press("fiveMergeButton");
    EXPECT_THAT(MonsterFiveMergeModel::fiveMergDataList().at(1).willMergeMonsterList,
                testing::Each(testing::Ne(&other)));
    other.SetMonsterName("");
    Wait(0.5);
    Picture("five_merge");
    // Five creatures become two of the next level, so 15 become 3 * 2 = 6.
    EXPECT_THAT(Texts(Row(0, "offerList")), testing::IsSupersetOf({"x15", "x6"}));
    // The rows start selected. The odd number of presses leaves the second group switched off, so
    // the 50302 must survive the merge.
    for (const bool isAll : {false, true, false}) {
        Press(Row(1, "offerList"), "toggle");
        EXPECT_EQ(IsShown("mergeAllButton"), isAll);
    }

    // Merge three creatures of the first group on the board before the player confirms the merges in the window.
    const std::vector<MapObject*> all = All(50102), three(all.begin(), all.begin() + 3);
    Model::StartMergeMonster(three);
    Press(Find("fiveMergeMonsterUI"), "mergeButton");
    Wait(4);
    EXPECT_FALSE(IsOpen("MergeMonsterMergingBarUI"));
    // Three of the 15 went to the merge on the board and ten to the two intact groups. The two
    // left are the rest of the first group, which is skipped.
    EXPECT_EQ(All(50102).size(), 2u);
    // One the player had, one from the merge on the board and 2 * 2 from the two groups.
    EXPECT_EQ(All(50103).size(), 1u + 1 + 4);
    EXPECT_EQ(All(50302).size(), 6u);
    UIMgr::BackwardToUI("MainUI");
    // The six 50103 and the six 50302 give one group each; two 50102 give none.
    EXPECT_EQ(Text("monsterCanMergeCountText"), "2");
    ExpectSameAfterRestart();
}

TEST_F(CreatureHandbook, MergesSpareTheMembersOfTeamsWhileOthersAreLeft) {
    // Eight of them in all: three join teams below, which leaves exactly five free ones for a
    // five-merge.
    Give(std::vector<unsigned>(7, 50102));
    const std::vector<MapObject*> all = All(50102);
    const auto idOf = [&](std::size_t place) { return all[place]->MonsterOnlyId(); };
    PlunderUIModel::battleServerData = {idOf(0)};
    PlunderUIModel::defendServerData = {idOf(1)};
    PlunderUIModel::InitData();
    LeagueBossReadyModel::battleServerData = {idOf(2)};
    LeagueBossReadyModel::InitData();
    const auto sparesTeams =
        testing::AllOf(testing::SizeIs(5),
                       testing::Each(testing::AllOf(testing::Ne(all[0]), testing::Ne(all[1]), testing::Ne(all[2]))));
    OpenHandbook();
    EXPECT_THAT(Model::GetOneMonsterMergeList(*all[3]), sparesTeams);
    EXPECT_THAT(Model::GetOneMonsterMergeList(*all[0]), testing::Contains(all[0])) << "the player has chosen it";
    EXPECT_THAT(MonsterFiveMergeModel::fiveMergDataList().at(0).willMergeMonsterList, sparesTeams);
    // The free creatures come first and the team members last, so whoever takes from the front
    // uses up the free ones first.
    EXPECT_THAT(EvolutionModel::CreaturesAtHand(50102),
                ElementsAre(all[3], all[4], all[5], all[6], all[7], all[0], all[1], all[2]));
    // Now just four are both free and unnamed. The fifth place has to go to a team member, not to
    // the creature with a name.
    all[7]->SetMonsterName("Tinkle");
    EXPECT_THAT(Model::GetOneMonsterMergeList(*all[3]),
                testing::AllOf(testing::SizeIs(5), testing::Not(testing::Contains(all[7]))))
        << "creatures with a name are spared longest";
}

TEST_F(CreatureHandbook, TheMergeFestivalCountsAndPaysEachStageOnce) {
    // With the player's own 50102 there are three, enough for the single merge of this test.
    Give({50102, 50102});
    Order("festival 3");
    MonthlyActivityModel::RequestMajorDestivalsBaseData();
    Wait(1);
    Model::StartMergeMonster(All(50102));
    Wait(3);
    UIMgr::ShowUI("MergeMonsterActivityUI");
    Press(Find("task1"), "recievebutton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(31800007)) << "not done yet";
    EXPECT_TRUE(IsShown("task2/easterStreamerImage"));
    EXPECT_THAT(Texts(Find("task1")), testing::IsSupersetOf({"x1", "0/3"}));
    const auto badge = [] { return MonthlyActivityModel::Find(MonthlyActivityType::Task)->RedMount; };
    EXPECT_EQ(badge(), 1);
    EXPECT_THAT(Texts(Find("task2")), testing::IsSupersetOf({"x2", "1/1"}));
    // Keeps the first claim unanswered while the second press arrives. The button must block a
    // repeated request by itself.
    HoldReplies(CmdProto::FestivalGetMergeReward);
    Press(Find("task2"), "recievebutton");
    Press(Find("task2"), "recievebutton");
    ReleaseReplies();
    Wait(2);
    EXPECT_EQ(CountSent(CmdProto::FestivalGetMergeReward), 1);
    // The count of merges is kept and the target rises from 1 to 4, so the next stage is not yet
    // complete.
    EXPECT_THAT(Texts(Find("task2")), testing::IsSupersetOf({"x3", "1/4"})) << "the next stage";
    EXPECT_FALSE(IsShown("task2/easterStreamerImage")) << "the button no longer shines";
    EXPECT_EQ(badge(), 0);
    EXPECT_EQ(std::ranges::count(InBalls(), 50801), 2);
    ExpectSameAfterRestart();
    // Loads the server's record once more, to show that the one claimed stage and the one merge
    // are kept there. Index 1 is the task shown as "task2".
    Restart();
    Wait(1);
    EXPECT_EQ(MonsterMergeActivityModel::monsterMergeDataList().at(1).receiveIndex, 1);
    EXPECT_EQ(MonsterMergeActivityModel::monsterMergeDataList().at(1).completeCount, 1);
}
}  // namespace
