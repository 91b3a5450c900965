#include "engine/ui/touchable.h"

#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"

namespace {
const RegisterClass<Touchable> registration;
const RegisterClass<TouchArea> areaRegistration;
}  // namespace

Rect Touchable::LocalBounds() const {
    const Rectangle* rectangle = Object().GetRectangle();
    return rectangle ? rectangle->Local() : Rect{};
}
