#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "assets/sprites/s_sprite.h"
#include "engine/scene/component.h"

/// Not used at present. The collections of pictures that editing tools offer.
class DefaultAtlasSet : public Component {
public:
    const std::vector<std::string>& AtlasNameList() const { return atlasNameList; }
    void UpdateAtlasNameList();
    /// Returns the index of a name in the list, or 0 if the name is unknown.
    int GetChoiceIndex(std::string_view name) const;
    void AddAtlas(std::string_view name);

    std::vector<AtlasFormation> atlasFormationList;
    bool showList = false;

private:
    std::vector<std::string> atlasNameList;

    BOOST_DESCRIBE_CLASS(DefaultAtlasSet, (Component), (atlasFormationList, atlasNameList, showList), (), ())
};

/// Not used at present. Tells editing tools how to label the values of an enum, and in which order to list them.
struct EnumLabelAttribute {
    std::string label;
    std::vector<int> order{};
};
