#pragma once

#include "engine/motion/tween.h"

/// Keeps clouds from falling while the player holds them, and lets rain clouds drift. Does nothing for other objects.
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
