#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Label;

/// A text on the board that fades out and then returns to its pool.
class MapObjectTip : public Component {
public:
    void SetTextString(std::string_view str, Vec3 postion);

    Ref<AlphaGroup> group;
    Ref<Label> text;

    BOOST_DESCRIBE_CLASS(MapObjectTip, (Component), (group, text), (), ())
};
