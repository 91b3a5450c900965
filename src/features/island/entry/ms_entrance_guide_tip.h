#pragma once

#include <optional>

#include "engine/scene/component.h"

class Button;
class Image;

enum class EntranceGuideTipEnum : int { NormolGlory, AdvanceGlory, Strenght };

/// Says at the island's entrance why a visit would be worth it.
class MSEntranceGuideTip : public Component {
public:
    /// Rewards of the glory pass come before full stamina; none until the first guide is over.
    static std::optional<EntranceGuideTipEnum> Reason();
    static void RefreshOnHomeMap();

    void ShowIconTip(EntranceGuideTipEnum kind, bool animate);

    Ref<Image> image;
    Ref<Button> button;

    BOOST_DESCRIBE_CLASS(MSEntranceGuideTip, (Component), (image, button), (), ())
};
