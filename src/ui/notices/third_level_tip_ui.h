#pragma once

#include <string_view>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

/// The toast that `ShowToast` shows. A new text replaces the old one.
class ThirdLevelTipUI : public Component {
public:
    void Show(std::string_view des);
    void ShowAnimation();
    void Clear();

    Ref<AlphaGroup> canvasGroup;
    Ref<Label> text;

private:
    Sequence sequence;

    BOOST_DESCRIBE_CLASS(ThirdLevelTipUI, (Component), (canvasGroup, text), (), ())
};
