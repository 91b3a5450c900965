/*
 * Runs the window that offers to switch the festival's cat butler. OnCreate connects the two
 * buttons once; OnShow takes the butler from its parameter, keeps a reference to his scene object
 * and fills in the picture and texts. A press of the activation button raises an event of the
 * festival's model and hides the window. The switch is only read here, to choose the button's
 * caption.
 */
#include "features/festival/cat_butler_trigger_ui.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/major_festivals_model.h"
#include "map/objects/map_object.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<CatButlerTriggerUI>;

namespace {
constexpr int kActivate = 32700015;
}

void CatButlerTriggerUI::OnCreate() {
    closeButton->clicked.Add(this, &CatButlerTriggerUI::OnCloseButtonClick);
    activationButton->clicked.Add(this, &CatButlerTriggerUI::OnActivationButtonClick);
    activationButtonText->SetText(L10NMgr::GetText(kActivate));
}

void CatButlerTriggerUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly a `Ref<MapObject>`: `std::any_cast` throws for every other
    // type, a raw pointer included.
    const auto butler = std::any_cast<Ref<MapObject>>(param1);
    mapobject = &butler->Object();
    iconImage->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(butler->Id())));
    titleText->SetText(InGameLanguage("猫管家"));
    desText->SetText(InGameLanguage("可以开始物品的自动五合"));
    activationButtonText->SetText(MajorFestivalsModel::CatButlerSwitch ? InGameLanguage("取消")
                                                                       : L10NMgr::GetText(kActivate));
}

void CatButlerTriggerUI::OnActivationButtonClick() {
    // Without a referenced object the press only closes the window.
    if (mapobject) MajorFestivalsModel::Event_OnCatButlerActivationButtonClickHandler();
    Hide();
}

void CatButlerTriggerUI::OnCloseButtonClick() {
    // Hides the window when the closing animation has ended, while the activation button hides it
    // at once.
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
