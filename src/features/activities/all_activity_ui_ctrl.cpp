/*
 * Runs a window with one page per `ContentType`. The pages are created once in `OnCreate`, and
 * after that they are only switched between active and inactive. The enum's value is the index
 * into `kPanels`, `panels` and `tabs`, so the four must keep the same order. A change of tab goes
 * through `RefreshUI`, which stores the lock, marks the tabs, activates one panel and then
 * initialises its page. The models' events lead only to `RefreshTabs`, which leaves the open page
 * alone.
 */
#include "features/activities/all_activity_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_page.h"
#include "features/activities/activity_task_ui.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/check_activity_model.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<AllActivityTab>;
template class RegisterClass<AllActivityUICtrl>;

using enum AllActivityUICtrl::ContentType;

namespace {

constexpr std::string_view kPanels[] = {"CheckActivityPanel", "ActivityTaskUI", "ChapterChestUI",
                                        "ConsumptionActivityUI"};
constexpr int kNoviceTabText = 28900012, kCheckTabText = 28900001;

}  // namespace

void AllActivityTab::Show(bool isSelected, bool showLock) {
    MarkTab(*tabImage, isSelected);
    // While the hub is locked, an unselected tab loses its button, so it cannot be clicked, and
    // shows the padlock instead.
    tabButton->Object().SetActive(isSelected || !showLock);
    tabLocked->SetActive(showLock && !isSelected);
}

void AllActivityUICtrl::OnCreate() {
    for (std::size_t i = 0; i < panels.size(); ++i) {
        panels[i] = PlaceActivityPage(kPanels[i], *contentParent);
        tabs.at(i)->tabButton->clicked.Add([this, i] { OnTabButtonClick(static_cast<ContentType>(i)); });
    }
    CheckActivityModel::Event_CheckableRewardCountChanged.Add(this, &AllActivityUICtrl::RefreshTabs);
    CheckActivityModel::Event_LoadGameDataOver.Add(this, &AllActivityUICtrl::RefreshTabs);
    ActivityTaskUIModel::Event_RefreshResidentRedPoint.Add({this, [this](bool) { RefreshTabs(); }});
}

void AllActivityUICtrl::OnShow() {
    UIBase::OnShow();
    RefreshUI(ActivityTask, false);
}

void AllActivityUICtrl::RefreshTabs() {
    for (std::size_t i = 0; i < panels.size(); ++i) {
        tabs.at(i)->tabRedDot->SetActive(panels[i] && panels[i]->Get<ActivityPage>()->HasRedDot());
    }
    tabs.front()->tabText->SetText(L10NMgr::GetText(CheckActivityModel::IsNovice() ? kNoviceTabText : kCheckTabText));
}

void AllActivityUICtrl::OnTabButtonClick(ContentType type) {
    // Clear the flag first, so that the tabs are refreshed with the new value inside `RefreshUI`.
    if (type == ConsumptionActivity) ActivityTaskUIModel::showLottryRedDot = false;
    // Passes the current lock on, so that a click cannot lift it.
    RefreshUI(type, showLock);
}

void AllActivityUICtrl::RefreshUI(ContentType type, bool locked) {
    showLock = locked;
    const auto selected = static_cast<std::size_t>(type);
    if (selected >= panels.size()) return;
    for (std::size_t i = 0; i < panels.size(); ++i) {
        tabs.at(i)->Show(i == selected, showLock);
        if (panels[i]) panels[i]->SetActive(i == selected);
    }
    RefreshTabs();
    TDGAModel::UserDefineEvent(SelfEvent::WeekCard_Click_Label, "");
    // Runs after the panel has become active, and runs again if the player clicks the tab that is
    // already open.
    if (panels[selected]) panels[selected]->Get<ActivityPage>()->Init(nullptr);
}

ActivityTaskUI* AllActivityUICtrl::ActivityTaskContent() const {
    const auto& panel = panels[static_cast<std::size_t>(ActivityTask)];
    return panel ? panel->Get<ActivityTaskUI>() : nullptr;
}
