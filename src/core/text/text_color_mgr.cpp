/*
 * Keeps price labels coloured by what the player can afford. `RefreshText` records each label with
 * its currency, cost and original colour; `Event_OnSuppliesChangedHandler` later goes through
 * these records and colours the visible labels again.
 */
#include "core/text/text_color_mgr.h"

#include <unordered_map>

#include "config/rows/loot_rows.h"
#include "core/player/com_util.h"
#include "core/text/price_outline.h"
#include "engine/text/label.h"

/// The labels that `RefreshText` has filled. Hidden ones are not updated when a currency changes.
static std::unordered_map<Ref<Label>, TextColorData>& AllTexts() {
    static std::unordered_map<Ref<Label>, TextColorData> allTextColorDic;
    return allTextColorDic;
}

void TextColorMgr::RefreshText(Label& text, DMDataID suppliesEnum, int cost) {
    // Inserts only on the first call for a label. Later calls must not read the colour again: the
    // label may be red by then, and red would become its colour for affordable prices.
    const auto [entry, isNew] = AllTexts().try_emplace(&text);
    TextColorData& data = entry->second;
    if (isNew) {
        data.text = &text;
        data.defaultColor = text.GetColor();
    }
    data.suppliesEnum = suppliesEnum;
    data.cost = cost;
    text.SetText(TextOf(cost));
    RefreshColor(text, data);
}

void TextColorMgr::RefreshText(Label& text, const Article& article) {
    RefreshText(text, static_cast<DMDataID>(article.id), article.count);
}

void TextColorMgr::RefreshColor(Label& text, const TextColorData& data) {
    const bool isEnough = ComUtil::JugeDirectModificationEnough(static_cast<int>(data.suppliesEnum), data.cost);
    ColourPrice(text, isEnough, data.defaultColor, ComUtil::InsufficientSuppliesColor);
}

void TextColorMgr::Event_OnSuppliesChangedHandler() {
    // Drops entries whose reference has become null, because the loop below dereferences the keys.
    std::erase_if(AllTexts(), [](const auto& entry) { return !entry.first; });
    for (const auto& [text, data] : AllTexts()) {
        if (text->IsOn()) RefreshColor(*text, data);
    }
}
