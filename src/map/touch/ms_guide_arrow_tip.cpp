/*
 * Hangs a pooled arrow on a target and keeps it bouncing; each way of pointing starts with `Init`,
 * which resets what an earlier use changed.
 */
#include "map/touch/ms_guide_arrow_tip.h"

#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

template class RegisterClass<MSGuideArrowTip>;

void MSGuideArrowTip::Init(SceneObject& target) {
    Object().SetLayer("DragObject", true);
    Object().SetParent(&target, Keep::Local);
    Object().SetLocalPosition({0, 0.6f, 0});
    Object().SetLocalAngles({});
    Object().SetLocalScale({1, 1, 1});
    arrow->SetSortingLayer("ObjectEffect");
    arrow->SetSortingOrder(8);

    // The old tween must stop first, or two would move the same arrow. From 0 it swings to -0.4,
    // so above the target it moves between 0.6 and 0.2.
    bounce.Kill();
    arrow->Object().SetLocalPosition({});
    bounce = TweenLocalPosition(arrow->Object(), Axis::Y, -0.4f, 1).SetLoops(-1, LoopType::Yoyo);
}

void MSGuideArrowTip::PointAt(SceneObject& target, Vec2 place) {
    Init(target);
    Object().SetLocalPosition(place);
}

void MSGuideArrowTip::PointAtButton(SceneObject& button) {
    PointAt(button, {0, 117});
    // These settings must follow `PointAt`, because `Init` resets layer, scale and sorting.
    Object().SetLayer("UI", true);
    Object().SetLocalScale({100, 100, 100});
    if (const Canvas* canvas = button.GetAbove<Canvas>())
        arrow->SetSorting(canvas->SortingLayer(), canvas->SortingOrder() + 1);
}
