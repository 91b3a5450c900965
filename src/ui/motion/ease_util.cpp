#include "ui/motion/ease_util.h"

#include "engine/motion/ease.h"

static_assert(static_cast<int>(EaseType::Liner) + 1 == static_cast<int>(Ease::Linear));

namespace {
constexpr Ease kEases[] = {Ease::Linear,    Ease::InQuad,     Ease::OutQuad,    Ease::InOutQuad, Ease::InCubic,
                           Ease::OutCubic,  Ease::InOutCubic, Ease::InQuart,    Ease::OutQuart,  Ease::InOutQuart,
                           Ease::InQuint,   Ease::OutQuint,   Ease::InOutQuint, Ease::InSine,    Ease::OutSine,
                           Ease::InOutSine, Ease::InExpo,     Ease::OutExpo,    Ease::InOutExpo, Ease::InCirc,
                           Ease::OutCirc,   Ease::InOutCirc};
}

float EaseUtil::EasingMethod(float currentTime, float beginValue, float changeValue, float duration,
                             EaseType easeType) {
    const auto number = static_cast<std::size_t>(easeType);
    if (number >= std::size(kEases)) return 0;
    return changeValue * EaseAt(kEases[number], currentTime / duration) + beginValue;
}
