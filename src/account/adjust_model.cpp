#include "account/adjust_model.h"

void AdjustModel::Adjust_PlayerLevel_Up_Event_Send(int) {}
