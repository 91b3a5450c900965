#pragma once

#include <string_view>
#include <vector>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Camera;

/// One star of an `ObjectGradeStar`.
class ObjectGradeImageStarSub : public Component {
public:
    void Init(float progress);

    float progress = 0;
    Ref<Image> image;
    Tween tween;

    BOOST_DESCRIBE_CLASS(ObjectGradeImageStarSub, (Component), (image), (), ())
};

/// The stars of an island building. The first is always lit, the others fill one after the other.
class ObjectGradeStar : public Component {
public:
    void Init(float progress, int needStar);
    /// Draws the stars just in front of objects with this sorting order. `camera` is ignored.
    void SetCamereValue(Camera* camera, std::string_view sortingLayerName, int sortingOrder);

    std::vector<Ref<ObjectGradeImageStarSub>> subList;

private:
    void SetPostion(int needStar);

    BOOST_DESCRIBE_CLASS(ObjectGradeStar, (Component), (subList), (), ())
};
