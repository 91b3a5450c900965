#include "ui/stone_bar.h"

#include "assets/anim_mgr.h"
#include "assets/sound_mgr.h"
#include "assets/vfx_mgr.h"
#include "core/player_data.h"
#include "core/player_model.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/qel_slider.h"
#include "ui/sorting_layer_def.h"
#include "ui/tip_fly.h"

static const RegisterClass<StoneBar> registration;

namespace {
float StoredShare() {
    const PlayerData& player = PlayerModel::Data();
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
    AnimMgr::PlayNumberAnimation(*text, AnimMgr::ShownNumber(*text), PlayerModel::Data().CurrentStone(),
                                 slider->AnimationTime());
}

void StoneBar::Response_StoneChange(int change) {
    if (change < 0) RefreshValueWithAnimation();
}

void StoneBar::PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount) {
    FlyIn(TipFlyMessage::From(uiElement), changeCount);
}

void StoneBar::PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount) {
    FlyIn(TipFlyMessage::From(mapObject), changeCount);
}

void StoneBar::FlyIn(TipFlyMessage message, int count) {
    message.endPos = icon->Position();
    message.count = count;
    message.callback = [self = Ref(this)](TipFly& arrived) { self->TipFlyCallback(arrived); };
    AnimMgr::PlayTipFlyAnimation(message);
}

void StoneBar::TipFlyCallback(TipFly& arrived) {
    VFXMgr::RemoveTrailVFX(&arrived.Object());
    SoundMgr::PlayGetResource();
    VFXMgr::PlayGetResourceVFX(icon->Position(), SortingLayerDef::UI_EFFECT);
    Sequence::Start().Append(TweenScale(text->Object(), 1.3f, 0.15f)).Append(TweenScale(text->Object(), 1, 0.15f));
    RefreshValueWithAnimation();
}
