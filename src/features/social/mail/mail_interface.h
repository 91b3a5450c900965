#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class DeleteAllMailTipInterface;
class MailContentInterface;
class MailItem;
class QelWrapContent;
class Rectangle;
struct MailData;

/// The list of mails, and the buttons that claim and delete them.
class MailInterface : public Component {
public:
    Event<void()> Event_MailALlDelete;  ///< raised when the last mail was deleted
    Event<void()> Event_MailOneDelete;

    void InitMailInterface();
    /// Shows the mails in the model's latest order, and opens the first one.
    void ShowMailInterface();
    /// Shows the mails as claimed at once, and restores them if the claim fails. The gifts are given when the reply
    /// arrives.
    void ReceieveRewared(bool isAll);
    void DeleteMail(bool isAll);

    Ref<QelWrapContent> content;
    Ref<MailContentInterface> mailContentInterface;
    Ref<DeleteAllMailTipInterface> deleteAllMailTipInterface;
    Ref<Button> deleteCurrentMailButton, deleteAllMailButton, recieveCurrentMailButton, recieveAllMaillButton;
    Ref<Rectangle> bodyView, bodyBar;

private:
    using Mails = std::vector<std::shared_ptr<MailData>>;

    void EventMailCreateWrapContentItem(SceneObject& row);
    void EventMailRefreshWrapContentItem(SceneObject& row, int index);
    void EventMailBeSelect(MailItem& row);
    void RefreshReceieveAndDeleteButton();
    void RefreshRows();
    std::function<void()> UndoFor(const Mails& mails);

    const Mails* mailList = nullptr;  ///< the list in `MailModel`
    /// The open mail. Its row is not stored, because scrolling reuses rows for other mails.
    std::shared_ptr<MailData> currentSelectMail;

    BOOST_DESCRIBE_CLASS(MailInterface, (Component),
                         (content, mailContentInterface, deleteAllMailTipInterface, deleteCurrentMailButton,
                          deleteAllMailButton, recieveCurrentMailButton, recieveAllMaillButton, bodyView, bodyBar),
                         (), ())
};
