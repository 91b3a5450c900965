#include "features/activities/exchange_activity_ui_model.h"

void ExchangeActivityUIModel::InitData() {}  // STUB
