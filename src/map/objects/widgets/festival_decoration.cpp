#include "map/objects/widgets/festival_decoration.h"

#include "engine/scene/register.h"

static const RegisterClass<FestivalDecoration> registration;

void FestivalDecoration::Created() {
    Object().SetActive(show);
}
