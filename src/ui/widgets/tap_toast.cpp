/*
 * Connects the toast once, on creation; an object without a button is left alone.
 */
#include "ui/widgets/tap_toast.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "ui/notices/toast.h"

template class RegisterClass<TapToast>;

void TapToast::Created() {
    if (auto* button = Object().Get<Button>()) button->clicked.Add(this, [this] { ShowToast(textId); });
}
