/*
 * Shows the sign on a sealed island area and reacts to taps on it. `InitData` binds a pooled sign
 * to a row and shows the group for its lock type; an islander area shows either its progress or an
 * unlock button. A tap on that button advances the guides, opens the area through `MapMgr` and
 * records the event, while the other buttons explain what is missing or open a window. Signs are
 * reused, so the visible state must be reset for each area, and the current row can change while
 * an area is being opened.
 */
#include "features/island/areas/ms_map_unlock_slider.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/areas/area_lock.h"
#include "features/island/areas/ms_map_unlock_skeleton.h"
#include "features/island/guide/island_arrows.h"
#include "features/island/island_tools.h"
#include "features/island/ms_npc_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "storage/player_profile.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/over_chat.h"

template class RegisterClass<MSMapUnlockSlider>;

namespace {
constexpr int kUnlock = 22700007, kIslanderTooLow = 34100022, kIslanderMissing = 34100040, kNeedsLevel = 93000001;
constexpr int kSecondArea = 101, kThirdArea = 102;

/// Returns the level of the islander whom the area requires, or 0 if that islander has not moved in yet.
int LevelOfIslander(const GreenHillMapUnlockData& area) {
    // `needRole` combines the islander and the required level: 1205 means islander 12 at level 5.
    // Only the islander part is used here.
    const auto islander = MSNpcModel::GetPlayerData(area.needRole / 100);
    return islander ? islander->level : 0;
}

bool IsAt(TutorialSection section, int step) {
    return !GuideProgress::IsTutorialComplete(section) && GuideProgress::GetSectionIndex(section) == step;
}

void TellGuides() {
    using enum TutorialSection;
    // At most one guide advances per tap. Each branch applies only at its exact step, so opening
    // an area at another time leaves the guides alone.
    if (IsAt(MSMergeNpcGuide, GuideStep::FirstIslandArea)) {
        if (island::IsFirstTime(PlayerProfile::LoadMS_OpenFirstLandButtonClick,
                                PlayerProfile::SaveMS_OpenFirstLandButtonClick))
            TDGAModel::UserDefineEvent(SelfEvent::MS_OpenFirstLandButtonClick, "点击开启第一块地按钮");
        GuideProgress::HideCurrentStep(MSMergeNpcGuide);
        IslandArrows::SetMSGuideArrow(nullptr);
    } else if (IsAt(MSNpcOrderGuide, GuideStep::SecondIslandArea)) {
        GuideProgress::HideCurrentStep(MSNpcOrderGuide);
        island::CompleteGuide(MSNpcOrderGuide);
        IslandArrows::SetMSGuideArrow(nullptr);
    }
}

void CountUnlock(int area) {
    if (area == kSecondArea) {
        TDGAModel::UserDefineEvent(SelfEvent::MS_OpenTwoland, "YES");
        TDGAModel::UserDefineEvent(SelfEvent::MS_OpenTwolandSuccess, "成功开启第2块地的人数");
    } else if (area == kThirdArea) {
        TDGAModel::UserDefineEvent(SelfEvent::MS_OpenThreeland, "NO");
        TDGAModel::UserDefineEvent(SelfEvent::MS_OpenThreelandSuccess, "成功开启第3块地的人数");
    }
}

void CountLookAtPaidArea(int area) {
    TDGAModel::UserRightEvent(SelfEvent::MS_ClickAdvanceTerrainOpenButton, "高端地按钮点击数", area);
}
}  // namespace

void MSMapUnlockSlider::Created() {
    unlockButton->clicked.Add(this, &MSMapUnlockSlider::OnUnlockButtonClick);
    lockNormolTipButton->clicked.Add(this, &MSMapUnlockSlider::OnLockNormolTipButtonClick);
    lockGloryTipButton->clicked.Add(this, &MSMapUnlockSlider::OnlockGloryTipButtonClick);
    lockCostTipButton->clicked.Add(this, &MSMapUnlockSlider::OnLockCostTipButtonClick);
    // The handlers are added once per sign, not in `InitData`, which runs again each time the sign
    // is reused and would add them repeatedly.
    MSNpcModel::Event_NPCLevelUp.Add(this, &MSMapUnlockSlider::Event_NPCLevelUpHandler);
    MSNpcModel::Event_NewNPCAppearUp.Add(this, &MSMapUnlockSlider::Event_NewNPCAppearUpHandler);
}

void MSMapUnlockSlider::InitData(Point point, RowPtr<GreenHillMapUnlockData> data) {
    mapUnlockData = std::move(data);
    // A reused sign may still show the group of its previous area, so everything is hidden before
    // one group is chosen.
    HideGroups();
    if (mapUnlockData->type == kGloryLock) {
        PoolMgr_MSMapUnlockSkeleton::GetMSMapUnlockGlorySkeleton();
        lockGlorySceneObject->SetActive(true);
    } else if (mapUnlockData->type == kGemLock) {
        PoolMgr_MSMapUnlockSkeleton::GetMSMapUnlockGemSkeleton();
        lockCostSceneObject->SetActive(true);
    } else if (mapUnlockData->type == kIslanderLock) {
        PlayerLock();
    }
    Object().SetPosition(MapMgr::GetWorldPosByPoint(point));
}

void MSMapUnlockSlider::HideGroups() {
    for (const auto& group : {lockNormolSceneObject, unlockSceneObject, lockGlorySceneObject, lockCostSceneObject}) {
        group->SetActive(false);
        // Restores the full size as well, so scaling from an earlier use doesn't carry over.
        group->SetLocalScale({1, 1, 1});
    }
}

void MSMapUnlockSlider::PlayerLock() {
    const int role = mapUnlockData->needRole, needed = role % 100, level = LevelOfIslander(*mapUnlockData);
    // An islander who hasn't moved in counts as level 0. The first test keeps the area locked in
    // that case even if the required level is 0.
    const bool isMet = level > 0 && level >= needed;
    unlockSceneObject->SetActive(isMet);
    lockNormolSceneObject->SetActive(!isMet);
    if (isMet) return unlockTipText->SetText(L10NMgr::GetText(kUnlock));

    const auto row = TableDataMgr::GetSingleMapObjectData(role);
    // Without a table row for the islander the name is left empty, but the required level is still
    // shown.
    lockTipText->SetText(Format(L10NMgr::GetText(kNeedsLevel), row ? L10NMgr::GetText(row->name) : "", needed));
    slider->Show(level, needed);
    powerProgressText->SetText(Format("{0}/{1}", level, needed));
    // The integer division drops the level, and adding 1 selects the islander's first picture:
    // 1205 becomes 1200 and then 1201, so the sprite is `role_t_1201`.
    lockNormolTipButtonImage->SetPicture(
        UISpriteAtlasMgr::LoadSprite(Format("role_t_{0}", role / 100 * 100 + 1), AtlasDef::MountainsSeas));
}

void MSMapUnlockSlider::Event_NPCLevelUpHandler(const MSNpcData&) {
    // Skip hidden signs: `PlayerLock` would show the button again on an area that is just being opened.
    const bool isShown = lockNormolSceneObject->IsActive() || unlockSceneObject->IsActive();
    // Signs for paid areas also receive this event, as does a sign that has no row yet, so both
    // are filtered out here.
    if (island::IsPlayed() && isShown && mapUnlockData && mapUnlockData->type == kIslanderLock) PlayerLock();
}

void MSMapUnlockSlider::OnUnlockButtonClick() {
    // Copied now, because `RunUnlock` may pass this sign to the next area, and `mapUnlockData`
    // would then hold that area's row when the unlock is counted.
    const int area = mapUnlockData->id;
    // Hide the sign before opening the area, because the next area may reuse the same sign at once.
    HideGroups();
    TellGuides();
    RunUnlock();
    CountUnlock(area);
}

void MSMapUnlockSlider::RunUnlock() {
    VFXMgr::PlaySealLockOpensVFX(unlockSceneObject->Position());
    lockNormolSceneObject->SetActive(false);
    unlockSceneObject->SetActive(false);
    if (mapUnlockData->id == kThirdArea) IslandArrows::SetMSGuideArrow(nullptr);
    // Must stay last in this method: the call can return the sign to its pool and bind it to
    // another area before it comes back.
    MapMgr::MSUnlockTerrain(mapUnlockData, true);
}

void MSMapUnlockSlider::OnLockNormolTipButtonClick() {
    // Level 0 means that the islander is missing, so the player is told that instead of being
    // asked to raise a level.
    ShowToast(LevelOfIslander(*mapUnlockData) > 0 ? kIslanderTooLow : kIslanderMissing);
    if (mapUnlockData->id == kSecondArea)
        TDGAModel::UserRightEvent(SelfEvent::MS_OpenTwoland, "点击第2块地时地的状态", "不可开地");
    if (mapUnlockData->id == kThirdArea)
        TDGAModel::UserRightEvent(SelfEvent::MS_OpenThreeland, "点击第3块地时地的状态", "不可开地");
}

void MSMapUnlockSlider::OnlockGloryTipButtonClick() {
    CountLookAtPaidArea(mapUnlockData->id);
    OverChat::ShowOverChat("MSActivateGloryUI");
}

void MSMapUnlockSlider::OnLockCostTipButtonClick() {
    CountLookAtPaidArea(mapUnlockData->id);
    // Only opens the window for this area; the area itself stays sealed.
    MapMgr::ShowMSUnlockHighEndArea(mapUnlockData);
}

void MSMapUnlockSlider::ClearPrefab() {
    // Called before the sign returns to its pool. A tween still running on the unlock group would
    // otherwise go on changing it for the next area.
    KillTweens(*unlockSceneObject);
}
