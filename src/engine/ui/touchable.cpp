/*
 * Registers both touch elements and takes their local bounds from the object's rectangle, or empty
 * bounds if it has none.
 */
#include "engine/ui/touchable.h"

#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<Touchable>;
template class RegisterClass<TouchArea>;

Rect Touchable::LocalBounds() const {
    const Rectangle* rectangle = Object().GetRectangle();
    return rectangle ? rectangle->Local() : Rect{};
}
