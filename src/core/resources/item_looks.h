#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/text/hex_color.h"

class Picture;

/// Icon, name and rarity of every item: currency, skin piece, creature skin or board object. Only the names of creature
/// skins are missing: `GetNameForId` returns an empty text for them.
class ItemLooks {
public:
    /// `name` is the id of an item in decimal, or the name of a picture.
    static std::shared_ptr<Picture> GetSprite(std::string_view name);
    static std::string GetNameForId(int id);
    static int GetRarityID(int id);
    static Color GetRarityColor(int raity);

    static constexpr Color sssColor = HexColor(0xff51f9), ssColor = HexColor(0xa857e6), sColor = HexColor(0xfc892c),
                           aColor = HexColor(0xffe062), bColor = HexColor(0x5997ff), cColor = HexColor(0x98dfa9),
                           dColor = HexColor(0xf8f7ed);
};
