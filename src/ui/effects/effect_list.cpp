/*
 * Keeps the settings of individual effects in one constant table and finds them by name.
 * `FindEffect` goes through the rows in order and returns the first match, or a shared default if
 * no row matches. A new effect therefore needs a row only where it differs from the defaults.
 */
#include "ui/effects/effect_list.h"

#include <algorithm>

#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_def.h"

namespace {

using Names = EffectNames;
constexpr std::string_view kUI = SortingLayerDef::UI, kAboveUI = SortingLayerDef::UI_EFFECT;

/// Returns the drawing order directly in front of a window.
int Above(std::string_view window) {
    // Runs once for each row that uses it, while the table is initialized, so a row keeps the
    // depth its window had then.
    return UIDef::GetDepth(window) + 1;
}

// Fields that a row leaves out keep the defaults of `EffectInfo`: `VFX_GetResource` sets only its
// limit of 5, so it has layer "MapEffect" and order 1. Designated initializers must follow the
// order in which the struct declares its fields.
const EffectInfo kEffects[] = {
    {.name = Names::VFX_ActivityCheck, .sortingLayer = kAboveUI},
    {.name = Names::VFX_Batterball, .offset = kMiddleOfObject},
    {.name = Names::VFX_BuildingSmoke, .sortingLayer = "ObjectEffect"},
    {.name = Names::VFX_Daily_Chest_LightColumn, .offset = {0, 2.9f, 0}, .loops = true},
    {.name = Names::VFX_DeadLandCured, .unknownLifeTime = 0.5f},
    {.name = Names::VFX_Donate, .sortingLayer = kAboveUI},
    {.name = Names::VFX_DonationUpgrade, .sortingLayer = kAboveUI},
    {.name = Names::VFX_GetObject, .sortingLayer = kAboveUI, .order = 0, .duration = 3, .isInWindows = true},
    {.name = Names::VFX_GetResource, .countLimit = 5},
    {.name = Names::VFX_GloryReward, .isInWindows = true},
    {.name = Names::VFX_Illustration1, .sortingLayer = kUI, .order = Above("MonsterAndSkinHandBookUI")},
    {.name = Names::VFX_LightColumn, .lifeTime = 10, .loops = true},
    {.name = Names::VFX_LotteryProgress, .sortingLayer = kUI, .order = Above("MajorFestivalsLotteryUI")},
    {.name = Names::VFX_PassChapter, .sortingLayer = kAboveUI, .order = 5},
    {.name = Names::VFX_Pollution, .sortingLayer = "ObjectEffect"},
    {.name = Names::VFX_PurificationPowerToScore, .countLimit = 3},
    {.name = Names::VFX_PurifierActivated, .offset = {0, 1.2f, 0}},
    {.name = Names::VFX_SealLockOpens, .lifeTime = 1.2f},
    {.name = Names::VFX_ShowLimtedPackage, .sortingLayer = kUI, .order = Above("LimitedTimePackageUI")},
    {.name = Names::VFX_ShowLottery1, .sortingLayer = kUI, .isInWindows = true},
    {.name = Names::VFX_ShowLottery2, .sortingLayer = kUI, .isInWindows = true},
    {.name = Names::VFX_ShowObject, .sortingLayer = kUI, .isInWindows = true},
    {.name = Names::VFX_SuccessfulDonation, .sortingLayer = kAboveUI, .lifeTime = 5},
    {.name = Names::VFX_Synthesis, .offset = kMiddleOfObject},
    {.name = Names::VFX_Wave, .unknownLifeTime = 2},
};

}  // namespace

const EffectInfo& FindEffect(std::string_view name) {
    // Static, because the function returns a reference. Its `name` is empty, so don't read the
    // requested name back from the result.
    static const EffectInfo plain{};
    const auto found = std::ranges::find(kEffects, name, &EffectInfo::name);
    return found == std::end(kEffects) ? plain : *found;
}
