#pragma once

#include <string_view>

#include "engine/scene/component.h"

class Label;

/// Shows the number of objects that would merge, above the dragged object.
class MergeTip : public Component {
public:
    void Refresh(std::string_view text);

    Ref<Label> content;

    BOOST_DESCRIBE_CLASS(MergeTip, (Component), (content), (), ())
};
