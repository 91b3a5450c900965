#pragma once

#include <string_view>
#include <vector>

#include "core/app/dm_data_id.h"

class Label;
struct CommonRewardData;

/// Reads and changes the amount of any currency, wherever it is kept (see `Currency`).
class CurrencyAmounts {
public:
    static void ChangeDirectModificationData(DMDataID dataID, int changeCount);
    static void ChangeDirectModificationData(int dataID, int changeCount);  ///< skin pieces, too
    static int GetDirectModificationDataCount(DMDataID dataID);

    /// Whether the player can pay so much; never in board objects.
    static bool JugeDirectModificationEnough(int dataID, int changeCount);
    /// Whether the player can pay a whole list, whose board objects don't count. An empty list can't be paid.
    static bool JugeDirectModificationListEnough(const std::vector<CommonRewardData>& dataIDList);

    /// The icon of gold, stone or gems inside a text; empty for the others.
    static std::string_view GetCurrencyExpression(int type);
    /// Colours a label by whether the player has so much.
    static void SetCurrencyCount(DMDataID type, int showCount, Label& text);
};
