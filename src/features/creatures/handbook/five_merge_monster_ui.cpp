/*
 * Lets the player choose kinds of creatures to merge and then runs the merges behind a progress
 * bar. The choice lives in MonsterFiveMergeModel::fiveMergDataList: a row's toggle writes it and
 * ShowButtons reads it. The panel passes nothing to the progress window, which copies that list
 * once its opening animation ends. Run drops the unticked kinds, hands over the rest in batches
 * and hides the window.
 */
#include "features/creatures/handbook/five_merge_monster_ui.h"

#include <algorithm>
#include <cstdint>
#include <numeric>
#include <span>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/scene/task.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "features/creatures/handbook/monster_five_merge_model.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MergeMonsterItem>;
template class RegisterClass<FiveMergeMonsterUI>;
template class RegisterClass<MergeMonsterMergingBarUI>;

void MergeMonsterItem::Created() {
    toggle->changed.Add(this, [this](bool isOn) {
        auto& offer = MonsterFiveMergeModel::fiveMergDataList();
        if (offerIndex < offer.size()) offer[offerIndex].toggleChoice = isOn;
        Event_OnToggleChange();
    });
}

void MergeMonsterItem::Show(std::size_t place) {
    // Stored even if it is out of range. The toggle's handler then finds an invalid index and
    // writes nothing, instead of changing the entry that the row showed before.
    offerIndex = place;
    if (place >= MonsterFiveMergeModel::fiveMergDataList().size()) return;
    const FiveMergeData& data = MonsterFiveMergeModel::fiveMergDataList()[place];
    const std::size_t count = data.willMergeMonsterList.size();
    leftCell->Show(data.mergeMonsterId);
    leftCountText->SetText(Format("x{0}", count));
    if (const auto merge = TableDataMgr::GetSingleMergeEventData(data.mergeMonsterId)) rightCell->Show(merge->targetID);
    // The division comes first so that only full groups count. In groups of five, 13 creatures
    // make 2 groups and show x4, whereas 13 * 2 / 5 would give 5.
    rightCountText->SetText(Format("x{0}", count / MonsterFiveMergeModel::kGroup * 2));
    toggle->SetChecked(data.toggleChoice);
}

void FiveMergeMonsterUI::Created() {
    closeButton->clicked.Add(this, [this] { Object().SetActive(false); });
    mergeAllButton->clicked.Add(this, [this] { Merge(SelfEvent::MonsterFiveMerge_AllMergeButton); });
    mergeButton->clicked.Add(this, [this] { Merge(SelfEvent::MonsterFiveMerge_MergeChoiceButton); });
    kinds.Bind(*offerList);
    kinds.rowCreated.Add(
        [this](MergeMonsterItem& row) { row.Event_OnToggleChange.Add(this, &FiveMergeMonsterUI::ShowButtons); });
}

void FiveMergeMonsterUI::Init() {
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(*frame, UIAnimationEnum::Appear);
    // Rows get indexes and not copies, so a toggle changes the model's own entry. The model's list
    // must keep its order while these rows are in use.
    std::vector<std::size_t> places(MonsterFiveMergeModel::fiveMergDataList().size());
    std::iota(places.begin(), places.end(), 0);
    kinds.Show(std::move(places));
    ShowButtons();
}

void FiveMergeMonsterUI::ShowButtons() {
    // A single unticked kind swaps one button for the other. An empty list counts as all.
    const bool isAll = std::ranges::all_of(MonsterFiveMergeModel::fiveMergDataList(), &FiveMergeData::toggleChoice);
    SetShown(*mergeAllButton, isAll);
    SetShown(*mergeButton, !isAll);
}

// Both buttons do the same work and differ only in the analytics event. What gets merged is
// decided by the toggles.
void FiveMergeMonsterUI::Merge(SelfEvent event) {
    UIMgr::HideUI("MonsterAndSkinHandBookUI");
    UIMgr::ShowUI("MergeMonsterMergingBarUI");
    Object().SetActive(false);
    TDGAModel::UserDefineEvent(event, "");
}

void MergeMonsterMergingBarUI::OnShow() {
    UIBase::OnShow();
    slider->Fill(0);
    slider->barText->SetText("");
    loadingText->SetText(InGameLanguage("合成进度"));
    TransformExpansion::PlayUIAnimation(*frame, UIAnimationEnum::Appear).OnComplete([this] {
        StartTask(*this, Run(MonsterFiveMergeModel::fiveMergDataList()));
    });
}

// Takes the list by value so that it lives in the coroutine's frame. The spans and references
// below stay valid across each co_await, even if the model's list changes meanwhile.
Task MergeMonsterMergingBarUI::Run(std::vector<FiveMergeData> offer) {
    // A kind with 95 creatures goes out as 40, 40 and 15. As 40 is a multiple of five, a full
    // batch doesn't cut a group of five apart.
    constexpr std::size_t kBatch = 40;
    // Done before the sum, so that maxCount covers only what will be merged and the bar can reach
    // its end.
    std::erase_if(offer, [](const FiveMergeData& kind) { return !kind.toggleChoice; });
    std::int64_t maxCount = 0, mergeCount = 0;
    for (const FiveMergeData& kind : offer) maxCount += std::ssize(kind.willMergeMonsterList);
    if (auto* camera = CameraGestureMgr::Instance()) camera->MoveCameraInstant(camera->CameraPosition());

    for (const FiveMergeData& kind : offer) {
        for (std::span left(kind.willMergeMonsterList); !left.empty();) {
            const auto batch = left.first(std::min(left.size(), kBatch));
            left = left.subspan(batch.size());
            mergeCount += std::ssize(batch);
            slider->Show(mergeCount, maxCount);
            MonsterFiveMergeModel::StartOneTypeMerge(batch);
            // Lets frames pass between batches, so the bar can be seen to move. Three batches wait
            // about 0.3 seconds in all.
            co_await WaitSeconds(0.1f);
        }
    }
    // Reached without any wait if no kind was ticked.
    Hide();
}
