#include "ui/motion/ease_util.h"

#include <boost/describe/enumerators.hpp>
#include <boost/mp11/list.hpp>

#include "engine/motion/ease.h"

namespace {
constexpr Ease kEases[] = {Ease::Linear,    Ease::InQuad,     Ease::OutQuad,    Ease::InOutQuad, Ease::InCubic,
                           Ease::OutCubic,  Ease::InOutCubic, Ease::InQuart,    Ease::OutQuart,  Ease::InOutQuart,
                           Ease::InQuint,   Ease::OutQuint,   Ease::InOutQuint, Ease::InSine,    Ease::OutSine,
                           Ease::InOutSine, Ease::InExpo,     Ease::OutExpo,    Ease::InOutExpo, Ease::InCirc,
                           Ease::OutCirc,   Ease::InOutCirc};
static_assert(std::size(kEases) == boost::mp11::mp_size<boost::describe::describe_enumerators<EaseType>>(),
              "each EaseType has its entry");
}  // namespace

float EaseUtil::EasingMethod(float currentTime, float beginValue, float changeValue, float duration,
                             EaseType easeType) {
    const auto number = static_cast<std::size_t>(easeType);
    if (number >= std::size(kEases)) return 0;
    return changeValue * EaseAt(kEases[number], currentTime / duration) + beginValue;
}
