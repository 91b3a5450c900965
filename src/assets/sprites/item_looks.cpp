/*
 * Finds the picture, name and rarity of an item from its id alone. The id may belong to a
 * currency, a board object, a skin or a skin piece, so the functions test for these kinds in a
 * fixed order to learn which table to ask.
 */
#include "core/resources/item_looks.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/currency.h"
#include "core/player/currency_amounts.h"
#include "core/player/worn_skin.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/draw/picture.h"

namespace {
std::string CurrencyIcon(DMDataID id) {
    const Currency& currency = FindCurrency(id);
    // With `iconNumber`, `icon` is a pattern and the number is asked for on each call, so the same
    // currency can change its icon.
    return currency.iconNumber ? Format(currency.icon, currency.iconNumber()) : std::string(currency.icon);
}

std::string PictureName(std::string_view name) {
    const auto id = ReadNumber<int>(name);
    // Text that does not read as a number is taken as a finished picture name.
    if (!id) return std::string(name);
    if (IsDMDataID(*id)) return CurrencyIcon(static_cast<DMDataID>(*id));
    // pictures of skins and skin pieces are named by their four-digit ids
    if (name.size() == 4) return std::string(name);
    const auto row = TableDataMgr::GetSingleMapObjectData(*id);
    // An unknown id is logged, but its plain number is still tried as a picture name. For a known
    // id, `12301` with skin 7 becomes `12301_7`.
    if (!row) Debug::LogError(*id);
    const int skin = row ? ChosenSkin(*row) : 0;
    return skin == 0 ? std::string(name) : Format("{0}_{1}", name, skin);
}
}  // namespace

std::shared_ptr<Picture> ItemLooks::GetSprite(std::string_view name) {
    return UISpriteAtlasMgr::LoadSprite(PictureName(name), "");
}

std::string ItemLooks::GetNameForId(int id) {
    // A missing row gives an empty name; only skin pieces have a substitute text.
    const auto nameOf = [](const auto& row) { return row ? L10NMgr::GetText(row->name) : std::string(); };
    if (IsDMDataID(id)) return nameOf(TableDataMgr::GetSingleVariableData(id));
    if (!CurrencyAmounts::IsSkinPiece(id)) return nameOf(TableDataMgr::GetSingleMapObjectData(id));
    const auto piece = TableDataMgr::GetSingleMonsterSkinPieceData(id);
    return piece ? L10NMgr::GetText(piece->name) : InGameLanguage("未知碎片");
}

int ItemLooks::GetRarityID(int id) {
    constexpr int kUnknown = 5;
    // The first table with a row for the id decides.
    if (const auto currency = TableDataMgr::GetSingleVariableData(id)) return currency->quality;
    if (const auto object = TableDataMgr::GetSingleMapObjectData(id)) return object->rarity;
    if (CurrencyAmounts::IsSkinPiece(id)) {
        const auto piece = TableDataMgr::GetSingleMonsterSkinPieceData(id);
        return piece ? piece->quality : kUnknown;
    }
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(id);
    // A skin takes the rarity of its creature at level 1: monster type 123 leads to object 12301.
    const auto wearer = skin ? TableDataMgr::GetSingleMapObjectData(skin->monsterType * 100 + 1) : nullptr;
    return wearer ? wearer->rarity : kUnknown;
}

Color ItemLooks::GetRarityColor(int raity) {
    switch (raity) {
        case 2:
            return cColor;
        case 3:
            return bColor;
        case 4:
            return aColor;
        case 5:
            return sColor;
        case 6:
            return ssColor;
        case 7:
            return sssColor;
        // Covers rarity 1 and everything outside 2 to 7.
        default:
            return dColor;
    }
}
