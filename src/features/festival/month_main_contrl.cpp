/*
 * Keeps a festival's button in step with its record. `Step` reads the record each time and passes
 * it to `RefreshTime`, which decides on visibility and countdown, and then updates the badge. The
 * last shown values are remembered, so that texts are set just when they change. Colour and
 * material follow separately, from `Event_MonthlyActivityStatueChange`.
 */
#include "features/festival/month_main_contrl.h"

#include <algorithm>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MonthMainContrl>;

namespace {
constexpr int kAnnouncedSeconds = 8 * 3600;
constexpr Color kRunning{1, 0.79607844f, 0, 1}, kWaiting{0.9490196f, 0.9529412f, 0.89411765f, 1};
}  // namespace

// The result is also null if the main screen has no button of this type.
MonthMainContrl* MonthMainContrl::Find(MonthlyActivityType type) {
    const UIBase* screen = UIMgr::GetUI("MainUI");
    if (!screen) return nullptr;
    const auto doors = screen->Object().GetAllBelow<MonthMainContrl>(true);
    const auto found = std::ranges::find(doors, type, &MonthMainContrl::type);
    return found == doors.end() ? nullptr : *found;
}

void MonthMainContrl::FirstStep() {
    activityButton->clicked.Add({this, [this] { Event_ActivityButtonClick(); }});
    UIMgr::Event_UIShow.Add({this, [this](UIBase&) { RefreshIcon(); }});
}

void MonthMainContrl::TurnedOn() {
    // Forgetting the last value makes the next `Step` write the countdown again.
    shownSeconds.reset();
    RefreshIcon();
}

void MonthMainContrl::Step(float) {
    const auto record = MonthlyActivityModel::Find(type);
    // Must run before the badge, because it sets the alpha that the next line tests.
    RefreshTime(record.get());
    if (record && canvasGroup->Alpha() == 1) RefreshBadge(record->RedMount);
}

void MonthMainContrl::RefreshIcon() {
    if (type != MonthlyActivityType::HappyForward) return;
    for (const HappyForwardActionEnum action : HappyForwardModel::ActionTypes()) {
        const bool collects =
            action == HappyForwardActionEnum::Collect || action == HappyForwardActionEnum::SpecifiedCollect;
        // Each action type sets the picture, so the last one in the list decides.
        majorFestivalsIcon->SetPicture(
            UISpriteAtlasMgr::LoadSprite(collects ? "entrance_collect" : "entrance_merge", AtlasDef::Happyforward));
    }
}

void MonthMainContrl::RefreshTime(const MonthlyActivityBaseData* record) {
    if (!record) return SetShown(false);
    const bool isNear = record->IsWaiting() && record->GetWaitRemainTime() <= kAnnouncedSeconds;
    // The limit is 28,800 seconds: a wait of 28,800 shows the button and 28,801 hides it.
    // `requesting` keeps it visible between the end of the countdown and the arrival of the data,
    // when neither timer gives a time.
    if (!record->IsHaveFestivals() && !isNear) return SetShown(record->requesting);
    SetShown(true);
    const int seconds = record->IsHaveFestivals() ? record->GetRemainTime() : record->GetWaitRemainTime();
    if (std::exchange(shownSeconds, seconds) != seconds)
        remainTimeText->SetText(GlobalVariable::GetMajorTimeStr(seconds));
}

void MonthMainContrl::RefreshBadge(int count) {
    // `shownCount` starts empty, so the first call draws even a count of 0.
    if (std::exchange(shownCount, count) == count) return;
    redImage->Object().SetActive(count >= 1);
    redText->SetText(TextOf(count));
}

void MonthMainContrl::SetShown(bool isShown) {
    // The alpha doubles as the record of the state, so nothing else should set it to a value
    // between 0 and 1. Hiding leaves the object itself active.
    if ((canvasGroup->Alpha() == 1) == isShown) return;
    canvasGroup->SetAlpha(isShown ? 1 : 0);
    canvasGroup->SetInteractable(isShown);
    canvasGroup->SetBlocksTouches(isShown);
    // Moves the button behind its siblings in order each time it appears.
    if (isShown) Object().SetLastSibling();
}

void MonthMainContrl::Event_MonthlyActivityStatueChange(MonthlyActivityType changed, bool runs) {
    // The change may concern another festival. Visibility isn't touched here, as `Step` takes care
    // of it.
    if (changed != type) return;
    remainTimeText->SetColor(runs ? kRunning : kWaiting);
    majorFestivalsIcon->SetMaterial(runs ? nullptr : GlobalVariable::GetGreyMaterial());
}
