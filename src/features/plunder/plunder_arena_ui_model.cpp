#include "features/plunder/plunder_arena_ui_model.h"

void PlunderArenaUIModel::InitDataFormServer() {}  // STUB
