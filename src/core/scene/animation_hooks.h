#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/button.h"

class Skeleton;

/// Raises `OnCustomEventTrigger` when an animation clip calls `CustomEvent`.
class MecAnimEventTrigger : public Component {
public:
    Event<void(const std::string&)> OnCustomEventTrigger;
    void CustomEvent(std::string_view eventName) { OnCustomEventTrigger(std::string(eventName)); }

    BOOST_DESCRIBE_CLASS(MecAnimEventTrigger, (Component), (CustomEvent), (), ())
};

/// Not used at present. Draws the object behind its siblings when an animation state calls `OnStateEnter`.
class ChangeLayerOnTip : public Component {
public:
    void OnStateEnter();

    BOOST_DESCRIBE_CLASS(ChangeLayerOnTip, (Component), (OnStateEnter), (), ())
};

/// Not used at present. Plays a skeleton animation for each state of a button.
class SkeletonButton : public Component {
public:
    Ref<Skeleton> skeleton;

    void Skeleton_Press();
    void Skeleton_HighLighted();
    void Skeleton_Normal();
    void Created() override;

private:
    void Follow(ButtonState state);

    BOOST_DESCRIBE_CLASS(SkeletonButton, (Component), (skeleton, Skeleton_Press, Skeleton_HighLighted, Skeleton_Normal),
                         (), ())
};
