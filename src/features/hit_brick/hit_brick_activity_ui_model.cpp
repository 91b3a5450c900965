#include "features/hit_brick/hit_brick_activity_ui_model.h"

void HitBrickActivityUIModel::LoadDataForServer(std::string_view) {}  // STUB
