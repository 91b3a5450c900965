/*
 * Defines the festival's shared animation flag, which `constinit` sets at compile time, before any
 * dynamic initialiser can read it.
 */
#include "features/festival/exchange_activity_model.h"

constinit bool ExchangeActivityModel::PlayingAnimation = false;

ExchangeActivityGameData* ExchangeActivityModel::GetExchangeActivityData(int) {
    return nullptr;  // STUB
}

void ExchangeActivityModel::TryChangeCurrentCount(int) {}  // STUB

void ExchangeActivityModel::TryCreateExchangeActivityTask(Vec3) {}  // STUB
