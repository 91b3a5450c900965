#pragma once

#include "engine/scene/component.h"

class Button;

/// In no layout today. For a button that opens the public page on which this website's registration can be checked.
class ClickToLinkButton : public Component {
public:
    Ref<Button> linkButtton;

    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(ClickToLinkButton, (Component), (linkButtton), (), ())
};
