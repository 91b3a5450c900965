/*
 * Instantiates the registration template for the component that carries a pool key.
 */
#include "map/land/map_object_tag.h"

#include "engine/scene/register.h"

template class RegisterClass<MapObjectTag>;
