#pragma once

#include <optional>

#include "engine/scene/component.h"

class Button;
class Image;

enum class EntranceGuideTipEnum : int { NormolGlory, AdvanceGlory, Strenght };

/// A tip at the island's entrance that says why a visit is worthwhile.
class MSEntranceGuideTip : public Component {
public:
    /// Returns why the player should visit the island: unclaimed glory rewards, or else full stamina. Returns nothing
    /// if there is no reason, or before `MSMergeNpcGuide` is complete.
    static std::optional<EntranceGuideTipEnum> Reason();
    static void RefreshOnHomeMap();

    void ShowIconTip(EntranceGuideTipEnum kind, bool animate);

    Ref<Image> image;
    Ref<Button> button;

    BOOST_DESCRIBE_CLASS(MSEntranceGuideTip, (Component), (image, button), (), ())
};
