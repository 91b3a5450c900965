#pragma once

/// Celebrates the player's VIP level at once if it is higher than `levelBefore`. Call this after a purchase: without
/// it, the celebration would wait until the next reward popup closes.
void CelebrateVipLevelSince(int levelBefore);
