/*
 * Checks the player's small settings, which PlayerProfile keeps encrypted in Preferences. An
 * entry's text repeats its own key, as key@value, and many keys end with the player's id, so that
 * players on one device don't share them. Loading can write as well: a missing or unreadable
 * simple value is replaced by its default. The remaining tests cover accounts, the time of
 * writing, sort settings, power milestones, the reward limit and the camera.
 */
#include "storage/player_profile.h"

#include "config/tables.h"
#include "core/basics/security_tool.h"
#include "core/time/timer_mgr.h"
#include "engine/device/preferences.h"
#include "engine/draw/camera.h"
#include "engine/scene/frame.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/line_up/into_battle_sort.h"
#include "map/board/board_events.h"
#include "map/camera/camera_gesture_mgr.h"
#include "storage/storage_test.h"

using testing::ElementsAre;
using testing::Not;

namespace {
class Profile : public StorageTest {
protected:
    /// Returns the decrypted text of a stored entry; empty if there is none.
    static std::string Stored(std::string_view key) {
        // Keys are encrypted too, so a plain key would find nothing.
        const std::string text = Preferences::GetText(SecurityTool::EncryptString(key));
        return text.empty() ? "" : SecurityTool::DecryptString(text);
    }
};
}  // namespace

TEST_F(Profile, KeepsEntriesUnderTheirOldNames) {
    PlayerProfile::SaveFristTutorialUIOpen(1);
    PlayerProfile::SaveUserAgreement(true);
    PlayerProfile::SaveEvolutionarySystemStart(3);
    PlayerProfile::SaveMS_GloryFirstReceiveReward(true);
    PlayerProfile::Save240_OpenYearAttendUI(false);
    PlayerProfile::SaveRankingEndTime(5'000'000'000);
    PlayerProfile::SaveRealNameDate("2020-01-02");
    // The spelling is fixed, odd as it is, since a corrected key would no longer find what players
    // have stored. Keys with 123 belong to the logged-in player, the others to the device. The end
    // time needs more than 32 bits.
    for (const std::string entry :
         {"FristTutorialUIOPEN@1", "PrivacyProtectionAgreement@1", "KeyEvolutionarySystemStart123@3",
          "MS_MSGloryFirstReceiveReward123@1", "OpenYearAttendUI_123@0", "RankingEndTime_123@5000000000",
          "Key_VerifyRealNameDate_123@2020-01-02"}) {
        EXPECT_EQ(Stored(entry.substr(0, entry.find('@'))), entry);
    }
    EXPECT_EQ(PlayerProfile::LoadRankingEndTime(), 5'000'000'000);

    // The new player has no such entry, so loading returns 0 and also stores it under the key
    // ending in 45.
    LogIn(45);
    EXPECT_EQ(PlayerProfile::LoadEvolutionarySystemStart(), 0) << "another player";
    EXPECT_EQ(PlayerProfile::LoadFristTutorialUIOpen(), 1) << "the same device";
    EXPECT_EQ(Stored("KeyEvolutionarySystemStart45"), "KeyEvolutionarySystemStart45@0");
}

TEST_F(Profile, UsesTheDefaultForUnreadableValues) {
    EXPECT_FALSE(PlayerProfile::HasKey("a"));
    EXPECT_EQ(PlayerProfile::LoadIntValue("a", 5), 5);
    EXPECT_TRUE(PlayerProfile::HasKey("a"));
    EXPECT_TRUE(PlayerProfile::LoadASTCNotSupportTip());
    // A number other than 0 and 1 is readable but not true: 2 gives false, not the default.
    PlayerProfile::SaveIntValue("a", 2);
    EXPECT_FALSE(PlayerProfile::LoadBoolValue("a", true));

    const std::string key = SecurityTool::EncryptString("b");
    // In turn: text that can't be decrypted, no separator, the entry of another key, no value, a
    // number with something after it, and nothing at all. Each must give the default and be
    // overwritten with it.
    for (const std::string& damaged :
         {std::string("no cipher"), SecurityTool::EncryptString("b"), SecurityTool::EncryptString("a@7"),
          SecurityTool::EncryptString("b@"), SecurityTool::EncryptString("b@7x"), std::string()}) {
        Preferences::SetText(key, damaged);
        EXPECT_EQ(PlayerProfile::LoadIntValue("b", 3), 3) << damaged;
        EXPECT_EQ(Stored("b"), "b@3");
    }
    // Only the first @ separates key and value, so a value may contain more of them.
    PlayerProfile::SaveStringValue("c", "me@home@x");
    EXPECT_EQ(PlayerProfile::LoadStringValue("c"), "me@home@x");
    PlayerProfile::DeleteKey("c");
    EXPECT_FALSE(PlayerProfile::HasKey("c"));
}

TEST_F(Profile, NeverSavesAnAccountUnencrypted) {
    EXPECT_EQ(PlayerProfile::LoadGuestAccountData(), nullptr);
    // An account in plain text under the old key is still accepted. Loading it must move it to an
    // encrypted entry, which the second load reads, and remove the plain one from memory as well
    // as from the file.
    Preferences::SetText("KeyUserAccount", R"({"userID": 7, "account": "mei", "password": "s3cret"})");
    ASSERT_NE(PlayerProfile::LoadGuestAccountData(), nullptr);
    EXPECT_EQ(PlayerProfile::LoadGuestAccountData()->password, "s3cret");
    EXPECT_FALSE(Preferences::Has("KeyUserAccount"));
    EXPECT_THAT(ReadFile(Folders::persistent + "/preferences.json"), Not(testing::HasSubstr("s3cret")));

    AccountData account;
    account.mailAddress = "mei@home";
    PlayerProfile::SaveThirdpartyAccount(account);
    EXPECT_EQ(PlayerProfile::LoadThirdpartyAccount()->mailAddress, "mei@home");
    PlayerProfile::SaveFristTutorial(1);
    PlayerProfile::SaveFristBattleNumber(1);
    // Both accounts and the tutorial entry go, while an entry with the player's id in its key
    // stays.
    PlayerProfile::ClearAccountData();
    EXPECT_EQ(PlayerProfile::LoadGuestAccountData(), nullptr);
    EXPECT_EQ(PlayerProfile::LoadThirdpartyAccount(), nullptr);
    EXPECT_EQ(PlayerProfile::LoadFristTutorial(), 0);
    EXPECT_EQ(PlayerProfile::LoadFristBattleNumber(), 1) << "the player's own entries stay for the next login";
}

TEST_F(Profile, WritesOncePerFrameButAccountsImmediately) {
    const std::string file = Folders::persistent + "/preferences.json";
    PlayerProfile::SaveFristTutorial(1);
    // Loading stores the default 0, and this entry too must be in the file after the frame.
    EXPECT_EQ(PlayerProfile::LoadFristBattleNumber(), 0);
    EXPECT_FALSE(std::filesystem::exists(file));
    RunFrame();
    EXPECT_THAT(ReadFile(file), testing::HasSubstr(SecurityTool::EncryptString("FristBattleNumber123")));
    // With the file gone, a second frame shows that nothing is written unless something has
    // changed.
    std::filesystem::remove(file);
    RunFrame();
    EXPECT_FALSE(std::filesystem::exists(file));
    // No frame runs here, so the file can come only from the call itself.
    PlayerProfile::SaveGuestAccountData({});
    EXPECT_TRUE(std::filesystem::exists(file)) << "a guest's account must be saved immediately";
}

TEST_F(Profile, KeepsTheSortSettingsOfEachWindow) {
    UseTableTexts({{"YokeBonusDataTable", R"([{"id": 3, "launched": true}, {"id": 4}])"}});
    // The default selection is 0 followed by the launched rows of the table, so 4 is missing.
    // Unlike the simple values, this default is not stored by loading it.
    EXPECT_THAT(PlayerProfile::LoadMonsterSort()->selectYokeList, ElementsAre(0, 3));
    EXPECT_FALSE(PlayerProfile::HasKey("MonsterSort_123"));
    PlayerProfile::SavePlunderBattleSort({IntoBattleSortEnum::Life, 2, 5});
    EXPECT_EQ(PlayerProfile::LoadPlunderBattleSort()->sortRule, IntoBattleSortEnum::Life);
    EXPECT_EQ(PlayerProfile::LoadLeagueBossBattleSort()->selectYoke, -1);

    MonsterHandBookSort byPower;
    byPower.sortRule = MonsterllustrationItemSortEnum::Power;
    PlayerProfile::SaveMonsterSort(byPower);
    EXPECT_EQ(PlayerProfile::LoadMonsterSort()->sortRule, byPower.sortRule);
    PlayerProfile::SaveLeagueBossBattleSort({IntoBattleSortEnum::Attack, 2, 5});
    EXPECT_EQ(PlayerProfile::LoadLeagueBossBattleSort()->sortRule, IntoBattleSortEnum::Attack);
    EXPECT_EQ(PlayerProfile::LoadPlunderBattleSort()->sortRule, IntoBattleSortEnum::Life) << "each window has its own";
}

TEST_F(Profile, ReportsEachMilestoneOfPowerOnce) {
    struct Step {
        int stored, power, result;
    };
    // The stored section is set anew for each case. The result is the section that was newly
    // reached, not the power: 4999 gives 2500. It is -1 if there is none, as for 2600 when 2500 is
    // already stored.
    for (const auto& [stored, power, result] :
         {Step{0, 0, -1}, Step{0, 300, 500}, Step{500, 4999, 2500}, Step{2500, 2600, -1}, Step{100000, 999999, -1}}) {
        PlayerProfile::SaveIntValue("CombatPowerValueSection", stored);
        EXPECT_EQ(PlayerProfile::CombatPowerValueSectionChange(power), result) << stored << " " << power;
    }
}

TEST_F(Profile, LimitsRareRewardsForDiamonds) {
    const auto at = [](std::int64_t second) { TimerMgr::MServerTimestampLong(second * 1000); };
    // The first call stores a start one day back, 1000000 - 86400 = 913600, and allows a reward.
    // The next call finds exactly one day passed, which is not yet more than a day, and refuses.
    at(1'000'000);
    EXPECT_TRUE(PlayerProfile::CanGetEicpRewards());
    EXPECT_EQ(PlayerProfile::LoadTheDayBeforeTime(), "913600");
    EXPECT_FALSE(PlayerProfile::CanGetEicpRewards()) << "just opened: a day has not passed yet";
    // One second later more than a day has passed, and rewards are allowed until three have been
    // counted.
    at(1'000'001);
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(PlayerProfile::CanGetEicpRewards());
        PlayerProfile::AddChapterGetDiamondBuyRawaredCount();
    }
    EXPECT_FALSE(PlayerProfile::CanGetEicpRewards());
    // Exactly two days after the start the limit still holds. One second later rewards are allowed
    // again, although three were counted.
    at(913'600 + 172'800);
    EXPECT_FALSE(PlayerProfile::CanGetEicpRewards());
    at(913'600 + 172'801);
    EXPECT_TRUE(PlayerProfile::CanGetEicpRewards());
    // The stored start now lies in the future. Without a case for this, the player would have to
    // wait until the clock had caught up.
    at(500'000);
    EXPECT_TRUE(PlayerProfile::CanGetEicpRewards()) << "the device's date was wrong";
}

TEST_F(Profile, RemembersTheZoomOfEachMap) {
    auto& mgr = SceneObject::Create("camera").Add<CameraGestureMgr>();
    auto& camera = mgr.Object().Add<Camera>();
    mgr.gameCamera = &camera;
    mgr.Init(4, {-50, -50, 100, 100});
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    PlayerProfile::LoadCameraProperty();
    EXPECT_EQ(camera.Object().Position().XY(), Vec2(7.5f, 8));
    // The zoom is saved with one decimal, cut and not rounded: 4.29 comes back as 4.2 at the end.
    // The position is moved as well, to show that it is not restored.
    camera.SetHalfHeight(4.29f);
    mgr.MoveCameraInstant({12, 20});
    PlayerProfile::SaveCameraProperty();
    // The island has no saved zoom yet and must not take over that of the home map.
    GlobalVariable::SetGameState(GameState::MountainsSeas);
    PlayerProfile::LoadCameraProperty();
    EXPECT_FLOAT_EQ(camera.HalfHeight(), 6.5f);
    GlobalVariable::SetGameState(GameState::LevelModel);
    camera.SetHalfHeight(3);
    PlayerProfile::SaveCameraProperty();
    camera.SetHalfHeight(5);
    PlayerProfile::LoadCameraProperty();
    EXPECT_FLOAT_EQ(camera.HalfHeight(), 5) << "chapters have no saved camera";
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    // A handler that returns a position, even a zero one, means that a battle covers the map. The
    // camera's 5 then belongs to the battle, so saving must leave the stored 4.2 alone.
    BoardEvents::viewBehindBattle.Add([] { return std::optional(Vec3()); });
    PlayerProfile::SaveCameraProperty();
    PlayerProfile::LoadCameraProperty();
    EXPECT_FLOAT_EQ(camera.HalfHeight(), 4.2f) << "the zoom of a battle is not saved";
    EXPECT_EQ(camera.Object().Position().XY(), Vec2(7.5f, 8)) << "each visit begins at the map's start position";
}
