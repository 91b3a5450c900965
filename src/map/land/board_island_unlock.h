#pragma once

#include "config/row.h"
#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"

class MSMapUnlockSlider;
class Task;
struct GreenHillMapUnlockData;

/// A sealed area of the island.
struct MSMapUnlcokCache {
    bool isUnlock = false;
    RowPtr<GreenHillMapUnlockData> data;
    Ref<MSMapUnlockSlider> slider;  ///< the sign on the area; null until it is shown
};

/// The sealed areas of the island. Ordinary areas open one after the other. The others require the glory pass or a
/// purchase. Its source file is in features/island/areas/.
class BoardIslandUnlock {
public:
    static OrderedMap<int, MSMapUnlcokCache>& msmapUnlockCacheDict();
    /// Opens an area. `sendServer` is false for bought areas, because these are already open on the server.
    static void MSUnlockTerrain(RowPtr<GreenHillMapUnlockData> unlockData, bool sendServer);
    static void SendServerMSUnlockTerrain(const GreenHillMapUnlockData& unlockData, bool sendServer);
    static Task PlayMSAnimation(RowPtr<GreenHillMapUnlockData> unlockData);
    static void MSDoClearJobAfterUnlockTerrain(const GreenHillMapUnlockData& mapUnlockData);
    static void ShowMSUnlockHighEndArea(const RowPtr<GreenHillMapUnlockData>& data);
    static void SetUpIslandAreas();
    static void ClearIslandAreas();
};
