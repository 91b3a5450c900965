#pragma once

#include "engine/scene/component.h"

/// Gives a label of a layout a text that never changes: "FixedTextContent": 29200001.
class FixedTextContent : public Component {
public:
    static constexpr const char* kMainField = "textId";

    void FirstStep() override;

private:
    int textId = 0;

    BOOST_DESCRIBE_CLASS(FixedTextContent, (Component), (textId), (), ())
};
