#include "features/festival/exchange_activity_model.h"

constinit bool ExchangeActivityModel::PlayingAnimation = false;

ExchangeActivityGameData* ExchangeActivityModel::GetExchangeActivityData(int) {
    return nullptr;
}

void ExchangeActivityModel::TryChangeCurrentCount(int) {}

void ExchangeActivityModel::TryCreateExchangeActivityTask(Vec3) {}
