#pragma once

#include "engine/motion/tween.h"

/// Clouds stand still while the player holds them. For every other object these do nothing.
class Cloud {
public:
    void CloudOneFreeze() { SetCloudFrozen(true); }
    void CloudOneThaw() { SetCloudFrozen(false); }
    void RainCloudStartMove();
    void RainCloudStopMove() { rainCloudTween.Kill(); }

private:
    void SetCloudFrozen(bool frozen);

    Tween rainCloudTween;
};
