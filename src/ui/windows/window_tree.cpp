/*
 * Cuts the object loose on creation, then puts it at `origin`.
 */
#include "ui/windows/window_tree.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"

template class RegisterClass<WindowTree>;

void WindowTree::Created() {
    Object().SetParent(nullptr, Keep::Local);
    Object().SetOrigin(origin);
}
