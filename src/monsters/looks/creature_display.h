#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Component;
class Image;
class Picture;

// Helpers for windows that show creatures.

void SetShown(const Component& part, bool shown);
void SetGrey(Image& image, bool grey);
std::shared_ptr<Picture> PictureNamed(std::string_view name, std::string_view atlas = "");
/// Returns the picture of a creature in this skin, even if the player's own creatures wear another one. There is no
/// such picture for the default skin.
std::shared_ptr<Picture> SkinPicture(int creatureId, int skinId);
constexpr int kGrownLevel = 10;
/// Returns the creature that presents the skins of its type: the fully grown one.
constexpr int WearerOf(int monsterType) {
    return monsterType * 100 + kGrownLevel;
}

/// Returns the bond at index `place` of the creature's tags; 0 if there is no such bond, or if it is not in use.
int LaunchedBond(int creatureId, std::size_t place);
void ShowBondIcons(const std::vector<Ref<Image>>& icons, int creatureId, std::shared_ptr<Picture> (*iconOf)(int));
/// Returns the name of a bond, or "无羁绊" (no bond) for an id without a row.
std::string BondName(int yokeId);
/// Returns the name of a `MonsterType` for the filters of line-ups. Unknown numbers stand for all types.
const std::string& RoleText(int type);
/// Returns a power or damage value of the player's creature, increased by the skin that it wears.
int RaisedBySkin(int value, int creatureId);
