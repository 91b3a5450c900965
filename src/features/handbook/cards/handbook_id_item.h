#pragma once

#include "features/handbook/cards/handbook_card.h"

class Handbook_IdData;

/// The card of an object in the collection handbook.
class Handbook_IdItem : public HandbookCard {
public:
    Event<void(Handbook_IdItem&)> Event_OnItemClick;

    void Show(std::shared_ptr<Handbook_IdData> entry);
    void RefreshUI();
    /// Shows or hides the card's content. The content is hidden while a copy of the card is animated.
    void SetActive(bool show) { contentObject->SetActive(show); }
    void FlipToFront() override;

    void PointerClick(const PointerEvent&) override { Event_OnItemClick(*this); }

    std::shared_ptr<Handbook_IdData> data;
    Ref<SceneObject> contentObject, nextImage, newUnlockVFX, monsterDes, otherDes;
    Ref<Image> rarityIcon;
    Ref<Label> levelText, dragonPower, combatPower, describeText;

private:
    HandbookStatus Status() const override;
    SceneObject* PressedFace() const override;

    BOOST_DESCRIBE_CLASS(Handbook_IdItem, (HandbookCard),
                         (contentObject, nextImage, newUnlockVFX, monsterDes, otherDes, rarityIcon, levelText,
                          dragonPower, combatPower, describeText),
                         (), ())
};
