#pragma once

#include <functional>

#include "engine/scene/component.h"

/// The cover of a sealed cell, as it opens.
class SeallockUnlockEffect : public Component {
public:
    /// The action runs when it is open.
    void PlayUnlockAnimation(std::function<void()> callback);
    void PlayIdleAnimation(std::function<void()> callback);  ///< on the island; the action does not run

    BOOST_DESCRIBE_CLASS(SeallockUnlockEffect, (Component), (), (), ())
};
