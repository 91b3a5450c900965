/*
 * Switches the visible weather between rain, wind, night and sunshine, which has no veil of its
 * own. `ShowUI` updates the sky and the sound on every call, but rebuilds the layers only if the
 * weather differs from `shown`. The new veil fades in and the others go away, slowly only when
 * sunshine follows.
 */
#include "map/weather/weather_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "engine/draw/camera.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"
#include "map/board/board_events.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/weather/sky_effect.h"

template class RegisterClass<WeatherUICtrl>;

namespace {

constexpr float kFadeSeconds = 2;

struct Veil {
    WeatherEnum weather;
    Ref<AlphaGroup> layer;
    Ref<SceneObject> particles;

    void Remove() const {
        layer->SetAlpha(0);
        layer->Object().SetActive(false);
        particles->SetActive(false);
    }
    void FadeIn() const {
        Remove();
        layer->Object().SetActive(true);
        // Capture copies, here and in `FadeOut`: the veils in `ShowUI` are temporary and are gone
        // long before the two seconds have passed.
        TweenAlpha(*layer, 1, kFadeSeconds).OnComplete([particles = particles] { particles->SetActive(true); });
    }
    void FadeOut() const {
        TweenAlpha(*layer, 0, kFadeSeconds).OnComplete([veil = *this] { veil.Remove(); });
    }
};

}  // namespace

void WeatherUICtrl::ShowUI(WeatherEnum weather, bool keep) {
    if (SkyEffect* sky = SkyEffect::Instance()) sky->WeatherChange(weather);
    SoundMgr::PlayWeatherBGM(weather);
    sunshine->Object().SetActive(false);
    rainCloud->Object().SetActive(false);
    const WeatherEnum before = std::exchange(shown, weather);
    // The same weather again leaves its layer and particles running instead of fading them in
    // anew.
    if (before == weather) return;
    if (const auto* cameras = CameraGestureMgr::Instance()) Object().Get<Canvas>()->SetCamera(cameras->uiCamera.Get());

    snowLayer->SetActive(false);
    for (const Veil& veil :
         {Veil{WeatherEnum::RainyDay, rainLayer, rainParticles}, Veil{WeatherEnum::Windy, windLayer, windParticles},
          Veil{WeatherEnum::Night, nightLayer, nightParticles}}) {
        // Stop earlier fades first, so that one still under way does not work against the new
        // state.
        KillTweens(*veil.layer);
        if (veil.weather == weather) {
            veil.FadeIn();
        } else if (veil.weather == before && weather == WeatherEnum::SunnyDay) {
            veil.FadeOut();
        } else {
            veil.Remove();
        }
    }
    if (weather != WeatherEnum::RainyDay || keep) return;
    rainCloud->Object().SetActive(true);
    rainCloud->Play(0, "idle", false);
}

/// Hides the weather while another screen, such as the brick game or a battle, replaces the board.
void WeatherUICtrl::Step(float) {
    const auto* cameras = CameraGestureMgr::Instance();
    if (!cameras || !cameras->gameCamera) return;
    // No answer and an answer without a view both count as no battle.
    const bool isBattle = BoardEvents::viewBehindBattle().value_or(std::nullopt).has_value();
    Object().Get<Canvas>()->SetEnabled(cameras->gameCamera->IsEnabled() && !isBattle);
}
