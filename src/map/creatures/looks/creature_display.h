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

/// Returns the id of the creature's bond at index `place`; 0 if there is none, or if the bond is not launched yet.
int LaunchedBond(int creatureId, std::size_t place);
void ShowBondIcons(const std::vector<Ref<Image>>& icons, int creatureId, std::shared_ptr<Picture> (*iconOf)(int));
/// Returns the name of a bond, or "无羁绊" (no bond) for an id without a row.
std::string BondName(int yokeId);
/// Returns the text of a filter for a role (`MonsterType`). The text is "All" for 0 and for unknown numbers.
const std::string& RoleText(int type);
/// Returns `value`, a creature's power or damage, increased by the skin that the player uses for this creature type.
int RaisedBySkin(int value, int creatureId);
/// Converts a duration factor to a speed in percent: 0.5 becomes 200.
constexpr int SpeedOf(float durationFactor) {
    return durationFactor > 0 ? static_cast<int>(100 / durationFactor) : 0;
}
