#pragma once

#include "server/frame/player.h"

namespace Server {

/// Marks all guides as completed, from the next login on.
void CompleteGuides(Player& player);

}  // namespace Server
