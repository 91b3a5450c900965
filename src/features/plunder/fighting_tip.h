#pragma once

#include "engine/scene/component.h"

class Label;

/// A number that pops up over a creature that was hit.
class FightingTip : public Component {
public:
    Ref<Label> text;

    BOOST_DESCRIBE_CLASS(FightingTip, (Component), (text), (), ())
};
