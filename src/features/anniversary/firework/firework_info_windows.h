#pragma once

#include <string>

#include "features/anniversary/firework/firework_activity_model.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Image;
class ItemCell;
class Label;
class RewardRow;

/// The row of one reward for spending.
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

/// The tickets spent so far, and the rewards for them.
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

/// The firework's rules; the layout holds all of it.
class FireworkRuleUICtrl : public UIBase {
    BOOST_DESCRIBE_CLASS(FireworkRuleUICtrl, (UIBase), (), (), ())
};

/// One prize of a pool with its chance.
class FireProbabilityDetailItem : public Component {
public:
    struct Prize {
        int id = 0;
        unsigned weight = 0;
        int maxWeight = 0;
    };

    /// With two decimals at most; "0%" in a pool without weight.
    static std::string ChanceText(unsigned weight, int maxWeight);
    void Show(const Prize& prize);

    Ref<ItemCell> cell;
    Ref<Label> percentText;

    BOOST_DESCRIBE_CLASS(FireProbabilityDetailItem, (Component), (cell, percentText), (), ())
};

/// The prizes of the pool that is its parameter.
class FireProbabilityDetailUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<QelWrapContent> prizeList;

private:
    ListOf<FireProbabilityDetailItem, FireProbabilityDetailItem::Prize> prizes;

    BOOST_DESCRIBE_CLASS(FireProbabilityDetailUICtrl, (UIBase), (prizeList), (), ())
};
