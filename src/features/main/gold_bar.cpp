/*
 * Keeps the gold number and the fill of the slider in step with the player's data. FirstStep binds
 * the events and sets both at once; later changes are animated. A loss or a new ceiling animates
 * straight away, while a gain is skipped by Response_GoldChange.
 */
#include "features/main/gold_bar.h"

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

static const RegisterClass<GoldBar> registration;

namespace {
float StoredShare() {
    const PlayerData& player = PlayerModel::Data();
    // Full stores return before the division, as does a ceiling of 0 with no gold. Otherwise 500
    // of 2000 gives 0.25.
    if (player.CurrentGold() >= player.GoldCeiling()) return 1;
    return Clamp01(static_cast<float>(player.CurrentGold()) / static_cast<float>(player.GoldCeiling()));
}
}  // namespace

void GoldBar::FirstStep() {
    PlayerData& player = PlayerModel::Data();
    player.Event_GoldChange.Add(this, &GoldBar::Response_GoldChange);
    player.Event_GoldCeilingChanged.Add({this, [this](int) { RefreshValueWithAnimation(); }});
    button->clicked.Add({this, [this] { Event_OnClick(); }});
    RefreshValueWithoutAnimation();
}

void GoldBar::RefreshValueWithoutAnimation() {
    slider->SetValueWithOutAnimation(StoredShare());
    text->SetText(TextOf(PlayerModel::Data().CurrentGold()));
}

void GoldBar::RefreshValueWithAnimation() {
    slider->SetValue(StoredShare());
    // Counting starts at the number now on screen and takes as long as the slider moves, so both
    // end together.
    AnimMgr::PlayNumberAnimation(*text, AnimMgr::ShownNumber(*text), PlayerModel::Data().CurrentGold(),
                                 slider->AnimationTime());
}

void GoldBar::Response_GoldChange(int change) {
    if (change < 0) RefreshValueWithAnimation();
}

void GoldBar::PlayArrivalSound() {
    SoundMgr::PlayGetResource();
}

Label& GoldBar::Number() {
    return *text;
}
