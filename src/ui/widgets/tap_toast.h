#pragma once

#include "engine/scene/component.h"

/// Answers a tap on the button on its object with a text, as padlocks do: "TapToast": 22600001.
class TapToast : public Component {
public:
    static constexpr const char* kMainField = "textId";

    void Created() override;

private:
    int textId = 0;

    BOOST_DESCRIBE_CLASS(TapToast, (Component), (textId), (), ())
};
