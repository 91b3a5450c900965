/*
 * Shows the announcements that AnnouncementModel has fetched, and lets the start of the game go on
 * when the window is closed for the first time. OnCreate connects the list, RefreshContent makes
 * it fill its rows through FillRow, and the first row is then selected as if it had been clicked.
 * This window sends no request itself: it is filled in OnShow only if the list is already there.
 */
#include "account/web/in_game_announcement_ui_ctrl.h"

#include <utility>

#include "account/update/res_update_mgr.h"
#include "account/web/announcement_model.h"
#include "account/web/faq_item.h"
#include "core/app/running_game.h"
#include "core/time/timer.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<InGameAnnouncementUICtrl>;

constinit bool InGameAnnouncementUICtrl::FirstTimeClose = true;

void InGameAnnouncementUICtrl::OnCreate() {
    announcementWrapContent->Event_OnCreateWrapContentItem.Add([this](SceneObject& row) {
        auto& item = *row.Get<FAQItem>();
        item.Event_Selected.Add(this, &InGameAnnouncementUICtrl::OnAnnouncementItemSelected);
        faqItemList.emplace_back(&item);
    });
    announcementWrapContent->Event_OnRefreshWrapContentItem.Add(this, &InGameAnnouncementUICtrl::FillRow);
    closeButton->clicked.Add(this, &InGameAnnouncementUICtrl::OnCloseButtonClick);
}

void InGameAnnouncementUICtrl::OnShow() {
    UIBase::OnShow();
    if (AnnouncementModel::Initialized) RefreshContent();
}

void InGameAnnouncementUICtrl::RefreshContent() {
    announcementWrapContent->InitializeWrapContent();
    announcementWrapContent->RefreshWrapContent(static_cast<int>(AnnouncementModel::announcementDataList().size()),
                                                false);
    announcementWrapContent->MoveToTargetPosition(0, true);
    // There is no first row if the list is empty, and then nothing is selected.
    if (auto* first = announcementWrapContent->GetItem(0)) OnAnnouncementItemSelected(*first->Object().Get<FAQItem>());
}

void InGameAnnouncementUICtrl::FillRow(SceneObject& row, int index) {
    auto& item = *row.Get<FAQItem>();
    item.SetData(AnnouncementModel::announcementDataList().at(static_cast<std::size_t>(index)));
    // Gives a reused row the highlight only if it now shows the selected entry.
    item.SetSelected(index == selectedIndex);
}

void InGameAnnouncementUICtrl::OnAnnouncementItemSelected(FAQItem& selectedItem) {
    // Clears the highlight on all rows first, so that at most one stays selected whichever row had
    // it before.
    for (const Ref<FAQItem>& item : faqItemList) item->UnSelect();
    selectedItem.Select();
    selectedIndex = selectedItem.Index();
    // Reads the text from the row's own copy, so the row must have been filled by FillRow before.
    announcementContentText->SetText(selectedItem.Data().Content());
    StartTask(*this, ResetScrollPosition());
}

/// Scrolls to the top at the end of the frame, when the text has its new length.
Task InGameAnnouncementUICtrl::ResetScrollPosition() {
    co_await EndOfFrame();
    announcementContentScrollRect->SetNormalizedPosition({0, 1});
}

void InGameAnnouncementUICtrl::OnCloseButtonClick() {
    Hide();
    // Any state other than None counts, so an update that is running or finished is not asked for
    // again.
    const bool hasUpdateBegun =
        RunningGame::IsGameAssetsReady || ResUpdateMgr::CurrentState != ResUpdateMgr::State::None;
    // The exchange stands on the left of && so that the first close uses up the flag even if the
    // update has already begun. With no update begun, the first close raises Event_UpdateWanted
    // after the delay, and the second does nothing more.
    const bool startWaits = std::exchange(FirstTimeClose, false) && !hasUpdateBegun;
    if (startWaits) Timer::AddDelayFunc(0.5f, [] { RunningGame::Event_UpdateWanted(); }, true);
}
