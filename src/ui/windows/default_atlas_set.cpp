/*
 * Keeps a list of names in the same order as atlasFormationList, so that an index is valid for
 * both. AddAtlas rebuilds the names itself; after a direct change of atlasFormationList, call
 * UpdateAtlasNameList.
 */
#include "ui/windows/default_atlas_set.h"

#include <algorithm>

#include "assets/sprites/ui_sprite_atlas.h"
#include "engine/scene/register.h"

template class RegisterClass<DefaultAtlasSet>;

void DefaultAtlasSet::UpdateAtlasNameList() {
    atlasNameList.clear();
    for (AtlasFormation& atlas : atlasFormationList) atlasNameList.push_back(atlas.atlasName());
}

int DefaultAtlasSet::GetChoiceIndex(std::string_view name) const {
    const auto found = std::ranges::find(atlasNameList, name);
    // The result 0 can also mean the first name, and in an empty list it is not a valid index.
    return found == atlasNameList.end() ? 0 : static_cast<int>(found - atlasNameList.begin());
}

void DefaultAtlasSet::AddAtlas(std::string_view name) {
    atlasFormationList.push_back({{}, std::string(name)});
    UpdateAtlasNameList();
}
