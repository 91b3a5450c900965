/*
 * Plays effects at given positions or on given parents, on the board and in windows, by passing
 * names and settings to `VFXMgr`. Some effects return to their pool by themselves. Those started
 * with `KeepAt` stay until the matching `Remove` function is called, and the one from
 * `GetOnePatical` until its caller recycles it. An effect may be unavailable, so code that goes on
 * to change it checks for null first.
 */
#include "ui/effects/placed_effects.h"

#include "core/scene/layer_names.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/sorting_layer_def.h"

using Names = EffectNames;

void PlacedEffects::PlayBatterballVFX(Vec3 position, std::string_view sortingLayerName) {
    // The offset raises the effect to the middle of the picture: a position of (2, 3, 0) becomes
    // (2, 3.94, 0).
    const Vec3 place = position + FindEffect(Names::VFX_Batterball).offset;
    VFXMgr::Place(VFXMgr::GetVFXInstance(Names::VFX_Batterball, true, sortingLayerName, 1), place);
}
void PlacedEffects::PlayMapChestOpenVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_ChestOpen, position);
}
void PlacedEffects::PlaySealLockOpensVFX(Vec3 position) {
    const SceneObject* lock = VFXMgr::ShowAt(Names::VFX_SealLockOpens, position);
    // Covers both a missing effect and one without a skeleton.
    if (auto* figure = lock ? lock->GetBelow<Skeleton>(true) : nullptr) figure->Play(0, "idle", false);
}
void PlacedEffects::PlayPurificationPowerToScoreVFX(Vec3 worldPos) {
    VFXMgr::ShowAt(Names::VFX_PurificationPowerToScore, worldPos);
}
// Shows the same effect as `PlayItemShowEffect`, so a change to its layout or settings affects
// both.
void PlacedEffects::PlayTrophyBall(SceneObject& parent) {
    VFXMgr::ShowOn(Names::VFX_Lightcolumn_1, parent);
}
void PlacedEffects::PlayItemShowEffect(SceneObject& parent) {
    VFXMgr::ShowOn(Names::VFX_Lightcolumn_1, parent);
}
void PlacedEffects::PlaySwordSpark(Vec3 position, std::string_view sortingLayerName, int order) {
    VFXMgr::Place(VFXMgr::GetVFXInstance(Names::VFX_SwordSpark, true, sortingLayerName, order), position);
}

// `effectName` comes from the caller and may have no row in the effect list; it then gets the
// default settings. The layer and order apply only to particles, because this uses
// `GetVFXUIInstance`.
void PlacedEffects::PlayBulletHitEffect(std::string_view effectName, Vec3 position, bool rotate,
                                        std::string_view sortingLayerName, int order) {
    SceneObject* hit = VFXMgr::GetVFXUIInstance(effectName, true, sortingLayerName, order);
    if (!hit) return;
    hit->SetPosition(position);
    // A random angle makes repeated hits look different.
    if (rotate) hit->SetAngle(static_cast<float>(RandomInt(0, 360)));
}

void PlacedEffects::PlayWaveVFX(Vec3 position) {
    SceneObject* wave = VFXMgr::ShowAt(Names::VFX_Wave, position);
    if (!wave) return;
    // One factor for all axes keeps the proportions while the waves differ in size.
    const float size = RandomFloat(0.4f, 0.8f);
    wave->SetLocalScale({size, size, size});
    if (auto* figure = wave->GetBelow<Skeleton>(true)) {
        // A pooled skeleton can still be in the pose where its last use ended. Reset the pose and
        // the track before playing, or the old state could show through.
        figure->SetToSetupPose();
        figure->ClearTrack(0);
        figure->Play(0, "working", false);
    }
}
// Returns no pointer, so reefs can only be removed together, with `RemoveAllReef`.
void PlacedEffects::PlayReefVFX(Vec3 position) {
    VFXMgr::KeepAt(Names::VFX_Reef, position);
}
void PlacedEffects::RemoveAllReef() {
    VFXMgr::RemoveAllVFXInstanceByName(Names::VFX_Reef);
}
SceneObject* PlacedEffects::PlayFishVFX(Vec3 position) {
    SceneObject* fish = VFXMgr::KeepAt(Names::VFX_Fish, position);
    // Callers get the pointer and may scale the fish, so a reused one must start at normal size
    // again.
    if (fish) fish->SetLocalScale({1, 1, 1});
    return fish;
}
void PlacedEffects::RemoveAllFish() {
    VFXMgr::RemoveAllVFXInstanceByName(Names::VFX_Fish);
}

// --- in windows

void PlacedEffects::PlayGetResourceVFX(Vec3 position, std::string_view sortingLayerName) {
    // This effect arrives inactive. Set its position first and activate it afterwards, or it would
    // flash up where it was last used. While five are visible, a further request shows nothing.
    SceneObject* effect = VFXMgr::GetVFXInstance(Names::VFX_GetResource, true, sortingLayerName, 1);
    VFXMgr::Place(effect, position);
    if (effect) effect->SetActive(true);
}
void PlacedEffects::PlayGetObject(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_GetObject, position);
}
void PlacedEffects::PlayShowObject(Vec3 position, int sortingOrder) {
    VFXMgr::KeepAt(Names::VFX_ShowObject, position, sortingOrder);
}
void PlacedEffects::PlayShowObjectLottery1(Vec3 position, int sortingOrder) {
    VFXMgr::KeepAt(Names::VFX_ShowLottery1, position, sortingOrder);
}
void PlacedEffects::PlayShowObjectLottery2(Vec3 position, int sortingOrder) {
    VFXMgr::KeepAt(Names::VFX_ShowLottery2, position, sortingOrder);
}
// Clears all three kinds of show effect, so the caller needn't know which one was played. The
// overload below returns just one instance.
void PlacedEffects::RemoveShowObject() {
    for (const auto name : {Names::VFX_ShowObject, Names::VFX_ShowLottery1, Names::VFX_ShowLottery2}) {
        VFXMgr::RemoveAllVFXInstanceByName(name);
    }
}
void PlacedEffects::RemoveShowObject(SceneObject* instance) {
    VFXMgr::RecycleVFXInstance(instance);
}
SceneObject* PlacedEffects::GetGloryRewardVFX(Vec3 position) {
    return VFXMgr::ShowAt(Names::VFX_GloryReward, position);
}
void PlacedEffects::RemoveGloryRewardVFX(SceneObject* instance) {
    // The name makes this a no-op if the pointer belongs to a different effect.
    VFXMgr::RecycleVFXInstance(instance, Names::VFX_GloryReward);
}
void PlacedEffects::PlaySuccessfulDonationVFX(SceneObject& parent) {
    VFXMgr::ShowOn(Names::VFX_SuccessfulDonation, parent);
}
void PlacedEffects::PlayDonationUpgradeVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_DonationUpgrade, position);
}
void PlacedEffects::PlayDonateVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_Donate, position);
}
void PlacedEffects::PlayActivityCheckVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_ActivityCheck, position);
}
void PlacedEffects::PlayPassChapterVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_PassChapter, position);
}
void PlacedEffects::PlayHandbookItemUnlockingVFX(SceneObject& item) {
    // Only the position is passed on, so the effect does not follow the item if it moves later.
    VFXMgr::ShowAt(Names::VFX_Illustration1, item.Position());
}
void PlacedEffects::PlayShowLimtedPackageVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_ShowLimtedPackage, position);
}
void PlacedEffects::PlayLotteryProgressVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_LotteryProgress, position);
}

// Types 4 to 7 select the four shows in order: type 5 reads index 1, "VIP-Show-2". Other types
// return null before the array is read. The effect has no timer, so the caller must recycle it.
SceneObject* PlacedEffects::GetOnePatical(int type, int order) {
    constexpr std::string_view kShows[] = {Names::vipShow1, Names::vipShow2, Names::vipShow3, Names::vipShow4};
    if (type < 4 || type > 7) return nullptr;
    return VFXMgr::GetVFXInstance(kShows[type - 4], false, SortingLayerDef::UI, order);
}
