/*
 * Describes a two-state switch that reports the player's taps through an event. The current state
 * stays behind `IsOn` and `SetIsOn`, so code that restores a setting can set it without triggering
 * its own listener.
 */
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class Rectangle;

/// An on/off switch with a name.
class SwitchButton : public Component {
public:
    Event<void(bool)> Event_OnClick;  ///< raised by taps, but not by `SetIsOn`

    bool IsOn() const { return isOn; }
    void SetIsOn(bool on);
    void SetText(std::string_view name, std::string_view on, std::string_view off);

    void Created() override;

    Ref<Label> nameText, onText, offText;
    Ref<Button> switchButton;
    Ref<Image> handlerImage, bgImage, bgImageOutline;
    Ref<Rectangle> handlerTransform;

private:
    void Flip();

    // `initOn` is in the described member list below, and `isOn` is left out of it.
    bool initOn = false, isOn = false;

    BOOST_DESCRIBE_CLASS(SwitchButton, (Component),
                         (nameText, onText, offText, switchButton, handlerImage, bgImage, bgImageOutline,
                          handlerTransform, initOn),
                         (), ())
};
