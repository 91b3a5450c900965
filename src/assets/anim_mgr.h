#pragma once

#include <functional>
#include <string_view>

#include "assets/icon_flights.h"
#include "engine/motion/tween.h"

/// Movements that several features share.
class AnimMgr : public IconFlights {
public:
    /// Takes all floating texts of battles off the screen.
    static void RecycleAllFightingTipList();
    /// One line that floats up and fades.
    static void PlayThirdLevelTip(std::string_view text);

    /// Fades the text in, holds it and fades it out.
    static Sequence SecondLevelTipAnimation(Label& label, std::function<void()> callBack);
    /// Squashes the toast in, holds it and fades it out.
    static Sequence ThirdLevelTipAnimation(AlphaGroup& group, std::function<void()> callback);

    /// None when the object is moving already.
    static Tween PlayRotateAnimation(SceneObject& object, Vec3 rotatevalue, float duration, int loop, RotateMode mode);
    /// Counts from one number to the other.
    static Tween PlayNumberAnimation(Label& label, int start, int end, float time,
                                     std::function<void()> callBack = nullptr);
    static int ShownNumber(const Label& label);  ///< 0 when it shows something else
};
