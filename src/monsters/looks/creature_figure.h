#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class SceneObject;
class Skeleton;

/// A creature that floats in a window and shows its attack when it is tapped. Layout "CreatureFigure".
class CreatureFigure : public Component {
public:
    void Created() override;
    /// Shows the creature idling.
    void Show(int creatureId, int skinId);
    /// Nothing happens while an attack plays.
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

/// Lets a skeleton of a window idle as this creature in this skin.
void ShowIdle(Skeleton& skeleton, int creatureId, int skinId);
