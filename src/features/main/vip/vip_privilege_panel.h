#pragma once

#include <string>

#include "config/rows/shop_rows.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class Label;

/// One line in the list of privileges. Only the first line shows `tipImage`.
class VIPDesItem : public QelWrapContentItem {
public:
    void Show(const std::string& showString);

    Ref<Label> desText;
    Ref<Image> tipImage;

    BOOST_DESCRIBE_CLASS(VIPDesItem, (QelWrapContentItem), (desText, tipImage), (), ())
};

class VIPGiftItem : public QelWrapContentItem {
public:
    void Show(const PrivilegeGiftData& data);

    Ref<Button> iconButton;
    Ref<Image> giftIcon;
    Ref<Label> mountText;

    BOOST_DESCRIBE_CLASS(VIPGiftItem, (QelWrapContentItem), (iconButton, giftIcon, mountText), (), ())
};

/// The page of the VIP window that shows the privileges and gifts of one level at a time.
class VIPPrivilegePanel : public Component {
public:
    Event<void(int itemId)> Event_IconButtonClick;

    /// Shows the player's own VIP level, or level 1 if the player has none.
    void Open();
    void Created() override;

    Ref<Label> levelTitle;
    Ref<QelWrapContent> privilegeList, giftList;
    Ref<Button> privilegeCloseButton, leftButton, rightButton;

private:
    void ShowLevel(int level);

    int privilegeVipLevel = 1;
    ListOf<VIPDesItem, std::string> privileges;
    ListOf<VIPGiftItem, PrivilegeGiftData> gifts;

    BOOST_DESCRIBE_CLASS(VIPPrivilegePanel, (Component),
                         (levelTitle, privilegeList, giftList, privilegeCloseButton, leftButton, rightButton), (), ())
};
