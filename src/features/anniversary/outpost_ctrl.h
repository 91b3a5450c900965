#pragma once

#include <vector>

#include "features/plunder/window/line_up_item.h"
#include "net/requests/request.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class MonsterFilter;
enum class MonsterType : int;

/// A seat of an outpost. The first locked seat shows its price, the others show that they have to wait. Layout
/// "OutpostLineItem".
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

/// The window "OutpostUI": the player chooses the creatures of the outpost that `OutpostModel` edits, and can buy the
/// last two seats.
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
    void RefreshSeats();
    void Seat(PlunderLineUpData& creature);
    void OnSeatClick(OutpostLineItem& seat);
    void BuySeat(int seat);
    void Confirm();

    std::vector<Ref<OutpostLineItem>> allSlotItems;
    ListOf<OutpostLineUpItem, PlunderLineUpData*> candidates;
    Request<> expansion;
    /// True if the line-up has to be saved as soon as the running purchase of a seat is complete. It cannot be saved
    /// earlier, because it has to name all open seats.
    bool savesAfterExpansion = false;

    BOOST_DESCRIBE_CLASS(OutpostCtrl, (UIBase),
                         (explanation, confirmButton, monsterFilter, monsterWrapContent, seats, fullScreenMask), (), ())
};
