/*
 * Turns named messages from the platform into calls to the rest of the game. `Receive` is
 * connected to the platform's event at the bottom, looks the name up in `kMessages` and passes the
 * text argument to the handler found there. Sign-in handlers use `Receiver::purpose` and
 * `Receiver::type` to choose who gets the result, and a failed sign-in ends in
 * `EndWithoutAccount`. Payment handlers pass their results to `PurchaseMgr`. The pause and resume
 * handlers share three flags that remember the sound settings in between.
 */
#include "lifecycle/zorv_native_call_game.h"

#include <algorithm>

#include "account/platform/zorv_game_call_native.h"
#include "assets/sound/sound_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/running_game.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json_if_good.h"
#include "engine/base/listener.h"
#include "engine/base/parts.h"
#include "engine/device/device.h"
#include "features/main/profile/user_infor_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "lifecycle/interruptions.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/scene_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/dialogs/question.h"
#include "ui/notices/link_server_data.h"

using Receiver = ZorvNativeCallGame;
using Purpose = ThirdPartyAuthorizationPurpose;
using Argument = const std::string&;

// `constinit` makes the event ready before any dynamic initialization, so a static listener in
// another source file can attach to it whatever the order of initialization.
constinit Event<void(const std::string&)> Receiver::Event_ThirdpartyFailed;

namespace {

// Text ids for the dialog of `KeychainError`.
constexpr int kKeychainAdvice = 23800030, kKeychainButton = 23800031;

// The first two hold the player's settings and mean something only while `isMutedByPlatform` is
// true.
constinit bool musicMuteBeforePause = false, soundMuteBeforePause = false, isMutedByPlatform = false;

// --- signing in

/// Ends a failed sign-in. Clears `hasCachedUserAccount`, or the login window would sign in again by itself.
void EndWithoutAccount(Argument reason) {
    GlobalVariable::HideLinkServer(LinkServerEnum::Wait_Thirdparty);
    RunningGame::IsBindingThirdpartyAccount = false;
    if (Receiver::purpose == Purpose::RegisterOrLogin) LoginUIModel::hasCachedUserAccount = false;
    // Raised last, so that listeners find the flags already reset.
    Receiver::Event_ThirdpartyFailed(reason);
}

// Passes a valid account on by purpose: for `UpdateURL` only the avatar is processed, while the
// other purposes go on to the login code.
void GetThirdpartySucced(const ThirdpartyAuthorizeData& data) {
    Debug::Log("获取第三方信息成功");
    GlobalVariable::HideLinkServer(LinkServerEnum::Wait_Thirdparty);
    if (Receiver::purpose == Purpose::UpdateURL) {
        UserInforModel::ProcessThirdPartyAvatarSuccess(Receiver::type, data);
    } else {
        LoginUIModel::ThirdPartyAuthorizationCallBack(Receiver::purpose, Receiver::type, data.id, data.url, data.name);
    }
    // Cleared after the callbacks above, so the flag doesn't change before they run.
    RunningGame::IsBindingThirdpartyAccount = false;
}

// An answer that can't be read as an account ends like a failed sign-in, with a fixed text for the
// player as the reason.
void ThirdpartyAuthorizeSucceed(Argument json) {
    Debug::Log("第三方平台授权成功: " + json);
    if (const auto account = FromJsonIfGood<ThirdpartyAuthorizeData>(json, "The account"))
        return GetThirdpartySucced(*account);
    EndWithoutAccount("授权失败，请重新尝试或联系客服");
}

/// Handles a failed or cancelled sign-in. If the player was logging in, deletes the saved account, but keeps a guest's
/// password. A guest who was binding an account still needs the saved one.
void ThirdpartyAuthorizeFailed(Argument message) {
    Debug::Log("第三方平台授权失败: " + message);
    if (Receiver::purpose == Purpose::RegisterOrLogin) {
        // Must come before `ClearAccountData`, which would otherwise delete the guest's password
        // too.
        PlayerProfile::PutGuestAside();
        PlayerProfile::ClearAccountData();
    }
    EndWithoutAccount(message);
}

/// Completes the sign-out now, not in the next frame. Otherwise, the next player could sign in before that and continue
/// this player's game.
void SignOutAtOnce() {
    Interruptions::SignOut();
    NetMgr::SetDisconnectFlag(false);
    NetMgr::TakeLossDuringPause();
    NetMgr::OnDisconnected();
}

// Changes the account at the platform's request: ends the running session, then starts a new
// sign-in on the platform's channel.
void NativeSwitchAccount(Argument) {
    SignOutAtOnce();
    // Set after the sign-out, so that the sign-out can't overwrite it.
    LoginState::ActionAfterConnectedType = ActionAfterConnected::ThirdpartyAccountLogin;
    ZorvGameCallNative::ThirdpartyAuthorize(Purpose::RegisterOrLogin, ZorvGameCallNative::GetChannelID());
}

// --- payments

void CheckUnFinishedTickets(Argument list) {
    // Ends the restore before the list is read, so it is completed even if the list is empty or
    // unreadable. `HasZeroUnFinishedPurchase` does the same when there is nothing to check.
    PurchaseMgr::CompleteEnterGameRestore();
    Debug::Log("", "PurchaseMgr", "恢复内购，订单列表：" + list);
    std::vector<unsigned> tickets;
    // Reads ticket numbers separated by commas. A bad part is logged and skipped without losing
    // the others: "12,x,15" yields 12 and 15.
    for (std::string_view rest = list; !rest.empty();) {
        const std::string_view part = TakePart(rest, ",");
        if (const auto ticket = ReadNumber<unsigned>(part)) {
            tickets.push_back(*ticket);
        } else {
            Debug::LogErrorFormat("CheckUnFinishedTickets: \"{0}\" is no ticket", part);
        }
    }
    if (!tickets.empty()) PurchaseMgr::CheckTickets(tickets);
}

// Shows the message with some advice. A leading '1' also ends the purchase as failed, with the
// rest as the reason: "1abc" passes on "abc". Other messages, even an empty one, leave the
// purchase alone.
void KeychainError(Argument message) {
    Information{.content = message + L10NMgr::GetText(kKeychainAdvice), .button = L10NMgr::GetText(kKeychainButton)}
        .Show();
    if (message.starts_with('1')) PurchaseMgr::PurchaseFailed(message.substr(1));
}

// --- sound

/// Mutes the game until `NativeOnResume` restores the player's settings.
void NativeOnPause(Argument) {
    // A second pause in a row must stop here. Otherwise it would save the muted state as the
    // player's settings, and resuming would leave the game silent.
    if (std::exchange(isMutedByPlatform, true)) return;
    musicMuteBeforePause = SoundMgr::MusicMute();
    soundMuteBeforePause = SoundMgr::SoundMute();
    SoundMgr::SetMusicMute(true);
    SoundMgr::SetSoundMute(true);
}

void NativeOnResume(Argument) {
    // Without a preceding pause, the saved values are stale or still false, and restoring them
    // could unmute what the player has muted.
    if (!std::exchange(isMutedByPlatform, false)) return;
    SoundMgr::SetMusicMute(musicMuteBeforePause);
    SoundMgr::SetSoundMute(soundMuteBeforePause);
}

void HasZeroUnFinishedPurchase(Argument) {
    Debug::Log("HasZeroUnFinishedPurchase");
    PurchaseMgr::CompleteEnterGameRestore();
}

// One entry of the table. `handle` is a plain function pointer, so a lambda used here can't
// capture anything.
struct Message {
    std::string_view name;
    void (*handle)(Argument);
};
// The names must match the platform's spelling exactly, including case. To support another
// message, add a line here.
constexpr Message kMessages[] = {
    {"ThirdpartyAuthorizeSucceed", &ThirdpartyAuthorizeSucceed},
    {"ThirdpartyAuthorizeFailed", &ThirdpartyAuthorizeFailed},
    {"NativeSwitchAccount", &NativeSwitchAccount},
    {"CheckUnFinishedTickets", &CheckUnFinishedTickets},
    {"HasZeroUnFinishedPurchase", &HasZeroUnFinishedPurchase},
    {"SendVerifyDataToServerSucceed", [](Argument info) { PurchaseMgr::SendReceiptFinish(true, info); }},
    {"SendVerifyDataToServerFailed", [](Argument info) { PurchaseMgr::SendReceiptFinish(false, info); }},
    {"PurchaseFailed", [](Argument reason) { PurchaseMgr::PurchaseFailed(reason); }},
    {"KeychainError", &KeychainError},
    {"NativeLog", [](Argument text) { Debug::Log("", "NativeLog", text); }},
    {"GotoActivity", &Receiver::GotoActivity},
    {"GotoUI", &Receiver::GotoUI},
    {"QuitApplication", [](Argument) { Device::Quit(); }},
    {"NativeOnPause", &NativeOnPause},
    {"NativeOnResume", &NativeOnResume},
    {"ContinueAfterATT", [](Argument) { SceneMgr::ContinueAfterATT(); }},
};

}  // namespace

// Searches the table from the start, so if a name were listed twice, the first entry would win.
void Receiver::Receive(std::string_view message, const std::string& argument) {
    const auto* known = std::ranges::find(kMessages, message, &Message::name);
    if (known == std::end(kMessages)) return Debug::LogErrorFormat("unknown message of the platform: {0}", message);
    known->handle(argument);
}

// Creating this object connects `Receive` to the event; no other call in this file does so.
static const Listener receives{NativeMessages::Event_Received, &Receiver::Receive};
