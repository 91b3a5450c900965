#pragma once

#include "server/feature.h"

namespace GameProto {
class Anniversary_data;
}

namespace Server::Anniversary {

/// Gives each outpost of a new map its first three seats for creatures.
void OpenFirstSeats(GameProto::Anniversary_data& map);
void RegisterOutposts(Registry& on);

}  // namespace Server::Anniversary
