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

/// The mail list, the open mail, and the buttons for claiming gifts and deleting mails.
class MailInterface : public Component {
public:
    Event<void()> Event_MailALlDelete;  ///< raised when no mail is left
    Event<void()> Event_MailOneDelete;

    void InitMailInterface();
    /// Shows the mails, and opens the first one.
    void ShowMailInterface();
    /// Claims the gifts of the open mail, or of all mails. The player gets the gifts when the server has answered.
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
    /// Shows again which gifts of the open mail are claimed, and everything that depends on it.
    void RefreshOpenMail();
    static std::function<void()> UndoFor(const Mails& mails);

    const Mails* mailList = nullptr;  ///< points to `MailModel::MailDataList()`
    /// the open mail
    std::shared_ptr<MailData> currentSelectMail;

    BOOST_DESCRIBE_CLASS(MailInterface, (Component),
                         (content, mailContentInterface, deleteAllMailTipInterface, deleteCurrentMailButton,
                          deleteAllMailButton, recieveCurrentMailButton, recieveAllMaillButton, bodyView, bodyBar),
                         (), ())
};
