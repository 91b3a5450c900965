#pragma once

#include <string>

#include "features/anniversary/firework/firework_activity_model.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Image;
class ItemCell;
class Label;
class RewardRow;

/// A row in the list of rewards for spent tickets.
class FireworkTotalRewardArrayItem : public Component {
public:
    void Show(const FireworksConsumptionData& data);

    Ref<Image> plate;
    Ref<Label> costText, stateText;
    Ref<Button> claimButton;
    Ref<RewardRow> rewards;

    BOOST_DESCRIBE_CLASS(FireworkTotalRewardArrayItem, (Component), (plate, costText, stateText, claimButton, rewards),
                         (), ())
};

/// Shows the number of spent tickets, and the rewards for them.
class FireworkTotalRewardlUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void RefreshUI();

    Ref<Label> totalText;
    Ref<QelWrapContent> tierList;

private:
    ListOf<FireworkTotalRewardArrayItem, FireworksConsumptionData> tiers;

    BOOST_DESCRIBE_CLASS(FireworkTotalRewardlUICtrl, (UIBase), (totalText, tierList), (), ())
};

/// The rules of the firework lottery. All texts are in the layout.
class FireworkRuleUICtrl : public UIBase {
    BOOST_DESCRIBE_CLASS(FireworkRuleUICtrl, (UIBase), (), (), ())
};

/// A prize of a pool, with its chance.
class FireProbabilityDetailItem : public Component {
public:
    struct Prize {
        int id = 0;
        unsigned weight = 0;
        int maxWeight = 0;
    };

    /// Returns a percentage with two decimals at most, or "0%" for a pool without weights.
    static std::string ChanceText(unsigned weight, int maxWeight);
    void Show(const Prize& prize);

    Ref<ItemCell> cell;
    Ref<Label> percentText;

    BOOST_DESCRIBE_CLASS(FireProbabilityDetailItem, (Component), (cell, percentText), (), ())
};

/// Lists the prizes of a pool. The window's parameter is the pool.
class FireProbabilityDetailUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<QelWrapContent> prizeList;

private:
    ListOf<FireProbabilityDetailItem, FireProbabilityDetailItem::Prize> prizes;

    BOOST_DESCRIBE_CLASS(FireProbabilityDetailUICtrl, (UIBase), (prizeList), (), ())
};
