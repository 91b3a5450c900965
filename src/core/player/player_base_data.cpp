/*
 * Copies the public data of a player out of the server messages and judges from the last logout
 * whether he is inactive.
 */
#include "core/player/player_base_data.h"

#include "core/time/timer_mgr.h"
#include "protocol/messages.h"

namespace {
constexpr int kDay = 86'400;
}

PlayerBaseData::PlayerBaseData(int userID, const GameProto::Player_data* player,
                               const GameProto::Essential_data& essential)
    : userID(userID) {
    if (!player) {
        // Starting a week back, such a player turns inactive 23 days from now.
        offlineTime = TimerMgr::GetSeconds() - 7 * kDay;
        return;
    }
    userName = player->name();
    avatarIcon = static_cast<int>(player->icon());
    avatarUrl = player->url_icon();
    vipLevel = static_cast<int>(player->vip_level());
    trophyCount = static_cast<int>(essential.trophy());
    level = static_cast<int>(essential.level());
    offlineTime = static_cast<int>(essential.offline_time());
}

bool PlayerBaseData::IsInactive() const {
    // Without the test for 0, a player who is online would seem away since 1970.
    return offlineTime != 0 && TimerMgr::GetSeconds() - offlineTime >= 30 * kDay;
}
