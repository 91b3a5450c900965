#pragma once

#include <string_view>

#include "engine/scene/component.h"

class Label;

/// Shows above a dragged object how many objects would merge.
class MergeTip : public Component {
public:
    void Refresh(std::string_view text);

    Ref<Label> content;

    BOOST_DESCRIBE_CLASS(MergeTip, (Component), (content), (), ())
};
