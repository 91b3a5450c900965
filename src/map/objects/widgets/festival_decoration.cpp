/*
 * Applies `show` once, at creation; later changes to it have no effect here.
 */
#include "map/objects/widgets/festival_decoration.h"

#include "engine/scene/register.h"

template class RegisterClass<FestivalDecoration>;

void FestivalDecoration::Created() {
    Object().SetActive(show);
}
