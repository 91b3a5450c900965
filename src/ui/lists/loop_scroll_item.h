#pragma once

#include <string>

#include "ui/lists/qel_wrap_content_item.h"

class Label;
class Rectangle;

/// A text of a `LoopScrollDisplayText`, or the gap between two texts.
class LoopScrollItem : public QelWrapContentItem {
public:
    Ref<Rectangle> itemRect;
    Ref<Label> text;
    Ref<Rectangle> textRect;
    std::string data;

    void Show(const std::string& content, float width);

    BOOST_DESCRIBE_CLASS(LoopScrollItem, (QelWrapContentItem), (itemRect, text, textRect), (), ())
};
