#include "ui/windows/sorting_order_tag.h"

#include "engine/scene/register.h"

static const RegisterClass<SortingOrderTag> registration;
static const RegisterClass<SortingOrderTagImmune> immuneRegistration;

void SortingOrderTag::Created() {
    objectName = Object().Name();
    if (const SceneObject* parent = Object().Parent()) parentObjectName = parent->Name();
}
