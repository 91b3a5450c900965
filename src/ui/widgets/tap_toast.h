#pragma once

#include "engine/scene/component.h"

/// Shows a text when the button on its object is tapped. In a layout: "TapToast": 22600001, with the id of the text.
class TapToast : public Component {
public:
    static constexpr const char* kMainField = "textId";

    void Created() override;

private:
    int textId = 0;

    BOOST_DESCRIBE_CLASS(TapToast, (Component), (textId), (), ())
};
