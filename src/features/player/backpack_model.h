#pragma once

#include "engine/base/event.h"
#include "engine/base/math.h"

class MapObject;
enum class DMDataID : int;
struct TapEventData;
struct TapPlace;

namespace GameProto {
class Extend_data;
}

/// The bag with the special items: evolution material, chips, and the currencies of alliance and anniversary. These
/// items are neither objects on a board nor part of `PlayerData`.
class BackpackModel {
public:
    /// Raised when an item is collected on the board, with its position and id. Assigning a handler replaces the
    /// previous one.
    static Delegate<void(Vec3, int)>& Event_BuyBackPackArticle();
    /// Raised with the server's reply, which also contains the handbook's rewards and the alliance's shop.
    static constinit Event<void(const GameProto::Extend_data&)> Event_LoadGameDataOver;
    static constinit Event<void(int id, int change)> Event_OneBackpackItemChanged;
    /// Raise this after each change of the bag, the handbook's rewards or the alliance's shop. The server sends all
    /// three together, and a reply that does not contain the latest change must not replace them.
    static constinit inline int changes = 0;

    static void LoadGameDataFromServer();
    static void LoadAllowances();  ///< loads how much may still drop today; call this when a new day begins

    static int GetCount(int id);
    /// Changes the count without reporting it to the server.
    static void ChangeCount(int id, int changeCount);
    /// Adds items that the board object `origin` dropped, but no more than the daily limit allows.
    static void BackPackArticleAdd(int id, int changeCount, Vec3 position, int origin, bool requestServer);
    /// Adds the evolution material that the tapped object gives, if any.
    static void HearOfTap(MapObject& object, const TapEventData& row, int amount, const TapPlace& place);
    /// Adds items that the board object `origin` dropped, regardless of the daily limit.
    static void BackPackAddNoCheck(int id, int changeCount, Vec3 position, int origin, bool requestServer);

    // The next two functions report items that were already added. Despite its name, `noCheck` is true if the items
    // count towards the daily limit.
    static void RequestGet(DMDataID type, Vec3 position, int mount, int tagert, bool noCheck);
    static void RequestServerUpdate(DMDataID type, int mount);
};
