#pragma once

#include "features/battle/hurt_information_model.h"
#include "ui/windows/ui_base.h"

class Button;
class CreaturePortrait;
class Image;
class Label;
class QelSlider;

/// Shows one creature and the damage that it dealt. After a second, the bar and the number count up. Its layout is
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
    bool isOpponent = false;  ///< true if the creature belongs to the other player

    BOOST_DESCRIBE_CLASS(HurtInformationItem, (BindableComponent),
                         (portrait, iconClick, hurtSlider, typeText, hurtValueText, typeImage), (), ())
};

/// Lists the damage of each creature in the last fight, with the player's side next to the enemy's.
class HurtInformationUI : public UIBase {
public:
    void OnShow() override;

    Ref<HurtInformationItem> selfHurtInformationItem, enemyHurtInformationItem;  ///< the first row of each side
    Ref<Label> resultSelfText, resultEnemyText;

    BOOST_DESCRIBE_CLASS(HurtInformationUI, (UIBase),
                         (selfHurtInformationItem, enemyHurtInformationItem, resultSelfText, resultEnemyText), (), ())
};
