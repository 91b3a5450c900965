#include "features/anniversary/outpost_model.h"

void OutpostModel::RevertUpDataToMapObject() {}
void OutpostModel::ResetSaveTimeout() {}

void OutpostModel::SetOutpostMapObject(MapObject*) {}
