#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Component;
class Image;
class Picture;

// What the windows of this room show alike.

void SetShown(const Component& part, bool shown);
void SetGrey(Image& image, bool grey);
std::shared_ptr<Picture> PictureNamed(std::string_view name, std::string_view atlas = "");
/// A creature in a skin that is not its usual one, whatever the player has chosen.
std::shared_ptr<Picture> SkinPicture(int creatureId, int skinId);
constexpr int kGrownLevel = 10;
/// The creature that models the skins of its type: the grown one.
constexpr int WearerOf(int monsterType) {
    return monsterType * 100 + kGrownLevel;
}

/// The bond at this place of a creature's tags; 0 when there is none, or it is not launched.
int LaunchedBond(int creatureId, std::size_t place);
void ShowBondIcons(const std::vector<Ref<Image>>& icons, int creatureId, std::shared_ptr<Picture> (*iconOf)(int));
/// "无羁绊" for a key without a row.
std::string BondName(int yokeId);
/// The name of a `MonsterType` in the filters of line-ups; every other number means all of them.
const std::string& RoleText(int type);
/// A power or a damage of the player's own creature, raised by the skin that it wears.
int RaisedBySkin(int value, int creatureId);
