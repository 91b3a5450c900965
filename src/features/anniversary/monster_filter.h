#pragma once

#include <array>

#include "core/scene/bindable_component.h"
#include "core/text/hex_color.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"

class AlphaGroup;
class Button;
class Image;
class Label;
enum class MonsterType : int;

/// A drop-down list that filters the creatures for an outpost by role. Layout "MonsterFilter".
class MonsterFilter : public BindableComponent {
public:
    static constexpr Color TagColor_C = HexColor(0x914477), TagColor_NC = HexColor(0xdfccb3);

    void Created() override;
    /// Closes the list and marks this role as selected.
    void Init(MonsterType type);
    void RefreshTag(MonsterType type);

    Event<void(MonsterType)> OnFilterTypeChanged;
    Ref<Button> tagAllButton, tagNormalButton, tagBuilderButton, tagHarvesterButton, tagAttackerButton,
        tagDefenderButton;
    Ref<AlphaGroup> tagContentGroup;
    Ref<Button> filterButton;
    Ref<Image> buttonAnimation, filterButtonTipImage;
    Ref<Label> filterButtonText;

private:
    /// Returns the buttons in the order of `MonsterType`.
    std::array<Ref<Button>, 6> Tags() const;
    void OnFilterButtonClick();
    void SetOpen(bool open);

    int alpaValue = 0;  ///< 1 if the list is open, else 0
    Sequence unfolding;

    BOOST_DESCRIBE_CLASS(MonsterFilter, (BindableComponent),
                         (tagAllButton, tagNormalButton, tagBuilderButton, tagHarvesterButton, tagAttackerButton,
                          tagDefenderButton, tagContentGroup, filterButton, buttonAnimation, filterButtonTipImage,
                          filterButtonText),
                         (), ())
};
