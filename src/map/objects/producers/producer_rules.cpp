/*
 * Holds small rules that the producers share: drawing numbers and loot, reading endless counts,
 * checking for room and finding an object's cell.
 */
#include "map/objects/producers/producer_rules.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/loot_rows.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/random.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"

// `RandomInt` leaves out its upper bound, hence the added 1: a range of 2 to 4 calls `RandomInt(2,
// 5)` and can return 4.
int DrawInclusive(const RowList<int>& range) {
    return range.size() < 2 ? 0 : RandomInt(range[0], range[1] + 1);
}

int DrawExclusive(const RowList<int>& range) {
    return range.size() < 2 ? 0 : RandomInt(range[0], range[1]);
}

RowPtr<MapObjectData> DrawLoot(const std::shared_ptr<OutputData>& rule) {
    return rule ? rule->GetOutputResult() : nullptr;
}

int CountOrInfinite(int count) {
    return count == -1 ? MapObject::INFINITE_VALUE : count;
}

bool CheckRoomForYield() {
    constexpr int kNoRoom = 22900017;
    // Either kind of room is enough: a ball count below the limit, or an empty plot. The event and
    // the toast follow only if both are lacking.
    if (TrophyBallMgr::BallCount() < GlobalVariable::MAX_COLLECT_BALL_COUNT_FOR_BASECAMP) return true;
    if (MapMgr::HasEmptyPlot()) return true;
    TDGAModel::UserDefineEvent(SelfEvent::Floating_Exceed_The_Upper_Limit, "");
    ShowToast(kNoRoom);
    return false;
}

void SayNothingToHarvest(const MapObject& object) {
    constexpr int kNothingToHarvest = 22900014;
    AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kNothingToHarvest), object.TipMountPosition());
}

Point CellOf(const MapObject& object) {
    return object.IsFloatingObject() ? MapMgr::GetPointByWorldPos(object.Object().Position()) : object.StaticPos();
}
