#pragma once

#include <string_view>

#include "core/app/dm_data_id.h"

/// How the amount of a currency is kept. Its owner registers it, with one line in its own source file:
///     static const RegisterCurrency coins{DMDataID::HappyLotteryCoin,
///                                         {.icon = "lottery_coin",
///                                          .count = [] { return HappyForwardModel::lotteryCoin; },
///                                          .change = [](int n) { HappyForwardModel::lotteryCoin += n; }}};
struct Currency {
    std::string_view icon{};        ///< a place {0} takes the icon number
    int (*iconNumber)() = nullptr;  ///< for icons that change
    int (*count)() = nullptr;       ///< none: nobody keeps an amount
    void (*change)(int) = nullptr;  ///< adds to the amount
    bool isPrice = true;            ///< something can be paid with it
    bool (*isOpen)() = nullptr;     ///< while this says no, the amount counts as 0 and stays as it is
};

struct RegisterCurrency {
    RegisterCurrency(DMDataID id, const Currency& currency);
};

/// An empty one for ids that nobody has registered.
const Currency& FindCurrency(DMDataID id);
