#pragma once

#include "protocol/messages.h"
#include "server/frame/goods.h"

namespace Server {

/// Grants the reward, and returns the reply that tells the client about it.
GameProto::Game_common_reward_response Granted(Call& call, const Items& reward);

}  // namespace Server
