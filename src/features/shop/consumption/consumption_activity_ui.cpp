/*
 * Shows resident activities as a row of cards and lets one card at a time unfold around a shared
 * market or roulette panel. A tap goes to OnCardClick, which unfolds the card or folds it again.
 * Unfolding locks the scrolling, attaches the panel to the card and hangs the other cards on its
 * sides; FoldEnd undoes this and refreshes the list. The flag animationOver separates the two
 * phases, and data changes are handled differently in each.
 */
#include "features/shop/consumption/consumption_activity_ui.h"

#include "account/analytics/tdga_model.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/roulette/lottery_activity_panel.h"
#include "features/shop/market/market_activity_ui.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<ConsumptionActivityUI>;

namespace {

constexpr float kMaskSeconds = 0.8f, kBackdropSeconds = 0.7f;
constexpr float kMiddleReach = 4;  // a card within this distance of the middle widens to both sides; in world units

// Both panels exist once and move between the cards and contentParent; position and scale are
// reset so that nothing remains from the previous parent.
void PlaceUnder(const Component& panel, SceneObject& parent) {
    panel.Object().SetParent(&parent, Keep::Local);
    panel.Object().GetRectangle()->SetAnchoredPosition({});
    panel.Object().SetLocalScale({1, 1, 1});
}

}  // namespace

void ConsumptionActivityUI::Created() {
    ActivityTaskUIModel::Event_OneActivityDataChange.Add(this, &ConsumptionActivityUI::Event_OneActivityDataChange);
    // While a card is unfolded a replacement is not shown at once, because ShowUI would fold the
    // card. FoldEnd brings the list up to date later.
    ActivityTaskUIModel::Event_ActivitiesReplaced.Add({this, [this] {
                                                           if (animationOver) ShowUI();
                                                       }});
    // Closing the market panel takes the same path as a tap on the card. Without the check, a card
    // that is already folded would unfold.
    marketActivityUI->Event_MarketActivityUIClose.Add({this, [this] {
                                                           if (currentConsumptionItem->IsExpand())
                                                               OnCardClick(*currentConsumptionItem);
                                                       }});
    // The handler is added when a card is created and not when it is filled: SetData runs
    // repeatedly, and a handler added twice would answer one tap twice.
    cards.rowCreated.Add([this](ConsumptionActivityItem& card) {
        card.Event_ActivityConsumptionButtonClick.Add(this, &ConsumptionActivityUI::OnCardClick);
    });
    cards.Bind(*wrapContent, [](ConsumptionActivityItem& card, const auto& activity) { card.SetData(activity); });
    HidePanels();
}

bool ConsumptionActivityUI::HasRedDot() const {
    return ActivityTaskUIModel::showLottryRedDot;
}

void ConsumptionActivityUI::ShowUI() {
    InitAnimation();  // a card may still be unfolded from the last time the page was shown
    animationOver = true;
    const auto& activities = ActivityTaskUIModel::residentActivityData;
    currentChoiceData = activities.empty() ? nullptr : activities.front();
    wrapContent->Object().SetActive(!activities.empty());
    emptyView->SetActive(activities.empty());
    cards.Show(activities);
    cards.ScrollTo(0);
    HidePanels();
}

void ConsumptionActivityUI::InitAnimation() {
    KillTweens(*treeAnimation);
    treeAnimation->SetAlpha(0);
    maskTween.Kill();
    mask->SetActive(false);
    // Comes before the loop, so that the parked cards are back under the list when the cards are
    // reset.
    PutEverythingBack();
    for (QelWrapContentItem* card : wrapContent->ItemList())
        static_cast<ConsumptionActivityItem*>(card)->InitAnimation();
}

// With all cards folded, the list is filled again. With one unfolded, a change to its own activity
// updates the open panel; changes to others wait for FoldEnd.
void ConsumptionActivityUI::Event_OneActivityDataChange(int onlyId, ActivityUIType kind) {
    if (kind != ActivityUIType::RESIDENT) return;
    if (animationOver) {
        cards.Show(ActivityTaskUIModel::residentActivityData);
    } else if (currentChoiceData && static_cast<int>(currentChoiceData->Data().only_id()) == onlyId) {
        // look the activity up again, because a full refresh may have replaced its object
        currentChoiceData = ActivityTaskUIModel::GetOneActivity(onlyId);
        ShowPanelOf(currentChoiceData);
    }
}

void ConsumptionActivityUI::OnCardClick(ConsumptionActivityItem& card) {
    // Killing the old tween runs its handler, which hides the mask. The mask is therefore switched
    // on afterwards, or a second tap would leave it hidden.
    maskTween.Kill();
    mask->SetActive(true);
    // The mask stays for 0.8 s, longer than unfolding (0.65 s) or folding (0.5 s), so that no tap
    // arrives in the middle of an animation.
    maskTween = Sequence::Start().Wait(kMaskSeconds);
    maskTween.OnKill([blocker = mask] {
        if (blocker) blocker->SetActive(false);
    });
    if (!card.IsExpand()) return Unfold(card);
    rouletteActivityUI->Hide();
    FadeBackdrop(0);
    // The page may be gone by the time the card has folded, hence the weak reference.
    card.Fold([page = Ref(this)] {
        if (page) page->FoldEnd();
    });
}

void ConsumptionActivityUI::Unfold(ConsumptionActivityItem& card) {
    // Set first, so that a data change from here on no longer refills the list under the unfolding
    // card.
    animationOver = false;
    SetScrolling(false);
    FadeBackdrop(1);
    currentConsumptionItem = &card;
    currentChoiceData = card.Data();
    ShowPanelOf(currentChoiceData);

    const float distance = card.Object().Position().x - derAnchor->Position().x;
    Debug::Log(TextOf(distance));
    der = ConsumptionAStartDer::Mid;
    // A card at distance -6 counts as Left and widens to the right, one at 2 as Mid, one at 6 as
    // Right and widens to the left.
    if (std::abs(distance) >= kMiddleReach)
        der = distance < -kMiddleReach ? ConsumptionAStartDer::Left : ConsumptionAStartDer::Right;
    // The neighbours have to be attached before Expand starts to move the card, or they would stay
    // where they are and be covered.
    ParkOthers(card);

    const auto type = currentChoiceData->Data().activity_type();
    if (type == GameProto::ACTIVITY_MARKET) {
        PlaceUnder(*marketActivityUI, *card.activityPanel);
        TDGAModel::UserDefineEvent(SelfEvent::MARKET_ACTIVITY_OPEN_UI, "");
    }
    if (type == GameProto::ACTIVITY_ROULETTE) PlaceUnder(*rouletteActivityUI, *card.activityPanel);
    card.Expand(der, wrapContent->Content()->AnchoredPosition().x);
}

/// Attaches the other cards to the edges of `card`, so that it pushes them out of view when it widens.
void ConsumptionActivityUI::ParkOthers(const ConsumptionActivityItem& card) {
    movedCards.clear();
    for (QelWrapContentItem* item : wrapContent->ItemList()) {
        auto& other = static_cast<ConsumptionActivityItem&>(*item);
        if (&other == &card) continue;
        // If the card with index 2 unfolds, 0 and 1 go to its left side and 3 and above to its
        // right. Keeping the world position prevents a visible jump at the change of parent.
        other.Object().SetParent((other.Index() < card.Index() ? card.leftParent : card.rightParent).Get(),
                                 Keep::World);
        // A tap on a parked card would otherwise unfold it while another one is still open.
        other.SetCatchesTouch(false);
        movedCards.emplace_back(&other);
    }
}

void ConsumptionActivityUI::FoldEnd() {
    animationOver = true;
    // The cards have to be under their own parent again before the list is filled, because Show
    // works on the list's cards. Filling it also catches up on the changes that were held back
    // while the card was open.
    PutEverythingBack();
    cards.Show(ActivityTaskUIModel::residentActivityData);
}

void ConsumptionActivityUI::PutEverythingBack() {
    SetScrolling(true);
    // First move the unfolded card back, because the cards attached to it move along.
    if (currentConsumptionItem) currentConsumptionItem->InitAnimation();
    // The exchange empties the list of parked cards, so a second call, such as from InitAnimation
    // with nothing unfolded, moves no card twice.
    for (const auto& card : std::exchange(movedCards, {})) {
        card->Object().SetParent(selfParent.Get(), Keep::World);
        card->SetCatchesTouch(true);
    }
    // Takes the panels out of the card, which the list may next use for a different activity.
    PlaceUnder(*marketActivityUI, *contentParent);
    PlaceUnder(*rouletteActivityUI, *contentParent);
}

void ConsumptionActivityUI::ShowPanelOf(const std::shared_ptr<ActivityTaskData>& activity) {
    // Needs a non-null activity. For a type other than market or roulette, both panels end up
    // hidden.
    const auto type = activity->Data().activity_type();
    marketActivityUI->Object().SetActive(type == GameProto::ACTIVITY_MARKET);
    rouletteActivityUI->Object().SetActive(type == GameProto::ACTIVITY_ROULETTE);
    if (type == GameProto::ACTIVITY_MARKET) marketActivityUI->InitMarketUI(activity);
    if (type == GameProto::ACTIVITY_ROULETTE) rouletteActivityUI->RefreshUI(activity);
}

void ConsumptionActivityUI::HidePanels() {
    marketActivityUI->Object().SetActive(false);
    rouletteActivityUI->Object().SetActive(false);
}

void ConsumptionActivityUI::FadeBackdrop(float alpha) {
    // A quick change from unfolding to folding would otherwise leave two fades working on the same
    // alpha.
    KillTweens(*treeAnimation);
    TweenAlpha(*treeAnimation, alpha, kBackdropSeconds);
}

void ConsumptionActivityUI::SetScrolling(bool isOn) {
    // Scrolling is horizontal or off. It stays off while a card is unfolded, because dragging the
    // content would move the card away from the place Expand chose.
    wrapContent->ScrollRect()->SetAxes(isOn, false);
}
