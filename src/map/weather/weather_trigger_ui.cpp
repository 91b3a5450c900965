/*
 * Lets the player use a weather prop after confirming it in a window. A tap on the prop shows the
 * window with a reference to the object, `OnShow` fills it in, and only then does `Tapped` connect
 * the button's event to the object's own handler. Confirming raises that event; closing does not.
 */
#include "map/weather/weather_trigger_ui.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/objects/map_object.h"
#include "map/weather/weather_model.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<WeatherTriggerUI>;

namespace {
struct Charm {
    int id, title, description;
};
constexpr Charm kCharms[] = {
    {WeatherModel::RAIN_PROPS, 32700016, 32700017},
    {WeatherModel::WIND_PROPS, 32700018, 32700019},
    {WeatherModel::NIGHT_PROPS, 32700020, 32700021},
};

class WeatherProp final : public ObjectKind {
public:
    using ObjectKind::ObjectKind;

    void Tapped(MapObject& prop) const override {
        auto* window = UIMgr::ShowUI<WeatherTriggerUI>("WeatherTriggerUI", Ref<MapObject>(&prop));
        if (window)
            window->Event_OnActivationButtonClickHandler.Set({&prop, &MapObject::Event_OnActivationButtonClickHandler});
    }
};
const WeatherProp rain(WeatherModel::RAIN_PROPS), wind(WeatherModel::WIND_PROPS), night(WeatherModel::NIGHT_PROPS);
}  // namespace

void WeatherTriggerUI::OnCreate() {
    activationButton->clicked.Add(this, &WeatherTriggerUI::OnActivationButtonClick);
    closeButton->clicked.Add(this, &WeatherTriggerUI::OnCloseButtonClick);
}

void WeatherTriggerUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The window may be shown again for another prop. Without this, confirming would also reach
    // the listener of the previous one.
    Event_OnActivationButtonClickHandler.Clear();
    const auto object = std::any_cast<Ref<MapObject>>(param1);
    prop = &object->Object();
    ShowProp(object->Id());
}

void WeatherTriggerUI::ShowProp(int id) {
    icon->SetPicture(GlobalVariable::GetMapObejctSprite(std::to_string(id)));
    const auto charm = std::ranges::find(kCharms, id, &Charm::id);
    // An id without an entry in `kCharms` still gets its icon, but the texts stay as they were.
    if (charm != std::end(kCharms)) {
        titleText->SetText(L10NMgr::GetText(charm->title));
        desText->SetText(L10NMgr::GetText(charm->description));
    }
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Appear);
}

void WeatherTriggerUI::OnActivationButtonClick() {
    // The prop may have disappeared while the window was open, in which case the window just
    // closes.
    if (prop) Event_OnActivationButtonClickHandler(*prop->Get<MapObject>());
    // Confirming hides the window at once, whereas the close button plays an animation first.
    Hide();
}

void WeatherTriggerUI::OnCloseButtonClick() {
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
