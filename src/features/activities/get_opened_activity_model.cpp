#include "features/activities/get_opened_activity_model.h"

void GetOpenedActivityModel::Initialize() {}  // STUB
