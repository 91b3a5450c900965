// The part of `SpecialBubble` that fills and shows a bubble. Purchases are in gem_purchases.cpp.

#include "map/merge/special_bubble.h"

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "map/board/map_kind.h"
#include "map/merge/content_icon.h"
#include "map/merge/merge_data.h"
#include "map/objects/map_object.h"
#include "map/panels/buy_special_ui.h"
#include "map/touch/click_to_collect_tip.h"
#include "protocol/messages.h"
#include "ui/widgets/qel_slider.h"

namespace {
constexpr int kBubbleIconPixels = 80;
constexpr int kTimeLeftText = 22600001, kOfferText = 23000011;

// Formats a time as HH:MM:SS and puts the number of days in front from 86400 seconds on. For
// example, 86399 gives "23:59:59", and 90061 gives "1.01:01:01".
std::string Countdown(int seconds) {
    const std::string time = Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
    return seconds < 86400 ? time : Format("{0}.{1}", seconds / 86400, time);
}

// Connects objects with the bubble's id to `SpecialBubble`: a tap leads to `OnSpecialBallClick`,
// and each step updates the countdown through `ShowSpecialTime`.
class Bubble final : public ObjectKind {
public:
    Bubble() : ObjectKind(MapObject::OBJECT_ID_SPECIAL_BALL) {}

    void Tapped(MapObject& bubble) const override {
        SoundMgr::PlayClickBubble();
        bubble.OnSpecialBallClick();
    }
    bool HasSteps() const override { return true; }
    void Step(MapObject& bubble) const override { bubble.ShowSpecialTime(); }
};
const Bubble bubbles;
}  // namespace

bool SpecialBubble::IsSpecialBall() const {
    return Self(this).Id() == MapObject::OBJECT_ID_SPECIAL_BALL;
}

SceneObject* SpecialBubble::Bubble() {
    // A bubble gets its parts on first request, so this works before any offer is set. For other
    // objects the result is null unless something else has created the parts.
    if (IsSpecialBall()) FindBubbleParts();
    return bubble.Get();
}

void SpecialBubble::FindBubbleParts() {
    // `bubble` also tells whether the parts exist. They are created once per object, and later
    // calls return here.
    if (bubble) return;
    MapObject& self = Self(this);
    SceneObject& parts = ResMgr::Load<Template>("SpecialBubbleParts")->Create(&self.Object());
    bubble = parts.Child("qipao");
    specialCountdownUI = parts.Child("specialCountdownUI");
    clickToCollectUI = parts.Child("clickToCollectUI");
    countdownText = specialCountdownUI->Child("countdownText")->Get<Label>();
    timeText = specialCountdownUI->Child("timeText")->Get<Label>();
    slider = specialCountdownUI->GetBelow<QelSlider>(true);
    itemIcon = self.entitySprite;
    specialIcon = &ContentIconOf(self);
    // Without an item sprite the parts keep the position and sorting of the template, and
    // `ShowItem` does nothing.
    if (!itemIcon) return;
    parts.SetLocalPosition(self.entityNodeInitPos + Vec3(itemIcon->LocalBounds().Center()));
    bubble->Get<Sprite>()->SetSorting(itemIcon->SortingLayer(), itemIcon->SortingOrder());
}

// --- filling

void SpecialBubble::ShowOffer(int itemId) {
    // The parts must exist first, because `ShowItem`, the tip and `RefreshSlider` all use them.
    FindBubbleParts();
    ShowSpecialIcon(itemId);
    ShowItem();
    if (auto* tip = clickToCollectUI->GetBelow<ClickToCollectTip>(true)) {
        tip->ShowSpecialOfferTip(clickToCollectUI->Position(), L10NMgr::GetText(kOfferText), SenceTipEnum::TextAndIcon);
    }
    RefreshSlider();
}

// Stores a copy of the offer and its price for any object, but shows it only on a bubble. For a
// bubble, `data.originData` must not be null, since the item's id is read from it.
void SpecialBubble::SpecialBallInit(const MergeData& data) {
    mergeData = std::make_shared<MergeData>(data);
    specialNeedDiamondCount = data.needDiamondCount;
    specialUI = nullptr;
    if (IsSpecialBall()) ShowOffer(data.originData->id);
}

void SpecialBubble::SpecialInit(int itemID) {
    specialUI = nullptr;
    if (!IsSpecialBall()) return;
    // The loop does not stop at a match, so the last row for this item sets the price. If no row
    // matches, an offer that was set earlier stays and is shown with `itemID`.
    for (const auto& row : TableDataMgr::GetAllMergeEventDatas()) {
        if (row->targetID != itemID) continue;
        specialNeedDiamondCount = row->specialNeedDiamond;
        mergeData = std::make_shared<MergeData>(itemID, GameProto::RANDOM_ACTION_MERGE_EXTRA_SPECIAL, 0);
    }
    // An offer without `originData` counts as no offer, so `OfferedData` returns null for it.
    if (mergeData && !mergeData->originData) mergeData = nullptr;
    if (mergeData) ShowOffer(itemID);
}

void SpecialBubble::RecycleSpecialData() {
    // Trophy balls that contain a bubble also have `mergeData`, so reset it for every object.
    mergeData = nullptr;
    specialNeedDiamondCount = 0;
    CloseSpecialUI();
    // The exchange empties `lockedLook`, so the picture is put back once and not again at the next
    // recycling.
    if (lockedLook) Self(this).entitySprite->SetPicture(std::exchange(lockedLook, nullptr));
}

void SpecialBubble::CloseSpecialUI() {
    // `specialUI` is already null when `Hide` runs. The window is hidden only if it is open and
    // still shows this bubble, so that recycling one bubble does not close the offer of another.
    const Ref<BuySpecialUI> window = std::exchange(specialUI, nullptr);
    if (window && window->Object().IsActive() && window->Bubble() == &Self(this)) window->Hide();
}

// --- looks

void SpecialBubble::ShowSpecialIcon(int itemIndex) {
    if (!specialIcon) specialIcon = &ContentIconOf(Self(this));
    ShowContentIcon(Self(this), *specialIcon, itemIndex, kBubbleIconPixels);
}

void SpecialBubble::ShowItem() {
    // `itemIcon` is set together with the other parts, so this check also covers an object whose
    // parts were never created.
    if (!itemIcon) return;
    const bool isLocked = Self(this).MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK;
    // A locked object uses the picture named after its id, and an unlocked one the same name with
    // "_1": for id 5, "5" or "5_1". If there is no such picture, the current one stays.
    const auto picture = UISpriteAtlasMgr::LoadSprite(Format(isLocked ? "{0}" : "{0}_1", Self(this).Id()), "");
    if (picture) itemIcon->SetPicture(picture);
    bubble->SetActive(isLocked);
    clickToCollectUI->SetActive(!isLocked);
}

void SpecialBubble::RefreshSlider() {
    if (!bubble) return;
    const MapObject& self = Self(this);
    const bool runsOut = TimerMgr::IsTimerOpen(self.SurvivalTimer());
    // No countdown has the value -1, so the next `ShowSpecialTime` writes the text again even if
    // the second is the same.
    shownSeconds = -1;
    specialCountdownUI->SetActive(runsOut);
    if (!runsOut) {
        countdownText->SetText("");
        return timeText->SetText("");
    }
    const RowList<int>& life = self.BasicData()->liveTime;
    // The total is drawn anew from the range in `liveTime` at each refresh, so it can be smaller
    // than the time left. Without a range of two numbers it is 0, and the slider starts full.
    const auto total = static_cast<float>(life.size() == 2 ? RandomInt(life[0], life[1] + 1) : 0);
    slider->SetTotalTime(total);
    // Starts at the share of time that has passed: with a total of 100 and 25 seconds left, at
    // 0.75. With 120 seconds left the result would be -0.2, which the clamp raises to 0.
    slider->SetValueWithOutAnimation(total > 0 ? Clamp01(1 - self.SurvivalTime() / total) : 1);
    slider->SetValue(1);
}

void SpecialBubble::ShowSpecialTime() {
    if (!bubble) return;
    if (!MapKind::Current().TimePasses()) {
        specialCountdownUI->SetActive(false);
        return clickToCollectUI->SetActive(false);
    }
    const auto seconds = static_cast<int>(Self(this).SurvivalTime());
    // This runs in each frame, so the labels change only when the whole second does. Once the
    // object is unlocked, the method leaves the parts as `ShowItem` set them.
    if (Self(this).MapObjectStatus() != GameProto::MAP_OBJECT_STATUS_LOCK || seconds == shownSeconds) return;
    shownSeconds = seconds;
    countdownText->SetText(Countdown(seconds));
    timeText->SetText(L10NMgr::GetText(kTimeLeftText));
    specialCountdownUI->SetActive(true);
    clickToCollectUI->SetActive(false);
    bubble->SetActive(true);
}
