#pragma once

#include <functional>

#include "core/time/owned_timer.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

namespace GameProto {
class Delete_account_response;
}

/// Counts down to the deletion of the account, and lets the player cancel it. The parameter is the server time of the
/// deletion in seconds or, during a login, a `HeldLogin`. Omit the parameter if the account is already deleted.
class DeleteAccountUI : public UIBase {
public:
    struct HeldLogin {
        int deleteTime = 0;
        std::function<void()> continueAction;  ///< called when the deletion was cancelled
    };

    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void Step(float seconds) override;

    Ref<Label> title, content;
    Ref<Button> yesButton;
    Ref<Label> yesText;
    Ref<SceneObject> background;

private:
    void ShowRemainingTime();
    void OfferToQuit();
    void YesButtonOnClick();
    void DeletionCancelled();

    Request<GameProto::Delete_account_response> takeBack;
    OwnedTimer deleteTimer;
    std::function<void()> continueAction;

    BOOST_DESCRIBE_CLASS(DeleteAccountUI, (UIBase), (title, content, yesButton, yesText, background), (), ())
};
