// The part of `IslandPiece` for crops. A crop either grows, or it is ripe and has its harvest in its store.

#include "assets/sprites/object_looks.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"

namespace {
/// Returns the row of a crop. If the row is missing or yields nothing, logs an error and returns null.
RowPtr<CropData> CropOf(int id) {
    const auto row = TableDataMgr::GetSingleCropData(id);
    // Other methods read `materialCount[0]` and `[1]` without checking, so a row with fewer
    // entries is refused here.
    if (row && row->output && row->materialCount.size() >= 2) return row;
    Debug::LogErrorFormat("The crop {0} has no usable row", id);
    return nullptr;
}

// Returns 0 if the draw gives no fruit.
int DrawFruit(const CropData& crop) {
    const auto fruit = crop.output->GetOutputResult();
    return fruit ? fruit->id : 0;
}

/// Shows the crop's ripe or growing picture. Crops with a skeleton have animations instead.
void ShowCropRipe(const MapObject& crop, bool isRipe) {
    // For id 100 the pictures are "100_growing" and "100". A crop without a growing picture keeps
    // the one it has.
    const std::string growing = Format("{0}_growing", crop.Id());
    if (!crop.entitySprite || !ObjectLooks::Find(growing)) return;
    crop.entitySprite->SetPicture(UISpriteAtlasMgr::LoadSprite(isRipe ? TextOf(crop.Id()) : growing, ""));
}
}  // namespace

// A new crop starts ripe, with its store filled and no countdown running.
void IslandPiece::PlantTimeInit() {
    if (!Owner().IsUnLocked()) return;
    state.plantData = CropOf(Owner().Id());
    if (!state.plantData) return;
    state.plantMaxAmount = state.plantData->stepNumber;
    // The harvest stored below already uses up one step: a `stepNumber` of 3 leaves 2 more
    // ripenings.
    state.plantAmount = std::max(state.plantMaxAmount - 1, 0);
    state.plantTimeFormData.Clear();
    storeDataList.clear();
    AddToStore(DrawFruit(*state.plantData), state.plantData->materialCount[1]);
    ShowStoreIcon();
    RefreshPlantSkeletonAnimation();
}

// Restores a saved crop. The store must be restored before this call, because it tells whether the
// crop is ripe. The amount is kept between 0 and the row's maximum, so a saved 5 with a maximum of
// 3 becomes 3.
void IslandPiece::PlantTimeInitForServer(std::int64_t overTimeStamp, int amount) {
    if (IsIn(GameState::PlunderMode)) return;
    state.plantData = CropOf(Owner().Id());
    if (!state.plantData) return;
    state.plantMaxAmount = state.plantData->stepNumber;
    state.plantAmount = std::max(std::min(amount, state.plantMaxAmount), 0);
    RefreshPlantSkeletonAnimation();
    // A ripe crop waits for the player, so its countdown is cleared. For a growing crop, the end
    // time must be set before the timer starts.
    if (HasStore()) return state.plantTimeFormData.Clear();
    state.plantTimeFormData.overTimeStamp = overTimeStamp;
    StartPlantTurnOnTheTimer();
}

void IslandPiece::StartPlantTurnOnTheTimer() {
    state.plantTimeFormData.StartTiming({this, &IslandPiece::PlantTimeFinish});
}

// An object that is no longer on the ground yields nothing when its time is up.
void IslandPiece::PlantTimeFinish(const std::any&) {
    if (Owner().IsGroundObject()) PlantOutPut(Owner().Object().Position(), 0);
}

// Makes the crop ripe, either when the countdown ends or for gems. The store is filled before the
// picture is refreshed, because the picture depends on `HasStore`.
void IslandPiece::PlantOutPut(Vec3, int costGem) {
    state.plantTimeFormData.Clear();
    if (!state.plantData) return;
    const int fruit = DrawFruit(*state.plantData);
    // Store at least 1 fruit: with an empty store, the crop would be neither ripe nor growing.
    const int count = std::max(RandomInt(state.plantData->materialCount[0], state.plantData->materialCount[1]), 1);
    AddToStore(fruit, count);
    ShowStoreIcon();
    RefreshPlantSkeletonAnimation();
    // Reduced before the report, which receives the whole object and can read the new amount. At
    // 0, the harvest now in the store is the last one.
    state.plantAmount = std::max(state.plantAmount - 1, 0);
    MSModel::MS_SendCollectCrop_Server(Owner(), fruit, count, costGem);
}

// Rewards the harvest and starts the next growth. With a `stepNumber` of 3, the crop gives the
// initial harvest and two more, then is replaced. The store must be empty by now, or the refresh
// at the end would show a ripe crop.
void IslandPiece::OnHarvestTaken() {
    if (!state.plantData) return;
    MapObject& self = Owner();
    MSModel::MS_ReleaseStockSetPlantData_Server(self);
    MSGloryModel::AddExp(state.plantData->stepReward);
    island::FlyGain(self, DMDataID::MSExp, state.plantData->stepReward);
    if (state.plantAmount == 0) {
        island::ReplaceByRemains(self);
    } else {
        // `PlantOutPut` cleared the countdown, so it needs a new length before it can start.
        SetPlantRemainTime(static_cast<float>(state.plantData->cooldown));
        StartPlantTurnOnTheTimer();
        RefreshPlantSkeletonAnimation();
    }
}

void IslandPiece::RefreshPlantSkeletonAnimation() {
    LoopFigure(HasStore());
    ShowCropRipe(Owner(), HasStore());
}

void IslandPiece::SetPlantRemainTime(float seconds) {
    if (IsPlant()) state.plantTimeFormData.Init(seconds);
}
// Keeps the end time, unlike the clearing elsewhere, because `RestorePlantTimeTimeOut` starts the
// timer again without setting one.
void IslandPiece::PlantTimeClear() {
    if (IsPlant()) state.plantTimeFormData.StopTiming();
}
void IslandPiece::RestorePlantTimeTimeOut() {
    if (IsPlant() && !HasStore()) StartPlantTurnOnTheTimer();
}
