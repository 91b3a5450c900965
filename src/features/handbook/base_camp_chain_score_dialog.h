#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Handbook_IdData;
class Image;
class Label;

/// A banner in a handbook window. It shows how the handbook's bonus rises when the player views a new creature.
class BaseCampChainScoreDialog : public Component {
public:
    /// Returns the current bonus, rounded to four decimal places.
    static float ShownBonus();

    /// Plays the animation if the entry is a creature.
    void PlayFor(const Handbook_IdData& entry, float oldHandbookHonus, float newHandbookHonus);
    void PlayCombatPowerBoostAnimation(float oldHandbookHonus, float newHandbookHonus);
    /// Shows `changeNumber` as a percentage, and centres it together with the text before it.
    void SetPosition(float changeNumber);
    void Hide();

    Ref<AlphaGroup> combatAnimation;
    Ref<SceneObject> combatAnimationBg;
    Ref<Label> combatDes, combatPower;
    Ref<Image> iconRise;

private:
    Sequence combatTween;

    BOOST_DESCRIBE_CLASS(BaseCampChainScoreDialog, (Component),
                         (combatAnimation, combatAnimationBg, combatDes, combatPower, iconRise), (), ())
};
