#pragma once

#include "core/basics/point.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Skeleton;

/// A hand on the board that slides from one cell to another again and again, and draws a line behind it.
class ChapterTipHandObject : public Component {
public:
    void InitData(Point startPoint, Point endPoint);
    void Hide();
    Point From() const { return from; }
    Point To() const { return to; }

    void Created() override;

    Ref<Skeleton> skeleton;
    Ref<SceneObject> lineTran;

private:
    void PlayAnimation(Vec3 startPos, Vec3 endPos, float value);

    Point from, to;
    Sequence slide;

    BOOST_DESCRIBE_CLASS(ChapterTipHandObject, (Component), (skeleton, lineTran), (), ())
};
