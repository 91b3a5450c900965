#pragma once

struct HappinessShop;
struct MsgData;

/// The happiness board.
class HappyForwardModel {
public:
    static void Initialize();  ///< once, when the application starts
    static bool IsOpen();
    static void BuyShop(const HappinessShop& goods);  ///< takes both prices
    /// Counts a report that an earlier run could not deliver.
    static void CheckServerCacheMsg(const MsgData& report);

    static constinit int totalScore;
    static constinit int lotteryCoin;
};
