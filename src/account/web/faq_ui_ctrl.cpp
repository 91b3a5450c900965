/*
 * Fills the help window from FAQModel and keeps the highlighted row and the answer text in
 * agreement. OnCreate connects the list's events, which must happen before RefreshContent makes
 * the list create and fill rows. OnShow either refreshes at once or starts the request and
 * refreshes when it succeeds. Clicks and the first display both end in Select.
 */
#include "account/web/faq_ui_ctrl.h"

#include "account/web/faq_item.h"
#include "account/web/faq_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<FAQUICtrl>;

namespace {

int EntryCount() {
    return static_cast<int>(FAQModel::faqDataList().size());
}
}  // namespace

void FAQUICtrl::OnCreate() {
    faqWrapContent->Event_OnCreateWrapContentItem.Add([this](SceneObject& row) {
        auto& item = *row.Get<FAQItem>();
        item.Event_Selected.Add(this, &FAQUICtrl::OnFAQItemSelected);
        faqItemList.emplace_back(&item);
    });
    faqWrapContent->Event_OnRefreshWrapContentItem.Add([this](SceneObject& row, int index) {
        auto& item = *row.Get<FAQItem>();
        item.SetData(FAQModel::faqDataList().at(static_cast<std::size_t>(index)));
        // Rows are reused for other entries, so the highlight is decided by the entry's index and
        // not by the row.
        item.SetSelected(index == selected);
    });
}

void FAQUICtrl::OnShow() {
    UIBase::OnShow();
    if (FAQModel::Initialized) return RefreshContent();
    // The request from an earlier opening is still running, and its callback will refresh the
    // window.
    if (FAQModel::Initializing) return;
    noContentTip->Object().SetActive(true);
    faqContentText->SetText("");
    FAQModel::Init([self = Ref<FAQUICtrl>(this)] {
        // The window may be gone or closed when the answer arrives. If it is only closed, the next
        // OnShow does the refresh.
        if (self && self->Object().IsActiveInTree()) self->RefreshContent();
    });
}

void FAQUICtrl::RefreshContent() {
    faqWrapContent->InitializeWrapContent();
    faqWrapContent->RefreshWrapContent(EntryCount(), false);
    noContentTip->Object().SetActive(EntryCount() == 0);
    // Select(0) would make at() throw on an empty list.
    if (EntryCount() == 0) return;
    faqWrapContent->MoveToTargetPosition(0, true);
    Select(0);
}

void FAQUICtrl::OnFAQItemSelected(FAQItem& selectedItem) {
    Select(selectedItem.Index());
}

void FAQUICtrl::Select(int index) {
    // Remembered for rows that are filled later: if entry 12 is selected and scrolled out of view,
    // the row that shows it next is highlighted again.
    selected = index;
    for (const Ref<FAQItem>& item : faqItemList) item->SetSelected(item->Index() == index);
    faqContentText->SetText(FAQModel::faqDataList().at(static_cast<std::size_t>(index)).Content());
    StartTask(*this, ResetScrollPosition());
}

/// Scrolls to the top after this frame, when the text's new height is known.
Task FAQUICtrl::ResetScrollPosition() {
    co_await EndOfFrame();
    faqContentScrollRect->SetNormalizedPosition({0, 1});
}
