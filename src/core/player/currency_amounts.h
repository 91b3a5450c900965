#pragma once

#include <string_view>
#include <vector>

#include "config/dm_data_id.h"
#include "engine/base/event.h"

class Label;
struct CommonRewardData;

/// Reads and changes the amount of any currency, wherever it is kept (see `Currency`).
class CurrencyAmounts {
public:
    static void ChangeDirectModificationData(DMDataID dataID, int changeCount);
    static void ChangeDirectModificationData(int dataID, int changeCount);  ///< also accepts the ids of skin pieces
    static int GetDirectModificationDataCount(DMDataID dataID);

    /// Skin pieces have ids of their own. Their feature counts them.
    static bool IsSkinPiece(int id) { return Event_IsSkinPiece(id).value_or(false); }
    static constinit Event<bool(int id)> Event_IsSkinPiece;
    static constinit Event<void(int id, int count)> Event_AddSkinPieces;

    /// True if the player can pay this amount. Always false if `dataID` is not the id of a currency.
    static bool JugeDirectModificationEnough(int dataID, int changeCount);
    /// True if the player can pay each line of the list. Does not add up lines of the same currency. Ignores board
    /// objects and skin pieces, and currencies that cannot be used for paying at present. False if the list is empty.
    static bool JugeDirectModificationListEnough(const std::vector<CommonRewardData>& dataIDList);

    /// Returns the tag that shows the icon of gold, stone or gems in a text; empty for other currencies.
    static std::string_view GetCurrencyExpression(int type);
    /// Colours a label that shows the price `showCount`, depending on whether the player has that much of the currency.
    static void SetCurrencyCount(DMDataID type, int showCount, Label& text);
};
