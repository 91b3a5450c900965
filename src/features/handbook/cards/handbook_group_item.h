/*
 * Declares the card of a group, which adds a count and two pictures to the common card and hands
 * itself to the subscribers when clicked.
 */
#pragma once

#include "features/handbook/cards/handbook_card.h"

class Handbook_GroupData;

/// The card of a group of the collection handbook.
class Handbook_GroupItem : public HandbookCard {
public:
    Event<void(Handbook_GroupItem&)> Event_OnItemClick;

    void Show(std::shared_ptr<Handbook_GroupData> group);
    void RefreshUI();

    void PointerClick(const PointerEvent&) override { Event_OnItemClick(*this); }

    // Empty until Show() is called, and shared with callbacks that outlast the click.
    std::shared_ptr<Handbook_GroupData> data;
    Ref<Image> fingueImage_1, fingueImage_2;
    Ref<Label> countText;

private:
    HandbookStatus Status() const override;

    BOOST_DESCRIBE_CLASS(Handbook_GroupItem, (HandbookCard), (fingueImage_1, fingueImage_2, countText), (), ())
};
