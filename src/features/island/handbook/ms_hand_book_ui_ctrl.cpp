/*
 * Runs the handbook window, which shows the chains of one category and scrolls to one of them.
 * `type` and `choiceId` hold the current choice; opening the window or tapping a tab sets them,
 * and the component then shows the result. The component's `Init` binds the list to its rows, so
 * it runs before any content is shown.
 */
#include "features/island/handbook/ms_hand_book_ui_ctrl.h"

#include "engine/scene/register.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<MSHandBookUICtrl>;
template class RegisterClass<MSHandBookComponent>;

namespace {
int PlaceOf(MSHandBookEnum category) {
    // Categories count from 1 and tabs from 0, so the category with value 3 has the tab 2.
    // `OnTabClick` converts back.
    return static_cast<int>(category) - 1;
}
}  // namespace

void MSHandBookComponent::Init() {
    dataList.Bind(*wrapContent, [](MSHandBookItem& row, const MSHandBookData& chain) { row.Init(chain); });
}

void MSHandBookComponent::RefreshContent(MSHandBookEnum type, int targetIndex) {
    dataList.Show(MSHandBookModel::ChainsOf(type));
    wrapContent->MoveToTargetPosition(targetIndex, true);
}

void MSHandBookUICtrl::OnCreate() {
    msComponent->Init();
    tabs->selected.Add([this](int index) {
        // `RefreshUI` sets `type` before selecting its tab. This comparison keeps such a selection
        // from replacing `choiceId`.
        if (index != PlaceOf(type)) OnTabClick(index);
    });
    tabs->touchedAgain.Add([this](int index) {
        if (type != MSHandBookEnum::Home && type != MSHandBookEnum::Box) OnTabClick(index);
    });
    MSHandBookModel::Event_MSHandBookRedDotChange.Add(this, [this] { RefreshRedPoint(false); });
}

void MSHandBookUICtrl::OnShow() {
    UIBase::OnShow();
    // Without an unclaimed reward, the window opens at the first chain of the category used last.
    choiceId = 0;
    RefreshRedPoint(true);
    RefreshUI();
}

void MSHandBookUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    RefreshRedPoint(false);
    std::tie(type, choiceId) = MSHandBookModel::GetTagertPostion(std::any_cast<int>(param1));
    RefreshUI();
}

void MSHandBookUICtrl::RefreshUI() {
    tabs->Select(PlaceOf(type));
    msComponent->RefreshContent(type, choiceId);
}

void MSHandBookUICtrl::RefreshRedPoint(bool setType) {
    const auto [total, firstChains] = MSHandBookModel::GetAllRedDotCount();
    // A chain of -1 means that the category has no reward. With `setType`, each category with a
    // reward overwrites the choice, so the last one visited wins.
    for (const auto& [category, chain] : firstChains) {
        if (PlaceOf(category) < 0 || PlaceOf(category) >= tabs->Count()) continue;
        tabs->SetDot(PlaceOf(category), chain != -1);
        if (!setType || chain == -1) continue;
        type = category;
        choiceId = chain;
    }
}

void MSHandBookUICtrl::OnTabClick(int index) {
    type = MSHandBookEnum{index + 1};
    choiceId = MSHandBookModel::GetTagertPostion(type);
    msComponent->RefreshContent(type, choiceId);
}
