/*
 * Builds the handbook's tree and guards its statuses. Constructing a group constructs its chains,
 * and these construct their entries. Ids without a table row are logged and left out.
 */
#include "features/handbook/handbook_nodes.h"

#include <algorithm>

#include "config/rows/chapter_rows.h"
#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"

// `isLast` must stay declared before `end` and `hideArrow`, which read it. In a chain of 8, the
// arrow is hidden at index 5, the sixth in its line, and at index 7, the last.
Handbook_IdData::Handbook_IdData(RowPtr<MapObjectData> row, std::size_t index, std::size_t count)
    : tableData(std::move(row)),
      isLast(index + 1 == count),
      end(isLast),
      hideArrow(isLast || (index + 1) % kInOneLine == 0) {}

void Handbook_IdData::SetStatus(HandbookStatus newStatus) {
    if (newStatus < status) return Debug::LogErrorFormat("The handbook's entry {0} cannot go back", tableData->id);
    status = newStatus;
}

bool Handbook_IdData::IsCreature() const {
    // The `::` is needed, because the member's name hides the free function.
    return ::IsCreature(*tableData);
}

Handbook_ObjectTypeData::Handbook_ObjectTypeData(RowPtr<ChainTypeData> row) : tableData(std::move(row)) {
    std::vector<RowPtr<MapObjectData>> objects;
    for (const int id : tableData->illustrationList) {
        if (auto object = TableDataMgr::GetSingleMapObjectData(id)) {
            objects.push_back(std::move(object));
        } else {
            Debug::LogErrorFormat("MapObjectData has no row {0}", id);
        }
    }
    // Entries are built after the missing rows are dropped, so `count` is right: of 4 ids with one
    // missing, index 2 is the last.
    for (std::size_t i = 0; i < objects.size(); ++i) {
        goodsDataList.push_back(std::make_shared<Handbook_IdData>(objects[i], i, objects.size()));
        goodsDataDic.emplace(objects[i]->id, goodsDataList.back());
    }
}

int Handbook_ObjectTypeData::CountOf(HandbookStatus wanted) const {
    return static_cast<int>(std::ranges::count(goodsDataList, wanted, &Handbook_IdData::Status));
}

Handbook_GroupData::Handbook_GroupData(RowPtr<ChainGroupData> row) : tableData(std::move(row)) {
    for (const int id : tableData->items) {
        const auto chain = TableDataMgr::GetSingleChainTypeData(id);
        if (!chain) {
            Debug::LogError(id);
            continue;
        }
        objectTypeDataList.push_back(std::make_shared<Handbook_ObjectTypeData>(chain));
        objectTypeDataDic.emplace(id, objectTypeDataList.back());
        // Stays valid because a chain's entries do not change after construction.
        totalCount += objectTypeDataList.back()->TotalCount();
    }
}

void Handbook_GroupData::SetStatus(HandbookStatus newStatus) {
    // An equal status is an error here, unlike for an entry, so callers compare first.
    if (newStatus <= status) return Debug::LogErrorFormat("The handbook's group {0} cannot go back", tableData->id);
    status = newStatus;
}

int Handbook_GroupData::CountOf(HandbookStatus wanted) const {
    int count = 0;
    // Counts entries, whatever the status of their chains.
    for (const auto& type : objectTypeDataList) count += type->CountOf(wanted);
    return count;
}
