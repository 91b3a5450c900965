/*
 * Defines these event calls with empty bodies, so calling them sends nothing.
 */
#include "account/adjust_model.h"

void AdjustModel::Adjust_PlayerLevel_Up_Event_Send(int) {}

void AdjustModel::SendAdjustEventRepeat(std::string_view) {}
void AdjustModel::SendPurchaseEvent(float, std::string_view, std::string_view, std::string_view) {}
