#pragma once

#include <memory>

#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class Label;
struct MailData;

/// A row that shows one mail.
class MailItem : public QelWrapContentItem {
public:
    Event<void(MailItem&)> Event_MailBeSelect;  ///< raised when the row is selected, before the mail is marked as read

    const std::shared_ptr<MailData>& Data() const { return data; }
    void SetData(std::shared_ptr<MailData> mail);
    void OnMailItemButtonClick();
    void RefreshColor();
    void ReadMail();

    void Created() override;

    Ref<Image> itemBackGround, typeIcon;
    Ref<Label> titleText, timeText, expireTipText;
    Ref<SceneObject> attentionMark;
    Ref<Button> mailItemButton;

private:
    std::shared_ptr<MailData> data;

    BOOST_DESCRIBE_CLASS(MailItem, (QelWrapContentItem),
                         (itemBackGround, typeIcon, titleText, timeText, expireTipText, attentionMark, mailItemButton),
                         (), ())
};
