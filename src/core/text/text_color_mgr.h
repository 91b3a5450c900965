#pragma once

#include "config/dm_data_id.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class Label;
struct Article;

/// A label that shows a price.
struct TextColorData {
    DMDataID suppliesEnum = DMDataID::Gold;
    Ref<Label> text;
    int cost = 0;
    Color defaultColor;  ///< for a price that the player can pay
};

/// Shows prices in labels, in red while the player can't pay them. Updates the colours of visible labels whenever
/// `ComUtil::ChangeDirectModificationData` changes a currency.
class TextColorMgr {
public:
    static void RefreshText(Label& text, DMDataID suppliesEnum, int cost);
    static void RefreshText(Label& text, const Article& article);
    static void RefreshColor(Label& text, const TextColorData& data);
    /// Call when the amount of a currency has changed.
    static void Event_OnSuppliesChangedHandler();
};
