/*
 * Splits a reward list by id: `IsAmount` alone decides whether an entry changes an amount or
 * becomes board objects, so none is granted both ways.
 */
#include "core/player/reward_grant.h"

#include <algorithm>

#include "config/agreed_values.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"

bool RewardGrant::IsAmount(int id) {
    return IsDMDataID(id) || CurrencyAmounts::IsSkinPiece(id);
}

void RewardGrant::GrantAmounts(const std::vector<CommonRewardData>& rewards) {
    for (const auto& [id, count] : rewards) {
        if (IsAmount(id)) ComUtil::ChangeDirectModificationData(id, count);
    }
}

std::vector<int> RewardGrant::ObjectsOf(const std::vector<CommonRewardData>& rewards) {
    std::vector<int> ids;
    for (const auto& [id, count] : rewards) {
        if (IsAmount(id)) continue;
        // A negative count gives no objects; unclamped, the cast would turn -1 into a huge number.
        ids.insert(ids.end(), static_cast<std::size_t>(std::clamp(count, 0, AgreedValues::MostOfAKindInBall)), id);
    }
    return ids;
}
