#include "features/island/ms_hand_book_model.h"

#include "config/map_rows.h"
#include "config/table_data_mgr.h"

void MSHandBookModel::Initialize() {}

void MSHandBookModel::UnlockOneHandBook(const MapObjectData&) {}

bool MSHandBookModel::IsExitPlayer(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    return row && static_cast<int>(row->greenHillType) == 9;
}

bool MSHandBookModel::IsSecondaryPlayer(int) {
    return false;
}

void MSHandBookModel::GetWillChangeLingShiPlayerList() {}
constinit std::vector<int> MSHandBookModel::changeNpcList;

std::vector<MapObject*> MSHandBookModel::ChangeAllPlayerToLingShi() {
    return {};
}
