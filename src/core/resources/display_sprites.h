#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>

#include "core/text/hex_color.h"

class Material;
class Picture;
class SceneObject;
class SkeletonPlan;

/// An avatar: either a picture or an animated figure.
struct GameAvatar {
    std::shared_ptr<Picture> sprite;
    std::shared_ptr<SkeletonPlan> skeleton;
};

/// Finds pictures by the id or level of what they show, colours by rarity, and some common materials.
class DisplaySprites {
public:
    static constexpr std::string_view MAPOBJECT_QUALITY_NAME = "icon_quality_{0}";

    static std::shared_ptr<Picture> GetMapobjectQualityIcon(int quality);
    static std::shared_ptr<Picture> GetVipSprite(int vipLevel);
    /// Returns the icon of a bond between creatures. Each of the four functions returns it in a different style.
    static std::shared_ptr<Picture> GetYokeIcon_1(int id);
    static std::shared_ptr<Picture> GetYokeIcon_2(int id);
    static std::shared_ptr<Picture> GetYokeIcon_3(int id);
    static std::shared_ptr<Picture> GetYokeIcon_4(int id);
    static std::shared_ptr<Picture> GetLeagueIcon(int index);  ///< -1 is for players without an alliance
    static std::shared_ptr<Picture> MonsterTypeSprite(int index);
    static std::shared_ptr<Picture> GetAvatarFrame(int frameID);
    static GameAvatar GetGameAvatarSprite(int avatarID);
    /// Returns the picture of an item by its id in decimal. A creature is shown in its chosen skin.
    static std::shared_ptr<Picture> GetMapObejctSprite(std::string_view name);
    static std::shared_ptr<Picture> GetMonsterAvatar(int id);

    static constexpr std::array<Color, 7> RARITY_COLOR_ARRAY = {
        HexColor(0xf0e5cc), HexColor(0x50a564), HexColor(0x5198e2), HexColor(0xffe062),
        HexColor(0xfc892c), HexColor(0x7759bb), HexColor(0xd800cb)};
    /// The rarity colours as text, for colour tags. Only the first one differs from the array above.
    static constexpr std::array<std::string_view, 7> RARITY_COLOR_ARRAY_STR = {"d3c4ad", "50a564", "5198e2", "ffe062",
                                                                               "fc892c", "7759bb", "d800cb"};
    static constexpr std::array<Color, 7> RARITY_OUTLINE_COLOR_ARRAY = {
        HexColor(0x786952), HexColor(0x275a33), HexColor(0x3b5489), HexColor(0xa06f1a),
        HexColor(0x9f581e), HexColor(0x493578), HexColor(0x7d0b76)};
    static Color RarityToColor(int rarity);
    static Color RarityToOutlineColor(int rarity);

    static std::shared_ptr<Material> GetGreyMaterial();
    static std::shared_ptr<Material> GetItemShadowMaterial();
    static std::shared_ptr<Material> GetItemSpriteShiftHSLMaterial();
    /// Makes the images of an object and of all objects below it grey, or restores their colours. Despite the name,
    /// texts do not change.
    static void ChangeALLTextMaterial(const SceneObject& target, bool grey);
};
