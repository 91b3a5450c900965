/*
 * Fills in the two names of a tag when it is created. Without a parent, `parentObjectName` keeps
 * its value.
 */
#include "ui/windows/sorting_order_tag.h"

#include "engine/scene/register.h"

template class RegisterClass<SortingOrderTag>;
template class RegisterClass<SortingOrderTagImmune>;

void SortingOrderTag::Created() {
    objectName = Object().Name();
    if (const SceneObject* parent = Object().Parent()) parentObjectName = parent->Name();
}
