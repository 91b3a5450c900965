#pragma once

#include "protocol/messages.h"
#include "server/frame/goods.h"

namespace Server {

/// Grants the reward, and words it for a client that takes it from the reply.
GameProto::Game_common_reward_response Granted(Call& call, const Items& reward);

}  // namespace Server
