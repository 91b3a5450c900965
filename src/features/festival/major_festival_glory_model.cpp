#include "features/festival/major_festival_glory_model.h"

void MajorFestivalGloryModel::ActivateMajorGlorySucceed(int) {}  // STUB
