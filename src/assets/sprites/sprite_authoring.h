#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "core/resources/s_sprite.h"
#include "engine/scene/component.h"

// In no layout today. For those who make layouts and maps; the running game never calls these helpers.

/// Remembers the picture on its object by name and takes it off, so that the layout doesn't drag the atlas along.
class UISpriteTag : public Component {
public:
    /// Atlases of the program itself, which stay.
    static constexpr std::array<std::string_view, 7> UI_EMBED_ATLAS{"box",   "well",  "card", "shade",
                                                                    "arrow", "thumb", "tick"};

    std::string atlasName, spriteName;
    bool isSetValue = false;

    void SetValue();  ///< once

private:
    template <class T>
    bool TakeFrom();

    BOOST_DESCRIBE_CLASS(UISpriteTag, (Component), (atlasName, spriteName, isSetValue, SetValue), (), ())
};

/// Marks an object whose picture stays where it is.
class UISpriteTagImmune : public Component {
    BOOST_DESCRIBE_CLASS(UISpriteTagImmune, (Component), (), (), ())
};

/// The atlases that a map's author can choose from.
class SpriteAtlasMakerTemplateAndTile : public Component {
public:
    std::vector<AtlasFormation> atlasFormationList;
    bool showList = false;

    void UpdateAtlasNameList();
    const std::vector<std::string>& AtlasNameList() const { return atlasNameList; }
    /// 0 for an unknown name.
    int GetChoiceIndex(std::string_view atlasName) const;
    void AddAtlas(std::string_view atlasName);

private:
    std::vector<std::string> atlasNameList;

    BOOST_DESCRIBE_CLASS(SpriteAtlasMakerTemplateAndTile, (Component), (atlasFormationList, showList), (), ())
};
