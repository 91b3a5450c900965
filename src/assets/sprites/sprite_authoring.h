#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "assets/sprites/s_sprite.h"
#include "engine/scene/component.h"

// Tools for authors of layouts and maps. The game does not use them at present.

/// Removes the picture from its object, and stores the names of the picture and its atlas instead. The layout can then
/// be loaded without the atlas.
class UISpriteTag : public Component {
public:
    /// Built-in atlases. Their pictures are not removed.
    static constexpr std::array<std::string_view, 7> UI_EMBED_ATLAS{"box",   "well",  "card", "shade",
                                                                    "arrow", "thumb", "tick"};

    std::string atlasName, spriteName;
    bool isSetValue = false;

    void SetValue();

private:
    template <class T>
    bool TakeFrom();

    BOOST_DESCRIBE_CLASS(UISpriteTag, (Component), (atlasName, spriteName, isSetValue, SetValue), (), ())
};

/// Marks an object whose picture must not be removed.
class UISpriteTagImmune : public Component {
    BOOST_DESCRIBE_CLASS(UISpriteTagImmune, (Component), (), (), ())
};

/// The list of atlases that a map's author can choose from.
class SpriteAtlasMakerTemplateAndTile : public Component {
public:
    std::vector<AtlasFormation> atlasFormationList;
    bool showList = false;

    void UpdateAtlasNameList();
    const std::vector<std::string>& AtlasNameList() const { return atlasNameList; }
    /// Returns the name's index in `AtlasNameList`, or 0 if the name is unknown.
    int GetChoiceIndex(std::string_view atlasName) const;
    void AddAtlas(std::string_view atlasName);

private:
    std::vector<std::string> atlasNameList;

    BOOST_DESCRIBE_CLASS(SpriteAtlasMakerTemplateAndTile, (Component), (atlasFormationList, showList), (), ())
};
