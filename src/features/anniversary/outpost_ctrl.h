#pragma once

#include <vector>

#include "features/plunder/window/line_up_item.h"
#include "net/requests/request.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class MonsterFilter;
enum class MonsterType : int;

/// A seat of an outpost; a locked one shows its price, or that it must wait its turn. Layout "OutpostLineItem".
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

/// A candidate for an outpost; one that is stationed, here or elsewhere, is marked.
class OutpostLineUpItem : public LineUpItem {
public:
    void RefreshMask() override;
    void OnItemButtonClick() override;

    BOOST_DESCRIBE_CLASS(OutpostLineUpItem, (LineUpItem), (), (), ())
};

/// Chooses the creatures of the outpost that `OutpostModel` edits, and sells its last two seats: "OutpostUI".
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
    bool savesAfterExpansion = false;  ///< a line-up names every seat that the server has opened

    BOOST_DESCRIBE_CLASS(OutpostCtrl, (UIBase),
                         (explanation, confirmButton, monsterFilter, monsterWrapContent, seats, fullScreenMask), (), ())
};
