#pragma once

#include "engine/base/math.h"

/// The bag of special items.
class BackpackModel {
public:
    static bool IsBackpackItem(int) { return false; }  // STUB
    static void LoadGameDataFromServer();

    static int GetCount(int id);
    static void ChangeCount(int id, int changeCount);
    /// What a board object dropped, within the free amount of the day.
    static void BackPackArticleAdd(int id, int changeCount, Vec3 position, int origin, bool requestServer);

    static void BackPackAddNoCheck(int id, int changeCount, Vec3 position, int origin,
                                   bool requestServer);  ///< without that limit
};
