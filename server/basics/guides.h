#pragma once

#include "server/frame/player.h"

namespace Server {

/// Marks all guides as completed. The client sees the change at its next login.
void CompleteGuides(Player& player);

}  // namespace Server
