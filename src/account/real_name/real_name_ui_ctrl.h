#pragma once

#include <functional>
#include <string>

#include "ui/windows/ui_base.h"

class Button;
class Label;
class Reply;
class TextInput;

/// Asks a player whose age is unknown for his name and identity number. Only the birthday is kept of them.
class RealNameUICtrl : public UIBase {
public:
    static constexpr int Max_Verify_Count = 3;  ///< failed checks on one day

    void OnCreate() override;
    void OnShow() override;
    void SetCerifySuccessCallback(std::function<void()> callback);

    Ref<Label> describeText;
    Ref<TextInput> idCardInput, nameInput;
    Ref<SceneObject> background;
    Ref<Button> comfirmButton;

private:
    void LoadVerifyCount();
    void Confirm();
    void Answered(const Reply& reply, bool isSucceed);
    void Refused();
    void Accepted();
    void ClearInputs();
    void Reconnected();

    bool interacting = false;  ///< a check waits for the server
    std::string requestIDCard;
    int alreadyVerifyCount = 0;
    std::string lastVerifyDate;  ///< the day that the count belongs to
    std::function<void()> confirmCallBack;

    BOOST_DESCRIBE_CLASS(RealNameUICtrl, (UIBase), (describeText, idCardInput, nameInput, background, comfirmButton),
                         (), ())
};
