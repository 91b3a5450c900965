/*
 * Plays through the profile window and what hangs on it: names, avatars and frames, settings,
 * deleting the account, and the limits on items for the bag. Most tests drive the windows by
 * pressing buttons and then compare the tip, the shown texts and the player's data. What must be
 * kept is checked across a restart, and what belongs to one player across signing out. Some tests
 * set the models directly to reach a state quickly, and such changes may be undone by the next
 * restart.
 */
#include <gmock/gmock.h>

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "features/main/profile/avatar_data.h"
#include "features/main/profile/user_infor_avatar_infor.h"
#include "features/main/vip/vip_model.h"
#include "features/player/avatars/avatar_component.h"
#include "features/player/backpack_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "game/game.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/merge/merge_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {

using testing::ElementsAre;

PlayerData& Player() {
    return PlayerModel::Data();
}

class Profile : public VeteranGame {
protected:
    static void OpenProfile() {
        Press("MainUI/avatarButton");
        WaitForWindow("UserInforUI");
    }
    // Types the name and presses the given button, since the free and the paid change share one
    // input field.
    static void Rename(const std::string& name, const std::string& button) {
        Type("inputFiled", name);
        Press(button);
    }
};

TEST_F(Profile, NameAndLookAreKept) {
    const int gems = Player().CurrentGem();
    const int guard = MonsterMgr::AllMapMonsterList().at(0)->MonsterOnlyId();
    // Empties the attacking line-up and puts a single creature into the defending one, so that the
    // two tabs must show different totals. The former line-ups are kept and put back below, before
    // the later restart compares the state.
    const PlunderLineUp raiders = std::exchange(PlunderUIModel::battleLineUpList, {});
    const PlunderLineUp guards =
        std::exchange(PlunderUIModel::defensiveLineUpList, PlunderLineUp{MonsterMgr::GetMonsterLineUp(guard)});
    OpenProfile();
    Wait(0.5);
    Picture("profile");
    EXPECT_EQ(Text("totalPower"), "0");
    Press("defensiveButton");
    EXPECT_NE(Text("totalPower"), "0");
    Press("plunderButton");
    EXPECT_EQ(Text("totalPower"), "0") << "each tab shows its own creatures";
    PlunderUIModel::battleLineUpList = raiders;
    PlunderUIModel::defensiveLineUpList = guards;
    EXPECT_EQ(Text("UserInforUI/userName"), Player().UserName());
    EXPECT_EQ(Text("UserInforUI/levelText"), "Lv.20");
    EXPECT_EQ(Text("UserInforUI/expText"), "0/2.4K");
    Press("changeNameButton");
    Press("continueButton");
    // An empty name and one of eight Chinese characters are refused, while seven pass. The eight
    // Latin letters of "Gardener" are accepted further down, so the limit is not a plain count of
    // characters.
    for (const auto& [name, refusal] : {std::pair{"", 27700007}, {"八个汉字就太长了", 27700008}}) {
        Rename(name, "freeButton");
        EXPECT_EQ(Tip(), L10NMgr::GetText(refusal));
    }
    Rename("七个汉字正合适", "freeButton");
    EXPECT_EQ(Player().CurrentGem(), gems);
    Press("changeNameButton");
    EXPECT_EQ(Find("inputFiled").Get<TextInput>()->Text(), "");
    EXPECT_FALSE(IsShown("freeButton")) << "only the first new name is free";
    Rename("Gardener", "paidButton");
    EXPECT_EQ(Player().CurrentGem(), gems - PlayerModel::ModifyNameExpand());
    EXPECT_EQ(Text("userName"), "Gardener");
    EXPECT_EQ(Text("MainUI/nameText"), "Gardener");

    Press("changeAvatarButton");
    Wait(1.5);
    EXPECT_FALSE(UserInforModel::avatarAnimationDic().contains(101)) << "the avatar has been revealed";
    Press(Row(4, "headWrapContent"));  // an avatar that VIP level 3 unlocks
    Picture("profile-avatars");
    EXPECT_EQ(Text("unlockSlider"), "0/3");
    EXPECT_TRUE(Find(Row(4, "headWrapContent"), "iconLocked").IsActive());
    // Fewer locks than pictures means that at least one avatar is free to choose.
    EXPECT_LT(FindAll("headWrapContent/iconLocked").size(), FindAll("headWrapContent/avatarImage").size());
    Press("avatarInfor/confirmButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(27600015));
    Press(Row(1, "headWrapContent"));
    // Collects all the ticks in a list. Comparing them with exactly one element also proves that
    // the former choice has lost its tick.
    const auto ticked = [](const std::string& list) { return FindAll(list + "/iconSelected"); };
    EXPECT_THAT(ticked("headWrapContent"), ElementsAre(&Find(Row(1, "headWrapContent"), "iconSelected")));
    // Refers to the image itself, while `picked` holds its picture at this moment. Comparing the
    // two later shows whether changing the frame has disturbed the face.
    const Image& face = *Find("avatarInfor").Get<UserInfor_AvatarInfor>()->avatarComponent->avatarIcon;
    const auto picked = face.GetPicture();
    Press("frameTab");
    Wait(1.5);
    Press(Row(3, "frameWrapContent"));  // a frame that VIP level 3 unlocks
    EXPECT_EQ(Text("unlockSlider"), "0/3");
    Press("avatarInfor/confirmButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(27600016));
    // A locked frame cannot be confirmed but still appears in the preview, so the picture has to
    // change with the next choice.
    const auto lockedFrame = Find("preview/avatarFrame").Get<Image>()->GetPicture();
    Press(Row(1, "frameWrapContent"));
    EXPECT_THAT(ticked("frameWrapContent"), ElementsAre(&Find(Row(1, "frameWrapContent"), "iconSelected")));
    EXPECT_NE(Find("preview/avatarFrame").Get<Image>()->GetPicture(), lockedFrame);
    EXPECT_EQ(face.GetPicture(), picked) << "the preview shows both choices";
    Picture("profile-frames");
    Press("avatarInfor/confirmButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(27600017));
    // The avatar and the frame are stored as one number with 16 bits for the lower id. Row 1 of
    // both lists has id 101.
    EXPECT_EQ(Player().AvatarAndAvatarBox(), 101 << 16 | 101);
    EXPECT_EQ(Find("MainUI/avatarIcon").Get<Image>()->GetPicture(), picked);

    // Picks frame 100 and leaves by the back button without confirming, so the confirmed 101 must
    // be selected when the page opens again.
    Press(Row(0, "frameWrapContent"));
    Press("avatarInfor/backButton");
    Press("changeAvatarButton");
    EXPECT_TRUE(UserInforModel::GetOneFrameData(101)->IsSelected()) << "an unconfirmed choice is undone";
    EXPECT_FALSE(UserInforModel::GetOneFrameData(100)->IsSelected());
    Press("avatarInfor/closeButton");
    ExpectSameAfterRestart();

    // One gem less than the price is the closest case that must be refused.
    Player().SetCurrentGem(PlayerModel::ModifyNameExpand() - 1);
    OpenProfile();
    Press("changeNameButton");
    Rename("Nobody", "paidButton");
    EXPECT_EQ(Top(), "CurrencyNotEnoughUI");
    UIMgr::HideUI("CurrencyNotEnoughUI");
    EXPECT_EQ(Top(), "UserInforUI");
    EXPECT_EQ(Player().UserName(), "Gardener");
}

TEST_F(Profile, AnAccountWithoutAPictureShowsTheDefaultAvatar) {
    auto& avatar = *Scene::Find<AvatarComponent>();
    // Shows the avatar with an empty picture address and returns the picture that results, so that
    // ids can be compared by what the player sees.
    const auto face = [&](int id) {
        avatar.ShowAvatar(id, 100, "");
        return avatar.avatarIcon->GetPicture();
    };
    // The calls run from left to right, so each picture is read before the next avatar replaces
    // it.
    const auto other = face(101), own = face(UserInforModel::WeChat_AvatarID);
    EXPECT_NE(own, other);
    EXPECT_EQ(own, face(100));

    constexpr int kMovingAvatar = 105;
    const SceneObject& figure = avatar.avatarSkeleton->Object();
    face(kMovingAvatar);
    EXPECT_TRUE(figure.IsActive());
    face(101);
    EXPECT_FALSE(figure.IsActive()) << "the moving avatar must not stay in front of the picture";
    avatar.ShowAvatar(100, 100, "", Player().Level());
}

TEST_F(Profile, AvatarsAndFramesStayUnlocked) {
    constexpr int kFrameOfVip3 = 103;
    const auto league = UserInforModel::GetOneAvatarData(107), stars = UserInforModel::GetOneFrameData(102);
    // Joins a league and leaves it at once, because the avatar must stay unlocked after the
    // condition has ceased to hold.
    Player().SetLeagueId(7);
    Player().SetLeagueId(0);
    EXPECT_TRUE(league->IsUnlocked());
    // Goes far beyond what the frame needs; the count has to stop at the needed number and not
    // show more.
    Player().SetTaskStar(Player().TaskStar() + 500);
    EXPECT_EQ(stars->CurrentCount(), stars->NeedCount());
    Player().SetVipScore(1360);  // only on this device, so the restart takes the level back, but not the frame
    EXPECT_TRUE(UserInforModel::GetOneFrameData(kFrameOfVip3)->IsUnlocked());
    Restart();
    // Looks the entries up again instead of using `league`, since the restart may have built new
    // ones.
    EXPECT_TRUE(UserInforModel::GetOneAvatarData(107)->IsUnlocked());
    EXPECT_LT(Player().VipLevel(), 3);
    EXPECT_TRUE(UserInforModel::GetOneFrameData(kFrameOfVip3)->IsUnlocked());
    EXPECT_FALSE(UserInforModel::avatarAnimationDic().contains(107));

    const auto isListed = [] {
        return std::ranges::any_of(UserInforModel::headList(), [](const auto& entry) { return entry->IsThirdParty(); });
    };
    EXPECT_FALSE(isListed()) << "guests have no avatar of another service";
    // Turns the guest into a player with a WeChat account. The registration has to be recorded
    // before the data is loaded, as that load is expected to list the avatar and select it.
    LoginState::UserAccount()->type = GameProto::PLATFORM_TYPE_WECHAT;
    UserInforModel::RecordThirdPartyAccountRegister();
    UserInforModel::LoadGameDataFromServer({});
    EXPECT_TRUE(isListed());
    EXPECT_EQ(Player().AvatarID(), UserInforModel::WeChat_AvatarID);
}

TEST_F(Profile, SettingsAreSavedForEachPlayer) {
    // Gathers the six settings so that each is false for a new player and true once its switch was
    // pressed. Continuous merging is on at first and is therefore negated, and the frame rate
    // counts as changed when it is 30.
    const auto state = [] {
        return std::vector<bool>{SoundMgr::MusicMute(),          SoundMgr::SoundMute(),
                                 GlobalVariable::isConfirmClick, MergeMgr::IsOverlappingMerge(),
                                 !MergeMgr::IsContinuousMerge(), FrameClock::TargetFrameRate() == 30};
    };
    EXPECT_THAT(state(), testing::Each(false));
    // Gives the first player four items, so that the empty bag after signing out proves something.
    BackpackModel::BackPackAddNoCheck(9, 4, {}, 0, true);
    OpenProfile();
    Press("settingButton");
    const std::string switches[] = {"music", "sound", "confirmTap", "overlappingMerge", "continuousMerge", "frameRate"};
    // Returns the texts on a switch. They are stored before the first press, to compare them with
    // what the next player sees.
    const auto look = [](const std::string& name) { return Texts(Find(name + "/swichButton")); };
    std::map<std::string, std::vector<std::string>> firstLooks;
    for (const std::string& name : switches) {
        firstLooks[name] = look(name);
        Press(name + "/swichButton");
        EXPECT_NE(look(name), firstLooks[name]) << name;
    }
    EXPECT_THAT(state(), testing::Each(true));
    Press("autoCollect/swichButton");
    // This switch has no place in the list above, because pressing it also brings a tip.
    EXPECT_EQ(Tip(), Format(L10NMgr::GetText(27800014), 1));
    EXPECT_TRUE(GlobalVariable::AutoCollect);

    Press("continuousMerge/helpButton");
    Wait(0.5);
    Picture("settings-tip");
    EXPECT_EQ(Text("SettingUI/tipText"), L10NMgr::GetText(27800011));
    // Together with the half second above, this gives the tip more than 3 seconds to close by
    // itself.
    Wait(3);
    EXPECT_FALSE(IsShown("tipPanel"));
    Press("overlappingMerge/helpButton");
    EXPECT_EQ(Text("SettingUI/tipText"), L10NMgr::GetText(27800009));
    Press("tipCloseButton");
    EXPECT_FALSE(IsShown("tipPanel")) << "a tap closes the tip early";
    Press("notificationButton");
    Press("dailyChest/swichButton");
    Picture("settings-notifications");
    Press("notificationCloseButton");
    ExpectSameAfterRestart();

    Press("signOutButton");
    Press("yesButton");
    // Signing out must clear the models, or the next player on this device would start with the
    // shop and items of the last one.
    Until("the login screen", [] { return Top() == "LoginUI"; });
    EXPECT_TRUE(VIPModel::refreshList().empty());
    EXPECT_EQ(BackpackModel::GetCount(9), 0);
    SignInAsNewPlayer();
    EXPECT_THAT(state(), testing::Each(false));
    ExpectSameAfterRestart();
    constexpr Vec3 kFarAway{900, 900, 0};
    MapObject& ball = Receive({10101});
    ball.Object().SetPosition(kFarAway);
    OpenProfile();
    Press("settingButton");
    for (const std::string& name : switches) EXPECT_EQ(look(name), firstLooks[name]) << name;
    Press("resetBallsButton");
    Press("yesButton");
    EXPECT_EQ(Top(), "MainUI") << "the player sees where the balls are now";
    // The place is about 1273 away from the origin. The exact new position does not matter, just
    // that the ball has come back most of the way.
    EXPECT_GT(Length(ball.Object().Position() - kFarAway), 800);
}

TEST_F(Profile, AnAccountDeletionCanFailOrBeCancelled) {
    OpenProfile();
    GameProto::Delete_account_response refusal;
    refusal.set_code(GameProto::DELETE_ACCOUNT_CODE_SERVER_ERR);
    // Has to be set before the button is pressed. It replaces one answer, so the second attempt
    // below reaches the window for the deletion.
    AnswerNext(CmdProto::LoginCmdRequestDeleteAccount, refusal);
    Press("deleteAccountButton");
    Press("yesButton");
    EXPECT_EQ(Tip(), "请求删除账号失败：ServerErr");

    Press("deleteAccountButton");
    Press("yesButton");
    WaitForWindow("DeleteAccountUI");
    // Named with its window, because the question before it has a button of the same name. After
    // this press the deletion must be off, so a restart may not open the window again.
    Press("DeleteAccountUI/yesButton");
    Restart();
    EXPECT_FALSE(IsOpen("DeleteAccountUI"));
}

TEST_F(Profile, TheBagTakesALimitedNumberOfFindsADay) {
    const int held = BackpackModel::GetCount(9);
    // With a limit of 20 a day, 17 finds leave room for 3. The two later lots of 5 therefore add 3
    // and 0, and the restart in between must not reset the count. A day later all 5 fit again,
    // which gives 25.
    BackpackModel::BackPackArticleAdd(9, 17, {}, 20103, true);
    Restart();
    BackpackModel::BackPackArticleAdd(9, 5, {}, 20103, true);
    BackpackModel::BackPackArticleAdd(9, 5, {}, 20103, true);
    EXPECT_EQ(BackpackModel::GetCount(9), held + 20);
    Wait(2);
    Restart(24h);
    BackpackModel::BackPackArticleAdd(9, 5, {}, 20103, true);
    EXPECT_EQ(BackpackModel::GetCount(9), held + 25);
}

TEST_F(Profile, HarvestsSometimesFindItemsForTheBag) {
    using enum NonObjectType;
    // Joins any number of types into one number with a bit for each.
    const auto bits = [](auto... types) { return (static_cast<int>(types) | ...); };
    for (const auto row : TableDataMgr::GetAllNonObjectDatas()) {
        EXPECT_TRUE(row->way & bits(Collect)) << row->id << " is found by nobody";
    }
    MapObject& tree = Receive({20103});
    // A row made for this test, so the outcome does not depend on the table. Its chance is meant
    // to make each find certain, and the equal bounds fix the amount at 2.
    NonObjectData row;
    row.id = 9;
    row.way = bits(BaseCamp, Click, Collect);
    row.chance = 10'000;
    row.num = {2, 2};
    // Collecting is one of the row's ways and finds 2, while merging is not and finds nothing.
    // Clicking and collecting joined also find nothing, although the row allows both, so an action
    // must be a single type.
    const std::pair<int, int> finds[] = {{bits(Collect), 2}, {bits(Merge), 0}, {bits(Click, Collect), 0}};
    for (const auto& [action, count] : finds) {
        const int held = BackpackModel::GetCount(9);
        GlobalVariable::ExtraChanceOutputLogic(tree, row, static_cast<NonObjectType>(action));
        EXPECT_EQ(BackpackModel::GetCount(9), held + count) << action;
    }
}

}  // namespace
