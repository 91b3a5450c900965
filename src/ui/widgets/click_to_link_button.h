#pragma once

#include "engine/scene/component.h"

class Button;

/// Not used at present. A button that opens the web page `BuildSettings::filingPage`, the public record of the game's
/// registration.
class ClickToLinkButton : public Component {
public:
    Ref<Button> linkButtton;

    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(ClickToLinkButton, (Component), (linkButtton), (), ())
};
