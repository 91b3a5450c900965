#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/resources/s_sprite.h"
#include "engine/scene/component.h"

/// In no layout today. For editing tools: the collections of pictures that they offer.
class DefaultAtlasSet : public Component {
public:
    const std::vector<std::string>& AtlasNameList() const { return atlasNameList; }
    void UpdateAtlasNameList();
    /// Place of a name in the list; the first place for an unknown one.
    int GetChoiceIndex(std::string_view name) const;
    void AddAtlas(std::string_view name);

    std::vector<AtlasFormation> atlasFormationList;
    bool showList = false;

private:
    std::vector<std::string> atlasNameList;

    BOOST_DESCRIBE_CLASS(DefaultAtlasSet, (Component), (atlasFormationList, atlasNameList, showList), (), ())
};

/// How editing tools label the values of an enum, and in which order.
struct EnumLabelAttribute {
    std::string label;
    std::vector<int> order{};
};
