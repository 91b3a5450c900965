#pragma once

#include <string>

#include "ui/windows/ui_base.h"

class Button;
class TextInput;

/// Sends feedback to customer support. This also works before the login.
class SendMailUICtrl : public UIBase {
public:
    /// The fields of the request that sends the feedback.
    struct ContactUsData {
        unsigned user_id = 0;
        std::string title, content, contact_way;
        int type = 0;
        std::string version, device_model;

        std::string ToJson() const;
    };

    void OnCreate() override;
    void OnShow() override;

    Ref<TextInput> mailUrlInput, mailTitleInput, mailContentInput;
    Ref<Button> submitButton;

private:
    void Submit();
    ContactUsData Feedback() const;

    bool isSending = false;
    /// Counts how often the window was opened, so that a late reply does not affect the next message.
    int openings = 0;

    BOOST_DESCRIBE_CLASS(SendMailUICtrl, (UIBase), (mailUrlInput, mailTitleInput, mailContentInput, submitButton), (),
                         ())
};
