/*
 * Shows a miracle's growth and waiting time and keeps both current while the window is open.
 * `OnShow` stores the piece and draws everything; `Step` then compares the experience and the
 * whole seconds with the values last drawn, and redraws just the part that changed. The two
 * buttons share `SkipPrice`, which decides which of them is visible and whether a tap ends the
 * wait for free or leads to an offer for gems.
 */
#include "features/island/miracles/miracle_msg_ui.h"

#include <cmath>

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/island/glory/ms_glory_reward_sub_item.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/skip/ms_skip_time_ui.h"
#include "guides/tutorial_section.h"
#include "map/objects/widgets/object_grade_star.h"
#include "map/reports/data_convert.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MiracleMsgUI>;
template class RegisterClass<MiracleRewardItem>;

namespace {
constexpr int kLevel = 33400001, kHarvestNow = 33400005, kHarvestAtNextStar = 33400006, kReadyIn = 33400007,
              kFinishForFree = 34100021, kGoAndCollect = 93000201, kHighestStar = 93000202;
// Differs from 0, which is an open wait with no time left.
constexpr int kNoWait = -1;

std::string WithTime(int textId, float seconds) {
    return Format(L10NMgr::GetText(textId), GlobalVariable::GetTimeStr(seconds));
}

// Joins the normal and the extra output into one list before sorting, so that the order holds
// across both.
std::vector<Article> HarvestOf(const BuildingData& star) {
    std::vector<Article> harvest = DataConvert::GetArticleList(star.output);
    std::ranges::copy(DataConvert::GetArticleList(star.extraOutput), std::back_inserter(harvest));
    MSModel::RewardOrder(harvest);
    return harvest;
}

int SecondsOfWait(const IslandPiece& miracle) {
    // Rounds up, so 2.1 seconds count as 3. The value changes once a second and reaches 0 only
    // when no time is left.
    return miracle.MiracleTimeFormData().IsOpen() ? Saturated(std::ceil(miracle.MiracleRemainTime())) : kNoWait;
}
}  // namespace

void MiracleRewardItem::Show(const Article& data) {
    item->RefreshUI(data.id, data.count, false);
    item->itemCount->Object().SetActive(showCount);
}

void MiracleMsgUI::OnCreate() {
    currentRewardList.Bind(*currentList);
    nextRewardTextList.Bind(*nextList);
    skipButton->clicked.Add(this, &MiracleMsgUI::OnSkipButtonClick);
    collectButton->clicked.Add(this, &MiracleMsgUI::OnCollectButtonClick);
    // The parameter is wrapped in a `Ref` because `MiracleDesUICtrl` casts it to exactly
    // `Ref<MapObject>`; `std::any_cast` throws on another type, even a plain pointer.
    helpButton->clicked.Add([this] {
        if (miracle) UIMgr::ShowUI("MiracleDesUI", Ref(&miracle->Owner()));
    });
}

void MiracleMsgUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    const MapObject& object = *std::any_cast<Ref<MapObject>>(param1);
    miracle = &IslandPiece::Of(object);
    nameText->SetText(L10NMgr::GetText(object.BasicData()->name));
    levelText->SetText(Format(L10NMgr::GetText(kLevel), object.Level()));
    ShowGrowth();
    ShowWait();
    island::CompleteGuide(TutorialSection::MSMiracleGuide);
}

void MiracleMsgUI::Step(float) {
    // Close the window if the miracle has been replaced by the next one in its chain.
    if (!miracle) return Hide();
    if (miracle->MapObjectExp() != shownExp) ShowGrowth();
    if (SecondsOfWait(*miracle) != shownSeconds) ShowWait();
}

void MiracleMsgUI::ShowGrowth() {
    // Remembered before the early return below, so that `Step` does not call this again for the
    // same experience, even without a star row.
    shownExp = miracle->MapObjectExp();
    const bool grows = !miracle->IsTopMapObject();
    for (SceneObject* forGrowing : {&*nextHarvest, &feedText->Object(), &helpButton->Object()})
        forGrowing->SetActive(grows);
    if (!miracle->MSUpgradeData()) return;
    ShowHarvests();
    ShowStars();
}

void MiracleMsgUI::ShowHarvests() {
    const RowPtr<BuildingData> now = miracle->MSUpgradeData(), next = MSModel::GetNextBuildingData(now);
    currentText->SetText(WithTime(kHarvestNow, static_cast<float>(now->cooldown)));
    currentRewardList.Show(HarvestOf(*now));
    // A fully grown miracle has no next harvest to fill in; `ShowGrowth` has already hidden that
    // part.
    if (miracle->IsTopMapObject()) return;
    nextText->SetText(WithTime(kHarvestAtNextStar, static_cast<float>(next->cooldown)));
    nextRewardTextList.Show(HarvestOf(*next));
}

void MiracleMsgUI::ShowStars() {
    // The top star has no further target, so the bar is set to full and a text replaces the
    // numbers. The star display gets a progress of 1 on top of 4 stars.
    if (miracle->MSUpgradeData()->starLevel == MSModel::kTopMiracleStar) {
        objectGradeStar->Init(1, MSModel::kTopMiracleStar - 1);
        expSlider->Fill(1);
        progressText->SetText(L10NMgr::GetText(kHighestStar));
        return;
    }
    objectGradeStar->Init(miracle->MapObjectExpProgress(), miracle->StarCount());
    expSlider->Fill(miracle->MapObjectExpStarProgress());
    progressText->SetText(Format("{0}/{1}", miracle->ServerMapObjectExp(), miracle->MSUpgradeData()->targetProgress));
}

void MiracleMsgUI::ShowWait() {
    shownSeconds = SecondsOfWait(*miracle);
    const bool waits = shownSeconds != kNoWait;
    // One price sets both buttons, so they are not visible together: above 0 the skip button
    // shows, at 0 the collect button does. The latter's text tells an open wait that costs nothing
    // from one that is over.
    const int price = SkipPrice();
    skipButton->Show(DMDataID::Gem, price);
    skipButton->Object().SetActive(price > 0);
    collectButton->Object().SetActive(price == 0);
    collectButtonText->SetText(L10NMgr::GetText(waits ? kFinishForFree : kGoAndCollect));
    timeText->Object().SetActive(waits);
    timeText->SetText(WithTime(kReadyIn, miracle->MiracleRemainTime()));
}

int MiracleMsgUI::SkipPrice() const {
    const TimeFormData& wait = miracle->MiracleTimeFormData();
    // Returns 0 both when no wait is open and when the rest of the wait costs nothing.
    return wait.IsOpen() ? MSModel::TimeToGem(wait.RemainTime()) : 0;
}

void MiracleMsgUI::OnCollectButtonClick() {
    if (!miracle) return;
    if (SkipPrice() == 0) MSModel::MSSkipTimeUIHandle(miracle->Owner(), SkipTimeType::MiracleAddSpeed);
    // Must come before `Hide`, as it still needs the miracle's position.
    island::LookAt(miracle->Object().Position());
    Hide();
}

void MiracleMsgUI::OnSkipButtonClick() {
    if (!miracle) return;
    // The price is worked out again at the tap, because it may have dropped to 0 since the button
    // was drawn. In that case the wait ends without an offer.
    if (SkipPrice() == 0) {
        MSModel::MSSkipTimeUIHandle(miracle->Owner(), SkipTimeType::MiracleAddSpeed);
        return Hide();
    }
    MSSkipTimeUI* skip =
        MSSkipTimeUI::Offer(miracle->MiracleTimeFormData(), miracle->Owner(), SkipTimeType::MiracleAddSpeed);
    // `Offer` may return null. Otherwise this window stays open behind the offer and closes once
    // the skip is finished.
    if (skip) skip->Event_MSSkipTimeUIFinish.Add(this, &MiracleMsgUI::Hide);
}
