#pragma once

#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class PrizeItem;

/// Shows the chance of each prize in the player's current pool.
class PersonalPrizeDetailUICtrl : public UIBase {
public:
    struct Line {
        int id = 0;
        int rarity = 0;
        double weight = 0;  ///< sum of the weights of all prizes in the pool that give this item
    };

    void OnCreate() override;
    void OnShow() override;

    Ref<QelWrapContent> lineList;

private:
    ListOf<PrizeItem, Line> lotteryDrawDataList;
    double totalRate = 0;

    BOOST_DESCRIBE_CLASS(PersonalPrizeDetailUICtrl, (UIBase), (lineList), (), ())
};
