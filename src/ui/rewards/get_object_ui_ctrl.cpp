/*
 * Runs the reward popup, from fitting the items into the slots to the player's answer. `ShowUI`
 * first asks for its turn, then shortens the list if necessary, opens the popup and shows the
 * blocks for its type. The slots get their effects once the popup has appeared. All three buttons
 * handled here end in `OnConfirmButtonClick`, which closes the popup.
 */
#include "ui/rewards/get_object_ui_ctrl.h"

#include "config/rows/map_rows.h"
#include "core/basics/saturated.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/rewards/get_object_item.h"

template class RegisterClass<GetObjectUICtrl>;

constinit Event<void()> GetObjectUICtrl::Event_Confirmed;
constinit Event<void(bool agrees)> GetObjectUICtrl::Event_RatingAnswered;

namespace {
constexpr float kSecondsBeforeClose = 3;
constexpr std::size_t kMostWideItems = 10;
constexpr float kPulseScale = 1.3f;

// Keeps the order in which the IDs first appear: 2 of item 5, 1 of item 7 and 3 of item 5 become 5
// of item 5 and 1 of item 7. Entries with ID -1 stay separate, because that ID does not identify
// an item.
void AddUpEqualOnes(std::vector<ShowObjectData>& lines) {
    std::vector<ShowObjectData> sums;
    for (ShowObjectData& line : lines) {
        const auto sum = line.id == -1 ? sums.end() : std::ranges::find(sums, line.id, &ShowObjectData::id);
        if (sum == sums.end()) {
            sums.push_back(std::move(line));
        } else {
            // The sum is formed in 64 bits, so that two large counts cannot overflow before
            // `Saturated` gets them.
            sum->count = Saturated(std::int64_t{sum->count} + line.count);
        }
    }
    lines = std::move(sums);
}
}  // namespace

void GetObjectUICtrl::Created() {
    RewardPopup::Created();
    const std::pair<Ref<Label>, int> texts[] = {
        {bigSceneTitleText, 31600006}, {bigSceneDesText, 31600008},     {guideComentButtonText, 31000005},
        {guideConfirmText, 31000006},  {easterEggsTitleText, 32100001}, {easterEggsDesText, 32100002},
    };
    for (const auto& [label, text] : texts) label->SetText(L10NMgr::GetText(text));
    guideComentButton->clicked.Add(this, &GetObjectUICtrl::OnGuideComentButtonClick);
    closeButton->clicked.Add(this, &GetObjectUICtrl::OnCloseButtonClick);
    easterEggsCloseButton->clicked.Add(this, &GetObjectUICtrl::OnConfirmButtonClick);
}

GetObjectUICtrl* GetObjectUICtrl::ShowUI(std::vector<ShowObjectData> dataList, std::function<void()> callback,
                                         bool showRaritybool, GetObjectUIType type) {
    // The lambda holds copies of the arguments, so the call can be repeated after this one has
    // returned.
    if (!TakeTurn([=, this] { ShowUI(dataList, callback, showRaritybool, type); })) return this;
    Object().SetActive(true);  // do this first, because the first activation fills `itemList`
    if (dataList.size() > itemList.size()) AddUpEqualOnes(dataList);
    if (dataList.size() > itemList.size()) {
        const auto firstLeft = dataList.begin() + std::ssize(itemList);
        const std::vector rest(firstLeft, dataList.end());
        dataList.erase(firstLeft, dataList.end());
        // The lambda copies the old `callback` before the assignment replaces it, so the caller's
        // callback is passed on to the last part. With 10 slots, 25 different items are shown as
        // 10, 10 and 5.
        callback = [=, this] { ShowUI(rest, callback, showRaritybool, type); };
    }
    Open(dataList, std::move(callback), kPulseScale);
    ShowBlocks(type);
    // Counts the items of this part only: up to 10 get cells 100 wide, 11 or more get 60.
    layOut->SetCellSize({dataList.size() > kMostWideItems ? 60.0f : 100.0f, 100});
    return this;
}

void GetObjectUICtrl::ShowBlocks(GetObjectUIType type) {
    const bool asksForRating = type == GetObjectUIType::Comment, isEgg = type == GetObjectUIType::EasterEggs;
    bigSceneObject->SetActive(type == GetObjectUIType::BigSceneReward);
    guideCommentObject->SetActive(asksForRating);
    easterEggsObject->SetActive(isEgg);
    easterEggsCloseButton->Object().SetActive(isEgg);
    confirmButton->Object().SetActive(!asksForRating && !isEgg);
    // Hidden on each opening, since an earlier rating request may have left it visible.
    closeButton->Object().SetActive(false);
    if (!asksForRating) return;
    Timer::AddDelayFunc(kSecondsBeforeClose, Delegate<void()>(this, [this] { closeButton->Object().SetActive(true); }));
}

void GetObjectUICtrl::Response_Appeared() {
    for (const Ref<GetObjectItem>& slot : itemList) {
        // Inactive slots hold no item of this reward and get no effect.
        if (!slot->Object().IsActive()) continue;
        VFXMgr::PlayGetObject(slot->Object().Position());
        slot->PlayeSkeleton();
    }
}

void GetObjectUICtrl::OnConfirmButtonClick() {
    // Currencies and listeners come first, while the popup is still open.
    SendCurrencies();
    Event_Confirmed();
    OnHide();
}

void GetObjectUICtrl::OnGuideComentButtonClick() {
    Event_RatingAnswered(true);
    OnConfirmButtonClick();
}

void GetObjectUICtrl::OnCloseButtonClick() {
    Event_RatingAnswered(false);
    OnConfirmButtonClick();
}
