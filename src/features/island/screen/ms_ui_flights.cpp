// The part of `MSUICtrl` that lets icons fly to its buttons and counters.

#include "assets/sound/sound_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/listener.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"
#include "ui/currency_bars/canvas_layer_change.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/rewards/reward_popup.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

namespace {
using enum MSTipFlyType;

// The flights that go through `Fly` and `FlyGlory` share this factor; the worker flight does not
// pass it.
constexpr float kZoom = 0.9f;
// An article names its item with a plain `int`, so the enum values are converted once here.
constexpr int kStones = static_cast<int>(DMDataID::Lingshi), kGlory = static_cast<int>(DMDataID::MSExp);

// Glory and worker flights call this before they start, and stones from a window right after.
// Materials, and stones from the board, leave the layers alone.
void Raise(CanvasLayerChange& area) {
    area.ChangeLayer("UI", 4011);
}

// Builds the action for the end of a flight. It holds a reference to the target and asks for its
// position on landing, so the effect appears where the target is then, even if it has moved since
// the start.
MSTipFlyMgr::Action LandingAt(SceneObject& target, NamedSound sound) {
    return [place = Ref(&target), sound](MSTipFlyMessage&) {
        sound();
        VFXMgr::PlayGetResourceVFX(place->Position(), SortingLayerDef::UI_EFFECT);
    };
}

// The end point of the flight is read once, here at the start, unlike the place of the landing
// effect.
void Fly(Article item, Vec3 start, SceneObject& target, MSTipFlyType type, NamedSound sound) {
    MSTipFlyMgr::PlayFlyAnimations(item, start, target.Position(), type, LandingAt(target, sound), kZoom);
}
}  // namespace

void MSUICtrl::PlayFlyInAnimationFromMap_Material(const MapObject& mapObject, int) {
    // An object may have a separate `entityNode`; the icon then starts there, and otherwise at the
    // object itself. The amount is fixed at 1, so the count of the caller has no effect.
    const SceneObject& body = mapObject.entityNode ? *mapObject.entityNode : mapObject.Object();
    Fly({mapObject.Id(), 1}, body.Position(), orderButton->Object(), MapToUI, SoundMgr::PlayGetCrystal);
}

void MSUICtrl::PlayFlyInAnimationFromMap_LingShi(const MapObject& mapObject, int count) {
    Fly({kStones, count}, mapObject.Object().Position(), linshiImage->Object(), MapToUI, SoundMgr::PlayGetResource);
}

void MSUICtrl::PlayFlyInAnimationFromUIElement_Lingshi(const Image& uiElement, int count) {
    Fly({kStones, count}, uiElement.Object().Position(), linshiImage->Object(), UIToUI, SoundMgr::PlayGetResource);
    Raise(*currencyLayerChange);
}

void MSUICtrl::PlayFlyInAnimationFromMap_Worker(const MapObject& mapObject, int) {
    Raise(*foxLayerChange);
    // Workers have no article with an amount, so this uses the variant that takes the text of the
    // piece's id and sends one icon.
    MSTipFlyMgr::PlayFlyAnimation(TextOf(IslandPiece::kGuideWorker), mapObject.Object().Position(),
                                  foxImage->Object().Position(), MapToUI,
                                  LandingAt(foxImage->Object(), SoundMgr::PlayGetResource));
}

void MSUICtrl::PlayFlyInAnimationFromMap_Exp(const MapObject& mapObject, int count) {
    FlyGlory(mapObject.Object().Position(), true, count);
}

// This listener is static and does not belong to a window, so it can be called while the island's
// screen does not exist. `island` is null then, and also for currencies other than `MSExp`, and
// nothing flies.
static const Listener kReceived{
    RewardPopup::Event_CurrencyReceived, [](DMDataID currency, const Image& icon, int count) {
        auto* island = currency == DMDataID::MSExp ? UIMgr::GetUI<MSUICtrl>("MSUI") : nullptr;
        if (island) island->PlayFlyInAnimationFromUIElement_Exp(icon.Object(), count);
    }};

void MSUICtrl::PlayFlyInAnimationFromUIElement_Exp(SceneObject& uiElement, int changeCount) {
    FlyGlory(uiElement.Position(), false, changeCount);
}

void MSUICtrl::FlyGlory(Vec3 start, bool isFromMap, int count) {
    Raise(*prestigeLayerChange);
    SceneObject& target = prestigeLevelText->Object();
    // Wraps the usual landing action instead of passing it directly, because glory also has to
    // play the animation around its level. The sound and the sparkle come first.
    const auto land = [this, sparkle = LandingAt(target, SoundMgr::PlayGetResource)](MSTipFlyMessage& message) {
        sparkle(message);
        PlayGloryAnimation();
    };
    MSTipFlyMgr::PlayFlyAnimations(Article{kGlory, count}, start, target.Position(), isFromMap ? MapToUI : UIToUI, land,
                                   kZoom);
}

void MSUICtrl::PlayGloryAnimation() {
    prestigeSkeleton->Object().SetActive(true);
    prestigeSkeleton->Initialize();
    prestigeSkeleton->Play(0, "idle", false);
    // The timer lasts as long as the "idle" clip started above. Whoever plays another clip must
    // change the name in both places, or the skeleton disappears too early or too late.
    prestigeTimer = TimerMgr::OpenOneTimerWithSecond(island::LengthOf(*prestigeSkeleton, "idle"),
                                                     {this, [this] { prestigeSkeleton->Object().SetActive(false); }});
}
