#pragma once

#include "engine/scene/component.h"

/// Not used at present. Gives a label a text that never changes. Example for a layout: "FixedTextContent": 29200001,
/// which is the id of the text.
class FixedTextContent : public Component {
public:
    static constexpr const char* kMainField = "textId";

    void FirstStep() override;

private:
    int textId = 0;

    BOOST_DESCRIBE_CLASS(FixedTextContent, (Component), (textId), (), ())
};
