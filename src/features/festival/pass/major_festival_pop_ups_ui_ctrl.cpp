/*
 * Plays the level-up celebration in two stages. `OnShow` resets all parts to their starting state
 * and lets the panel appear, and `Play` then runs two sequences side by side, one for the emblem
 * and light and one for the texts. The emblem sequence also hides the window at its end.
 */
#include "features/festival/pass/major_festival_pop_ups_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/festival/major_festivals_model.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<MajorFestivalPopUpsUICtrl>;

namespace {
void ShowAtItsSize(Image& image, std::string_view picture) {
    image.SetPicture(UISpriteAtlasMgr::LoadSprite(picture, AtlasDef::MajorFestivalsActivity));
    image.SetNativeSize();
}
}  // namespace

void MajorFestivalPopUpsUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    type = std::any_cast<MajorFestivalAnimationEnum>(param1);
    // Sequences from an earlier show would work against the reset below, and the old emblem
    // sequence could hide the window too early.
    emblemSequence.Kill();
    textSequence.Kill();
    for (SceneObject* part : {&iconImage->Object(), &levelText->Object(), &captionText->Object()})
        part->SetLocalScale({0, 0, 0});
    // The light starts at ten times its size and shrinks onto the emblem in `Play`, while the
    // other parts grow from nothing.
    lightImage->Object().SetLocalScale({10, 10, 10});
    lightImage->SetColor(ComUtil::Color_A);
    fadingGroup->SetAlpha(0);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).OnComplete([this] {
        // The texts still have scale 0 here, so the change of level is not seen.
        levelText->SetText(TextOf(MajorFestivalsModel::FestivalsLevel()));
        Play();
    });
}

void MajorFestivalPopUpsUICtrl::Play() {
    levelUpGroup->SetActive(type != MajorFestivalAnimationEnum::GloryGet);
    if (type == MajorFestivalAnimationEnum::GloryGet) return;
    const bool hasGlory = type == MajorFestivalAnimationEnum::LevelUpHaveGlory;
    ShowAtItsSize(*iconImage, hasGlory ? "MF_icon2" : "MF_icon");
    ShowAtItsSize(*lightImage, hasGlory ? "MF_Levelup" : "MF_Levelup2");

    // The icon overshoots to 1.1 and settles after 0.2 seconds, and then the light drops onto it.
    // After the light's fade, a wait of 0.8 seconds leaves time to read before the window hides.
    emblemSequence = Sequence::Start()
                         .Append(TweenScale(iconImage->Object(), 1.1f, 0.1f))
                         .Call([] { SoundMgr::PlayCheck(); })
                         .Append(TweenScale(iconImage->Object(), 1, 0.1f))
                         .Append(TweenScale(lightImage->Object(), 1, 0.15f))
                         .Join(TweenColor(*lightImage, {1, 1, 1, 1}, 0.1f))
                         .Join(TweenAlpha(*fadingGroup, 1, 0.1f).SetDelay(0.1f))
                         .Append(TweenColor(*lightImage, ComUtil::Color_A, 0.5f))
                         .Wait(0.8f)
                         .SetEase(Ease::Linear)
                         .OnComplete([this] { Hide(); });
    // The texts start 0.25 seconds in, peak at 1.3 after 0.45 seconds and settle after 0.65, well
    // before the other sequence hides the window.
    textSequence = Sequence::Start()
                       .Wait(0.25f)
                       .Append(TweenScale(levelText->Object(), 1.3f, 0.2f))
                       .Join(TweenScale(captionText->Object(), 1.3f, 0.2f))
                       .Append(TweenScale(levelText->Object(), 1, 0.2f))
                       .Join(TweenScale(captionText->Object(), 1, 0.2f));
}
