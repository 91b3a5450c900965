#pragma once

#include <map>
#include <memory>
#include <vector>

#include "config/row.h"
#include "config/rows/row_values.h"

struct ChainGroupData;
struct ChainTypeData;
struct MapObjectData;

// The handbook is a tree: groups hold merge chains, and a chain holds one entry for each of its objects.

/// One object in the handbook.
class Handbook_IdData {
public:
    static constexpr std::size_t kInOneLine = 6;

    Handbook_IdData(RowPtr<MapObjectData> row, std::size_t index, std::size_t count);

    HandbookStatus Status() const { return status; }
    void SetStatus(HandbookStatus newStatus);  ///< rejects a lower status
    void InitializeStatus(HandbookStatus newStatus) { status = newStatus; }
    bool IsLast() const { return isLast; }
    bool IsCreature() const;

    const RowPtr<MapObjectData> tableData;
    const bool isLast, end;
    const bool hideArrow;  ///< true for the last of every `kInOneLine` entries, and for the last entry of the chain

private:
    HandbookStatus status = HandbookStatus::Locked;
};

/// One merge chain.
class Handbook_ObjectTypeData {
public:
    using Entries = std::vector<std::shared_ptr<Handbook_IdData>>;

    explicit Handbook_ObjectTypeData(RowPtr<ChainTypeData> row);

    HandbookStatus Status() const { return status; }
    void SetStatus(HandbookStatus newStatus) { status = newStatus; }
    void InitializeStatus(HandbookStatus newStatus) { status = newStatus; }
    const Entries& GoodsDataList() const { return goodsDataList; }
    const std::map<int, std::shared_ptr<Handbook_IdData>>& GoodsDataDic() const { return goodsDataDic; }
    int TotalCount() const { return static_cast<int>(goodsDataList.size()); }
    int UnlockCount() const { return CountOf(HandbookStatus::Unlocked); }
    int CountOf(HandbookStatus wanted) const;

    const RowPtr<ChainTypeData> tableData;

private:
    Entries goodsDataList;
    std::map<int, std::shared_ptr<Handbook_IdData>> goodsDataDic;
    HandbookStatus status = HandbookStatus::Locked;
};

/// The merge chains of one category.
class Handbook_GroupData {
public:
    using Types = std::vector<std::shared_ptr<Handbook_ObjectTypeData>>;

    explicit Handbook_GroupData(RowPtr<ChainGroupData> row);

    HandbookStatus Status() const { return status; }
    void SetStatus(HandbookStatus newStatus);  ///< rejects the same or a lower status
    void InitializeStatus(HandbookStatus newStatus) { status = newStatus; }
    const Types& ObjectTypeDataList() const { return objectTypeDataList; }
    const std::map<int, std::shared_ptr<Handbook_ObjectTypeData>>& ObjectTypeDataDic() const {
        return objectTypeDataDic;
    }
    int TotalCount() const { return totalCount; }
    int UnlockedCount() const { return CountOf(HandbookStatus::Unlocked); }
    int CountOf(HandbookStatus wanted) const;

    const RowPtr<ChainGroupData> tableData;

private:
    Types objectTypeDataList;
    std::map<int, std::shared_ptr<Handbook_ObjectTypeData>> objectTypeDataDic;
    int totalCount = 0;
    HandbookStatus status = HandbookStatus::Locked;
};
