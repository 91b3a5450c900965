#pragma once

#include <functional>
#include <string>

#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class TextInput;

namespace GameProto {
class Id_card_cert_response;
}

/// Asks for the name and identity number of a player whose age is unknown. Only the birthday is saved.
class RealNameUICtrl : public UIBase {
public:
    static constexpr int Max_Verify_Count = 3;  ///< number of failed checks allowed per day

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
    void Answered(const GameProto::Id_card_cert_response& response, const std::string& idCard);
    void Refused();
    void Accepted(const std::string& idCard);
    void ClearInputs();
    void Reconnected();

    Request<GameProto::Id_card_cert_response> check;
    int alreadyVerifyCount = 0;
    std::string lastVerifyDate;  ///< day to which `alreadyVerifyCount` belongs
    std::function<void()> confirmCallBack;

    BOOST_DESCRIBE_CLASS(RealNameUICtrl, (UIBase), (describeText, idCardInput, nameInput, background, comfirmButton),
                         (), ())
};
