/*
 * Connects the button to the device's way of opening addresses; the address is read at each click.
 */
#include "ui/widgets/click_to_link_button.h"

#include "core/build_settings.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"

template class RegisterClass<ClickToLinkButton>;

void ClickToLinkButton::FirstStep() {
    linkButtton->clicked.Add({this, [] { Device::OpenAddress(BuildSettings::filingPage); }});
}
