#include "features/island/ms_hand_book_model.h"

#include "config/map_rows.h"
#include "config/table_data_mgr.h"

void MSHandBookModel::Initialize() {}  // STUB

void MSHandBookModel::UnlockOneHandBook(const MapObjectData&) {}  // STUB

bool MSHandBookModel::IsExitPlayer(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    return row && static_cast<int>(row->greenHillType) == 9;
}

bool MSHandBookModel::IsSecondaryPlayer(int) {
    return false;  // STUB
}

void MSHandBookModel::GetWillChangeLingShiPlayerList() {}  // STUB
constinit std::vector<int> MSHandBookModel::changeNpcList;

std::vector<MapObject*> MSHandBookModel::ChangeAllPlayerToLingShi() {
    return {};  // STUB
}

OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>& MSHandBookModel::dataDic() {
    static auto* chains = new OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>;
    return *chains;
}
