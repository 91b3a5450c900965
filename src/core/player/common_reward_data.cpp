/*
 * Turns reward items from server messages and configuration rows into the same id and count pair,
 * narrowing both to `int`.
 */
#include "core/player/common_reward_data.h"

#include "protocol/messages.h"

CommonRewardData::CommonRewardData(const GameProto::Common_item& item)
    : CommonRewardData(static_cast<int>(item.id()), static_cast<int>(item.count())) {}

CommonRewardData::CommonRewardData(const ConfProto::Item& item)
    : CommonRewardData(static_cast<int>(item.id()), static_cast<int>(item.count())) {}
