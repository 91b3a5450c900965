#include "features/island/ms_npc_model.h"

void MSNpcModel::Initialize() {}

void MSNpcModel::ClearNpcOrder() {}
