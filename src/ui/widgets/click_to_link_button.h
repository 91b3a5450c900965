#pragma once

#include "engine/scene/component.h"

class Button;

/// Not used at present. A button that opens the public page where the registration of this website can be checked.
class ClickToLinkButton : public Component {
public:
    Ref<Button> linkButtton;

    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(ClickToLinkButton, (Component), (linkButtton), (), ())
};
