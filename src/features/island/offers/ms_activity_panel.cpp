/*
 * Lets the player swipe through the offers with three cards on one strip. The middle card shows
 * the current offer, and its neighbours are filled when a drag begins. A long enough drag moves
 * the slider's highlight, and the end of that move calls `ShowOffer`, which loads the new offer
 * into the middle card. Meanwhile the strip slides by one card and then jumps back to 0, so the
 * middle card is in view again.
 */
#include "features/island/offers/ms_activity_panel.h"

#include "core/app/global_variable.h"
#include "core/time/seconds_left.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/island_offers.h"
#include "features/island/island_tools.h"
#include "features/island/offers/island_offer.h"
#include "features/island/offers/ms_activity_slider.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/event_trigger_listener.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MSActivityPanel>;
template class RegisterClass<MSActivityItem>;

namespace {
// `kSlideSeconds` equals the duration in `MSActivitySlider::MoveIndex`. Keep them equal: the
// middle card gets its new offer when the slider is done, and the strip jumps back when the slide
// is done.
constexpr float kCardWidth = 200, kSlideSeconds = 0.2f;
constexpr float kTurnsFrom = 0.45f;  // the shortest drag that changes the card, in world units

/// Returns the offer at `index`. The offers form a ring, so `index` may also be one before the first or one after the
/// last.
const std::shared_ptr<ActivityTaskData>& OfferAt(int index) {
    const auto& offers = IslandOffers::allMSActivityData;
    // Adding the size brings -1 back into range: with 3 offers, (-1 + 3) % 3 = 2, and index 3
    // gives 0. The list must not be empty, since the remainder by 0 is undefined.
    return offers[(index + offers.size()) % offers.size()];
}
}  // namespace

void MSActivityItem::Created() {
    button->clicked.Add(this, [this] {
        if (data) UIMgr::ShowUI("MSAllActivityUI", data);
    });
}

void MSActivityItem::Init(const std::shared_ptr<ActivityTaskData>& activity) {
    data = activity;
    iconImage->SetPicture(island::Sprite(IslandOffer(*data).icon));
    timeText->SetWording([](int seconds) { return GlobalVariable::GetMSUITimeStr(static_cast<float>(seconds)); });
    timeText->Follow([offer = data] { return SecondsLeftOn(offer->activtyLifeTimer); });
}

void MSActivityPanel::Created() {
    EventTriggerListener& touch = EventTriggerListener::Get(strip->Object());
    touch.onBeginDrag = [this](SceneObject&) { OnBeginDrag(); };
    touch.onDrag = [this](SceneObject&, const PointerEvent& drag) { OnDrag(drag); };
    touch.onEndDrag = [this](SceneObject&) { OnEndDrag(); };
    slider->Event_MoveEnd.Add(this, &MSActivityPanel::ShowOffer);
    // Ignore `Event_DaviDivActivityAppear`: the list is still being filled then, and the chosen offer may be missing.
    ActivityTaskUIModel::Event_DaviDivActivityRemove.Add(this, [this](const auto&) { OnOffersChanged(); });
    ActivityTaskUIModel::Event_ActivitiesReplaced.Add(this, &MSActivityPanel::OnOffersChanged);
}

void MSActivityPanel::Init() {
    currentTagertIndex = 0;
    OnOffersChanged();
}

void MSActivityPanel::OnOffersChanged() {
    count = static_cast<int>(IslandOffers::allMSActivityData.size());
    Object().SetActive(count > 0);
    if (count == 0) return;
    // Finishing the move calls `ShowOffer` with an index that was chosen for the old list.
    // `OfferAt` wraps it into the new one, and the next line limits it: index 4 with 3 offers left
    // becomes 2.
    slider->FinishMove();  // without this, a swipe that has just ended would be undone
    ShowOffer(std::min(currentTagertIndex, count - 1));
    slider->InitIndex(count, currentTagertIndex);
}

void MSActivityPanel::ShowOffer(int index) {
    if (count == 0) return;
    currentTagertIndex = index;
    middleItem->Init(OfferAt(index));
}

void MSActivityPanel::OnBeginDrag() {
    // Completing the previous slide runs its callback, which puts the strip back to 0 and clears
    // `startCheck`. The flag must therefore be set after this line, or `OnDrag` would ignore the
    // new drag.
    slide.Complete();
    startCheck = true;
    if (count < 2) return;
    leftItem->Init(OfferAt(currentTagertIndex - 1));
    rightItem->Init(OfferAt(currentTagertIndex + 1));
}

void MSActivityPanel::OnDrag(const PointerEvent& drag) {
    if (count < 2 || !startCheck) return;
    // The strip may move by one card at most, because there is only one neighbour on each side.
    strip->SetAnchoredX(std::clamp(strip->AnchoredPosition().x + drag.movement.x, -kCardWidth, kCardWidth));
}

void MSActivityPanel::OnEndDrag() {
    const float offset = middleItem->Object().Position().x - referencePoint->Position().x;
    int step = 0;
    // Dragging to the right brings the left card into view, so a positive offset goes one offer
    // back. A short drag leaves `step` at 0, and the slide below returns the strip to 0.
    if (std::abs(offset) > kTurnsFrom) step = offset > 0 ? -1 : 1;
    if (step != 0) slider->MoveIndex(step);
    slide = TweenAnchored(*strip, Axis::X, -kCardWidth * static_cast<float>(step), kSlideSeconds).OnComplete([this] {
        strip->SetAnchoredX(0);
        startCheck = false;
    });
}
