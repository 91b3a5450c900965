/*
 * Keeps the list of touch boxes that are on, and tests whether a point lies in a box's rectangle
 * or in the ellipse inside it.
 */
#include "engine/scene/touch_box.h"

#include "engine/scene/register.h"

namespace {
std::vector<TouchBox*>& List() {
    static auto* list = new std::vector<TouchBox*>;
    return *list;
}
}  // namespace

template class RegisterClass<TouchBox>;

const std::vector<TouchBox*>& TouchBox::All() {
    return List();
}

bool TouchBox::Contains(Vec2 point) const {
    if (!isRound) return Local().Contains(point);
    const float x = 2 * (point.x - offset.x) / size.x, y = 2 * (point.y - offset.y) / size.y;
    return x * x + y * y <= 1;
}

void TouchBox::TurnedOn() {
    place = List().size();
    List().push_back(this);
}

// The last box moves into the gap and gets its new index, so no search is needed.
void TouchBox::TurnedOff() {
    List()[place] = List().back();
    List()[place]->place = place;
    List().pop_back();
}
