/*
 * Connects the time label below an offer ball to the countdown of the time data it is given.
 */
#include "features/island/balls/ms_special_item.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/island/island_tools.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<MSSpecialItem>;

void MSSpecialItem::Init(const TimeFormData& timeData) {
    island::CountDown(*timeText, timeData);
}
