/*
 * Connects the button's press event to the click sounds, if the object has a button.
 */
#include "assets/sound/play_click_button_sound.h"

#include "assets/sound/sound_mgr.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"

template class RegisterClass<PlayClickButtonSound>;

void PlayClickButtonSound::Created() {
    if (auto* button = Object().Get<Button>()) button->pressed.Add(this, &PlayClickButtonSound::Play);
}

void PlayClickButtonSound::Play() {
    const std::string& name = Object().Name();
    // There is no "else" here: a closing button plays both sounds, each under its own limit.
    if (name.find("Close") != name.npos || name.find("close") != name.npos) SoundMgr::PlayUIClose();
    SoundMgr::PlayClickButton();
}
