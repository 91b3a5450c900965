/*
 * Shows one offer as a page, and buys it when the button is clicked. The click handler is added
 * once and reads `currentChoiceData` at the time of the click, so it buys the offer from the
 * latest `Init`.
 */
#include "features/island/offers/ms_activity_ui.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/list/offer_parts.h"
#include "features/island/offers/island_offer.h"
#include "protocol/messages.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<MSActivityUI>;

void MSActivityUI::Created() {
    buyButton->clicked.Add(this, [this] {
        if (currentChoiceData) IslandOffer::Buy(*currentChoiceData);
    });
}

void MSActivityUI::Init(const std::shared_ptr<ActivityTaskData>& activity) {
    currentChoiceData = activity;
    const IslandOffer offer(*activity);
    titleText->SetText(offer.title);
    desText->SetText(offer.description);
    priceText->SetText(offer.price);
    oldPriceText->SetText(offer.oldPrice);
    oldPriceText->Object().SetActive(!offer.oldPrice.empty());
    const std::uint32_t most = activity->Data().max_count();
    surplusCountText->Object().SetActive(most != 0);
    // With a count of 1 and a maximum of 3 this reads "1/3". A maximum of 0 hides the text.
    surplusCountText->SetText(Format("{0}/{1}", activity->Data().count(), most));
    layOutGrop->Show(offer.rewards);
    IslandOffer::ShowTimeLeft(*timeText, activity);
}
