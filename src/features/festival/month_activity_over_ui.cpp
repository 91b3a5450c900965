/*
 * Fills a window with the caller's texts, and calls the caller's function after the close button
 * has hidden it.
 */
#include "features/festival/month_activity_over_ui.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/festival/happiness/pool_mgr_happy_score_item.h"

template class RegisterClass<MonthActivityOverUI>;

namespace {
constexpr int kOk = 29200001;
}

void MonthActivityOverUI::OnCreate() {
    closeButton->clicked.Add(this, &MonthActivityOverUI::Close);
}

void MonthActivityOverUI::OnShow() {
    UIBase::OnShow();
    PoolMgr_HappyScoreItem::RecycleAllHappyScoreItem();
}

void MonthActivityOverUI::SetEventTemplateOverDetail(std::string_view title, std::string_view content,
                                                     std::function<void()> closeCallback) {
    // Callers that give no button text get the one with id `kOk`.
    SetEventTemplateOverDetail(title, content, L10NMgr::GetText(kOk), std::move(closeCallback));
}

void MonthActivityOverUI::SetEventTemplateOverDetail(std::string_view title, std::string_view content,
                                                     std::string_view buttonText, std::function<void()> closeCallback) {
    titleText->SetText(title);
    descriptionText->SetText(content);
    closeButtonText->SetText(buttonText);
    // Replaces a function set earlier, which is then not called.
    Event_Closed = std::move(closeCallback);
}

void MonthActivityOverUI::Close() {
    Hide();
    // The member is emptied before the call, so that the function may fill this window again and
    // set a new `Event_Closed` without losing it.
    if (const auto closed = std::exchange(Event_Closed, nullptr)) closed();
}
