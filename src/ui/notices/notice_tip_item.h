#pragma once

#include <string_view>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Label;
class Rectangle;

/// A text that runs once across the top of the screen.
class NoticeTipItem : public Component {
public:
    void Init(std::string_view text);
    /// Stops the animation, which then no longer returns this item to its pool.
    void Clear() { sequeue.Kill(); }

    Ref<Rectangle> panel;
    Ref<Label> desText;

private:
    Sequence sequeue;

    BOOST_DESCRIBE_CLASS(NoticeTipItem, (Component), (panel, desText), (), ())
};
