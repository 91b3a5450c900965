/*
 * Prepares the loading cover each time it opens: the chapter content is shown, the plunder content
 * hidden and a tip drawn anew.
 */
#include "features/chapters/main_and_chapter_swich_ui_ctrl.h"

#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<MainAndChapterSwichUICtrl>;

namespace {
constexpr int kLoadingTips = 0;

std::string AnyTip() {
    const auto tips = TableDataMgr::GetSingleTipsData(kLoadingTips);
    // Without a row or without texts the label stays blank, and nothing is drawn from an empty
    // range.
    if (!tips || tips->desList.empty()) return "";
    const int drawn = RandomInt(0, static_cast<int>(tips->desList.size()));
    return L10NMgr::GetText(tips->desList[static_cast<std::size_t>(drawn)]);
}
}  // namespace

void MainAndChapterSwichUICtrl::OnShow() {
    UIBase::OnShow();
    InPlunderSceneObject->SetActive(false);
    InChapterSceneObject->SetActive(true);
    desText->SetText(AnyTip());
}
