/*
 * Declares a page that is filled through `Init` and can be filled again with another offer, since
 * the button's handler depends on the stored offer only.
 */
#pragma once

#include "features/activities/activity_page.h"

class Button;
class CountdownLabel;
class Label;
class OfferRewards;

/// The page of an island offer in the list of activities. Layout "MSActivityUI".
class MSActivityUI : public ActivityPage {
public:
    void Init(const Activity& activity) override;
    void Created() override;

    Ref<Label> titleText, desText, priceText, oldPriceText, surplusCountText;
    Ref<CountdownLabel> timeText;
    Ref<OfferRewards> layOutGrop;
    Ref<Button> buyButton;

private:
    // Null until the first `Init`, and the button does nothing until then.
    std::shared_ptr<ActivityTaskData> currentChoiceData;

    BOOST_DESCRIBE_CLASS(MSActivityUI, (ActivityPage),
                         (titleText, desText, priceText, oldPriceText, surplusCountText, timeText, layOutGrop,
                          buyButton),
                         (), ())
};
