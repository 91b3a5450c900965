/*
 * Keeps a slider and a number in line with the player's stone. FirstStep subscribes to changes of
 * the amount and of the ceiling and draws the first state without animation. Both refresh methods
 * read the current values from PlayerModel, so no amount is stored here.
 */
#include "ui/stone_bar.h"

#include "assets/anim_mgr.h"
#include "assets/sound_mgr.h"
#include "core/player_data.h"
#include "core/player_model.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/qel_slider.h"

static const RegisterClass<StoneBar> registration;

namespace {
float StoredShare() {
    const PlayerData& player = PlayerModel::Data();
    // Avoids a division by zero; the slider is then empty.
    if (player.StoneCeiling() <= 0) return 0;
    return Clamp01(static_cast<float>(player.CurrentStone()) / static_cast<float>(player.StoneCeiling()));
}
}  // namespace

void StoneBar::FirstStep() {
    PlayerData& player = PlayerModel::Data();
    player.Event_StoneChange.Add(this, &StoneBar::Response_StoneChange);
    player.Event_StoneCeilingChanged.Add({this, [this](int) { RefreshValueWithAnimation(); }});
    button->clicked.Add({this, [this] { Event_OnClick(); }});
    RefreshValueWithoutAnimation();
}

void StoneBar::RefreshValueWithoutAnimation() {
    slider->SetValueWithOutAnimation(StoredShare());
    text->SetText(TextOf(PlayerModel::Data().CurrentStone()));
}

void StoneBar::RefreshValueWithAnimation() {
    slider->SetValue(StoredShare());
    // Starts from the number on the label, and takes as long as the slider, so both arrive
    // together.
    AnimMgr::PlayNumberAnimation(*text, AnimMgr::ShownNumber(*text), PlayerModel::Data().CurrentStone(),
                                 slider->AnimationTime());
}

void StoneBar::Response_StoneChange(int change) {
    // A loss of 50 arrives as -50 and is animated at once; a gain leaves the display unchanged
    // here.
    if (change < 0) RefreshValueWithAnimation();
}

void StoneBar::PlayArrivalSound() {
    SoundMgr::PlayGetResource();
}

Label& StoneBar::Number() {
    return *text;
}
