#pragma once

#include "engine/scene/component.h"

class Label;

/// Shows the number of unread messages on a button that opens the chat. The screen decides whether the button is shown.
class ChatDoor : public Component {
public:
    void Created() override;

    Ref<Label> chatUnReadCountText;  ///< the parent is the badge, which is hidden while nothing is unread

private:
    void ShowUnread();

    BOOST_DESCRIBE_CLASS(ChatDoor, (Component), (chatUnReadCountText), (), ())
};
