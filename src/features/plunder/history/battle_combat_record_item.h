#pragma once

#include <memory>

#include "core/scene/bindable_component.h"
#include "core/text/hex_color.h"
#include "engine/base/event.h"

class AvatarComponent;
class Button;
class CreaturePortrait;
class Image;
class Label;

namespace GameProto {
class Plunder_history;
}

/// A raid in the history, with the other player's name and line-up, the result, and a button for revenge.
class BattleCombatRecordItem : public BindableComponent {
public:
    using Record = std::shared_ptr<GameProto::Plunder_history>;
    static constexpr Color Grey = HexColor(0x6A6A6A), Nromol = HexColor(0x914477);

    const Record& Data() const { return data; }
    void SetData(Record record);

    void Created() override;

    /// Sent when the player taps the button for revenge, if the player may still take revenge.
    Event<void(const GameProto::Plunder_history&)> Event_OnAttackAgainButtonClick;
    Ref<AvatarComponent> avatarComponent;
    Ref<Label> platerNameText, plunderScoreText, plunderTimerText, addPlunderScoreText;
    Ref<CreaturePortrait> portrait;  ///< first creature of the line-up; the other portraits are copies of this one
    Ref<Button> attackAgainButton;
    Ref<Image> ButtonAnimation;
    Ref<Label> attackAgainText, priceText;
    Ref<Image> winOrFailImage;
    Ref<Label> winOrFailText;

private:
    void Init();
    void ShowResult();
    void ShowPrice();
    void OnAttackAgainButtonClick();

    Record data;

    BOOST_DESCRIBE_CLASS(BattleCombatRecordItem, (BindableComponent),
                         (avatarComponent, platerNameText, plunderScoreText, plunderTimerText, addPlunderScoreText,
                          portrait, attackAgainButton, ButtonAnimation, attackAgainText, priceText, winOrFailImage,
                          winOrFailText),
                         (), ())
};
