/*
 * Drives the sign on a sealed area from the area's row. `InitData` picks the condition, either
 * creature power or diamonds spent, subscribes to its changes and shows the current progress.
 * `ShowProgress` displays the bar until the condition is met and then switches for good to a
 * pulsing unlock button. A click there opens the area or leads to the purchase window, depending
 * on the row's type. Signs are reused, so `InitData` and `ClearWidget` must leave nothing behind
 * from the previous area.
 */
#include "map/panels/map_unlock_slider.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"

template class RegisterClass<MapUnlockSlider>;

namespace {

using enum MapUnlockDataType;

MapUnlockDataType KindOf(const MapUnlockData& row) {
    return static_cast<MapUnlockDataType>(row.type);
}

bool IsSold(const MapUnlockData& row) {
    return KindOf(row) == RechargeUnlock || KindOf(row) == WhateverRechargeOrReachLevel;
}

bool AsksForPower(const MapUnlockData& row) {
    // Areas for sale also show creature power as their condition, so their unlock button appears
    // only once the power suffices.
    return KindOf(row) == MonsterPowerUnlock || IsSold(row);
}

void Show(Image& image, std::string_view picture) {
    image.SetPicture(UISpriteAtlasMgr::LoadSprite(picture, ""));
}

}  // namespace

void MapUnlockSlider::Created() {
    unlockButton->clicked.Add(this, &MapUnlockSlider::OnUnlockButtonClick);
    unlockTipButton->clicked.Add(this, &MapUnlockSlider::OnUnlockTipButtonClick);
}

void MapUnlockSlider::InitData(Point point, RowPtr<::MapUnlockData> data) {
    // Ends the subscriptions and the pulse of the previous area, so that its events do not reach
    // this one.
    ClearWidget();
    // Must be reset before the first `ShowProgress`, which returns at once while this is true.
    isUnLockable = false;
    lockGroup->SetActive(false);
    unlockGroup->SetActive(false);
    // The previous pulse may have been stopped halfway, at a scale between 1 and 1.2.
    unlockGroup->SetLocalScale({1, 1, 1});
    mapUnlockData = std::move(data);
    Show(*unlockButtonImage, IsSold(*mapUnlockData) ? "button_unlock_vip_grid" : "button_unlock_grid");
    if (AsksForPower(*mapUnlockData)) {
        lockTipText->SetText(L10NMgr::GetText(22700006));
        Show(*unlockTipButtonImage, "button_monster_power");
        MapMgr::Event_BiologicalPowerChange.Add(this, &MapUnlockSlider::EventBiologicalPowerChange);
        // The event reports only later changes, so the current power is shown by a direct call.
        // The row is already stored by then, as the handler reads the needed amount from it.
        EventBiologicalPowerChange(MapMgr::biologicalPower);
    } else if (KindOf(*mapUnlockData) == ConsumeDiamondUnlock) {
        lockTipText->SetText(L10NMgr::GetText(30800001));
        Show(*unlockTipButtonImage, "button_cost_diamond_total");
        MapMgr::Event_CostDiamondTotal.Add(this, &MapUnlockSlider::EventCostDiamondTotalChange);
        EventCostDiamondTotalChange();
    }
    Object().SetPosition(MapMgr::GetWorldPosByPoint(point));
}

void MapUnlockSlider::ClearWidget() {
    MapMgr::Event_BiologicalPowerChange.RemoveOwner(this);
    MapMgr::Event_CostDiamondTotal.RemoveOwner(this);
    pulse.Kill();
}

void MapUnlockSlider::EventBiologicalPowerChange(int) {
    // Reads the total from `MapMgr` and ignores the event's argument.
    ShowProgress(MapMgr::biologicalPower, mapUnlockData->count);
}

void MapUnlockSlider::EventCostDiamondTotalChange() {
    ShowProgress(MapMgr::CostDiamondTotal(), mapUnlockData->consume);
}

void MapUnlockSlider::ShowProgress(int have, int need) {
    // Once met, the condition stays met: later events neither bring the lock back nor start a
    // second pulse.
    if (isUnLockable) return;
    isUnLockable = have >= need;
    lockGroup->SetActive(!isUnLockable);
    unlockGroup->SetActive(isUnLockable);
    if (isUnLockable) {
        // Swings between 1 and 1.2 without end until `ClearWidget` stops it. The random delay
        // keeps several signs from pulsing in step.
        pulse = TweenScale(*unlockGroup, 1.2f, 1).SetDelay(RandomFloat(1, 2)).SetLoops(-1, LoopType::Yoyo);
    } else {
        // With 30 of 120 the bar is a quarter full. The lower bound of 1 rules out a division by
        // zero.
        slider->SetValue(static_cast<float>(have) / static_cast<float>(std::max(need, 1)));
        powerProgressText->SetText(Format("{0}/{1}", have, need));
    }
}

void MapUnlockSlider::RunUnlock(bool unlockByLevel) {
    // Keep `ShowProgress` from showing the sign again.
    isUnLockable = true;
    VFXMgr::PlaySealLockOpensVFX(unlockGroup->Position());
    lockGroup->SetActive(false);
    unlockGroup->SetActive(false);
    MapMgr::UnlockTerrain(mapUnlockData, unlockByLevel);
}

void MapUnlockSlider::OnUnlockButtonClick() {
    constexpr int kGuideWaitsForUnlock = 13000;
    const auto kind = KindOf(*mapUnlockData);
    if (kind == MonsterPowerUnlock) {
        // Areas that only ask for power or spent diamonds open at once, as this button is visible
        // only after the condition was met.
        RunUnlock(false);
        GuideProgress::NextStep(TutorialSection::Evilforest, kGuideWaitsForUnlock);
    } else if (kind == ConsumeDiamondUnlock) {
        RunUnlock(false);
    } else if (kind == WhateverRechargeOrReachLevel && PlayerModel::Data().Level() >= Free_Unlock_Level) {
        // At level 20 or above such an area opens without a purchase, and `true` records that the
        // level was the reason. At level 19 the click falls through to the next branch and leads
        // to the purchase. This check has to come first, because `IsSold` is true for this type as
        // well.
        RunUnlock(true);
    } else if (IsSold(*mapUnlockData)) {
        TDGAModel::UserRightEvent(TDGAModel::Event_Click_Advanced_Area_UnlockSlider, "高端地ID", mapUnlockData->id);
        MapMgr::ShowUnlockHighEndArea(*this);
    }
}

void MapUnlockSlider::OnUnlockTipButtonClick() {
    if (AsksForPower(*mapUnlockData)) return MapMgr::ShowDragonPowerTip(mapUnlockData);
    if (KindOf(*mapUnlockData) != ConsumeDiamondUnlock) return;
    // The answer arrives later, when the sign may be gone, so the callback holds a `UseRef` and
    // checks it before use.
    const auto answered = [use = UseRef(&Object())](const auto& answer) {
        if (!use || answer.IsLost()) return;
        // An answer that arrived without a usable result leaves the stored total unchanged, but
        // the window still opens.
        if (answer) MapMgr::SetCostDiamondTotal(static_cast<int>(answer->total()));
        MapMgr::ShowUnlockHighEndArea(*use->Get<MapUnlockSlider>());
    };
    Ask<GameProto::Get_total_consume_diamond_response>(CmdProto::GetTotalConsumeDiamond, Awaited(answered));
}
