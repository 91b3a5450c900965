#include "features/plunder/plunder_in_progress_model.h"

void PlunderInProgressModel::RefreshDataOnDropped() {}
