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

template class RegisterClass<WeatherTriggerUI>;

void WeatherTriggerUI::OnCreate() {
    activationButton->clicked.Add(this, &WeatherTriggerUI::OnActivationButtonClick);
    closeButton->clicked.Add(this, &WeatherTriggerUI::OnCloseButtonClick);
}

void WeatherTriggerUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    Event_OnActivationButtonClickHandler.Clear();
    const auto object = std::any_cast<Ref<MapObject>>(param1);
    prop = &object->Object();
    ShowProp(object->Id());
}

void WeatherTriggerUI::ShowProp(int id) {
    icon->SetPicture(GlobalVariable::GetMapObejctSprite(std::to_string(id)));
    if (const int text = id == WeatherModel::RAIN_PROPS    ? 32700017
                         : id == WeatherModel::WIND_PROPS  ? 32700019
                         : id == WeatherModel::NIGHT_PROPS ? 32700021
                                                           : 0) {
        titleText->SetText(L10NMgr::GetText(text - 1));
        desText->SetText(L10NMgr::GetText(text));
    }
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Appear);
}

void WeatherTriggerUI::OnActivationButtonClick() {
    if (prop) Event_OnActivationButtonClickHandler(*prop->Get<MapObject>());
    Hide();
}

void WeatherTriggerUI::OnCloseButtonClick() {
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
