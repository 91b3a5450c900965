#pragma once

#include "engine/scene/component.h"

/// In no layout today. For a label whose text never changes: "FixedTextContent": 29200001.
class FixedTextContent : public Component {
public:
    static constexpr const char* kMainField = "textId";

    void FirstStep() override;

private:
    int textId = 0;

    BOOST_DESCRIBE_CLASS(FixedTextContent, (Component), (textId), (), ())
};
