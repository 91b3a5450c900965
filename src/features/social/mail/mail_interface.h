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
    Event<void()> Event_MailALlDelete;  ///< the last one is gone
    Event<void()> Event_MailOneDelete;

    void InitMailInterface();
    /// Takes the model's order and opens the first mail.
    void ShowMailInterface();
    /// The mails show as claimed at once, and as before if the claim fails. The gifts come with the reply.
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

    const Mails* mailList = nullptr;              ///< the model's own
    std::shared_ptr<MailData> currentSelectMail;  ///< the mail and not its row, which scrolling gives to another

    BOOST_DESCRIBE_CLASS(MailInterface, (Component),
                         (content, mailContentInterface, deleteAllMailTipInterface, deleteCurrentMailButton,
                          deleteAllMailButton, recieveCurrentMailButton, recieveAllMaillButton, bodyView, bodyBar),
                         (), ())
};
