#pragma once

/// The ways to open a sealed area of the island; the values of `GreenHillMapUnlockData::type`.
enum AreaLock : int { kIslanderLock = 1, kGloryLock, kGemLock };
