#pragma once

#include <memory>

#include "features/activities/activity_page.h"
#include "features/activities/list/offer_parts.h"
#include "ui/lists/list_of.h"

namespace GameProto {
class Activity_basic_exchange_data;
class Activity_basic_exchange_list_data;
}  // namespace GameProto

/// The page that sells one bundle for gems.
class DiamondExchangeActivityUI : public ActivityPage {
public:
    void Init(const Activity& activity) override;
    void Created() override;

    Ref<Label> activityTitleText, activityDesText;
    Ref<ExchangeBundle> bundle;

private:
    GameProto::Activity_basic_exchange_data DiamondExchangeData() const;
    void OnDiamondBuyButtonClick();
    void BuyPersonalOffer();

    std::shared_ptr<ActivityTaskData> currentChoiceData;
    bool isPersonalityActivity = false;

    BOOST_DESCRIBE_CLASS(DiamondExchangeActivityUI, (ActivityPage), (activityTitleText, activityDesText, bundle), (),
                         ())
};

using BasicExchangeActivityItem = ExchangeBundle;

/// The page that sells a list of bundles, each for its own currency.
class BasicExchangeActivityUI : public ActivityPage {
public:
    void Init(const Activity& activity) override;
    void Created() override;

    Ref<Label> exchangeTitle;
    Ref<QelWrapContent> bundleList;

private:
    void OnBasicExchangeButtonClick(int index);

    std::shared_ptr<ActivityTaskData> currentChoiceData;
    std::shared_ptr<GameProto::Activity_basic_exchange_list_data> basicExchangeDataList;
    ListOf<BasicExchangeActivityItem, int> rows;  ///< the data of a row is the index of its bundle

    BOOST_DESCRIBE_CLASS(BasicExchangeActivityUI, (ActivityPage), (exchangeTitle, bundleList), (), ())
};
