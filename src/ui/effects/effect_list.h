#pragma once

#include <string_view>

#include "engine/base/math.h"

/// The names of the effects; each is also the name of a layout in content/effects.
struct EffectNames {
    static constexpr std::string_view vipShow1 = "VIP-Show-1", vipShow2 = "VIP-Show-2", vipShow3 = "VIP-Show-3",
                                      vipShow4 = "VIP-Show-4", ReleaseEffect_1x1 = "ReleaseEffect_1x1",
                                      ReleaseItem_Trail = "ReleaseItem_Trail", Paidshop_Normal = "Paidshop_Normal",
                                      Paidshop_Special = "Paidshop_Special", VFX_ActivityCheck = "ActivityCheck",
                                      VFX_Batterball = "Batterball", VFX_BuildingSmoke = "BuildingSmoke",
                                      VFX_ChestOpen = "ChestOpen", VFX_ChestUnlocked = "ChestUnlocked",
                                      VFX_Collecting = "Collecting",
                                      VFX_Daily_Chest_LightColumn = "Daily_Chest_LightColumn",
                                      VFX_DeadLandCured = "DeadLandCured", VFX_Donate = "VFX_Donate",
                                      VFX_DonationUpgrade = "DonationUpgrade", VFX_DoubleClick1_1 = "DoubleClick1_1",
                                      VFX_DoubleClick2_2 = "DoubleClick2_2", VFX_Fighting = "Fighting",
                                      VFX_Fish = "Fish", VFX_GetObject = "GetObject", VFX_GetResource = "GetResource",
                                      VFX_GloryReward = "GloryReward", VFX_Illustration1 = "Illustration-1",
                                      VFX_LightColumn = "Lightcolumn", VFX_Lightcolumn_1 = "Lightcolumn-1",
                                      VFX_LotteryProgress = "LotteryProgress", VFX_MonsterSleeping = "MonsterSleeping",
                                      VFX_PassChapter = "PassChapter", VFX_Pollution = "Pollution",
                                      VFX_PurificationPowerToScore = "PurificationPowerToScore",
                                      VFX_PurificationPowerWorking = "PurificationPowerWorking",
                                      VFX_PurifierActivated = "PurifierActivated", VFX_Reef = "Reef",
                                      VFX_Refilled = "Refilled", VFX_SealLockForest = "SealLockForest",
                                      VFX_SealLockForestAdvance = "SealLockForestAdvance",
                                      VFX_SealLockOpens = "SealLockOpens", VFX_SealLockSmoke = "SealLockSmoke",
                                      VFX_ShowLimtedPackage = "ShowLimtedPackage", VFX_ShowLottery1 = "ShowLottery1",
                                      VFX_ShowLottery2 = "ShowLottery2", VFX_ShowObject = "ShowObject",
                                      VFX_Smoke = "Smoke", VFX_SuccessfulDonation = "SuccessfulDonation",
                                      VFX_SwordSpark = "SwordSpark", VFX_Synthesis = "Synthesis",
                                      VFX_Trailing = "Trailing", VFX_Wave = "Wave", VFX_Weeklycard2 = "WeeklyCard_2";
};

/// Leads from the position of an object, which is the lower corner of its cell, to the middle of its picture.
inline constexpr Vec3 kMiddleOfObject{0, 0.94f, 0};

/// The settings of an effect.
struct EffectInfo {
    std::string_view name;
    std::string_view sortingLayer = "MapEffect";
    int order = 1;
    Vec3 offset;          ///< callers add this to the position of the object or cell
    int duration = -1;    ///< seconds that the effect's emitters run; -1 keeps the layout's value
    int countLimit = -1;  ///< how many effects of this name can be visible at once; -1 means any number
    float lifeTime = 0;   ///< seconds until the effect returns to its pool; if 0, the longest lifetime of its particles
    float unknownLifeTime = 0;  ///< used if `lifeTime` is 0 and the lifetime of the particles is unknown
    bool loops = false;         ///< true if the emitters repeat until the effect is removed
    bool isInWindows = false;   ///< true if the window camera draws the effect, whatever its `sortingLayer`
};

/// Returns the settings of an effect. Effects without an entry, such as those of bullets, get the defaults.
const EffectInfo& FindEffect(std::string_view name);
