#pragma once

#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class AlphaGroup;
class Image;
class Label;

enum class MajorFestivalAnimationEnum : int { LevelUpHaveGlory, LevelUpNoGlory, GloryGet };

/// Celebrates a new festival level, and closes by itself. The parameter is `LevelUpHaveGlory` or `LevelUpNoGlory`.
/// `GloryGet` is not used: with it, the window would stay open.
class MajorFestivalPopUpsUICtrl : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<SceneObject> panel, levelUpGroup;
    Ref<Image> iconImage, lightImage;
    Ref<Label> levelText, captionText;
    Ref<AlphaGroup> fadingGroup;

private:
    void Play();

    MajorFestivalAnimationEnum type{};
    Tween emblemSequence, textSequence;

    BOOST_DESCRIBE_CLASS(MajorFestivalPopUpsUICtrl, (UIBase),
                         (panel, levelUpGroup, iconImage, lightImage, levelText, captionText, fadingGroup), (), ())
};
