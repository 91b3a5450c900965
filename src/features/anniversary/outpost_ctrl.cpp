/*
 * Runs the window in which the player fills the seats of one outpost. OutpostModel holds a working
 * copy of the seats: taps edit that copy, and the seats and the candidate list are redrawn from
 * it. Confirm saves the copy to the outpost, and hiding the window reverts what was not saved.
 * Buying a seat is a request of its own that changes the outpost as soon as it succeeds. A
 * confirmation made in the meantime waits for that answer. The model needs its outpost before the
 * window is shown.
 */
#include "features/anniversary/outpost_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/row_values.h"
#include "core/app/const_value_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/style.h"
#include "engine/base/format.h"
#include "engine/scene/pooled_ref.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "features/anniversary/monster_filter.h"
#include "features/anniversary/outpost.h"
#include "features/anniversary/outpost_model.h"
#include "features/creatures/creature_portrait.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<OutpostLineItem>;
template class RegisterClass<OutpostLineUpItem>;
template class RegisterClass<OutpostCtrl>;

namespace {

constexpr int kLineUpIsFullText = 29900012, kExplanation = 32500008;
constexpr Color kAffordable = HexColor(0xF2F3E4);

bool CanPayForSeat(int seat) {
    return PlayerModel::Data().CurrentGem() >= OutpostModel::UNLOCK_PRICE(seat);
}

/// Moves the anniversary guide to its last step if a creature is stationed in the outpost. If the creatures are
/// resting, also unlocks the guide on how to end their rest early.
void AdvanceGuides(const MapObject& outpost) {
    using enum TutorialSection;
    const bool isManned =
        std::ranges::any_of(Outpost::Of(outpost).stationedList, [](int onlyId) { return onlyId != 0; });
    if (!GuideProgress::IsTutorialUnlockAndNotComplete(Anniversary) || !isManned) return;
    // Lifts a guide that lags behind to the save step first, so that NextStep leaves that step
    // even if the player has skipped some of the earlier ones.
    if (GuideProgress::GetSectionIndex(Anniversary) < GuideStep::SaveOutpost)
        GuideProgress::SetStep(Anniversary, GuideStep::SaveOutpost);
    GuideProgress::NextStep(Anniversary, GuideStep::SaveOutpost);
    if (outpost.HaveSleepTimer()) GuideProgress::UnLockTutorial(AnniversarySkip);
}

/// If the anniversary guide is at a step inside this window, sets it back to the step that leads the player to the
/// outpost.
void TakeGuideBack() {
    constexpr auto kGuide = TutorialSection::Anniversary;
    const int step = GuideProgress::GetSectionIndex(kGuide);
    // Steps outside this range stay untouched. A guide that AdvanceGuides has already moved past
    // SaveOutpost is therefore not set back when the window closes.
    if (GuideProgress::IsTutorialUnlockAndNotComplete(kGuide) && step >= GuideStep::FirstSeat &&
        step <= GuideStep::SaveOutpost)
        GuideProgress::SetStep(kGuide, GuideStep::TapOutpost);
}

}  // namespace

// --- a seat

void OutpostLineItem::SetIndex(int seat) {
    // Set first, because RefreshPriceColor looks up the price by this index.
    index = seat;
    const int price = OutpostModel::UNLOCK_PRICE(seat);
    unlockPriceText->SetText(price > 0 ? TextOf(price) : "");
    RefreshPriceColor();
}

void OutpostLineItem::SetUnlocked(bool isOpen) {
    unlocked = isOpen;
    lockView->SetActive(!unlocked);
    auto& gemsChanged = PlayerModel::Data().Event_DiamondChange;
    // RefreshSeats calls this again and again, so the old handler is removed before one is added,
    // or they would pile up. An unlocked seat has no price to recolour and does not listen.
    gemsChanged.RemoveOwner(this);
    if (!unlocked) gemsChanged.Add(this, [this](int) { RefreshPriceColor(); });
    RefreshPriceColor();
}

void OutpostLineItem::SetShowUnlockPrice(bool shows) {
    showUnlockPrice = shows;
    unlockPriceText->Object().SetActive(shows);
    priceIcon->SetActive(shows);
    unlockTipText->SetActive(!shows);
}

void OutpostLineItem::RefreshPriceColor() {
    unlockPriceText->SetColor(CanPayForSeat(index) ? kAffordable : StyleSheet::GetColor("badOnDark"));
}

// --- a candidate

void OutpostLineUpItem::RefreshMask() {
    // Seat sets this state as soon as a creature is chosen, so the mask also covers choices that
    // are not saved yet.
    maskImage->Object().SetActive(data && data->HasState(BiologicalState::InOutpost));
}

void OutpostLineUpItem::OnItemButtonClick() {
    // A creature that is already seated ignores taps, so it cannot take a second seat.
    if (data && !data->HasState(BiologicalState::InOutpost)) Event_ClickItem(*data);
}

// --- the window

void OutpostCtrl::OnCreate() {
    confirmButton->clicked.Add(this, &OutpostCtrl::Confirm);
    monsterFilter->OnFilterTypeChanged.Add({this, [this](MonsterType type) {
                                                ListCandidates(type);
                                                candidates.ScrollTo(0);
                                            }});
    // The click handler is attached when a row is created, not when it is filled, so showing
    // another creature in the row adds no second handler.
    candidates.rowCreated.Add([this](OutpostLineUpItem& row) { row.Event_ClickItem.Add(this, &OutpostCtrl::Seat); });
    candidates.Bind(*monsterWrapContent,
                    [](OutpostLineUpItem& row, PlunderLineUpData* creature) { row.SetData(creature); });
    for (OutpostLineItem* seat : seats->GetAllBelow<OutpostLineItem>(true)) {
        // The size before the append is the next free index, so the seats are numbered 0, 1, 2 and
        // so on in the order in which they are found.
        seat->SetIndex(static_cast<int>(allSlotItems.size()));
        seat->Event_CancelLineUp.Add(this, [this, seat = Ref(seat)](PlunderLineItem&) { OnSeatClick(*seat); });
        allSlotItems.emplace_back(seat);
    }
    fullScreenMask->SetActive(false);
}

void OutpostCtrl::OnShow() {
    UIBase::OnShow();
    // The constant is in seconds: 5400 is shown as 90 minutes, and a remainder below one minute is
    // dropped.
    const int restMinutes = ConstValueMgr::ValueOf(ConstValues::AnniversaryOutpostRestTime) / 60;
    explanation->SetText(Format(L10NMgr::GetText(kExplanation), restMinutes));
    monsterFilter->Init(MonsterType::None);
    ListCandidates(MonsterType::None);
    RefreshSeats();
    UpdateGuide();
}

/// Discards all unsaved changes.
void OutpostCtrl::OnHide() {
    UIBase::OnHide();
    // Forgets a waiting confirmation, or the answer to a seat purchase would start a save after
    // the window has closed.
    savesAfterExpansion = false;
    // Comes before the outpost is cleared, so that the model still knows which outpost the changes
    // belong to.
    OutpostModel::RevertUpDataToMapObject();
    OutpostModel::SetOutpostMapObject(nullptr);
    candidates.Show({});  // drop the creatures' data, which may be deleted before the window opens again
    TakeGuideBack();
}

void OutpostCtrl::ListCandidates(MonsterType type) {
    candidates.Show(OutpostModel::GetMonsterTypeData(type));
}

/// Moves the guide to the step for the number of chosen creatures. While the guide's hand points at a creature in the
/// list, the list cannot scroll.
void OutpostCtrl::UpdateGuide() {
    constexpr auto kGuide = TutorialSection::Anniversary;
    // Comes before the guide's step is read below, because the handlers may move the guide to
    // another step.
    OutpostModel::Event_LineUpEdited();
    const bool pointsIntoList = GuideProgress::IsTutorialUnlockAndNotComplete(kGuide) &&
                                GuideProgress::GetSectionIndex(kGuide) < GuideStep::SaveOutpost;
    monsterWrapContent->ScrollRect()->SetEnabled(!pointsIntoList);
    if (pointsIntoList) candidates.ScrollTo(0);
}

void OutpostCtrl::RefreshSeats() {
    const auto& isOpen = OutpostModel::unlockList;
    const auto firstLocked = std::ranges::find(isOpen, false) - isOpen.begin();
    for (const auto& seat : allSlotItems) {
        seat->SetData(OutpostModel::lineUpList.at(seat->Index()));
        seat->SetUnlocked(isOpen.at(seat->Index()));
        // Seats are sold in order, so only the first locked one shows its price. With three of
        // five unlocked, seat 3 shows the price and seat 4 the tip. If no seat is locked,
        // firstLocked is 5 and matches none.
        seat->SetShowUnlockPrice(seat->Index() == firstLocked);
    }
}

void OutpostCtrl::Seat(PlunderLineUpData& creature) {
    const int seat = OutpostModel::FindLineUpPostion();
    // A negative index means that no seat is free. Returning here leaves the creature's state
    // unchanged, so its row is not masked.
    if (seat < 0) return ShowToast(kLineUpIsFullText);
    creature.SetState(BiologicalState::InOutpost, true);
    OutpostModel::SetLineUpMonster(seat, creature);
    RefreshSeats();
    candidates.Refresh();
    UpdateGuide();
}

void OutpostCtrl::OnSeatClick(OutpostLineItem& seat) {
    // A locked seat that shows no price is not for sale yet, so its tap goes on to the test for a
    // creature.
    if (!seat.Unlocked() && seat.ShowUnlockPrice()) return BuySeat(seat.Index());
    if (!seat.Data()) return;
    OutpostModel::OnCancelLineUp(*seat.Data());
    ListCandidates(OutpostModel::choiceType);
    RefreshSeats();
    UpdateGuide();
}

void OutpostCtrl::BuySeat(int seat) {
    const PooledRef outpost(OutpostModel::OutpostMapObject());
    // One purchase at a time: another tap is ignored while the request is waiting for its answer.
    if (expansion.IsWaiting() || !outpost) return;
    const int price = OutpostModel::UNLOCK_PRICE(seat);
    if (!HasGemsOrSaysSo(price)) return;
    GameProto::Anniversary_expand_outpost_event event;
    *event.mutable_coord() = DataConvert::GetCoord(OutpostModel::Coord());
    event.set_diamond(static_cast<unsigned>(price));

    // Copies the seat and the reference to the outpost, because the answer comes after this
    // function has returned.
    const auto expanded = [=, this](const auto& answer) {
        // Store the seat in the outpost, but update the window only if it still shows this outpost.
        if (answer && outpost) Outpost::Of(*outpost).unlockList.at(seat) = true;
        if (answer && outpost == OutpostModel::OutpostMapObject()) {
            OutpostModel::UnlockSlot(seat);
            RefreshSeats();
        }
        // The flag is cleared before Confirm runs, since Confirm sets it anew. A waiting
        // confirmation goes ahead even if the purchase was refused, but is dropped if the answer
        // was lost.
        if (std::exchange(savesAfterExpansion, false) && !answer.IsLost()) Confirm();
    };
    // Returns before the analytics event, so a purchase that was not sent is not counted.
    if (!expansion.Send(CmdProto::AnniversaryCmdExpandOutpost, event, Paying(DMDataID::Gem, price, expanded))) return;
    TDGAModel::UserRightEvent(SelfEvent::Anniversary_Expand_Outpost_Slot, "unlock_slot", seat);
}

void OutpostCtrl::Confirm() {
    if (OutpostModel::IsSaving()) return;
    // A running purchase may still add a seat, so the save is put off. The answer handler in
    // BuySeat then calls Confirm again.
    savesAfterExpansion = expansion.IsWaiting();
    if (savesAfterExpansion) return;
    const auto saved = [outpost = PooledRef(OutpostModel::OutpostMapObject())] {
        // Advance the guide first, because closing the window would set it back to an earlier step.
        if (outpost) AdvanceGuides(*outpost);
        if (UIMgr::IsOpen("OutpostUI")) UIMgr::HideUI("OutpostUI");
    };
    OutpostModel::SaveLineUpDataToMapObject(saved, *fullScreenMask);
}
