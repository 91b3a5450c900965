#include "features/shop/limited_time_package_model.h"

void LimitedTimePackageModel::LoadGameDataFromServer() {}  // STUB
