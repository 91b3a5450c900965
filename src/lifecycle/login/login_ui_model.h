#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "core/app/login_state.h"
#include "engine/base/event.h"

class SceneObject;
class ThirdpartyButton;
struct AccountData;
enum class ThirdPartyAuthorizationPurpose : int;

namespace GameProto {
class Login_response;
enum Platform_type : int;
}  // namespace GameProto

/// Logs the player in after the start and after each reconnect, then loads or continues the game.
class LoginUIModel : public LoginState {
public:
    static void SetUserAccount(std::shared_ptr<AccountData> account);
    /// Sets the account that the player has typed in.
    static void SetUserAccount(std::string_view account, std::string_view password, GameProto::Platform_type type);
    /// Stores the user id in the current account. Call this when the server has sent the id.
    static void SetUserID(int id);

    static constinit bool hasCachedUserAccount;  ///< true if a saved account allows an automatic sign-in

    /// Logs in with a saved account, or shows the ways to sign in. Call this when the game's files are ready.
    static void Initialize();
    // Each of these sends the request for one `ActionAfterConnected`.
    static void RegisterGuestAccount();
    static void RegisterThridpartyAccount();
    static void GuestAccountLogin();
    static void ThirdpartyAccountLogin();
    static void ReviewAccountLogin();

    /// True if a guest has signed out on this device, or has tried another sign-in, and can sign in again.
    static bool KnowsGuest();
    /// Signs in as the guest whom this device remembers, or as a new player.
    static void SignInAsGuest();
    /// Signs the player out of this device. A guest's password is kept, so that the guest can sign in again.
    static void ForgetAccount();

    /// Call this after a successful sign-in on the platform. Depending on `purpose`, logs in with the platform account,
    /// binds the guest's account to it, or only stores the address of its picture.
    static void ThirdPartyAuthorizationCallBack(ThirdPartyAuthorizationPurpose purpose, GameProto::Platform_type type,
                                                const std::string& platformUid, const std::string& iconURL,
                                                const std::string& name);
    /// Binds the guest's account to this platform account.
    static void BindThirdparty(GameProto::Platform_type type, const std::string& platformUid,
                               const std::string& iconURL);
    /// Returns a text that tells the player why the server has refused the login.
    static std::string ErrorStatus(const GameProto::Login_response& response);

    /// Continues the login after the real-name check: asks the server for the number of the last report that it has
    /// received.
    static void SendRequestMsgId();
    static void StartLoadGameData();
    /// Opens the home map, or the chapter that was interrupted.
    static void StartGame();
    static std::string GetRandomName();

    static constinit Event<void()> Event_FirstLogin;       ///< raised when the player has to choose how to sign in
    static constinit Event<void()> Event_RegisterSucceed;  ///< raised when a new player has to choose a name
    static constinit Event<void(int userID)> Event_StartLoadGameData;
    /// Raised when the account's data has arrived after a login.
    static constinit Event<void(const AccountData&)> Event_GetAccountData;

    // These functions add sign-in buttons to the panels of the login window.
    static ThirdpartyButton& CreateWeChatButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateQQButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateAppleButton(SceneObject& parent, std::function<void()> onClick);
    static ThirdpartyButton& CreateChannelButton(SceneObject& parent, std::function<void()> onClick);
};
