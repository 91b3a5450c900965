/*
 * Declares the card of a chain, which adds a count to the common card and hands itself to the
 * subscribers when clicked.
 */
#pragma once

#include "features/handbook/cards/handbook_card.h"

class Handbook_ObjectTypeData;

/// The card of a merge chain in the collection handbook.
class Handbook_ObjectTypeItem : public HandbookCard {
public:
    Event<void(Handbook_ObjectTypeItem&)> Event_OnItemClick;

    void Show(std::shared_ptr<Handbook_ObjectTypeData> chain);
    void RefreshUI();

    void PointerClick(const PointerEvent&) override { Event_OnItemClick(*this); }

    // Empty until Show() is called, so Status() must not be asked earlier.
    std::shared_ptr<Handbook_ObjectTypeData> data;
    Ref<Label> countText;

private:
    HandbookStatus Status() const override;

    BOOST_DESCRIBE_CLASS(Handbook_ObjectTypeItem, (HandbookCard), (countText), (), ())
};
