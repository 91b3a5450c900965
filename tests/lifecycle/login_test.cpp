/*
 * Plays the ways into the game against a test server: as a guest, with a platform account, by
 * password, and again after refusals, deletions, lost replies or a change of account. A test gives
 * the server an order or changes Platform(), then presses buttons or restarts, waits for a window
 * and compares the user id. Orders must precede the step that sends the request. Restarts keep the
 * saved accounts, so many tests check which of them the next start picks. Statics like LoginState
 * change with each login; values needed later are copied first.
 */
#include <filesystem>

#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/running_game.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/device/device.h"
#include "engine/text/label.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/social/chat_ui_model.h"
#include "lifecycle/game_mgr.h"
#include "lifecycle/interruptions.h"
#include "lifecycle/login_screen/bind_panels.h"
#include "lifecycle/login_screen/login_ui.h"
#include "lifecycle/login_screen/sign_in_panels.h"
#include "lifecycle/road.h"
#include "lifecycle/zorv_native_call_game.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/main/main.pb.h"
#include "server/frame/save.pb.h"
#include "server/frame/world.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "storage/storage_notices.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/windows/common_object_mgr.h"

using testing::HasSubstr;
using Purpose = ThirdPartyAuthorizationPurpose;

namespace {

// Hands `isReview` on to Road. The tests of this suite run with true, those of StoreLogin with
// false, where the platform's own sign-in leads into the game.
class Login : public Road {
protected:
    explicit Login(bool isReview = true) : Road(isReview) {}

    /// Tries to sign in while nothing can be saved. The player would lose a new account at the next start.
    static void ExpectNoAccountOnAFullDisk(void (*signIn)()) {
        // A directory takes the place of the file "trial", so writing that file fails as on a full
        // disk.
        const std::string obstacle = Folders::persistent + "/trial";
        std::filesystem::create_directory(obstacle);
        signIn();
        // Removed before the checks, so that a failed check leaves no obstacle for the rest of the
        // test.
        std::filesystem::remove(obstacle);
        // Also takes the expected failure out of the log.
        EXPECT_EQ(TakeLoggedFailures().size(), 1u);
        EXPECT_EQ(CommonObjectMgr::ThirdLevelTip()->text->Text(), L10NMgr::GetText(kSaveFailedText));
        EXPECT_TRUE(IsShown("privacyToggle")) << "the player can try again";
    }

    /// Lets the server refuse two logins. `logIn` must lead to the first.
    void RefuseTwice(GameProto::Login_status status, const std::function<void()>& logIn) {
        // For example "refuse-login 6". One order refuses one login, so RefuseTwice has to give it
        // twice.
        const std::string order = Format("refuse-login {0}", static_cast<int>(status));
        Order(order);
        logIn();
        UntilWindow("InformUI");
        // Must precede the button, because closing the window can lead straight to the next login.
        Order(order);
        Press("closeBtn");
        UntilWindow("InformUI");
        Press("closeBtn");
    }
};

class StoreLogin : public Login {
protected:
    StoreLogin() : Login(false) {}
};

TEST_F(Login, AGuestChoosesANameAndReturnsToTheSameAccount) {
    Scene::Load("Main");
    Shown<Button>("guestButton");
    ExpectNoAccountOnAFullDisk([] { Press("guestButton"); });
    Press("guestButton");
    EXPECT_FALSE(SoundMgr::MusicMute()) << "the first screen has its music";
    // Numbers of the texts that explain a refusal.
    constexpr int kNoName = 20200005, kTooLong = 27700008, kBadCharacter = 20400007;
    // Nothing, spaces and the wide space U+3000 count as no name. Markup is refused for its
    // characters, and 22 digits are too long. The first entry is spelled out as a pair so that the
    // type of the list can be deduced.
    for (const auto& [refused, reason] : {std::pair("", kNoName),
                                          {"   ", kNoName},
                                          {"\u3000", kNoName},
                                          {"<size=90>Ox", kBadCharacter},
                                          {"1234567890123456789012", kTooLong}}) {
        Shown<TextInput>("nameInput").SetText(refused);
        Press("startButton");
        EXPECT_EQ(CommonObjectMgr::ThirdLevelTip()->text->Text(), L10NMgr::GetText(reason)) << refused;
    }
    Press("randomNameButton");
    EXPECT_NE(Shown<TextInput>("nameInput").Text(), "1234567890123456789012");
    Shown<TextInput>("nameInput").SetText("花园里的老朋友");
    Press("startButton");
    UntilPlaying();
    // The commands that the server has received, in their order. After the restart below, 16385
    // stands in the place of 16393 and both 12545 are gone: the account is used again and no name
    // is sent.
    EXPECT_THAT(server.Control("heard"), HasSubstr("4099 16393 12291 12545 12545 12289 "));
    EXPECT_EQ(Shown<Label>("nameText").Text(), "花园里的老朋友");
    EXPECT_FALSE(SoundMgr::MusicMute() || SoundMgr::SoundMute());
    // A copy, because the restart replaces the account in LoginState.
    const AccountData account = *LoginState::UserAccount();

    // Changes the saved setting but not the running sound, so the check after the restart shows
    // that the start reads it.
    PlayerProfile::SaveMusicMuteBoolValue(true);
    StartAgain();
    Until("the first screen", [] { return UIMgr::IsOpen("LoginUI"); });
    EXPECT_TRUE(SoundMgr::MusicMute()) << "the player has turned the music off";
    UntilPlaying();
    EXPECT_THAT(server.Control("heard"), HasSubstr("4099 16385 12291 12289 "));
    EXPECT_EQ(LoginState::UserID(), account.userID);
    EXPECT_EQ(PlayerModel::Data().UserName(), "花园里的老朋友");
}

// Two replies that claim success are unusable: a registration without a password and a login with
// an absurdly long one. Neither may touch what is saved, since a guest has no other way back to
// the garden.
TEST_F(Login, BadRepliesNeverReplaceAGuestsPassword) {
    Scene::Load("Main");
    GameProto::Login_response reply;
    reply.set_user_id(10001);
    reply.set_status(GameProto::LOGIN_STATUS_REGISTER_SUCCESS);
    AnswerNext(CmdProto::LoginCmdGuestRegister, reply);
    Press("guestButton");
    UntilWindow("InformUI");
    EXPECT_FALSE(PlayerProfile::LoadGuestAccountData());
    Press("closeBtn");
    BeginAsGuest();
    const AccountData account = *LoginState::UserAccount();

    reply.set_status(GameProto::LOGIN_STATUS_LOGIN_SUCCESS);
    // The status and user id make this a successful login; just the password of 50'000 characters
    // is wrong. The saved one must survive.
    reply.set_password(std::string(50'000, 'x'));
    AnswerNext(CmdProto::LoginCmdAccountPasswordLogin, reply);
    StartAgain();
    // The test answered the login itself. For the server, nobody has logged in, so it closes the connection at the next
    // request.
    UntilWindow("ReConnectUI");
    EXPECT_EQ(PlayerProfile::LoadGuestAccountData()->account, account.account);
    EXPECT_EQ(PlayerProfile::LoadGuestAccountData()->password, account.password);
}

TEST_F(Login, ThePlayerCanGoBackFromTheNameAndStillLogIn) {
    Scene::Load("Main");
    // Both ways are left at the name, after the account has been begun. The second leaves a
    // nameless platform account that must not displace the guest's.
    for (const char* way : {"guestButton", "ThirdpartyBtn"}) {
        Shown<Toggle>("privacyToggle").SetChecked(true);
        Press(way);
        Press("backButton");
    }
    Press("guestButton");  // returns to the garden that was begun first
    UntilPlaying();
    const int guest = LoginState::UserID();

    StartAgain();
    UntilPlaying();
    EXPECT_EQ(LoginState::UserID(), guest) << "an account without a name has replaced the guest's";
}

TEST_F(Login, AGuestFindsTheSameGardenAfterSigningOut) {
    // Cuts the way of signing in off the end of the line, for example "_Guest". The line must
    // contain an underscore; otherwise `substr` would throw.
    const auto wayIn = [] {
        const std::string& line = GameMgr::Instance()->uidVersionTimestampText->Text();
        return line.substr(line.rfind('_'));
    };
    PlayAsGuest();
    EXPECT_EQ(wayIn(), "_Guest");
    const AccountData guest = *LoginState::UserAccount();
    SignOut();
    BeginWithAccount();
    EXPECT_EQ(wayIn(), "_Account") << "not the name of a service";
    EXPECT_NE(LoginState::UserID(), guest.userID);
    // The guest's password must not remain in the account that is now in use.
    EXPECT_EQ(LoginState::UserAccount()->password, "") << "the last player's key";

    // The guest must return both from the running game and after a restart, where nothing but the
    // saved data is left.
    for (const bool isStartedAnew : {false, true}) {
        SignOut();
        if (isStartedAnew) StartAgain();
        Press("guestButton");
        UntilPlaying();
        EXPECT_EQ(LoginState::UserID(), guest.userID);
        EXPECT_EQ(LoginState::UserAccount()->platformUID, "") << "purchases would go to the last player's account";
    }
}

TEST_F(Login, ASignOutCreditsLandedAndFlyingPowers) {
    PlayAsGuest();
    // Read before the powers fly, whereas the cure is read while they are under way. Each must be
    // one higher in the end, measured from its own moment.
    const auto exp = PlayerModel::Data().CurrentExp();
    LetPowersFly();
    const int cure = Cure();
    SignOut();
    Press("guestButton");
    UntilPlaying();
    EXPECT_EQ(Cure(), cure + 1);
    EXPECT_EQ(PlayerModel::Data().CurrentExp(), exp + 1);
}

TEST_F(Login, ANewPlayerCanStartAfterTheAccountIsDeleted) {
    PlayAsGuest();
    // Takes the former id from the player's data and expects another one after a new registration.
    const auto registerAnew = [] {
        const int former = PlayerModel::Data().UserID();
        BeginAsGuest();
        EXPECT_NE(LoginState::UserID(), former);
    };
    // The first order meets the login of the restart, the second the login that follows the closed
    // window. After two refusals the game must let the player begin anew.
    Order("refuse-login 6");
    StartAgain();
    UntilWindow("InformUI");
    Order("refuse-login 6");
    Press("closeBtn");
    UntilWindow("InformUI");
    Press("closeBtn");
    registerAnew();

    Order("deletes-in 1");
    StartAgain();
    UntilWindow("DeleteAccountUI");
    // Two seconds pass the deletion date, which was one second ahead. The button then confirms the
    // end of the account instead of cancelling its deletion.
    Pass(2);
    Press("yesButton");
    StartAgain();
    registerAnew();
}

TEST_F(Login, AGuestReturnsAfterAnotherAccountWasRefused) {
    PlayAsGuest();
    const int guest = LoginState::UserID();
    // An account that the server does not know, saved as if it had been used last.
    const AccountData other{.account = "other", .password = "other", .platformUID = "other"};
    // if the guest has not signed out, both accounts are saved
    for (const bool hasSignedOut : {true, false}) {
        // Runs over both places where another account can be saved. With and without a sign-out
        // this makes four rounds, and each must lead back to the same guest.
        for (const auto save : {&PlayerProfile::SaveThirdpartyAccount, &PlayerProfile::SaveReviewAccountData}) {
            if (hasSignedOut) SignOut();
            save(other);
            RefuseTwice(GameProto::LOGIN_STATUS_ACCOUNT_PASSWORD_ERR, &StartAgain);
            // the answer to the guest's login is lost, and the player closes the game
            Order(Format("drop-at {0}", static_cast<int>(CmdProto::LoginCmdAccountPasswordLogin)));
            Press("guestButton");
            UntilWindow("ReConnectUI");
            StartAgain();
            UntilPlaying();
            EXPECT_EQ(LoginState::UserID(), guest);
        }
    }
}

TEST_F(Login, ARefusedGuestCanReturnHoweverAnotherSignInEnds) {
    PlayAsGuest();
    const int guest = LoginState::UserID();
    // The order matters: the first entry leaves the platform refusing, the second ends that, and
    // the third needs a platform that agrees. They are std::function objects because one of them
    // captures `this`.
    const std::function<void()> otherSignIns[] = {
        [] {  // the player cancels it
            Platform().refusal = "cancelled";
            AgreeAndSignIn();
        },
        [this] {  // the server refuses the account
            Platform().refusal = "";
            Order(Format("refuse-login {0}", static_cast<int>(GameProto::LOGIN_STATUS_ERROR_PLATFORM)));
            AgreeAndSignIn();
            UntilWindow("InformUI");
            Press("closeBtn");
        },
        [] {
            BeginWithAccount();
            SignOut();
        },
    };
    for (const auto& signIn : otherSignIns) {
        // Each round first brings the guest into the refused state, from which the other sign-in
        // then starts.
        RefuseTwice(GameProto::LOGIN_STATUS_ACCOUNT_PASSWORD_ERR, &StartAgain);
        signIn();
        Press("guestButton");
        UntilPlaying();
        EXPECT_EQ(LoginState::UserID(), guest);
    }
}

TEST_F(StoreLogin, AGuestUnknownToTheServerStartsANewGame) {
    // Saved before the scene loads, so the start tries to log in with it. No refusal is ordered:
    // the server simply has no such account.
    PlayerProfile::SaveGuestAccountData({.account = "gone", .password = "gone"});
    Scene::Load("Main");
    // The second refusal comes from the repeated login after the first window. Only then does the
    // game offer a new start.
    for (int refusals = 0; refusals < 2; ++refusals) {
        UntilWindow("InformUI");
        Press("closeBtn");
    }
    BeginAsGuest();
}

TEST_F(StoreLogin, NeedsTheCheckboxOnceAndThenSignsInAutomatically) {
    Platform().accountName = "Robin";
    Scene::Load("Main");
    Press("ThirdpartyBtn");
    // Without the checkbox, the button must not even begin to sign in.
    EXPECT_FALSE(UIMgr::IsOpen("LinkServerUI"));
    AgreeAndSignIn();
    EXPECT_EQ(Shown<TextInput>("nameInput").Text(), "Robin");
    Press("startButton");
    UntilPlaying();
    EXPECT_THAT(server.Control("heard"), HasSubstr("16387 12291 12545 12289 "));
    const int user = LoginState::UserID();

    for (const bool isSilent : {true, false}) {
        // With false, the platform cannot sign in silently. The player must still get in without
        // pressing anything.
        Platform().canAutoLogin = isSilent;
        StartAgain();
        UntilPlaying();
        EXPECT_EQ(LoginState::UserID(), user);
    }

    // The platform now reports someone else. A reconnect must ignore this, but the restart further
    // below must follow it and ask for a new name.
    Platform().accountId += "another";
    Order("drop");
    UntilWindow("AutoReconnectUI");
    UntilPlaying();
    EXPECT_EQ(LoginState::UserID(), user) << "the running game continues with its own account";

    // Serves as a marker. The later count compares pointers, so it finds this very line and not
    // one with the same text.
    const auto line = std::make_shared<PlayerChatData>();
    ChatUIModel::allWorldChatData.push_back(line);
    StartAgain();
    Press("startButton");
    UntilPlaying();
    EXPECT_NE(LoginState::UserID(), user);
    EXPECT_EQ(std::ranges::count(ChatUIModel::allWorldChatData, line), 0) << "the last player has not signed out";
    EXPECT_FALSE(HitBrickActivityUIModel::Token().empty());
    Wait(1);
    // Fetches and discards what was heard so far, so that the 4099 expected below must come from
    // the time skipped next.
    server.Control("heard");
    Skip(1100s);
    EXPECT_THAT(server.Control("heard"), HasSubstr("4099")) << "the server's time is still requested regularly";
}

TEST_F(StoreLogin, APlayerWithoutAValidNicknameKeepsTheOfferedName) {
    Scene::Load("Main");
    // The nicknames stand for a placeholder name, markup and no name. The flag chooses how the
    // player leaves the name: by closing the game, or by going back and signing in again.
    for (const auto& [nickname, isKilled] : {std::pair("默认帐号", true), {"<size=90>Ox", true}, {"", false}}) {
        // A longer id is a new account for the server, so each round asks for a name again.
        Platform().accountId += "new";
        Platform().accountName = nickname;
        AgreeAndSignIn();
        // A copy, because the text field does not outlive the restart.
        const std::string offered = Shown<TextInput>("nameInput").Text();
        EXPECT_NE(offered, nickname);
        if (isKilled) {
            StartAgain();
        } else {
            Press("backButton");
            AgreeAndSignIn();
        }
        UntilPlaying();
        EXPECT_EQ(PlayerModel::Data().UserName(), offered);
        SignOut();
        EXPECT_FALSE(IsShown("guestButton")) << "there has never been a guest on this device";
    }
}

TEST_F(StoreLogin, ADeletedPlatformAccountCanBeginANewGarden) {
    Scene::Load("Main");
    BeginWithAccount();
    const int former = LoginState::UserID();
    // Puts the deletion one second into the past in the server's own data, so the next login finds
    // it due without any waiting.
    server.Visit([](Server::Call& call) { call.Saved<ServerSave::PlayerServices>().set_delete_time(call.Now() - 1); });
    StartAgain();
    UntilWindow("DeleteAccountUI");
    Press("yesButton");
    StartAgain();
    BeginWithAccount();
    EXPECT_NE(LoginState::UserID(), former);
}

TEST_F(StoreLogin, ARunningGameKeepsItsPlatformAccountAfterRefusals) {
    Scene::Load("Main");
    BeginWithAccount();
    const int user = LoginState::UserID();
    // Here the drop leads to the first refused login: the reconnect is refused, not a start.
    RefuseTwice(GameProto::LOGIN_STATUS_ERROR_PLATFORM, [this] { Order("drop"); });
    UntilPlaying();
    EXPECT_EQ(LoginState::UserID(), user);
}

TEST_F(StoreLogin, AnotherAccountCanSignInAfterThePlatformAccountWasRefused) {
    Scene::Load("Main");
    BeginWithAccount();
    for (const bool isSilent : {true, false}) {
        Platform().canAutoLogin = isSilent;
        // Read before the restart, while the account is still logged in. The next account must get
        // another id.
        const int refused = LoginState::UserID();
        RefuseTwice(GameProto::LOGIN_STATUS_ERROR_PLATFORM, &StartAgain);
        Shown<Toggle>("privacyToggle");
        Platform().accountId += "another";
        BeginWithAccount();
        EXPECT_NE(LoginState::UserID(), refused);
    }
}

TEST_F(StoreLogin, ANewerVersionCanBeDeclined) {
    // Ordered before the scene loads, because the version is checked during the start.
    Order("newer");
    Scene::Load("Main");
    UntilWindow("UpdateVersionUI");
    Press("cancleButton");
    Shown<Toggle>("privacyToggle");
    EXPECT_FALSE(UIMgr::IsOpen("UpdateVersionUI"));
}

TEST_F(StoreLogin, AFailedPlatformSignInShowsTheButtonsAgain) {
    Platform().refusal = "cancelled";
    Scene::Load("Main");
    AgreeAndSignIn();
    // A failed sign-in takes back the consent, so the next attempt has to begin with the checkbox
    // again.
    EXPECT_FALSE(Shown<Toggle>("privacyToggle").IsChecked());
    for (const char* answer : {"", "<html>"}) {
        // Begins a sign-in that the platform will refuse in a later frame. The unreadable success
        // sent next overtakes that refusal.
        AgreeAndSignIn();
        ZorvNativeCallGame::Receive("ThirdpartyAuthorizeSucceed", answer);
        // checked without running a frame, because the refusal, which shows the buttons too, would arrive in it
        EXPECT_TRUE(IsShown("privacyToggle")) << answer;
        EXPECT_EQ(Top(), "LoginUI");
        EXPECT_FALSE(RunningGame::IsBindingThirdpartyAccount);
        EXPECT_FALSE(Shown<Toggle>("privacyToggle").IsChecked());
    }
    ExpectNoAccountOnAFullDisk(&AgreeAndSignIn);
}

TEST_F(StoreLogin, AnotherPlatformAccountGetsItsOwnGame) {
    Platform().accountName = "Robin";
    Scene::Load("Main");
    BeginWithAccount();
    // The amount a new account begins with. The accounts that follow must show the same, untouched
    // by the 7 that their predecessors receive.
    const int gold = PlayerModel::Data().CurrentGold();
    for (const bool isReconnecting : {false, true}) {
        const int formerUser = LoginState::UserID();
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_MONEY, {}, 7);
        // In the second round the switch comes in the middle of a silent reconnect, which must not
        // bring the former account back.
        if (isReconnecting) {
            Order("drop");
            UntilWindow("AutoReconnectUI");
        }
        Platform().accountId += "another";
        ZorvNativeCallGame::Receive("NativeSwitchAccount", "");
        // Checked at once: the former player's screen must be gone before the new account is
        // ready.
        EXPECT_FALSE(UIMgr::IsOpen("MainUI"));
        Press("startButton");
        UntilPlaying();
        EXPECT_NE(LoginState::UserID(), formerUser);
        EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold);
        EXPECT_EQ(PlayerModel::Data().UserName(), "Robin") << "the name is sent even if the last player had the same";
    }

    // The switch must also end in a window with a way out if no game server can be reached.
    Order("game-down");
    ZorvNativeCallGame::Receive("NativeSwitchAccount", "");
    UntilWindow("ReConnectUI");
}

TEST_F(Login, ThePlayerCanRetryWhenTheServerHasNoAddress) {
    Scene::Load("Main");
    Button& guest = Shown<Button>("guestButton");
    // Set once the first screen is shown, because the start chooses the host itself. The empty
    // part between the dots makes the name invalid, so the lookup fails.
    ServerChoice::GameServerHost = "no..name";
    guest.clicked();
    UntilWindow("NetErrorUI");
    Pass(0.1f);  // the window shows its text in the next frame
    Press("confirmButton");
    TakeLoggedFailures();
    // Succeeds without the test repairing the host, so the way back to the first screen must have
    // set it again.
    Press("guestButton");
    Shown<Button>("startButton");
}

TEST_F(Login, TheBindPanelBindsTheAccountAndStartsTheGame) {
    PlayAsGuest();
    auto& window = *UIMgr::ShowUI<LoginUI>("LoginUI");
    // Shows the panel directly, over a game that is already running.
    window.bindThirdpartyPanel->Object().SetActive(true);
    Press("ThirdpartyBtn");
    Until("the binding", [] { return PlayerProfile::LoadThirdpartyAccount() != nullptr; });
    EXPECT_FALSE(window.bindThirdpartyPanel->buttonRow->IsActive());
    UntilPlaying();
}

TEST_F(Login, HandlesPaymentsErrorsAndPausesFromThePlatform) {
    Scene::Load("Main");
    Shown<Button>("guestButton");
    // The "x" is not a number and must be logged as one failure instead of ending the game.
    ZorvNativeCallGame::Receive("CheckUnFinishedTickets", "7,x,8");
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));
    ZorvNativeCallGame::Receive("KeychainError", "1|locked");
    EXPECT_EQ(UIMgr::GetUI<ConfirmUI>("ConfirmUI")->content->Text(), "1|locked" + L10NMgr::GetText(23800030));

    SoundMgr::SetMusicMute(true);
    SoundMgr::SetSoundMute(false);
    // The platform may report a pause twice. The second must not take the muted sound for the
    // player's setting, or it would stay off after the resume. The music was off before and must
    // remain so.
    for (int pause = 0; pause < 2; ++pause) ZorvNativeCallGame::Receive("NativeOnPause", "");
    EXPECT_TRUE(SoundMgr::SoundMute());
    ZorvNativeCallGame::Receive("NativeOnResume", "");
    EXPECT_TRUE(SoundMgr::MusicMute());
    EXPECT_FALSE(SoundMgr::SoundMute());
}

TEST_F(Login, AGuestKeepsTheGameHoweverABindingEnds) {
    PlayAsGuest();
    const int user = LoginState::UserID();
    const auto bind = [] { ZorvGameCallNative::ThirdpartyAuthorize(Purpose::Bind, GameProto::PLATFORM_TYPE_APPLE); };

    // The platform refuses, so the server never hears of this attempt.
    Platform().refusal = "cancelled";
    bind();
    UntilWindow("MainUI");
    EXPECT_TRUE(PlayerProfile::LoadGuestAccountData());

    Platform().refusal = "";
    // Closes the connection at the given command, while the binding is under way.
    Order("drop-at 16389");
    bind();
    UntilWindow("AutoReconnectUI");
    UntilPlaying();

    HoldReplies(CmdProto::LoginCmdThirdPartyBind);
    bind();
    // Two, because the request of the dropped attempt above is counted as well.
    Until("the request", [] { return CountSent(CmdProto::LoginCmdThirdPartyBind) == 2; });
    LoseReplies();
    UntilWindow("AutoReconnectUI");
    UntilPlaying();
    EXPECT_TRUE(PlayerProfile::LoadGuestAccountData());

    bind();  // the server has already bound the account, but its reply was lost
    Until("the binding", [] { return PlayerProfile::LoadThirdpartyAccount() != nullptr; });
    // The guest's account may go only now that the client knows of the binding. Until then it was
    // the one way back.
    EXPECT_FALSE(PlayerProfile::LoadGuestAccountData());
    Order("drop");
    UntilWindow("AutoReconnectUI");
    UntilPlaying();
    EXPECT_FALSE(LocalCache::isGameDropped) << "the running game was reset as if another player had signed in";

    // Lets the platform report "taken" and keeps the real id for the login at the end.
    const std::string own = std::exchange(Platform().accountId, "taken");
    // Creates another player who already owns this platform account, so the server has to refuse
    // the binding.
    server.Visit([](Server::Call& call) { call.world.Add(call.player.Id() + 1).Record().set_platform_uid("taken"); });
    bind();
    UntilWindow("InformUI");
    Platform().accountId = own;
    // A refused binding must leave the game in its normal state; otherwise the next loss of
    // connection would be handled like one during a login.
    EXPECT_EQ(LoginState::StatusWhenDisconnected, DisconnectStatus::NormalPlayGaming);

    StartAgain();
    UntilPlaying();
    EXPECT_EQ(LoginState::UserID(), user);
}

TEST_F(Login, ARefusedLoginShowsTheReasonAndAllowsARetry) {
    PlayAsGuest();
    // Status 6 has a translated text. For the other two the window must at least contain the name
    // of the status, even for one that means success elsewhere.
    const std::pair<int, std::string> refusals[] = {
        {6, L10NMgr::GetText(20400012)}, {12, "ErrorStatus"}, {1, "RegisterSuccess"}};
    for (const auto& [status, text] : refusals) {
        Order(Format("refuse-login {0}", status));
        StartAgain();
        UntilWindow("InformUI");
        EXPECT_THAT(Shown<Label>("describe").Text(), HasSubstr(text));
        // The order was used up by the first login, so the retry gets through.
        Press("closeBtn");
        UntilPlaying();
    }
}

TEST_F(Login, APendingDeletionStopsTheLoginUntilThePlayerCancelsIt) {
    PlayAsGuest();
    Order("deletes-in 3600");
    StartAgain();
    UntilWindow("DeleteAccountUI");
    // The login is the last command heard: nothing may be loaded while the player has not decided.
    EXPECT_THAT(server.Control("heard"), testing::EndsWith("16385 "));
    Press("yesButton");
    UntilPlaying();

    Order("deletes-in 3600");
    StartAgain();
    UntilWindow("DeleteAccountUI");
    const std::string timeLeft = Shown<Label>("title").Text();
    // One large step and then some small frames, so that the label has the chance to be drawn
    // anew.
    Pass(60);
    for (int frame = 0; frame < 10; ++frame) Pass(0.1f);
    EXPECT_NE(Shown<Label>("title").Text(), timeLeft) << "the window counts down";
    // Longer than the 3600 s of the order, so the deletion is now due and the button must offer
    // something else than to cancel it.
    Pass(3601);
    Pass(0.1f);
    EXPECT_EQ(Shown<Label>("yesText").Text(), L10NMgr::GetText(33100009));
}

TEST_F(Login, WaitsForThePlayerAfterAnAnnouncementOrAnEmptyReply) {
    // Both orders concern the start, so they are given before the scene loads. The announcement
    // interrupts it first, the missing game data after the name.
    Order("announce");
    Order("no-game-data");
    Scene::Load("Main");
    UntilWindow("InGameAnnouncementUI");
    Press("closeButton");
    Pass(1);
    // Needed although the announcement is closed: the game must not sign in by itself.
    Press("guestButton");
    Press("startButton");
    UntilWindow("ConfirmUI");
    Press("yesButton");
    UntilPlaying();
}

TEST_F(Login, ThePlayerCanLogInByPasswordAfterSigningOut) {
    // Set before the game starts, since the start decides by the platform which ways to sign in it
    // shows.
    Device::Get().platform = "iOS";
    PlayerProfile::SaveUserAgreement(true);
    PlayAsGuest();
    const AccountData account = *LoginState::UserAccount();
    Interruptions::SignOut();
    // Presses the second button of the row by its position. It removes the saved guest, so the
    // copy in `account` is the last place with the password.
    Shown<LogoutPanel>("logoutPanel").buttonRow->Children()[1]->Get<Button>()->clicked();
    EXPECT_FALSE(PlayerProfile::LoadGuestAccountData());

    Shown<TextInput>("accountInput").SetText(account.account);
    // An empty password and one with a space must leave the panel open, because the next turn
    // types into the same field.
    for (const std::string& password : {std::string(), std::string("a b"), account.password}) {
        Shown<TextInput>("passwordInput").SetText(password);
        Press("loginButton");
    }
    UntilPlaying();
    EXPECT_EQ(LoginState::UserID(), account.userID);
    EXPECT_TRUE(PlayerProfile::LoadReviewAccountData());
}

TEST_F(Login, LinksOpenOnlyWhatThePlayersLevelAllows) {
    PlayAsGuest();
    // A new player's level is too low for both links. They must be dropped, not kept for later,
    // when they would open a window out of nowhere.
    ZorvNativeCallGame::Receive("GotoUI", "ChapterSelectUI");
    ZorvNativeCallGame::Receive("GotoActivity", "12");
    EXPECT_EQ(Top(), "MainUI");
    EXPECT_FALSE(DeepLinks::pendingGotoAcivity);
    // The "x" after the comma is no usable parameter, but the window must open nevertheless.
    ZorvNativeCallGame::Receive("GotoUI", "AgeGradeUI,x");
    EXPECT_EQ(Top(), "AgeGradeUI");
    // While links are blocked, a window that needs no level stays closed too.
    DeepLinks::blockDeepLink = true;
    ZorvNativeCallGame::Receive("GotoUI", "QuitGameUI");
    EXPECT_EQ(Top(), "AgeGradeUI");

    DeepLinks::blockDeepLink = false;
    // Raises the player step by step through the experience that the table lists for levels 1 to
    // 5. Afterwards the links that were refused above must work.
    for (int level = 1; level < 6; ++level)
        PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(level)->exp);
    ZorvNativeCallGame::Receive("GotoUI", "ShopUI,4");
    EXPECT_EQ(Top(), "ShopUI");
    EXPECT_TRUE(IsShown("payTagComponent")) << "the link names a tab";
    ZorvNativeCallGame::Receive("GotoActivity", "12");
    EXPECT_EQ(Top(), "AllActivityUI");
    EXPECT_TRUE(IsShown("ActivityTaskUI"));
    ZorvNativeCallGame::Receive("GotoUI", "ChapterSelectUI");
    EXPECT_EQ(Top(), "ChapterSelectUI");
}

}  // namespace
