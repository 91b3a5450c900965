#include "map/objects/producers/producer_rules.h"

#include "config/loot_rows.h"
#include "engine/base/random.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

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

Point CellOf(const MapObject& object) {
    return object.IsFloatingObject() ? MapMgr::GetPointByWorldPos(object.Object().Position()) : object.StaticPos();
}
