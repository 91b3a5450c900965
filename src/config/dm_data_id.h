#pragma once

/// Ids of currencies and counters. All other ids in rewards and prices are board objects or skin pieces. Only 1 to 6
/// and 17 to 21 mean the same in `PlayerDataType`.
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
