/*
 * Plays the raid windows in a running game: the tests press named objects, then compare texts,
 * static models, sent requests and saved data. Where a state would take many steps to reach, a
 * test writes it straight into the client's models or, through a visit, into the server's data.
 * The longer tests are one continuous story, in which later checks depend on the line-ups, counts
 * and open windows that earlier steps left. Time, connection and replies are controlled by the
 * test, so the order of holding, pressing and releasing decides what is tested.
 */
#include <gmock/gmock.h>

#include "config/agreed_values.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/life.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/battle/hurt_information_model.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/league_boss_ready_model.h"
#include "features/plunder/arena/segment_change_ui.h"
#include "features/plunder/arena/segment_change_ui_model.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/raid_start.h"
#include "features/social/mail_data.h"
#include "features/social/mail_model.h"
#include "game/game.h"
#include "game/shown_look.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/plunder/plunder.pb.h"
#include "server/game_server.h"
#include "storage/cache_writers.h"
#include "storage/local_cache.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

using namespace std::chrono_literals;
using testing::Contains;
using testing::ElementsAre;
using History = PlunderBattleCombatRecordModel;

namespace {

// An empty slot becomes 0 instead of being skipped, so the result keeps the positions and a gap
// can be checked. It takes any range of pointers to creatures, such as the fixed slots of a
// line-up or the list in the editor.
std::vector<int> IdsOf(const auto& creatures) {
    std::vector<int> ids;
    for (const PlunderLineUpData* creature : creatures) ids.push_back(creature ? creature->objectData->id : 0);
    return ids;
}

class PlunderWindow : public VeteranGame {
protected:
    static void Open() {
        Press("plunderUIButton");
        WaitForWindow("PlunderUI");
    }
    // Rows count from zero, and the list is only there while one of the two line-up editors is
    // open.
    static void Choose(int row) { Press(Row(row, "creatureList"), "itemButton"); }
};

TEST_F(PlunderWindow, TheDamageListShowsEachSideInItsOwnSkins) {
    constexpr int kFeather = 50302;
    // The key is the creature's id without its last two digits: 50302 / 100 gives 503. Only the
    // enemy's skin is set here.
    PlunderInProgressModel::enemyMonsterSkinDic = {{kFeather / 100, 5031}};
    // Both sides get the same creature with the same damage, so a different name or picture can
    // come only from the skin.
    HurtInformationModel::selfList = HurtInformationModel::enemyList = {{kFeather, 10}};
    UIMgr::ShowUI("HurtInformationUI");
    Wait(1);
    Picture("damage_list");
    for (const auto& [row, name] :
         {std::pair("enemyHurtInformationItem", "霜焰羽"), {"selfHurtInformationItem", "焰羽"}}) {
        Press(Find(row), "iconClick");
        WaitForWindow("MapObjectMsgUI");
        EXPECT_EQ(Text("monsterTitle"), name);
        // Without this, the wait in the second round could be satisfied by the window of the first
        // creature.
        UIMgr::HideUI("MapObjectMsgUI");
    }
    EXPECT_THAT(Texts(Find("selfHurtInformationItem")), Contains("攻击")) << "its role";
    const auto avatar = [](const char* row) { return Find(row).GetBelow<CreaturePortrait>()->iconImage->GetPicture(); };
    EXPECT_NE(avatar("enemyHurtInformationItem"), avatar("selfHurtInformationItem"));
}

TEST_F(PlunderWindow, LineUpsAreEditedSentAndKeptForTheirPlayerOnly) {
    EXPECT_TRUE(IsShown("MainUI/plunderRedDot"));
    Open();
    EXPECT_TRUE(IsShown("battleRedDot") && IsShown("defensiveRedDot"));
    Press("battleUIButton");
    EXPECT_EQ(Text("PlunderUI/title"), L10NMgr::GetText(29300004)) << "attackers";
    // This is a copy of the order before anything is chosen. The list moves members to the top
    // later, so the checks below name creatures by their place in this copy.
    const std::vector<int> listed = IdsOf(PlunderUIModel::OperateMonsterList);
    EXPECT_EQ(listed.front(), 50103) << "the strongest creature comes first";
    EXPECT_FALSE(IsShown("sortButtonHasText")) << "no filter is set";
    Press("sortButton");
    // Filter by role, then by bond. The first row of each list stands for all creatures.
    for (const auto& [filter, row] : {std::pair("Type", 1), {"Type", 0}, {"Yoke", 2}, {"Yoke", 0}}) {
        SCOPED_TRACE(Format("row {0} of {1}", row, filter));
        const std::string choices = Format("battleSort{0}UI/", filter);
        Press(Format("sort{0}Button", filter));
        Press(Row(row, choices + "apContent"));
        Press(choices + "backButton");
        EXPECT_EQ(IsShown("sortButtonHasText"), row != 0);
        // Each filter is set and then cleared before the next one is tried. The list must
        // therefore be shorter for rows 1 and 2, and as long as at the start for row 0.
        EXPECT_EQ(PlunderUIModel::OperateMonsterList.size() < listed.size(), row != 0);
    }
    Press("sortRuleButton");
    Press("closeLineUp");
    Press("battleUIButton");
    for (const int row : {0, 0, 1, 2}) Choose(row);  // the list of sort rules no longer covers the creatures
    EXPECT_THAT(IdsOf(PlunderUIModel::battleLineUpList), ElementsAre(listed[0], listed[1], listed[2], 0, 0));
    Picture("line_up");
    EXPECT_EQ(FindAll("creatureList/maskImage").size(), 3u) << "members are ticked";
    for (SceneObject* place : {&Row(0, "creatureList"), &Find("slot1")})
        EXPECT_THAT(Texts(*place), ElementsAre("3", "大苔团")) << "level and name";
    EXPECT_EQ(Text("powerMountText"), "360");
    EXPECT_THAT(Texts(Find("activatedYokeScroll")), Contains("2/2"));
    Press(Row(0, "activatedYokeScroll"), "yokeButton");
    WaitForWindow("YokeDetailUI");
    EXPECT_EQ(Text("YokeDetailUI/title"), "花园伙伴");
    Press("confirmButton");
    Press(Find("slot2"), "itemButton");
    // Removing the second member leaves a gap, and the third one stays in its slot. The power
    // falls by the 100 of the removed creature, from 360 to 260, and the bond drops from 2/2 to
    // 1/2, which moves it to the inactive ones.
    EXPECT_THAT(IdsOf(PlunderUIModel::battleLineUpList), ElementsAre(listed[0], 0, listed[2], 0, 0));
    EXPECT_EQ(IdsOf(PlunderUIModel::OperateMonsterList)[1], listed[2]) << "members come first";
    EXPECT_EQ(Text("powerMountText"), "260");
    EXPECT_THAT(Texts(Find("inactivatedYokeScroll")), Contains("1/2"));
    Press("closeLineUp");

    Press("defensiveUIButton");
    EXPECT_FALSE(IsShown("creatureList/maskImage")) << "the attackers may defend, too";
    for (int row = 0; row < 5; ++row) Choose(row);
    // The five presses before filled all slots, so this sixth creature has to be refused with a
    // tip.
    Choose(5);
    EXPECT_EQ(Tip(), L10NMgr::GetText(29900012)) << "the line-up is full";
    Press("conserveButton");
    EXPECT_FALSE(IsShown("defensiveRedDot"));
    CatchUp();
    const auto sent = Sent<GameProto::Plunder_army_data>(CmdProto::UpdateArmyInfo).back();
    // Saving in the editor of the defenders sends the attackers as well. An empty slot is sent as
    // an entry with the number 0, so there are five entries although only two attackers are set.
    ASSERT_EQ(sent.attack_army_size(), 5);
    EXPECT_EQ(sent.attack_army(1).identity().only_id(), 0u);
    EXPECT_EQ(sent.defend_power(), 560u);

    UIMgr::BackwardToUI("MainUI");
    Press("MainUI/avatarButton");
    WaitForWindow("UserInforUI");
    EXPECT_EQ(Text("totalPower"), "260") << "the profile shows the attackers first";
    // The second slot of the attackers is still empty, while the five defenders fill it. That is
    // why the creature can be pressed only after the switch to the defenders.
    EXPECT_FALSE(IsShown("creature2/haveMonster"));
    Press("defensiveButton");
    EXPECT_EQ(Text("totalPower"), "560");
    EXPECT_TRUE(IsShown("UserInforUI/bond1"));
    Press("creature2/haveMonster");
    EXPECT_EQ(Top(), "MonsterAndSkinHandBookUI");
    UIMgr::BackwardToUI("MainUI");
    Open();

    Press("trophyDesButton");
    Wait(0.5);
    Picture("tiers");
    EXPECT_EQ(Text("currentTrophiesText"), TextOf(PlayerModel::Data().TrophyCount()));
    EXPECT_THAT(Texts(), testing::IsSupersetOf({L10NMgr::GetText(30400005), L10NMgr::GetText(30400010)}))
        << "the tiers";
    EXPECT_EQ(FindAll("trophiesGroup").size(), 6u) << "each tier except the player's own shows where it begins";
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"600", "7350", "II", "100", "V", "460"}));
    Press("closeButton");

    Press("battleUIButton");
    EXPECT_THAT(Texts(Find("inactivatedYokeScroll")), Contains("1/2"));
    Press("sortButton");
    Press("sortRuleButton");
    const std::vector<int> byPower = IdsOf(PlunderUIModel::OperateMonsterList);
    Press(Row(4, "battleSortRuleUI/apContent"));
    EXPECT_NE(IdsOf(PlunderUIModel::OperateMonsterList), byPower);
    Press("battleSortRuleUI/backButton");
    EXPECT_EQ(Text("sortRuleButtonText"), L10NMgr::GetText(35001006));
    Press("sortButton");
    // The two attackers occupy rows 0 and 1, because members come first. Rows 2 to 4 are thus new
    // creatures, and they bring the line-up to five.
    for (const int row : {2, 3, 4}) Choose(row);
    UIMgr::BackwardToUI("MainUI");  // closes the window, as the end of a festival does
    EXPECT_FALSE(IsShown("MainUI/plunderRedDot")) << "both line-ups are full";
    // The save button was not pressed after the last three attackers were added, so closing the
    // window has to be enough to keep them.
    ExpectSameAfterRestart();
    SignOut();
    SignInAsNewPlayer();
    // The line-ups are static and outlive a sign-out. The next player must not find the former
    // player's creatures in them.
    EXPECT_EQ(PlunderUIModel::GetCurrentBattleLineUpMount(), 0);
}

TEST_F(PlunderWindow, ALineUpIsKeptIfTheGameIsClosedInItsEditor) {
    // The test runs again after the kill. This branch is the second run, which only checks what
    // the first one, below, left on the device.
    if (IsAfterKill()) {
        EXPECT_EQ(PlunderUIModel::GetCurrentBattleLineUpMount(), 2);
        return;
    }
    Open();
    Press("battleUIButton");
    for (const int row : {0, 1}) Choose(row);
    // The creatures were chosen but not saved by a button, so the notice that the game quits is
    // the last chance to store them before the process ends.
    Life::AppQuits();
    Kill();
}

TEST_F(PlunderWindow, ALineUpClosesGapsAndFiltersKeepItsMembers) {
    // Turns the id of a kind into the number of the player's own creature of that kind. The result
    // of the search is used unchecked, so the veteran must own such a creature.
    const auto onlyIdOf = [](int id) {
        const auto& all = MonsterMgr::AllMonsterLineUpList();
        return (*std::ranges::find(all, id, [](const auto* each) { return each->objectData->id; }))->monsterOnlyId;
    };
    // The number 9999 belongs to no creature and 0 is an empty slot. InitData drops both, so 50402
    // moves up from the third slot to the second, and zeros fill the rest.
    PlunderUIModel::battleServerData = {onlyIdOf(50302), 9999, onlyIdOf(50402), 0};
    PlunderUIModel::defendServerData = {onlyIdOf(50402)};
    PlunderUIModel::InitData();
    EXPECT_THAT(IdsOf(PlunderUIModel::battleLineUpList), ElementsAre(50302, 50402, 0, 0, 0));

    // The state decides which line-up counts as the current one. Here it is that of the attackers,
    // with 50302 and 50402, and not the defence, which has 50402 alone.
    PlunderUIModel::uiState = PlunderUIEnum::PlunderBattleUI;
    constexpr int kHarvesters = 2;
    const std::pair<IntoBattleSort, std::vector<int>> cases[] = {
        {{IntoBattleSortEnum::Power, kHarvesters, -1}, {50402, 50302, 50103, 50102}},
        {{IntoBattleSortEnum::Power, kHarvesters, 2}, {50402, 50302}},
        {{IntoBattleSortEnum::Collect, kHarvesters, 1}, {50402, 50302, 50103, 50102}},
    };
    for (const auto& [sort, expected] : cases) {
        PlunderUIModel::sort = sort;
        // The two members lead in all three cases, and in sorted order: 50402 precedes 50302
        // although it has the later slot. In the second case the last number of the rule narrows
        // the four creatures down to just these members.
        EXPECT_EQ(IdsOf(PlunderUIModel::GetMonsterTypeData_Sort()), expected);
    }
}

TEST_F(PlunderWindow, ANewCreatureDoesNotReuseTheNumberOfALostOne) {
    // The start id is the next number to be given out, so no creature has it yet. A line-up that
    // names it stands for a creature that was lost. If a new creature got this number, it would
    // slip into that old slot.
    const int gone = MapMgr::monsterOnlyStartId, goneFromBossLineUp = gone + 1;
    GameProto::Plunder_army_data army;
    army.add_defense_army()->mutable_identity()->set_only_id(static_cast<std::uint32_t>(gone));
    PlunderUIModel::LoadDataFromServer(&army);
    // Loading the army has to move the next number past the one that it mentions, even though no
    // creature was found for it.
    EXPECT_EQ(MapMgr::monsterOnlyStartId, gone + 1);

    LeagueBossReadyModel::battleServerData = {0, goneFromBossLineUp};
    // The line-up goes through the device's cache, because loading from there is the step that has
    // to raise the next number. The 0 in it is an empty slot and must not count.
    CacheWriters::SaveLeagueData();
    LeagueBossReadyModel::LoadPlunderFromLocalCache();
    EXPECT_EQ(MapMgr::monsterOnlyStartId, goneFromBossLineUp + 1);
}

TEST_F(PlunderWindow, ARenumberedCreatureDoesNotReuseTheNumberOfALostOne) {
    const int gone = MapMgr::monsterOnlyStartId;
    LeagueBossReadyModel::battleServerData = {gone};
    Server().Visit([](Server::Call& call) {
        auto& kinds = *call.player.Home().mutable_game_data()->mutable_monster_list();
        // The first creature of the second kind gets the number of the first creature of the first
        // kind. Two creatures now share one number, so the client has to give one of them a new
        // number when it loads.
        const unsigned taken = kinds[0].list(0).identity().only_id();
        kinds[1].mutable_list(0)->mutable_identity()->set_only_id(taken);
    });
    Restart();
    // The next free number would be the one that the boss line-up still names, so the renumbered
    // creature has to get the one after it. The line-up stays empty, because its creature is
    // really gone.
    EXPECT_TRUE(MonsterMgr::GetMonsterLineUp(gone + 1));
    EXPECT_THAT(IdsOf(LeagueBossReadyModel::battleLineUpList), testing::Each(0));
}

TEST_F(PlunderWindow, EveryBondHasAButtonDuringAFight) {
    const std::size_t bonds = TableDataMgr::GetAllYokeBonusDatas().size();
    constexpr std::pair<const char*, std::size_t> kSides[] = {
        {"PlunderInProgressUI", 2}, {"PlunderBattleUI", 2}, {"LeagueBossUI", 1}};
    for (const auto& [window, sides] : kSides) {
        // The windows need a button for each bond on each side. A further bond in the table
        // therefore takes five more buttons: two in each of the first two windows and one in the
        // last.
        EXPECT_GE(UIMgr::CreateUI(window)->Object().GetAllBelow<YokeButtonItem>(true).size(), sides * bonds) << window;
    }
}

TEST_F(PlunderWindow, ADailyStageRewardIsGrantedOnce) {
    constexpr int kClaim = CmdProto::ActivityCmdReceivePlunderStageReward, kClaimFailed = 29300034,
                  kTodaysWins = 92700001;
    Order("wins 3");
    Open();
    // Twice, because the preview must open again after it was closed.
    for (int times = 0; times < 2; ++times) {
        // The third stage needs 6 wins and the player has 3, so pressing its chest opens a
        // preview. Pressing a chest that is reached sends a claim instead.
        Press(Find("stage3"), "stageButton");
        Wait(0.3);
        EXPECT_TRUE(IsShown("plunderDailyRewardShowItem"));
        Picture("daily_stages");
        Press("plunderDailyRewardShowItem");
        EXPECT_FALSE(IsShown("plunderDailyRewardShowItem")) << "the preview covers other buttons";
    }
    const auto glows = [](const char* stage) { return Find(Find(stage), "lightImage").Get<Image>()->GetColor().a > 0; };
    EXPECT_TRUE(glows("stage1") && !glows("stage3")) << "reached chests glow";
    const int gems = PlayerModel::Data().CurrentGem();

    // The connection breaks at the claim, so the client cannot know its outcome. It must neither
    // report a failure nor add the gems by itself.
    CutAtNext(kClaim);
    Press(Find("stage2"), "stageButton");
    EXPECT_FALSE(IsShown("plunderDailyRewardShowItem"));
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    EXPECT_NE(Tip(), L10NMgr::GetText(kClaimFailed)) << "the claim may have succeeded";
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems);
    const auto shownWins = [] { return Find("plunderDailyStageProgress").Get<QelSlider>()->Value(); };
    // The window opens while the reply is held back, and then the reply is lost. Wins can appear
    // after the reconnection only if the client repeats its question.
    HoldReplies(CmdProto::ActivityCmdGetPlunderStageData);
    Open();
    LoseReplies();
    EXPECT_FALSE(Reconnect());
    CatchUp();
    EXPECT_GT(shownWins(), 0) << "the client has asked again";

    // The count of claims starts anew here, because the claim that was cut off would otherwise be
    // included.
    ForgetSent();
    HoldReplies(kClaim);
    Press(Find("stage2"), "stageButton");
    // The claim for the second stage is still waiting for its reply, so this press must send
    // nothing. One claim goes out, and only its 10 gems arrive.
    Press(Find("stage1"), "stageButton");
    ReleaseReplies();
    Wait(1);
    EXPECT_EQ(CountSent(kClaim), 1);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems + 10);
    EXPECT_EQ(InBalls().size(), 2u);

    Press("GetObjectUI/confirmButton");
    HoldReplies(CmdProto::ActivityCmdGetPlunderStageData);
    Press(Find("stage1"), "stageButton");
    Press("GetObjectUI/confirmButton");
    // The new stage data is held back, so only the client's own note can stop a second claim for
    // this chest. The total stays at 2, one for each stage.
    Press(Find("stage1"), "stageButton");
    EXPECT_EQ(CountSent(kClaim), 2) << "the chest counts as claimed before the new data arrives";
    ReleaseReplies();
    EXPECT_FALSE(CanPress("stage1/stageButton") || CanPress("stage2/stageButton"));
    const auto isGrey = [](const char* stage) { return IsGrey(Find(Find(stage), "itemImage")); };
    EXPECT_TRUE(isGrey("stage2") && !isGrey("stage3")) << "claimed chests are grey";
    EXPECT_EQ(Text("stage3"), "6") << "the wins that it needs";

    Order("wins 6");
    ASSERT_GT(shownWins(), 0);
    // One second after midnight the next day has begun. The check before it makes sure that the
    // bar was not already at zero.
    SkipTo(1s);
    EXPECT_EQ(shownWins(), 0) << "a new day begins without wins";
    CatchUp();
    // The chest of the third stage was reached but not opened, so its reward comes by mail, at the
    // front of the list.
    const MailData& unclaimed = *MailModel::MailDataList().front();
    EXPECT_EQ(unclaimed.title, L10NMgr::GetText(kTodaysWins));
    EXPECT_TRUE(unclaimed.HasUnclaimedReward()) << "the third stage";
    ExpectSameAfterRestart();
}

TEST_F(PlunderWindow, ANewDayBringsFreeRaidsWithoutANewLogin) {
    using Defence = PlunderInitialPromptUIModel;
    // The full number is noted before the raids are used up, because the new day has to bring back
    // exactly this many.
    const int all = Defence::PlunderFreeTimes();
    while (Defence::PlunderFreeTimes() > 0) Defence::DelPlunderFreeTimes();
    // Adds a lost attack on player 5001, so that the history has a row with a button for another
    // try.
    History::UpdateAttackList({}, 5001, 20, false, false, -1, {}, 20, {});
    const auto priceColor = [] { return ColourOf(Find("plunderButtonMountText")); };
    const int gold = PlayerModel::Data().CurrentGold();
    PlayerModel::Data().SetCurrentGold(0);
    Open();
    const Color tooDear = priceColor();
    Press("PlunderUI/closeButton");
    PlayerModel::Data().SetCurrentGold(gold);
    // The window is closed and opened again so that the price is drawn with the restored gold.
    // Only the gold differs between the two colours.
    Open();
    EXPECT_NE(priceColor(), tooDear);
    EXPECT_TRUE(IsShown("plunderButton/normol") && !IsShown("plunderButton/free"));
    Press("battlePlaybackUIButton");
    EXPECT_THAT(Text("attackAgainButton/priceText"), testing::EndsWith(" 50")) << "another try costs as much";
    Wait(0.5);
    Picture("history_prices");
    // The history stays open across midnight. The price has to vanish from it without a new login
    // and without opening it again.
    SkipTo(10s);
    CatchUp();
    EXPECT_EQ(Defence::PlunderFreeTimes(), all);
    EXPECT_FALSE(IsShown("attackAgainButton/priceText"));
    Press("PlunderUI/plunderUIButton");
    EXPECT_TRUE(IsShown("plunderButton/free") && !IsShown("plunderButton/normol")) << "no price";
}

TEST_F(PlunderWindow, TheTierWindowPlaysEachChangeAndCanBeClosedAtAnyMoment) {
    const std::tuple<int, int, const char*> changes[] = {
        {0, 100, "2/</color>35"}, {460, 600, "6/</color>35"}, {600, 599, "5/</color>35"}, {210, 100, "2/</color>35"}};
    for (const auto& [from, to, points] : changes) {
        PlayerModel::UpdateTrophyMount(to);
        // Closes the window at three moments of its animation and opens it again each time, so a
        // leftover from a broken-off run would disturb the next one. The run after this loop is
        // left to play to its end.
        for (const double seconds : {0.4, 1.2, 2.5}) {
            SegmentChangeUI::Open(from, SegmentChangeUI::Occasion::Raid);
            Wait(seconds);
            Press("commentButton");
        }
        SegmentChangeUI::Open(from, SegmentChangeUI::Occasion::Raid);
        Wait(3.9, 0.05);
        Picture(Format("tier_{0}_{1}", from, to));
        EXPECT_THAT(Text("sliderText"), testing::EndsWith(points));
        EXPECT_EQ(IsShown("upCaption"), to > from);
        EXPECT_EQ(IsShown("downCaption"), to < from);
        EXPECT_THAT(Texts(Find("badgeGroup")), Contains(Tier::OfTrophies(to).Numeral()));
        Wait(0.3);
        // Nobody has pressed the button this time. The window has to close by itself between 3.9
        // and 4.2 seconds.
        EXPECT_FALSE(IsOpen("SegmentChangeUI"));
    }
}

TEST_F(PlunderWindow, TheSettlementShowsTheGainAfterTheNewTierWasCelebrated) {
    constexpr int kBefore = 90, kGain = 31;
    PlunderInProgressModel::StarMount = 3;
    PlunderInProgressModel::getSelfTrophyMount = kGain;
    PlunderInProgressModel::winnings = 2;
    RaidStart::enterPlunderInProgressTropy = kBefore;
    // The rise from 90 to 121 crosses the tier that begins at 100, which is why the tier window
    // comes before the settlement and the bar then shows 21. Both counts have to be set before the
    // settlement opens.
    PlayerModel::UpdateTrophyMount(kBefore + kGain);
    UIMgr::ShowUI("PlunderSettlementUI");
    WaitForWindow("SegmentChangeUI");
    Press("commentButton");
    WaitForWindow("PlunderSettlementUI");
    Wait(1);
    Picture("settlement_new_tier");
    EXPECT_EQ(Text("sellTropyText"), "+" + TextOf(kGain));
    EXPECT_THAT(Text("streakResultText"), testing::HasSubstr("3连胜"));
    // The gain of 31 is split into 27 for this raid and 4 for the streak. Two wins came before
    // this one, so the text above speaks of three in a row.
    EXPECT_THAT(Text("streakTrophyMountText"), testing::ContainsRegex(">.\\+27<.*>\\+4<")) << "2 for each earlier win";
    EXPECT_THAT(Text("sliderText"), testing::HasSubstr("21/")) << "the bar shows the new tier";

    PlunderInProgressModel::winnings = AgreedValues::MostRewardedWins;
    UIMgr::HideUI("PlunderSettlementUI");
    UIMgr::ShowUI("PlunderSettlementUI");
    Wait(4);
    Picture("settlement_many_wins");
    EXPECT_THAT(Text("streakResultText"), testing::HasSubstr("10+连胜")) << "the server does not tell how many more";
}

TEST_F(PlunderWindow, TheSeasonsEndDoesNotChangeTheSettlementOfTheLastRaid) {
    // The season's end lowers 2001 trophies to 1651. If the settlement used this number, the gain of 2 would seem to
    // reach the tier that begins at 1650.
    constexpr int kBefore = 1999, kGain = 2;
    Open();
    Press("closeButton");
    Server().Visit([](Server::Call& call) {
        call.player.Essential().set_trophy(kBefore + kGain);
        call.Saved<ServerSave::Plunder>().set_has_fought(true);
    });
    // The server's count was changed behind the client's back, so the client's model is set to the
    // same 2001 here.
    PlayerModel::UpdateTrophyMount(kBefore + kGain);
    RaidStart::enterPlunderInProgressTropy = kBefore;
    // One second of the season is left. The settlement opens before the end, and the end passes
    // during the wait of 1.5 seconds.
    Skip(std::chrono::seconds(static_cast<int>(PlunderArenaUIModel::WeekTime()) - 1));
    UIMgr::ShowUI("PlunderSettlementUI");
    Wait(1.5);
    // Reconnecting brings the client the lowered count while the settlement is still open.
    CutConnection();
    EXPECT_FALSE(Reconnect());
    Wait(5);
    EXPECT_EQ(Top(), "PlunderSettlementUI") << "the player's tier has not changed";
    EXPECT_EQ(Text("sellTropyText"), "+" + TextOf(kGain));
    Press("returnPlunderButton");
    Press("plunderUIButton");
    // The fall to the lower tier is shown only now, when the player returns to the raid window.
    WaitForWindow("SegmentChangeUI");
    EXPECT_LT(PlayerModel::Data().TrophyCount(), kBefore);
}

TEST_F(PlunderWindow, TheHistoryKeepsTenAttacksAndOnlyACutOffRaidIsReadFromTheDevice) {
    GameProto::Player_data rival;
    // The quotes, the bracket and the semicolon have to survive the way to the device and back,
    // which the comparison of the whole record below checks.
    rival.set_name("O'Hara\"); --");
    History::Army defenders;
    defenders.Add()->mutable_identity()->set_monster_id(50303);
    History::PlunderHistoryDefenceList = {std::make_shared<GameProto::Plunder_history>()};
    GameProto::Plunder_history& defence = *History::PlunderHistoryDefenceList[0];
    defence.set_enemy_id(1);
    // Eleven attacks go in, newest first, and the list keeps ten, so the first is dropped and the
    // one with a change of 2 is last. The enemy id is the remainder by 5: the win, number 11, is
    // against player 1, as is number 6 at index 5. Number 7 at index 4 was against player 2 and
    // stays lost.
    for (int id = 1; id <= 11; ++id)
        History::UpdateAttackList(rival, id % 5, 100, id == 11, false, id, defenders, 12, {});
    // This is a reference, so the later check for an empty list sees what loading did to it.
    const auto& attacks = History::PlunderHistoryAttackList;
    ASSERT_EQ(attacks.size(), 10u);
    EXPECT_EQ(attacks.back()->trophy_change(), 2);
    EXPECT_TRUE(attacks[5]->win_flag()) << "the win settles the earlier loss against the same player";
    EXPECT_FALSE(attacks[4]->win_flag());
    EXPECT_TRUE(defence.win_flag()) << "it is also the revenge for a raid of this player";

    History::UpdateAbnormalExitAttackList(rival, 77, -5, false, true, -12, defenders, 12, {});
    // The pointer is copied, so this record can still be compared after the list was loaded anew.
    const auto cutOff = History::PlunderHistoryAbnormalDataAttackList.at(0);
    LocalCache::SavePlunderHistoryArmyData();
    // Without data from the server, the ordinary attacks vanish although they were there when the
    // cache was saved. Only the raid that was cut off comes back from the device.
    History::LoadDataFromServer(nullptr);
    EXPECT_TRUE(attacks.empty());
    ASSERT_EQ(History::PlunderHistoryAbnormalDataAttackList.size(), 1u);
    EXPECT_EQ(History::PlunderHistoryAbnormalDataAttackList[0]->DebugString(), cutOff->DebugString());

    // The list of attacks is empty at this point, so the raid that moves into it here is row 0 of
    // the history.
    History::AddAbnormalDataToAttackList(-12);
    Open();
    Press("battlePlaybackUIButton");
    Press(Row(0), "attackAgainButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(30000008)) << "no revenge on computer players";
}

}  // namespace
