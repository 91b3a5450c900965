#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "core/resources/s_sprite.h"
#include "engine/scene/component.h"

// Not used at present. Tools for authors of layouts and maps, which the running game never calls.

/// Replaces the picture on its object by the picture's name, so that the layout does not load the whole atlas.
class UISpriteTag : public Component {
public:
    /// Atlases that are part of the program; their pictures are not replaced.
    static constexpr std::array<std::string_view, 7> UI_EMBED_ATLAS{"box",   "well",  "card", "shade",
                                                                    "arrow", "thumb", "tick"};

    std::string atlasName, spriteName;
    bool isSetValue = false;

    void SetValue();  ///< does nothing if the picture was already replaced

private:
    template <class T>
    bool TakeFrom();

    BOOST_DESCRIBE_CLASS(UISpriteTag, (Component), (atlasName, spriteName, isSetValue, SetValue), (), ())
};

/// Marks an object whose picture must not be replaced.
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
    /// Returns 0 if the name is unknown.
    int GetChoiceIndex(std::string_view atlasName) const;
    void AddAtlas(std::string_view atlasName);

private:
    std::vector<std::string> atlasNameList;

    BOOST_DESCRIBE_CLASS(SpriteAtlasMakerTemplateAndTile, (Component), (atlasFormationList, showList), (), ())
};
