#pragma once

#include "engine/scene/component.h"

class Label;

/// Says over a dragged object how many would merge.
class MergeTip : public Component {
public:
    Ref<Label> content;

    BOOST_DESCRIBE_CLASS(MergeTip, (Component), (content), (), ())
};
