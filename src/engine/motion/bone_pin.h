#pragma once

#include <string>

#include "engine/scene/component.h"

class Skeleton;

/// Keeps its object at the position and angle of one part of a skeleton. The object need not be a child of the
/// skeleton.
class BonePin : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    Ref<Skeleton> skeleton;
    std::string part;

    void LateStep(float seconds) override;

    BOOST_DESCRIBE_CLASS(BonePin, (Component), (skeleton, part), (), ())
};
