/*
 * Only registers the component, which has no behaviour of its own.
 */
#include "map/objects/widgets/move_tip.h"

#include "engine/scene/register.h"

template class RegisterClass<MoveTip>;
