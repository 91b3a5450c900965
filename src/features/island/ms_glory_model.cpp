#include "features/island/ms_glory_model.h"

constinit int MSGloryModel::SeallockId = 0;
