/*
 * Fills a calendar cell from its day and hides the body if there is no day or no reward. Only the
 * first reward is drawn. Today's cell is highlighted until it has been received.
 */
#include "features/activities/check_in/daily_check_item.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/check_activity_model.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/rewards/item_cell.h"

template class RegisterClass<DailyCheckItem>;

void DailyCheckItem::SetData(const std::shared_ptr<DailyCheckGameData>& day) {
    data = day;
    dayBody->SetActive(data && !data->rewardList.empty());
    if (!dayBody->IsActive()) return;
    const CommonRewardData& first = data->rewardList.front();
    dayCell->Show(first);
    dayCell->cellCount->SetText(Format("x {0}", first.rewardCount));
    dayCell->cellFrame->SetAnimationStatus(!data->isReceived);
    // `Set` replaces the handler of the day shown before, so a click reports only the current
    // item.
    dayCell->clicked.Set({this, [this, id = first.rewardID] { Event_OnItemButtonClick(id); }});
    canReceiveImage->SetActive(!data->isReceived && data->index == CheckActivityModel::CurrentCheckIndex());
    receivedBG->SetActive(data->isReceived);
    receivedIcon->Object().SetActive(data->isReceived);
}
