/*
 * Lays out a row of stars, fills them according to progress, and sorts their canvas among the
 * board's objects.
 */
#include "map/objects/widgets/object_grade_star.h"

#include <span>

#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "map/objects/widgets/board_canvas.h"

template class RegisterClass<ObjectGradeStar>;
template class RegisterClass<ObjectGradeImageStarSub>;

void ObjectGradeImageStarSub::Init(float filled) {
    progress = filled;
    // A tween still running would overwrite the new fill.
    tween.Kill();
    image->SetFillAmount(filled);
}

void ObjectGradeStar::Init(float progress, int needStar) {
    SetPostion(needStar);
    // Shows `needStar` + 1 stars. With 4 needed and a progress of 0.6, `litStars` is 3.4: stars 0
    // to 2 are full, star 3 is filled to 0.4 and star 4 is empty.
    const float litStars = 1 + Clamp01(progress) * static_cast<float>(needStar);
    for (int star = 0; star < std::ssize(subList); ++star) {
        subList[star]->Object().SetActive(star <= needStar);
        subList[star]->Init(Clamp01(litStars - static_cast<float>(star)));
    }
}

void ObjectGradeStar::SetPostion(int needStar) {
    static constexpr Vec2 kFive[] = {{-56, -24}, {-26, -32}, {0, -40}, {26, -32}, {56, -24}};
    static constexpr Vec2 kThree[] = {{-26, -12}, {0, 0.4830933f}, {26, -12}};
    // Only a `needStar` of 4 uses five places; any other value uses three. Stars beyond the places
    // keep their position.
    const std::span<const Vec2> places = needStar == 4 ? std::span<const Vec2>(kFive) : kThree;
    for (std::size_t star = 0; star < std::min(places.size(), subList.size()); ++star)
        subList[star]->Object().GetRectangle()->SetAnchoredPosition(places[star]);
}

void ObjectGradeStar::SetCamereValue(Camera*, std::string_view sortingLayerName, int sortingOrder) {
    Canvas& canvas = ShowOnBoard(Object());
    canvas.SetSortingLayer(sortingLayerName);
    canvas.SetSortingOrder(sortingOrder + 1);
}
