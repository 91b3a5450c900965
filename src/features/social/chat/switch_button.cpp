/*
 * Shows an option as a knob that slides between two positions, with colours to match. `SetIsOn`
 * changes the state and the look without telling anyone, so owners can use it to load a value.
 * `Flip` handles a tap: it goes through `SetIsOn` and then raises `Event_OnClick`.
 */
#include "features/social/chat/switch_button.h"

#include "assets/sound/sound_mgr.h"
#include "core/text/hex_color.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<SwitchButton>;

namespace {
constexpr float SWITCH_MOVE_LEFT_POS = 95, SWITCH_MOVE_RIGHT_POS = 153, SWITCH_MOVE_TIME = 0.05f;
constexpr Color ImageOnColor = HexColor(0x3B4B22), ImageOffColor = HexColor(0x7D5728);
constexpr Color ButtonOnColor = HexColor(0x86A15C), ButtonOffColor = HexColor(0xBCA485);
constexpr Color TextOnColor = HexColor(0xB3DD5A), TextOffColor = HexColor(0xDCCFB8);
}  // namespace

void SwitchButton::Created() {
    switchButton->clicked.Add(this, &SwitchButton::Flip);
    // Brings knob and colours in line with the starting value before the first tap.
    SetIsOn(initOn);
}

void SwitchButton::SetText(std::string_view name, std::string_view on, std::string_view off) {
    nameText->SetText(name);
    onText->SetText(on);
    offText->SetText(off);
}

void SwitchButton::SetIsOn(bool on) {
    isOn = on;
    // A second flip can come before the first move is over, and two moves would pull the knob both
    // ways.
    KillTweens(*handlerTransform);
    TweenAnchored(*handlerTransform, Axis::X, on ? SWITCH_MOVE_LEFT_POS : SWITCH_MOVE_RIGHT_POS, SWITCH_MOVE_TIME);
    bgImage->SetColor(on ? ImageOnColor : ImageOffColor);
    handlerImage->SetColor(on ? ButtonOnColor : ButtonOffColor);
    onText->SetColor(on ? TextOnColor : TextOffColor);
}

void SwitchButton::Flip() {
    SoundMgr::PlayClickButton();
    SetIsOn(!isOn);
    // Raised last, so handlers receive the new state.
    Event_OnClick(isOn);
}
