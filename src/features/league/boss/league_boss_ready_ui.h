#pragma once

#include <vector>

#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/line_up/line_up_item.h"
#include "features/league/league_popup.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/lists/list_of.h"

class BattleSortUI;
class Button;
class CountdownLabel;
class Image;
class Label;
class PriceButton;
class QelWrapContent;
struct PlunderLineUpData;
struct YokeBonusGameData;

/// A list entry that shows a creature to choose for the line-up against the boss.
class LeagueBossReadyItem : public LineUpItem {
public:
    void RefreshMask() override;
    void OnItemButtonClick() override;

    BOOST_DESCRIBE_CLASS(LeagueBossReadyItem, (LineUpItem), (), (), ())
};

/// Lets the player choose up to five creatures and attack the boss. The first attack of a day is free, further ones
/// cost diamonds.
class LeagueBossReadyUI : public LeaguePopup {
public:
    void Initialize();
    void Open();
    void Step(float seconds) override;

    Ref<Button> closeButton, helpButton, attributeButton, freeAttackButton;
    Ref<PriceButton> paidAttackButton;
    Ref<CountdownLabel> freeAgain;
    Ref<Image> counterIcon;
    Ref<Label> contentSizeText, powerMountText, powerAdditionMountText;
    std::vector<Ref<PlunderLineItem>> fiveLineUpButton;
    Ref<BattleSortUI> battleSortUI;
    Ref<QelWrapContent> creatureList, activatedYokeScroll, inactivatedYokeScroll;

private:
    void RefreshPrice();
    void RefreshCounterType();
    void RefreshLineUpPanel();
    void RefreshCombat();
    void RefreshYoke();
    void RebuildList();
    void Event_ClickItem(PlunderLineUpData& creature);
    void Event_CancelLineUp(PlunderLineItem& slot);
    void Event_SortRuleChangeHandler();
    void OnCloseButtonClick();
    void OnPaidAttackButtonClick();
    void ClientRequest_LeagueAttackBoss(int diamonds);
    void ServerReply_LeagueAttackBoss(const GameProto::Alliance_boss_level_response& reply);

    ListOf<LeagueBossReadyItem, PlunderLineUpData*> candidates;
    ListOf<YokeDetailItem, const YokeBonusGameData*> activatedYokes, inactivatedYokes;
    Request<GameProto::Alliance_boss_level_response> attack;

    BOOST_DESCRIBE_CLASS(LeagueBossReadyUI, (LeaguePopup),
                         (closeButton, helpButton, attributeButton, freeAttackButton, paidAttackButton, freeAgain,
                          counterIcon, contentSizeText, powerMountText, powerAdditionMountText, fiveLineUpButton,
                          battleSortUI, creatureList, activatedYokeScroll, inactivatedYokeScroll),
                         (), ())
};

/// If the reply says that the boss is already dead, tells the player so and returns true.
bool TellIfBossIsDead(const GameProto::Alliance_boss_level_response& reply);
