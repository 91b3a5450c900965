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
    Ref<MSMapUnlockSlider> slider;  ///< none until the area is on offer
};

/// Sealed areas of the island: ordinary ones open one after the other, the rest by a glory pass or by gems.
class BoardIslandUnlock {
public:
    static OrderedMap<int, MSMapUnlcokCache>& msmapUnlockCacheDict();
    /// An area that was bought is open on the server already and needs no report.
    static void MSUnlockTerrain(RowPtr<GreenHillMapUnlockData> unlockData, bool sendServer);
    static void SendServerMSUnlockTerrain(const GreenHillMapUnlockData& unlockData, bool sendServer);
    static Task PlayMSAnimation(RowPtr<GreenHillMapUnlockData> unlockData);
    static void MSDoClearJobAfterUnlockTerrain(const GreenHillMapUnlockData& mapUnlockData);
    static void ShowMSUnlockHighEndArea(const RowPtr<GreenHillMapUnlockData>& data);

private:
    friend class BoardUnlock;
    static void SetUpIslandAreas();
    static void ClearIslandAreas();
};
