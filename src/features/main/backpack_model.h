#pragma once

#include "engine/base/event.h"
#include "engine/base/math.h"

enum class DMDataID : int;

/// The bag of the special items that are neither board objects nor values of the player: evolution material, chips,
/// and the currencies of alliance and anniversary.
class BackpackModel {
public:
    /// An item was collected at this place of the board. One screen at a time listens, by assignment.
    static Delegate<void(Vec3, int)>& Event_BuyBackPackArticle();
    static constinit Event<void()> Event_LoadGameDataOver;
    static constinit Event<void(int id, int change)> Event_OneBackpackItemChanged;

    static void LoadGameDataFromServer();
    static void LoadAllowances();  ///< what the board may drop for free; each day anew
    static void Clear();

    static bool IsBackpackItem(int id);
    static int GetCount(int id);
    /// The server hears nothing of it.
    static void ChangeCount(int id, int changeCount);
    /// What the board object `origin` dropped, within the free amount of the day.
    static void BackPackArticleAdd(int id, int changeCount, Vec3 position, int origin, bool requestServer);
    /// Adds what the board object `origin` dropped, whatever the free amount of the day.
    static void BackPackAddNoCheck(int id, int changeCount, Vec3 position, int origin, bool requestServer);

    // Reports of what has been added. With `noCheck` it counts against the free amount of the day.
    static void RequestGet(DMDataID type, Vec3 position, int mount, int tagert, bool noCheck);
    static void RequestServerUpdate(DMDataID type, int mount);
};
