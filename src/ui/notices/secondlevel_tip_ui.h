#pragma once

#include <string_view>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

/// A short message that fades in and out. A new message replaces the old one.
class SecondlevelTipUI : public Component {
public:
    Ref<Label> text;

    void Show(std::string_view des);
    void Clear();

private:
    Sequence tweenSequence;

    BOOST_DESCRIBE_CLASS(SecondlevelTipUI, (Component), (text), (), ())
};
