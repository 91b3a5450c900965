#include "features/island/ms_npc_model.h"

void MSNpcModel::Initialize() {}  // STUB

void MSNpcModel::ClearNpcOrder() {}  // STUB
