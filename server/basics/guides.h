#pragma once

#include "server/frame/player.h"

namespace Server {

/// From the next login on, the player meets no guide.
void CompleteGuides(Player& player);

}  // namespace Server
