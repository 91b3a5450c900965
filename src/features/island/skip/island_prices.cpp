/*
 * Works out what waiting time, stones and materials cost in gems, and carries out the skipping of
 * work. `MSSkipTimeUIHandle` passes each kind of work to a helper that follows one pattern: read
 * the remaining time, turn it into a price, leave if the gems do not suffice, then finish the work
 * and pay. Because the checks come before the first change to the work, a skip that is refused
 * costs nothing.
 */
#include "features/island/skip/island_prices.h"

#include <cmath>

#include "account/analytics/tdga_model.h"
#include "core/app/const_value_mgr.h"
#include "core/player/com_util.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "storage/player_profile.h"

namespace {

// Rounds a started gem up to a whole one. The limit stays below the largest `int`, because
// converting a larger `float` would be undefined.
int RoundedUp(float gems) {
    return static_cast<int>(std::min(std::ceil(gems), 2e9f));
}

bool CanPay(int gems) {
    return ComUtil::GetDirectModificationDataCount(DMDataID::Gem) >= gems;
}

void Pay(int gems) {
    ComUtil::ChangeDirectModificationData(DMDataID::Gem, -gems);
}

void SkipFoxWork(MapObject& object, bool isBuilding) {
    FoxData* fox = MSModel::FoxIsWorking(object);
    // Without a working fox there is no time left to skip, for instance because the work ended
    // while the window was open.
    if (!fox) return;
    const int gems = MSModel::TimeToGem(fox->timer.RemainTime());
    if (!CanPay(gems)) return;
    MSModel::FoxOutPut(*fox, gems);
    Pay(gems);
    // Skips that cost nothing, and those of ruins, do not use up the one record of the first paid
    // speed-up.
    if (isBuilding && gems > 0 &&
        island::IsFirstTime(PlayerProfile::LoadMS_Level_FirstBuildingAddSpeed,
                            PlayerProfile::SaveMS_Level_FirstBuildingAddSpeed)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_Level_FirstBuildingAddSpeed, "首次进行跳过修复非奇迹类型物品时间的等级",
                                  MSGloryModel::GloryLevel());
    }
    fox->StopWork();
}

void SkipGrowth(MapObject& crop) {
    if (island::IsFirstTime(PlayerProfile::LoadMS_Level_AtFirstSkipCropOutput,
                            PlayerProfile::SaveMS_Level_AtFirstSkipCropOutput)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_Level_AtFirstSkipCropOutput, "首次进行跳过作物产出的等级",
                                  MSGloryModel::GloryLevel());
    }
    IslandPiece& piece = IslandPiece::Of(crop);
    const int gems = MSModel::TimeToGem(piece.PlantRemainTime());
    // A timer that is no longer open means that the crop is done, so no gems may be taken.
    if (!piece.PlantTimeFormData().IsOpen() || !CanPay(gems)) return;
    piece.PlantOutPut(crop.Object().Position(), gems);
    Pay(gems);
}

void SkipMiracleWait(MapObject& miracle) {
    IslandPiece& piece = IslandPiece::Of(miracle);
    const float seconds = piece.MiracleRemainTime();
    const int gems = MSModel::TimeToGem(seconds);
    if (!piece.MiracleTimeFormData().IsOpen() || !CanPay(gems)) return;
    MSModel::MS_Skip_Miracle_Wait_Time_Server(miracle, seconds);
    Pay(gems);
    // Resets the wait last, since the price and the call above use the time that remained before
    // it.
    piece.MiracleTimeInit();
}

}  // namespace

// Beyond a minute the price follows the hourly rate plus 1. At 60 gems for an hour, 120 seconds
// cost 60 * 120 / 3600 + 1 = 3, and 61 seconds give 2.02, rounded up to 3. The added 1 keeps
// longer waits from being cheaper than a full minute.
int IslandPrices::TimeToGem(float seconds) {
    if (seconds <= 30) return 0;
    if (seconds <= 60) return 1;
    return RoundedUp(static_cast<float>(ConstValueMgr::ValueOf(ConstValues::DavidivGemsForHour)) * seconds / 3600 + 1);
}

int IslandPrices::LingShiToGem(int stones) {
    // The lower limit of 1 prevents a division by zero if the configured value is 0. With 400
    // stones for a hundred gems, 250 stones cost 62.5, rounded up to 63.
    const int forHundredGems = std::max(ConstValueMgr::ValueOf(ConstValues::DavidivStonesForHundredGems), 1);
    return RoundedUp(static_cast<float>(stones) / static_cast<float>(forHundredGems) * 100);
}

int IslandPrices::MaterialsToGem(int materials) {
    return materials * ConstValueMgr::ValueOf(ConstValues::DavidivGemsForMaterial);
}

void IslandPrices::MSSkipTimeUIHandle(MapObject& object, SkipTimeType type) {
    switch (type) {
        case SkipTimeType::CollectRuinAddSpeed:
        case SkipTimeType::BuildingAddSpeed:
            // Ruins and buildings are both worked on by a fox, so they share a helper; the flag
            // matters just for the statistics.
            return SkipFoxWork(object, type == SkipTimeType::BuildingAddSpeed);
        case SkipTimeType::PlantAddSpeed:
            return SkipGrowth(object);
        case SkipTimeType::MiracleAddSpeed:
            return SkipMiracleWait(object);
    }
}
