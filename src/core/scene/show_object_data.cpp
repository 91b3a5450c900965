/*
 * Builds popup entries from protocol items and reward records. Only the id and count are taken
 * over, so `rarityLevel` stays 0; a converted list keeps its order and duplicates.
 */
#include "core/scene/show_object_data.h"

#include "core/player/common_reward_data.h"
#include "protocol/messages.h"

ShowObjectData::ShowObjectData(const GameProto::Common_item& item)
    : ShowObjectData(static_cast<int>(item.id()), static_cast<int>(item.count())) {}

ShowObjectData ShowObjectData::ConverFromCommonRewardData(const CommonRewardData& data) {
    return {data.rewardID, data.rewardCount};
}

std::vector<ShowObjectData> ShowObjectData::ConverFromCommonRewardData(const std::vector<CommonRewardData>& dataList) {
    std::vector<ShowObjectData> lines;
    for (const CommonRewardData& data : dataList) lines.push_back(ConverFromCommonRewardData(data));
    return lines;
}
