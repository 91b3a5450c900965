#include "ui/windows/window_tree.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"

static const RegisterClass<WindowTree> registration;

void WindowTree::Created() {
    Object().SetParent(nullptr, Keep::Local);
    Object().SetOrigin(origin);
}
