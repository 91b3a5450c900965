#pragma once

#include <vector>

#include "features/creatures/line_up/line_up_item.h"
#include "net/requests/request.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class MonsterFilter;
enum class MonsterType : int;

/// A seat of an outpost. Shows the price if the player can buy this seat next. Layout "OutpostLineItem".
class OutpostLineItem : public PlunderLineItem {
public:
    int Index() const { return index; }
    void SetIndex(int seat);
    bool Unlocked() const { return unlocked; }
    void SetUnlocked(bool isOpen);
    bool ShowUnlockPrice() const { return showUnlockPrice; }
    void SetShowUnlockPrice(bool shows);

    Ref<SceneObject> lockView, priceIcon, unlockTipText;
    Ref<Label> unlockPriceText;

private:
    void RefreshPriceColor();

    int index = -1;
    bool unlocked = false, showUnlockPrice = false;

    BOOST_DESCRIBE_CLASS(OutpostLineItem, (PlunderLineItem), (lockView, priceIcon, unlockTipText, unlockPriceText), (),
                         ())
};

/// A creature that can be chosen for the outpost. Creatures that are already stationed in any outpost are marked.
class OutpostLineUpItem : public LineUpItem {
public:
    void RefreshMask() override;
    void OnItemButtonClick() override;

    BOOST_DESCRIBE_CLASS(OutpostLineUpItem, (LineUpItem), (), (), ())
};

/// The window "OutpostUI", where the player chooses the creatures of an outpost and can buy more seats.
class OutpostCtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

    Ref<Label> explanation;
    Ref<Button> confirmButton;
    Ref<MonsterFilter> monsterFilter;
    Ref<QelWrapContent> monsterWrapContent;
    Ref<SceneObject> seats, fullScreenMask;

private:
    void ListCandidates(MonsterType type);
    void UpdateGuide();
    void RefreshSeats();
    void Seat(PlunderLineUpData& creature);
    void OnSeatClick(OutpostLineItem& seat);
    void BuySeat(int seat);
    void Confirm();

    std::vector<Ref<OutpostLineItem>> allSlotItems;
    ListOf<OutpostLineUpItem, PlunderLineUpData*> candidates;
    Request<> expansion;
    /// True if the player has confirmed the line-up while buying a seat. The line-up is saved after the purchase,
    /// because the request has to list the new seat too.
    bool savesAfterExpansion = false;

    BOOST_DESCRIBE_CLASS(OutpostCtrl, (UIBase),
                         (explanation, confirmButton, monsterFilter, monsterWrapContent, seats, fullScreenMask), (), ())
};
