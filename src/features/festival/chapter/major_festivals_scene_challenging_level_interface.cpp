/*
 * Shows the hint that the portal needs a higher festival level: FirstStep gives both buttons the
 * same closing action, and Show activates the object and fills in the level and emblem for each
 * use.
 */
#include "features/festival/chapter/major_festivals_scene_challenging_level_interface.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/festival_looks.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<MajorFestivalsSceneChallengingLevelInterface>;

void MajorFestivalsSceneChallengingLevelInterface::FirstStep() {
    TransformExpansion::PlayUIAnimation(*backGround, UIAnimationEnum::Appear);
    for (const auto& button : {okButton, closeButton}) button->clicked.Add([this] { Object().SetActive(false); });
}

void MajorFestivalsSceneChallengingLevelInterface::Show(int neededLevel) {
    constexpr int kNeedsLevel = 31200042;
    Object().SetActive(true);
    levelText->SetText(TextOf(neededLevel));
    // The localized text serves as the format pattern, so each translation decides where the level
    // stands in its sentence.
    desText->SetText(Format(L10NMgr::GetText(kNeedsLevel), neededLevel));
    passportImage->SetPicture(FestivalLooks::Emblem());
}
