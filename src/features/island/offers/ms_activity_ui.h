#pragma once

#include <memory>

#include "engine/scene/component.h"

class ActivityTaskData;
class Button;
class CountdownLabel;
class Label;
class OfferRewards;

/// The page of an island offer in the list of activities. Layout "MSActivityUI".
class MSActivityUI : public Component {
public:
    void Init(const std::shared_ptr<ActivityTaskData>& activity);
    void Created() override;

    Ref<Label> titleText, desText, priceText, oldPriceText, surplusCountText;
    Ref<CountdownLabel> timeText;
    Ref<OfferRewards> layOutGrop;
    Ref<Button> buyButton;

private:
    std::shared_ptr<ActivityTaskData> currentChoiceData;

    BOOST_DESCRIBE_CLASS(MSActivityUI, (Component),
                         (titleText, desText, priceText, oldPriceText, surplusCountText, timeText, layOutGrop,
                          buyButton),
                         (), ())
};
