/*
 * Fills the sky behind the board with two layers of clouds that drift up and to the right and come
 * in again from below or from the left. Each map load sets the limits, scatters the clouds and
 * applies the weather; after that, `Step` moves them. `CameraMoved` shifts each layer by its own
 * factor, which gives the sky depth. The clouds are created once and reused on later maps.
 */
#include "map/weather/sky_effect.h"

#include <cmath>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/row_values.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/weather/weather_model.h"

template class RegisterClass<SkyEffect>;

constinit Ref<SkyEffect> SkyEffect::instance;

static constexpr int kBehindBoard = -100;

static bool IsDark(WeatherEnum weather) {
    return weather == WeatherEnum::RainyDay || weather == WeatherEnum::Night;
}

void SkyEffect::FirstStep() {
    instance = this;
    CameraGestureMgr::Event_CameraMoved.Add(this, &SkyEffect::CameraMoved);
    MapMgr::Event_MapInitialzeLoadFinish.Add(this, &SkyEffect::EventMapInitialzeLoadFinishHandler);
}

void SkyEffect::EventMapInitialzeLoadFinishHandler() {
    const Rect view = CameraGestureMgr::Instance()->ViewRange();
    const auto& grids = MapMgr::MapGrids();
    // The average side of the board decides how many clouds show. A board of 20 by 22 gives 21 /
    // 35 = 0.6, so 6 of 10 clouds are active; from 35 upwards all of them are.
    const int side = (grids.Width() + grids.Height()) / 2;
    const float density = static_cast<float>(side) / 35;
    for (Layer* layer : {&cloud1, &cloud2}) {
        layer->recycle = view.Max() + layer->margin;
        CreateClouds(*layer);
        const auto shown = static_cast<std::size_t>(std::nearbyint(density * static_cast<float>(layer->count)));
        for (std::size_t i = 0; i < layer->count; ++i) {
            Cloud& cloud = layer->clouds[i];
            SceneObject& object = cloud.sprite->Object();
            object.SetActive(i < shown);
            object.SetPosition({RandomFloat(view.x, view.Max().x), RandomFloat(view.y, view.Max().y)});
            cloud.look = RandomInt(1, layer->looks + 1);
        }
    }
    // Must follow the loop, which only chooses each cloud's `look`; the matching pictures are set
    // here.
    WeatherChange(WeatherModel::weather);
}

void SkyEffect::CreateClouds(Layer& layer) {
    // Creates only the clouds that are missing, so later map loads add none.
    while (layer.clouds.size() < layer.count) {
        SceneObject& object = SceneObject::Create(Format("cloud{0}", layer.number), &Object());
        object.SetLayer(Object().Layer());
        object.SetLocalScale({1.5f, 1.5f, 1.5f});
        auto& sprite = object.Add<Sprite>();
        sprite.SetSortingOrder(kBehindBoard + layer.number);
        layer.clouds.push_back({&sprite});
    }
}

void SkyEffect::Dress(const Layer& layer, const Cloud& cloud, bool isDark) {
    // Layer 1 with look 3 gives "cloud1-3" by day and "nightcloud1-3" in the dark. Rain uses the
    // night pictures too.
    const std::string name = Format("{0}cloud{1}-{2}", isDark ? "night" : "", layer.number, cloud.look);
    cloud.sprite->SetPicture(UISpriteAtlasMgr::LoadSprite(name, isDark ? "Terrain" : ""));
}

void SkyEffect::WeatherChange(WeatherEnum weather) {
    const bool isDark = IsDark(weather);
    for (const Layer* layer : {&cloud1, &cloud2}) {
        // Includes inactive clouds, so that a larger map can show them later without a wrong
        // picture.
        for (const Cloud& cloud : layer->clouds) Dress(*layer, cloud, isDark);
    }
    uIGradient->SetActive(!isDark);
    cloud->SetActive(!isDark);
    uIGradientBlack->SetActive(isDark);
    cloudBlack->SetActive(isDark);
    star->SetActive(weather == WeatherEnum::Night);
}

void SkyEffect::Step(float seconds) {
    if (seconds == 0 || !CameraGestureMgr::Instance()) return;
    const Rect view = CameraGestureMgr::Instance()->ViewRange();
    MoveClouds(cloud1, view, seconds);
    MoveClouds(cloud2, view, seconds);
}

void SkyEffect::MoveClouds(Layer& layer, Rect view, float seconds) {
    const float wind = WeatherModel::weather == WeatherEnum::Windy ? 1.5f : 1;
    // `layer.drift` is the distance for a sixtieth of a second. A drift of 0.01 in windy weather
    // moves a cloud 0.01 * 1.5 * 0.5 * 60 = 0.45 in half a second, whatever the frame rate.
    const float drift = layer.drift * wind * seconds * 60;
    for (Cloud& cloud : layer.clouds) {
        SceneObject& object = cloud.sprite->Object();
        const Vec3 place = object.Position() + Vec3(drift, drift);
        object.SetPosition(place);
        // Clouds drift only up and to the right, so these two limits are enough.
        if (place.x >= layer.recycle.x || place.y >= layer.recycle.y) Recycle(layer, cloud, view);
    }
}

/// Moves a cloud to a random place just outside the lower or left edge of the area that the camera can show. From
/// there, the cloud drifts in again.
void SkyEffect::Recycle(const Layer& layer, Cloud& cloud, Rect view) {
    constexpr Vec2 kOutside{2, 1};
    // For a view from (0, 0) to (40, 30), `first` is (-2, -1) and `last` is (38, 29). A cloud from
    // below then starts at y = -1 with x between -2 and 38.
    const Vec2 first = view.Min() - kOutside, last = view.Max() - kOutside;
    const bool fromBelow = RandomInt(0, 2) == 0;
    cloud.sprite->Object().SetPosition(fromBelow ? Vec3(RandomFloat(first.x, last.x), first.y)
                                                 : Vec3(first.x, RandomFloat(first.y, last.y)));
    cloud.look = RandomInt(1, layer.looks + 1);
    Dress(layer, cloud, IsDark(WeatherModel::weather));
}

void SkyEffect::CameraMoved(Vec3 way) {
    for (const Layer* layer : {&cloud1, &cloud2}) {
        for (const Cloud& cloud : layer->clouds) {
            SceneObject& object = cloud.sprite->Object();
            // With a `drag` of 0 a layer would stay fixed to the board; the nearer the factor is
            // to 1, the more it follows the camera and the farther away it seems. Clouds pushed
            // past the upper or right limit are recycled by the next `Step`.
            object.SetPosition(object.Position() + way * layer->drag);
        }
    }
}
