#pragma once

/// Currencies and counters. A reward or price with one of these ids changes an amount; every other id is a board object
/// or a skin piece. The first six and `Lingshi` are numbered like `PlayerDataType`.
enum class DMDataID : int {
    Gold = 1,
    Stone = 2,
    Gem = 3,
    Exp = 4,
    Trophy = 5,
    VIPExp = 6,
    ActivityScore = 7,
    ActivityTicket = 8,
    EvolutionaryMaterial = 9,
    Chip = 10,
    BigSceneActivityScore = 11,
    ExchangeActivityScore = 12,
    UnionCurrency = 13,
    QitianleActivePoint = 15,
    AnniversaryCurrency = 16,
    Lingshi = 17,
    MSExp = 18,
    MSStrenght = 19,
    HappyLottery = 20,
    HappyLotteryCoin = 21,
    SkinLotteryCoin = 22,
    FireWorkTicket = 24,
    End,  ///< add new ids above this line
};

constexpr bool IsDMDataID(int id) {
    return id >= 1 && id < static_cast<int>(DMDataID::End) && id != 14 && id != 23;
}
