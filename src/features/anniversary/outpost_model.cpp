#include "features/anniversary/outpost_model.h"

void OutpostModel::RevertUpDataToMapObject() {}  // STUB
void OutpostModel::ResetSaveTimeout() {}         // STUB

void OutpostModel::SetOutpostMapObject(MapObject*) {}  // STUB
