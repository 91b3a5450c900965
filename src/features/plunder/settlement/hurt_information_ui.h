#pragma once

#include "features/plunder/settlement/hurt_information_model.h"
#include "ui/windows/ui_base.h"

class Button;
class CreaturePortrait;
class Image;
class Label;
class QelSlider;

/// One fighter and the damage that it dealt; after a second its bar and its number run up. Layout
/// "HurtInformationItem".
class HurtInformationItem : public BindableComponent {
public:
    void Init(const HurtInformationBaseClass& record, bool isOfOpponent = false);
    void OnIconClick();

    void Created() override;

    Ref<CreaturePortrait> portrait;
    Ref<Button> iconClick;
    Ref<QelSlider> hurtSlider;
    Ref<Label> typeText, hurtValueText;
    Ref<Image> typeImage;

private:
    HurtInformationBaseClass data;
    bool isOpponent = false;  ///< wears the skins that the other player has chosen

    BOOST_DESCRIBE_CLASS(HurtInformationItem, (BindableComponent),
                         (portrait, iconClick, hurtSlider, typeText, hurtValueText, typeImage), (), ())
};

/// Who dealt how much in the last fight, the player's side beside the other.
class HurtInformationUI : public UIBase {
public:
    void OnShow() override;

    Ref<HurtInformationItem> selfHurtInformationItem, enemyHurtInformationItem;  ///< the first row of each side
    Ref<Label> resultSelfText, resultEnemyText;

    BOOST_DESCRIBE_CLASS(HurtInformationUI, (UIBase),
                         (selfHurtInformationItem, enemyHurtInformationItem, resultSelfText, resultEnemyText), (), ())
};
