#pragma once

/// Returns another player's VIP level, limited to the highest level that this version of the game knows.
int TameVipLevel(unsigned level);
