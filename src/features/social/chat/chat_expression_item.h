#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class Picture;

/// One emoji in the list to choose from.
class ChatExpressionItem : public QelWrapContentItem {
public:
    static constexpr int kCount = 15;

    Event<void(const std::string&)> Event_ButtonClick;  ///< passes the name of the picture

    void Show(int number);
    /// Returns the picture of an emoji, or that of the first emoji if the name is unknown.
    static std::shared_ptr<Picture> PictureOf(std::string_view name);

    void Created() override;

    Ref<Button> clickButton;
    Ref<Image> iconImage;

private:
    std::string spriteName;

    BOOST_DESCRIBE_CLASS(ChatExpressionItem, (QelWrapContentItem), (clickButton, iconImage), (), ())
};

/// Gives access to an image of a chat layout. Not used at present.
class ChatPicItem : public Component {
public:
    void Init() {}

    Ref<Image> chatPicItem;

    BOOST_DESCRIBE_CLASS(ChatPicItem, (Component), (chatPicItem), (), ())
};
