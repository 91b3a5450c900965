#pragma once

#include <memory>
#include <string>

class Picture;

/// Returns a skin's text for this level of the creature. `textId` may be the text's id for any level: its last two
/// digits are replaced by `level`.
const std::string& SkinText(int textId, int level);
/// Returns the picture of a creature in this skin, which must not be the default skin.
std::shared_ptr<Picture> SkinPicture(int creatureId, int skinId);
constexpr int kGrownLevel = 10;
/// Returns the id of the fully grown creature of this type, which is used to show skins.
constexpr int WearerOf(int monsterType) {
    return monsterType * 100 + kGrownLevel;
}
