#pragma once

#include "engine/base/event.h"
#include "engine/base/math.h"

enum class DMDataID : int;

/// The bag with the special items: evolution material, chips, and the currencies of alliance and anniversary. These
/// items are neither objects on a board nor part of `PlayerData`.
class BackpackModel {
public:
    /// Raised when an item was collected on the board. Passes the position and the item's id. Only one screen listens
    /// at a time, by assigning its handler.
    static Delegate<void(Vec3, int)>& Event_BuyBackPackArticle();
    static constinit Event<void()> Event_LoadGameDataOver;
    static constinit Event<void(int id, int change)> Event_OneBackpackItemChanged;

    static void LoadGameDataFromServer();
    static void LoadAllowances();  ///< loads how much the board may drop for free; call this each day
    static void Clear();

    static bool IsBackpackItem(int id);
    static int GetCount(int id);
    /// Changes the count without reporting it to the server.
    static void ChangeCount(int id, int changeCount);
    /// Adds what the board object `origin` dropped, up to the free amount of the day.
    static void BackPackArticleAdd(int id, int changeCount, Vec3 position, int origin, bool requestServer);
    /// Adds what the board object `origin` dropped, regardless of the free amount of the day.
    static void BackPackAddNoCheck(int id, int changeCount, Vec3 position, int origin, bool requestServer);

    // These only report items that were already added. Despite its name, a true `noCheck` means that the items count
    // against the free amount of the day.
    static void RequestGet(DMDataID type, Vec3 position, int mount, int tagert, bool noCheck);
    static void RequestServerUpdate(DMDataID type, int mount);
};
