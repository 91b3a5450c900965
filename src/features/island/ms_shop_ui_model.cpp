#include "features/island/ms_shop_ui_model.h"

void MSShopUIModel::Initialize() {}  // STUB
