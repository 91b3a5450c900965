#pragma once

#include <string>

#include "engine/scene/component.h"

class Skeleton;

/// Keeps its object on a part of a skeleton, wherever the object stands in the tree.
class BonePin : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    Ref<Skeleton> skeleton;
    std::string part;
    bool turns = true;  ///< takes the part's angle, too

    void LateStep(float seconds) override;

    BOOST_DESCRIBE_CLASS(BonePin, (Component), (skeleton, part, turns), (), ())
};
