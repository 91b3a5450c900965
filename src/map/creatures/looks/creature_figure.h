#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class SceneObject;
class Skeleton;

/// A creature that floats in a window and can play its attack animation. Layout "CreatureFigure".
class CreatureFigure : public Component {
public:
    void Created() override;
    /// Shows the creature with its idle animation.
    void Show(int creatureId, int skinId);
    /// Plays the attack animation once, unless it is already playing.
    void PlayAttack();

    Ref<SceneObject> mount;
    Ref<Skeleton> skeleton;
    float floatFrom = -30, floatDistance = 30;

private:
    void PlayFloatingAnimation();

    bool isPlayingAttackAnimation = false;
    Tween floatingTweener;

    BOOST_DESCRIBE_CLASS(CreatureFigure, (Component), (mount, skeleton, floatFrom, floatDistance), (), ())
};

/// Shows this creature in this skin, and plays its idle animation.
void ShowIdle(Skeleton& skeleton, int creatureId, int skinId);
