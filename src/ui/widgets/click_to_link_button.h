#pragma once

#include "engine/scene/component.h"

class Button;

/// Not used at present. A button that opens `BuildSettings::filingPage`, a public page about the game's registration.
class ClickToLinkButton : public Component {
public:
    Ref<Button> linkButtton;

    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(ClickToLinkButton, (Component), (linkButtton), (), ())
};
