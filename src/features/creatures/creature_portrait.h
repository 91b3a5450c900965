#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/scene/component.h"

class CommonItemFrame;
class Image;
class Label;
class Picture;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
template <class Key, class Value>
class Map;
}  // namespace google::protobuf

namespace GameProto {
class Monster_data;
}

/// Shows a creature with its level, its bonds and a frame for its rarity, or an empty slot. The layout,
/// "CreaturePortrait", fits any size.
class CreaturePortrait : public Component {
public:
    using Army = google::protobuf::RepeatedPtrField<GameProto::Monster_data>;
    using Skins = google::protobuf::Map<std::uint32_t, std::uint32_t>;

    /// Shows the creature in the skin that the player has chosen.
    void Show(int id);
    void ShowOfOtherPlayer(const Army& army, int slot, const Skins& skins);
    void ShowOfOtherPlayer(int id, const std::map<int, int>& skins);
    void ShowEmpty();

    Ref<SceneObject> filled, emptySlot;
    Ref<CommonItemFrame> commonItemFrame;
    Ref<Image> iconImage;
    Ref<Label> levelText;
    std::vector<Ref<Image>> yokeList;

private:
    void Show(int id, std::shared_ptr<Picture> avatar);

    BOOST_DESCRIBE_CLASS(CreaturePortrait, (Component),
                         (filled, emptySlot, commonItemFrame, iconImage, levelText, yokeList), (), ())
};

/// Shows the picture, or hides the image if there is none: an image without a picture is a white box.
void ShowPictureIfAny(Image& image, std::shared_ptr<Picture> picture);
