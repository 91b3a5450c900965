/*
 * Adds Apple and WeChat buttons that ask the platform for an authorization with the purpose
 * `Bind`. The answer comes back through `LoginUIModel::ThirdPartyAuthorizationCallBack`, and a
 * successful binding raises the event that lets the first panel start the game.
 */
#include "lifecycle/login_screen/bind_panels.h"

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "lifecycle/login/login_ui_model.h"
#include "protocol/messages.h"

template class RegisterClass<BindThirdpartyPanel>;
template class RegisterClass<BindTipPanel>;

static void Bind(GameProto::Platform_type platform, SelfEvent event) {
    ZorvGameCallNative::ThirdpartyAuthorize(ThirdPartyAuthorizationPurpose::Bind, platform);
    TDGAModel::UserDefineEvent(event, "");
}

void BindingPanel::Created() {
    LoginUIModel::CreateAppleButton(*buttonRow, [] { Bind(GameProto::PLATFORM_TYPE_APPLE, SelfEvent::APPLE_BIND); });
    // The platform of this button is the channel's id, not a fixed value as for Apple.
    LoginUIModel::CreateWeChatButton(*buttonRow,
                                     [] { Bind(ZorvGameCallNative::GetChannelID(), SelfEvent::THIRDPARTY_BIND); });
}

void BindThirdpartyPanel::Created() {
    BindingPanel::Created();
    startButton->clicked.Add(this, &BindThirdpartyPanel::StartGame);
    LoginState::Event_BindThirdpartySucceed.Add(this, [this](GameProto::Platform_type) {
        // The handler stays registered while the panel is hidden. Without this check, a binding
        // made elsewhere would start the game a second time.
        if (!Object().IsActiveInTree()) return;
        buttonRow->SetActive(false);
        StartGame();
    });
}

void BindThirdpartyPanel::Show() {
    BindingPanel::Show();
    StartGame();
}

void BindThirdpartyPanel::StartGame() {
    Hide();
    LoginUIModel::StartGame();
    TDGAModel::UserDefineEvent(SelfEvent::ENTER_GAME, "");
}

void BindTipPanel::Created() {
    BindingPanel::Created();
    closeButton->clicked.Add({this, [this] { Hide(); }});
}
