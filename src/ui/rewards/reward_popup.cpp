/*
 * Fills the slots with a reward, plays the opening animation and, once the player confirms, sends
 * the currencies off and closes. Whether the object is active decides who may use the popup: while
 * it is, TakeTurn puts further rewards into afterClosing, the queue that AfterClosing also uses.
 * OnHide works through that queue from the front. Open doesn't check whether the popup is free, so
 * TakeTurn has to be asked first. A derived class supplies Response_Appeared, which follows the
 * opening animation.
 */
#include "ui/rewards/reward_popup.h"

#include <utility>

#include "assets/sound/sound_mgr.h"
#include "config/dm_data_id.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/random.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/motion/ui_animation.h"
#include "ui/rewards/get_object_item.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/hide_reward_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<RewardPopup>;

constinit Event<void(DMDataID currency, const Image& icon, int count)> RewardPopup::Event_CurrencyReceived;

namespace {
constexpr int kConfirmText = 29200001;
constexpr float kMaskAlpha = 200 / 255.0f;
constexpr float kSecondsBetweenPulses = 0.3f;

/// Lets an icon fly to its currency's bar, if the current screen has one.
template <class Bar>
void FlyTo(const Ref<Bar>& bar, const Image& icon, int count) {
    if (bar) bar->PlayFlyInAnimationFromUIElement(icon, count);
}

constexpr struct {
    DMDataID currency;
    void (*fly)(const Image& icon, int count);
} kFlights[] = {
    {DMDataID::Gold, [](const Image& icon, int count) { FlyTo(GlobalVariable::ActiveGoldBar(), icon, count); }},
    {DMDataID::Stone, [](const Image& icon, int count) { FlyTo(GlobalVariable::ActiveStoneBar(), icon, count); }},
    {DMDataID::Gem, [](const Image& icon, int count) { FlyTo(GlobalVariable::ActiveGemBar(), icon, count); }},
};
}  // namespace

void RewardPopup::Created() {
    for (GetObjectItem* slot : Object().GetAllBelow<GetObjectItem>(true)) itemList.emplace_back(slot);
    confirmText->SetText(L10NMgr::GetText(kConfirmText));
    confirmButton->clicked.Add(this, &RewardPopup::OnConfirmButtonClick);
}

void RewardPopup::SetUICamera(Camera* camera, std::string_view sortingLayerName, int sortingOrder,
                              std::string_view objectLayer) {
    uiCanvas->SetCamera(camera);
    uiCanvas->SetSortingLayer(sortingLayerName);
    uiCanvas->SetSortingOrder(sortingOrder);
    Object().SetLayer(objectLayer, true);
}

bool RewardPopup::TakeTurn(std::function<void()> showLater) {
    if (!Object().IsActive()) return true;
    afterClosing.push_back(std::move(showLater));
    return false;
}

void RewardPopup::Open(Entries& dataList, std::function<void()> callback, float pulse) {
    // Comes before the slots are filled, because it can change the order of dataList.
    CollectSkins(dataList);
    SoundMgr::PlayGiftRecieve();
    Object().SetActive(true);
    Event_CallBack = std::move(callback);
    // Entries beyond the number of slots are not displayed: 12 entries in 10 slots give 10.
    shownCount = static_cast<int>(std::min(dataList.size(), itemList.size()));
    for (std::size_t i = 0; i < itemList.size(); ++i) {
        const bool isFilled = i < dataList.size();
        itemList[i]->Object().SetActive(isFilled);
        // The pulses are staggered by position: the first slot gets 0, the third 0.3 * 2 = 0.6.
        if (isFilled) itemList[i]->RefreshUI(dataList[i], kSecondsBetweenPulses * static_cast<float>(i), pulse);
    }
    TransformExpansion::PlayUIAnimation(*animationTrans, UIAnimationEnum::Appear)
        .SetMaskAlphaIntervalValue(0, kMaskAlpha)
        .OnComplete([popup = Ref(this)] {
            // The popup may have been closed before the animation completes; then there is nothing
            // to respond to.
            if (popup->Object().IsActive()) popup->Response_Appeared();
        });
}

/// If the reward contains new skins, queues the window that presents the first of them after the popup has closed. Also
/// moves the last skin to a random position, so that it isn't always at the end of the list.
void RewardPopup::CollectSkins(Entries& dataList) {
    showSkinList.clear();
    std::size_t last = 0;
    for (std::size_t i = 0; i < dataList.size(); ++i) {
        const auto skin = TableDataMgr::GetSingleMonsterSkinData(dataList[i].id);
        if (skin) showSkinList.push_back(skin), last = i;
    }
    if (showSkinList.empty()) return;
    // Computes the iterator anew at each use, because erase and insert invalidate earlier ones.
    const auto place = [&](std::size_t index) { return dataList.begin() + static_cast<std::ptrdiff_t>(index); };
    ShowObjectData moved = std::move(dataList[last]);
    dataList.erase(place(last));
    // The size is taken after the removal. With 3 entries, 2 are left, and inserting at index 2
    // appends, so the upper bound is a valid place too.
    const int target = RandomInt(0, static_cast<int>(dataList.size()));
    dataList.insert(place(static_cast<std::size_t>(target)), std::move(moved));

    CommonObjectMgr::AddUIToList("GetNewMonsterSkinUI", showSkinList);
}

void RewardPopup::SendCurrencies() const {
    for (const Ref<GetObjectItem>& slot : itemList) {
        // Slots that the current reward doesn't fill are inactive, and Open has not refreshed
        // their data.
        if (!slot->Object().IsActive()) continue;
        for (const auto& [currency, fly] : kFlights) {
            if (slot->Data().id == static_cast<int>(currency)) fly(*slot->image, slot->Data().count);
        }
        // Comes in addition to the flight above, so a screen can react to gold, stone or gems as
        // well as to currencies without an entry in kFlights.
        if (IsDMDataID(slot->Data().id))
            Event_CurrencyReceived(DMDataID{slot->Data().id}, *slot->image, slot->Data().count);
    }
}

void RewardPopup::OnConfirmButtonClick() {
    // Must come before OnHide, whose callback may open the popup again and so refill the slots
    // with another reward.
    SendCurrencies();
    OnHide();
}

void RewardPopup::OnHide() {
    VFXMgr::RemoveShowObject();
    // Deactivated before the callback runs, so that a reward requested in it finds the popup free
    // in TakeTurn.
    Object().SetActive(false);
    const auto callback = Event_CallBack;  // copied, because the callback may open the popup again and replace itself
    if (callback) callback();
    // Stops as soon as an action opens the popup again; the remaining ones wait for the next
    // closing. Actions that don't open it run one after another.
    while (!afterClosing.empty() && !Object().IsActive()) {
        // Taken out of the queue before the call, because the action may itself add to the queue
        // or clear it.
        const auto next = std::move(afterClosing.front());
        afterClosing.pop_front();
        next();
    }
    Event_OnGetObjectUIHide();
}

bool RewardPopup::IsAnyShown() {
    const auto isShown = [](const RewardPopup* popup) { return popup && popup->Object().IsActiveInTree(); };
    return isShown(CommonObjectMgr::GetObjectCtrl()) || isShown(CommonObjectMgr::HideRewardUI());
}

void RewardPopup::AfterClosing(RewardPopup* popup, std::function<void()> action) {
    if (!popup) return action();
    popup->afterClosing.push_back(std::move(action));
}

void RewardPopup::Clear() {
    // The queue is emptied even if the popup is already closed.
    afterClosing.clear();
    if (!Object().IsActive()) return;
    VFXMgr::RemoveShowObject();
    Object().SetActive(false);
}
