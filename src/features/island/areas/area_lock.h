#pragma once

/// What opens an area of the island: the values of its row's `type`.
enum AreaLock : int { kIslanderLock = 1, kGloryLock, kGemLock };
