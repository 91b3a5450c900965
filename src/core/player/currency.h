#pragma once

#include <string_view>

#include "config/dm_data_id.h"

/// Tells how to show, read and change a currency. The currency's feature registers it in a source file:
///     static const RegisterCurrency coins{DMDataID::HappyLotteryCoin,
///                                         {.icon = "lottery_coin",
///                                          .count = [] { return HappyForwardModel::lotteryCoin; },
///                                          .change = [](int n) { HappyForwardModel::lotteryCoin += n; }}};
struct Currency {
    std::string_view icon{};        ///< name of the picture; the result of `iconNumber` replaces "{0}" in it
    int (*iconNumber)() = nullptr;  ///< null if `icon` contains no "{0}"
    int (*count)() = nullptr;       ///< returns the player's amount; null if only the currency's feature knows it
    void (*change)(int) = nullptr;  ///< adds to the amount
    bool isPrice = true;            ///< true if the player can pay with it
    /// Returns false while the currency is unavailable, for example because its event is over. Its amount then counts
    /// as 0, and changes are ignored. Null if the currency is always available.
    bool (*isOpen)() = nullptr;
};

struct RegisterCurrency {
    RegisterCurrency(DMDataID id, const Currency& currency);
};

/// Returns an empty `Currency` for ids that are not registered.
const Currency& FindCurrency(DMDataID id);
