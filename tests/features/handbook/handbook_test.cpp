/*
 * Checks the handbook at two levels. The rules tests load a made-up login into the model and
 * compare its counts, bonuses and places with the config tables. The others play the game against
 * a server: an object is met, its entry is viewed, the bonus and the reward follow, and restarts
 * must leave the same state. An entry passes from `Locked` through `UnlockButNoClick` to
 * `Unlocked`, and many checks are about what the windows show at each step.
 */
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/ui/alpha_group.h"
#include "features/handbook/base_camp_chain_score_dialog.h"
#include "features/handbook/base_camp_hand_book_ui_ctrl.h"
#include "features/handbook/cards/handbook_id_item.h"
#include "features/handbook/hand_book_reward_model.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/handbook_nodes.h"
#include "features/player/backpack_model.h"
#include "game/game.h"
#include "game/shown_look.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

using enum HandbookStatus;

namespace {
constexpr int kMosslet = 50102, kGrownMosslet = 50103, kMossletEgg = 50101, kDawnHeart = 10108;

// Stands in for the server's login data: each pair is the id of an entry and whether it has been
// viewed. The tests also pass repeated and unknown ids.
void LoadWith(std::vector<std::pair<unsigned, bool>> viewed) {
    GameProto::Login_data login;
    auto& signs = *login.mutable_game_data()->mutable_sign_data();
    for (const auto& [id, isViewed] : viewed) {
        GameProto::Sign_data& sign = *signs.Add();
        sign.set_id(id);
        sign.set_is_view(isViewed);
    }
    HandbookModel::LoadGameDataFromServer(signs, login);
}

// The id must be in the object table, since the row is dereferenced without a check.
void Meet(int objectId) {
    HandbookModel::UnlockOneHandBook(*TableDataMgr::GetSingleMapObjectData(objectId));
}

std::string NameOf(int objectId) {
    return L10NMgr::GetText(TableDataMgr::GetSingleMapObjectData(objectId)->name);
}

TEST(HandbookRules, EveryChainOfTheHomeMapHasItsPage) {
    // object types of two other maps, which are not in the handbook
    constexpr int kSpiritStones = 109, kFestivalPetals = 800;
    const WindowScene scene;
    LoadWith({});
    int points = 0;
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
        SCOPED_TRACE(Format("object {0}: run scripts/make-handbook", row->id));
        const HandbookPlace place = HandbookModel::Find(row->id);
        // An object without a place adds nothing, so the sum must match the total that the model
        // reports.
        points += place ? row->chainScore : 0;
        EXPECT_TRUE(!place || (row->chainScore > 0 && row->chainEffect > 0));
        const auto merge = TableDataMgr::GetSingleMergeEventData(row->id);
        // Objects that do not merge or have no illustration need no page.
        if (!merge || row->illustration == 0) continue;
        if (row->objectType == kSpiritStones || row->objectType == kFestivalPetals) continue;
        // The merge target needs a place too, so a chain cannot stop halfway in the handbook.
        EXPECT_TRUE(place && HandbookModel::Find(merge->targetID));
    }
    EXPECT_EQ(points, HandbookModel::TotalScore());
    for (const auto& tier : TableDataMgr::GetAllChainRewardDatas()) {
        // A tier of type 1 must be reachable with the points of the whole handbook. For other
        // types, the condition must be the id of an entry.
        EXPECT_TRUE(tier->type == 1 ? tier->needScore <= points : !!HandbookModel::Find(tier->condition)) << tier->id;
    }
}

TEST(HandbookRules, ALoginCountsEachKnownEntryOnce) {
    const WindowScene scene;
    // The repeated creature gives its bonus once. 7 and 70001 are not counted, so 20202 and 50103
    // are the two new entries, and just the latter belongs to the creatures.
    LoadWith({{kMosslet, true}, {kMosslet, true}, {20202, false}, {kGrownMosslet, false}, {7, true}, {70001, false}});
    EXPECT_EQ(HandbookModel::SeverBonus(), TableDataMgr::GetSingleMonsterAttributesData(kMosslet)->chainBonus);
    EXPECT_EQ(HandbookModel::CanClickCount(), 2);
    EXPECT_EQ(HandbookModel::Find(kMosslet).type->Status(), Unlocked);
    EXPECT_EQ(HandbookModel::GetTagRedCount(HandBookTypeEnum::Monster), 1);
    EXPECT_EQ(HandbookModel::GetNewFirstUnlockHandbook(), 20202);
    const auto& resources = HandbookModel::GroupDataDic().at(1)->ObjectTypeDataList();
    // The position is an index into the chains of the group and must lead to the chain with the
    // new entry.
    EXPECT_EQ(resources.at(static_cast<std::size_t>(HandbookModel::GetTagertPostion(HandBookTypeEnum::Resource))),
              HandbookModel::Find(20202).type);
}

TEST(HandbookRules, EachRoleCountersTheNext) {
    const WindowScene scene;
    // The index is a role, the value the role that beats it: role 1 loses to 3, 3 to 2, 2 to 4, 4
    // to 5, and 5 to 1.
    constexpr int kCounteredBy[] = {3, 3, 4, 2, 5, 1};
    for (int role = 0; role <= 5; ++role) {
        EXPECT_EQ(Restraint::GetRestraintType(static_cast<MonsterType>(role)), kCounteredBy[role]);
    }
    for (const auto& attacker : TableDataMgr::GetAllMonsterAttributesDatas()) {
        EXPECT_EQ(Restraint::GetRestraintRelationship(attacker->id, kMossletEgg), RestraintRelationship::None);
        for (const auto& target : TableDataMgr::GetAllMonsterAttributesDatas()) {
            // Role 0 has a value in the array as well, but targets with that role are skipped
            // here.
            if (target->type == 0 || kCounteredBy[target->type] != attacker->type) continue;
            EXPECT_EQ(Restraint::GetRestraintRelationship(attacker->id, target->id), RestraintRelationship::Restraint);
            EXPECT_EQ(Restraint::GetRestraintRelationship(target->id, attacker->id),
                      RestraintRelationship::Berestraint);
        }
    }
}

TEST(HandbookRules, AReloadHidesTheBannerOfTheBonus) {
    const WindowScene scene;
    LoadWith({});
    auto& band = *UIMgr::ShowUI<BaseCampHandBookUICtrl>("BaseCampHandBookUI")->chainScoreDialog;
    band.PlayCombatPowerBoostAnimation(0, 0.01f);
    EXPECT_TRUE(band.combatAnimation->Object().IsActive());
    // Killing the tweens ends the animation before it has run its course, so the banner must be
    // hidden on this path as well.
    KillAllTweens();
    EXPECT_FALSE(band.combatAnimation->Object().IsActive());
}

class TheHandbook : public Game {};

TEST_F(TheHandbook, AViewedCreatureBringsItsBonusAndARewardOnce) {
    constexpr int kRewarded = 50105;  // a creature at the lowest level that the handbook rewards
    const auto viewed = [] { return HandbookModel::GetCompleteness().first; };
    const auto progress = [](int count) { return Format("{0}/{1}", count, HandbookModel::GetCompleteness().second); };
    constexpr int kSprout = 20101;
    Tap(Usable(kSprout));
    Press("mapObjectDetail/handbookButton");
    EXPECT_TRUE(IsShown(Format("entry{0}", kSprout))) << "the handbook opens at the tapped object";
    Press("BaseCampHandBookUI/closeButton");
    Press("MainUI/handbookButton");
    EXPECT_EQ(Text("handBookProgressText"), progress(viewed()));
    Press("monsterTab");
    // Unlock the same entry twice while the handbook is open. Only one request may be sent.
    Meet(kRewarded);
    Meet(kRewarded);
    CatchUp();
    ASSERT_EQ(CountSent(CmdProto::UpdateSign), 1);
    EXPECT_EQ(Text("monsterTab/countText"), TextOf(HandbookModel::GetTagRedCount(HandBookTypeEnum::Monster)));
    // Both are taken after the unlocking and before the view, which must lower the first and raise
    // the second by one.
    const int news = HandbookModel::CanClickCount(), before = viewed();
    // Lists the visible parts of an entry in a fixed order, each with a blank after it, so one
    // comparison also proves that the other parts are hidden.
    const auto partsOf = [](int id) {
        std::string shown;
        for (const char* part : {"iconImage", "helpImage", "openBox", "redDot"})
            shown += IsShown(Format("entry{0}/{1}", id, part)) ? Format("{0} ", part) : "";
        return shown;
    };
    EXPECT_EQ(partsOf(kRewarded), "openBox redDot ") << "a new entry";
    EXPECT_EQ(partsOf(kRewarded - 1), "iconImage helpImage ") << "an unknown entry";
    EXPECT_EQ(Text("monsterTab/nameText"), L10NMgr::GetText(TableDataMgr::GetSingleChainGroupData(5)->name));
    EXPECT_NE(PictureOf(Find("monsterTab/image")), PictureOf(Find("resourceTab/image")));
    Press(Format("entry{0}", kRewarded));
    EXPECT_EQ(partsOf(kRewarded), "iconImage ");
    EXPECT_EQ(PictureOf(Find(Format("entry{0}/iconImage", kRewarded))), TextOf(kRewarded));
    EXPECT_EQ(Text("handBookProgressText"), progress(before + 1));
    EXPECT_EQ(Text(Format("entry{0}", kRewarded)), NameOf(kRewarded));
    EXPECT_EQ(HandbookModel::CanClickCount(), news - 1);
    const int waiting = HandbookModel::GetTagRedCount(HandBookTypeEnum::Monster);
    // Another creature may still be waiting, so the dot is tied to the count and not simply
    // expected to vanish.
    EXPECT_EQ(IsShown("monsterTab/redDot"), waiting > 0);
    if (waiting > 0) EXPECT_EQ(Text("monsterTab/countText"), TextOf(waiting));
    // Message 0 reported the unlocking, so the view is message 1.
    const auto view = Sent<GameProto::Update_sign_event>(CmdProto::UpdateSign).at(1);
    EXPECT_EQ(view.type(), GameProto::ACT_SIGN_TYPE_VIEW);
    EXPECT_EQ(view.handbook_bonus(), TableDataMgr::GetSingleMonsterAttributesData(kRewarded)->chainBonus);
    // The banner is still up after one second and must be gone 0.6 seconds later.
    Wait(1);
    Picture("handbook_boost");
    EXPECT_EQ(Text("combatAnimation/combatPower"), TextOf(BaseCampChainScoreDialog::ShownBonus() * 100, "#0.00") + "%");
    Wait(0.6);
    EXPECT_FALSE(IsShown("combatAnimation")) << "the banner disappears by itself";
    EXPECT_EQ(Text("handBookRewardButtonRedDotText"), "1");

    // After a new login, the main screen must again count the new entries and the one reward.
    SignOut();
    SignInAgain();
    Wait(1);
    EXPECT_EQ(Text("MainUI/handbookText"), TextOf(HandbookModel::CanClickCount() + 1)) << "the reward is counted, too";
    CutConnection();
    Reconnect();
    // The window may or may not still be open after the reconnection.
    if (!IsOpen("BaseCampHandBookUI")) Press("handbookButton");
    Press("handBookRewardButton");
    Press("chainScoreHelpButton");
    Wait(0.5);
    Picture("handbook_points");
    const auto& points = HandbookModel::ChainScoreDataList().front();
    EXPECT_THAT(Texts(Find("chainScoreDialog")), testing::Contains(Format("+{0}", points.score)));
    Press("chainScoreDialogCloseButton");
    // Kept until after the claim, when the same row must have other texts.
    const auto goal = Texts(Row(0, "rewardList"));
    EXPECT_THAT(goal, testing::Contains(testing::HasSubstr(NameOf(kRewarded))));
    EXPECT_EQ(PictureOf(Find("rewardList/icon")), HandBookRewardModel::HandBookRewardList().front()->Data().icon);
    EXPECT_THAT(goal, testing::Contains("5/5"));
    // These are the three balls with one egg each that are found after the claim.
    EXPECT_THAT(goal, testing::Contains("x3"));
    EXPECT_EQ(Text("HandbookRewardUI/scoreValueText"), TextOf(HandbookModel::GetChainScoreValue()));
    // The data is requested before the claim, but its reply is let through after it. Data this old
    // must not make the reward claimable again, and the double press must send a single claim.
    HoldReplies(CmdProto::GetExtendData);
    BackpackModel::LoadGameDataFromServer();  // as when an alliance lets the player in
    PressTwice("recieveButton");
    Press("confirmButton");
    ReleaseReplies();  // the server answered before the claim
    Wait(1);
    EXPECT_EQ(CountSent(CmdProto::GameSerGetSignReward), 1);
    EXPECT_THAT(InBalls(), testing::ElementsAre(kMossletEgg, kMossletEgg, kMossletEgg));
    EXPECT_FALSE(CanPress("recieveButton"));
    EXPECT_NE(Texts(Row(0, "rewardList")), goal) << "the row shows the next goal";
    Press("HandbookRewardUI/closeButton");
    EXPECT_FALSE(IsShown("mtyRedTip"));

    Press("resourceTab");
    EXPECT_FALSE(IsShown("desText")) << "the names of unknown chains are hidden";
    Press("monsterTab");
    const auto head = [](const std::string& tab) { return PictureOf(Find(tab + "/buttonImage")); };
    EXPECT_NE(head("monsterTab"), head("resourceTab"));
    EXPECT_EQ(head("resourceTab"), head("otherTab")) << "only the open tab is marked";
    EXPECT_EQ(Text("desText"), L10NMgr::GetText(HandbookModel::Find(kRewarded).type->tableData->name));
    // The entry has been viewed already, so this press opens the object's sheet.
    Press(Row(0), Format("entry{0}", kRewarded));
    EXPECT_EQ(Top(), "MapObjectMsgUI");
    Press("okButton");
    Press("BaseCampHandBookUI/closeButton");
    EXPECT_EQ(Text("MainUI/handbookText"), TextOf(HandbookModel::CanClickCount())) << "no reward is left to claim";
    ExpectSameAfterRestart();
    SignOut();
    // A different player signs in within the same run, and a restart must not change that state
    // either.
    SignInAsNewPlayer();
    ExpectSameAfterRestart();
}

TEST_F(TheHandbook, ListsTheObjectsOfLandThatWasDeliveredWhileTheGardenWasClosed) {
    SignOut();
    // The land is delivered while the player is signed out, so the entries have to be brought up
    // to date at the next login.
    for (const int land : {301, 302, 303}) Order(Format("buy 1 {0}", land));
    SignInAgain();
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
        // An id counts as soon as one of its objects is purified; ids whose objects all lie on
        // other land may stay locked.
        if (!HandbookModel::Find(id) || std::ranges::none_of(objects, &MapObject::IsPurified)) continue;
        EXPECT_NE(HandbookModel::GetHandbookStatus(id), Locked) << id;
    }
    ExpectSameAfterRestart();
}

TEST_F(TheHandbook, CardsLeadFromGroupsToAnEntryAndLeaveNoMask) {
    LoadWith({});  // empties the handbook
    Meet(kDawnHeart);
    UIMgr::ShowUI("HandbookUI");
    // The window opens two levels below the groups, so two presses are needed to start from the
    // top.
    Press("backButton");
    Press("backButton");
    Press(Row(0, "groupWrapContent"));
    Wait(0.6);
    Picture("handbook_groups");
    EXPECT_FALSE(IsShown("HandbookUI/backButton")) << "the first tap only turns the card over";
    Press(Row(0, "groupWrapContent"));
    Wait(0.3);
    Press(Row(0, "objectWrapContent"));
    Wait(0.6);
    Picture("handbook_chains");
    // The chain counts as unlocked by now, while the entry inside it stays new until its own card
    // is tapped.
    EXPECT_EQ(HandbookModel::Find(kDawnHeart).type->Status(), Unlocked);
    EXPECT_EQ(HandbookModel::GetHandbookStatus(kDawnHeart), UnlockButNoClick);

    Press("skipButton");
    const auto cards = Find("idWrapContent").GetAllBelow<Handbook_IdItem>();
    const auto card = std::ranges::find(cards, kDawnHeart, [](const auto* each) { return each->data->tableData->id; });
    // This has to be an assertion, since the iterator is dereferenced next.
    ASSERT_NE(card, cards.end());
    Press((*card)->Object());
    Wait(1.2);
    Picture("handbook_legend");
    // The window cannot be closed during the animation. The last press of the test relies on this
    // block being lifted again.
    EXPECT_FALSE(CanPress("HandbookUI/closeButton"));
    Wait(2.5);
    EXPECT_EQ(HandbookModel::GetHandbookStatus(kDawnHeart), Unlocked);
    EXPECT_EQ(Text("chainScoreValueText"), TextOf(HandbookModel::GetChainScoreValue()));
    Press("HandbookUI/closeButton");
}
}  // namespace
