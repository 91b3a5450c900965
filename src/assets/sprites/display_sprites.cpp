/*
 * Turns ids, levels and rarities into the pictures, colours and materials that the game displays.
 * The simple picture functions fill a number into a name pattern and ask `UISpriteAtlasMgr` for
 * that name in a given atlas. Avatars and frames first check the id against the tables and fall
 * back to a default. Colours are picked from fixed arrays by rarity, and materials are loaded by
 * name. The loaded moving avatars are kept between calls.
 */
#include "core/resources/display_sprites.h"

#include <algorithm>
#include <map>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/worn_skin.h"
#include "core/resources/item_looks.h"
#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "engine/motion/skeleton.h"
#include "engine/ui/image.h"

namespace {
using PicturePtr = std::shared_ptr<Picture>;
// Stands in for ids missing from the tables, for frames as well as avatars: an unknown frame gives
// `avatar_frame_100`, an unknown avatar `avatar_100`.
constexpr int kDefaultAvatar = 100;

template <class... Values>
PicturePtr Load(std::string_view atlas, std::string_view pattern, const Values&... values) {
    return UISpriteAtlasMgr::LoadSprite(Format(pattern, values...), atlas);
}

template <std::size_t count>
Color ColorOf(const std::array<Color, count>& colors, int rarity, std::string_view complaint) {
    // Rarities count from 1, and lower ones are raised to it, so 0 and 1 both give `colors[0]`. A
    // rarity above `count` is logged and gives black.
    const int index = std::max(rarity, 1);
    if (index <= static_cast<int>(count)) return colors[static_cast<std::size_t>(index - 1)];
    Debug::LogErrorFormat(complaint, index);
    return {0, 0, 0, 1};
}

// Returns null for an avatar that is unknown, not marked as dynamic, or without a skeleton;
// `GetGameAvatarSprite` then shows a still picture.
std::shared_ptr<SkeletonPlan> MovingAvatar(int avatarID) {
    static std::map<int, std::shared_ptr<Template>> skeletonAvatarDic;  // keeps avatars loaded
    const auto row = TableDataMgr::GetSingleHeadIconData(avatarID);
    if (!row || !row->dynamicAvatar) return nullptr;
    // This is a reference into the map, so the assignment below fills the entry. After a failed
    // load the entry stays null, and the next call tries again.
    auto& avatar = skeletonAvatarDic[avatarID];
    if (!avatar) avatar = ResMgr::Load<Template>(Format("SkeletonAvatar_{0}", avatarID));
    const auto* skeleton = avatar ? avatar->Get<Skeleton>() : nullptr;
    return skeleton ? skeleton->Plan() : nullptr;
}
}  // namespace

PicturePtr DisplaySprites::GetMapobjectQualityIcon(int quality) {
    // Qualities below 1 share the picture of quality 1.
    return Load("BaseCamp", MAPOBJECT_QUALITY_NAME, std::max(quality, 1));
}
PicturePtr DisplaySprites::GetVipSprite(int vipLevel) {
    return Load("BaseCamp", "vip_{0}", vipLevel);
}
PicturePtr DisplaySprites::GetYokeIcon_1(int id) {
    return Load("BaseCamp", "icon_yoke_{0}_1", id);
}
PicturePtr DisplaySprites::GetYokeIcon_2(int id) {
    return Load("BaseCamp", "icon_yoke_{0}_2", id);
}
PicturePtr DisplaySprites::GetYokeIcon_3(int id) {
    return Load("BaseCamp", "icon_yoke_{0}_3", id);
}
PicturePtr DisplaySprites::GetYokeIcon_4(int id) {
    return Load("BaseCamp", "icon_yoke_{0}_4", id);
}
PicturePtr DisplaySprites::GetLeagueIcon(int index) {
    // An index of -1 means no league, and its picture is in a different atlas from the numbered
    // ones.
    return index == -1 ? Load("Leaderboard", "not_in_league") : Load("League", "league_{0}", index);
}

PicturePtr DisplaySprites::MonsterTypeSprite(int index) {
    constexpr std::array kNames = {"monster_both",  "monster_equal",  "monster_collect",
                                   "monster_build", "monster_attack", "monster_defend"};
    // A negative index becomes a huge unsigned number, so the single comparison below rejects -1
    // as well as 6.
    const auto place = static_cast<std::size_t>(index);
    return place < kNames.size() ? Load("MapObjectMsg", kNames[place]) : nullptr;
}

PicturePtr DisplaySprites::GetAvatarFrame(int frameID) {
    const bool isKnown = TableDataMgr::GetSingleHeadBoxData(frameID) != nullptr;
    return Load("Avatar", "avatar_frame_{0}", isKnown ? frameID : kDefaultAvatar);
}

GameAvatar DisplaySprites::GetGameAvatarSprite(int avatarID) {
    // At most one half of the result is filled: the skeleton if there is one, otherwise the still
    // picture.
    if (auto skeleton = MovingAvatar(avatarID)) return {nullptr, std::move(skeleton)};
    const bool isKnown = TableDataMgr::GetSingleHeadIconData(avatarID) != nullptr;
    return {Load("Avatar", "avatar_{0}", isKnown ? avatarID : kDefaultAvatar), nullptr};
}

PicturePtr DisplaySprites::GetMapObejctSprite(std::string_view name) {
    return ItemLooks::GetSprite(name);
}

PicturePtr DisplaySprites::GetMonsterAvatar(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    const int skin = row ? ChosenSkin(*row) : 0;
    // Without a skin, id 12301 asks for `12301_01`; with skin 7 it asks for `12301_01_7` in the
    // atlas for skins. If there is no such picture, the one from the board is used, and after that
    // a placeholder.
    auto avatar = skin == 0 ? UISpriteAtlasMgr::FindSprite(Format("{0}_01", id), "CreatureAvatar")
                            : UISpriteAtlasMgr::FindSprite(Format("{0}_01_{1}", id, skin), "CreatureSkinAvatar");
    if (!avatar) avatar = GetMapObejctSprite(TextOf(id));
    return avatar ? avatar : Load("", "tempObject");
}

Color DisplaySprites::RarityToColor(int rarity) {
    return ColorOf(RARITY_COLOR_ARRAY, rarity, "Rarity:{0} has no correspond color");
}
Color DisplaySprites::RarityToOutlineColor(int rarity) {
    return ColorOf(RARITY_OUTLINE_COLOR_ARRAY, rarity, "Rarity:{0} has no correspond outline color");
}

std::shared_ptr<Material> DisplaySprites::GetGreyMaterial() {
    return ResMgr::Load<Material>("GrayMaterial");
}
std::shared_ptr<Material> DisplaySprites::GetItemShadowMaterial() {
    return ResMgr::Load<Material>("ItemShadow");
}
std::shared_ptr<Material> DisplaySprites::GetItemSpriteShiftHSLMaterial() {
    return ResMgr::Load<Material>("Sprite_ShiftHSLMaterialHandBook");
}

void DisplaySprites::ChangeALLTextMaterial(const SceneObject& target, bool grey) {
    // For `grey` false the images get a null material. Materials they had before are not
    // remembered, so they do not come back.
    const auto material = grey ? GetGreyMaterial() : nullptr;
    for (Image* image : target.GetAllBelow<Image>(true)) image->SetMaterial(material);
}
