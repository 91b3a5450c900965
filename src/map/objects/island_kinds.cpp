// The part of `IslandPiece` that the board needs on every map: the kinds of objects, and their reset.

#include <algorithm>

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "map/objects/map_object.h"

// Goes through the whole table until a row matches, so the answer is kept in isSecondMiracle and
// not worked out at each query.
static bool IsNeededForSeat(int id) {
    return std::ranges::any_of(TableDataMgr::GetAllBaseDatas(),
                               [id](const auto& seat) { return seat->needItem == id; });
}

// Must run before the kind tests are used, since they read these two fields. A row with kind 0
// skips the table search and is never a second miracle.
void IslandPiece::InitializeIslandKind(const MapObjectData& row) {
    greenHillType = row.greenHillType;
    isSecondMiracle = greenHillType != 0 && IsNeededForSeat(row.id);
}

bool IslandPiece::IsMSBall() const {
    return Self(this).Id() == kLootBall;
}
bool IslandPiece::IsMSSpecialBall() const {
    return Self(this).Id() == kOfferBall;
}
bool IslandPiece::IsSyntheticStone() const {
    return Self(this).Id() == 97004;
}
bool IslandPiece::IsMSGuidWorker() const {
    return Self(this).Id() == kGuideWorker;
}
bool IslandPiece::IsMSWorker() const {
    return Self(this).Id() == kExtraWorker;
}
bool IslandPiece::IsLingshi() const {
    return Self(this).ObjectType() == 109;
}

// Clears progress only. The kind fields stay, since they come from the table row through
// InitializeIslandKind, and so do the store and the widgets, which are PutAway's task.
void IslandPiece::ResetIslandProgress() {
    isTopMapObject = false;
    mapObjectExp = 0;
    seatAddCount = plantAmount = plantMaxAmount = ruinsAmount = ruinsAmountMax = 0;
    plantData = nullptr;
    seatData = nullptr;
    mSUpgradeData = ruinFactoryData = nullptr;
    ruinStageList.clear();
    upgradeSmallLevelList.clear();
    for (TimeFormData* countdown : {&plantTimeFormData, &miracleTimeFormData, &msSpecailBallTimeForm})
        countdown->Clear();
}
