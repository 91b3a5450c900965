/*
 * Keeps the two balances of the happiness board and registers each as a currency, so that code
 * which knows only a `DMDataID` can read and change them. The callbacks work on the static
 * counters themselves, so a direct read gives the same number.
 */
#include "features/festival/happy_forward_model.h"

#include "core/player/currency.h"

constinit int HappyForwardModel::totalScore = 0;
constinit int HappyForwardModel::lotteryCoin = 0;

// `change` adds a signed difference: with 50 points, -20 leaves 30 and 20 gives 70.
static const RegisterCurrency currencies[] = {
    {DMDataID::HappyLottery,
     {.icon = "score_icon",
      .count = [] { return HappyForwardModel::totalScore; },
      .change = [](int n) { HappyForwardModel::totalScore += n; }}},
    {DMDataID::HappyLotteryCoin,
     {.icon = "lottery_coin",
      .count = [] { return HappyForwardModel::lotteryCoin; },
      .change = [](int n) { HappyForwardModel::lotteryCoin += n; }}},
};

bool HappyForwardModel::IsOpen() {
    return false;  // STUB
}
void HappyForwardModel::CheckServerCacheMsg(const MsgData&) {}  // STUB
void HappyForwardModel::Initialize() {}                         // STUB
void HappyForwardModel::BuyShop(const HappinessShop&) {}        // STUB

int HappyForwardModel::AdjustTask(HappyForwardActionEnum, int, bool, int) {
    return 0;  // STUB
}

int HappyForwardModel::MergeObjectAdjust(const GameProto::Update_object_event&, bool) {
    return 0;  // STUB
}

int HappyForwardModel::MergeMonsterAdjust(const GameProto::Update_monster_event&, bool) {
    return 0;  // STUB
}
