/*
 * Replaces a picture reference by its names, and keeps the atlas names that an author can choose
 * from. `SetValue` tries an `Image` first and turns to a `Sprite` if that gives nothing. The name
 * list is derived from `atlasFormationList`, so `UpdateAtlasNameList` has to run after a change
 * there.
 */
#include "assets/sprites/sprite_authoring.h"

#include <algorithm>

#include "assets/sprites/ui_sprite_atlas.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<UISpriteTag>;
template class RegisterClass<UISpriteTagImmune>;
template class RegisterClass<SpriteAtlasMakerTemplateAndTile>;

template <class T>
bool UISpriteTag::TakeFrom() {
    T* shown = Object().Get<T>();
    if (!shown || !shown->GetPicture()) return false;
    const auto sprite = shown->GetPicture();
    isSetValue = true;
    // A built-in picture stays and no names are stored, but the result is true, so `SetValue` does
    // not go on to the `Sprite`.
    if (std::ranges::find(UI_EMBED_ATLAS, sprite->Atlas()) != UI_EMBED_ATLAS.end()) return true;
    atlasName = sprite->Atlas();
    spriteName = sprite->Name();
    shown->SetPicture(nullptr);
    return true;
}

void UISpriteTag::SetValue() {
    if (!isSetValue && !TakeFrom<Image>()) TakeFrom<Sprite>();
}

void SpriteAtlasMakerTemplateAndTile::UpdateAtlasNameList() {
    atlasNameList.clear();
    for (AtlasFormation& entry : atlasFormationList) {
        // Entries without an atlas are skipped, so an index in `atlasNameList` can differ from the
        // one in `atlasFormationList`.
        if (!entry.atlas()) continue;
        entry.atlas()->Init(entry.atlasName());
        atlasNameList.push_back(entry.atlasName());
    }
}

int SpriteAtlasMakerTemplateAndTile::GetChoiceIndex(std::string_view atlasName) const {
    const auto found = std::ranges::find(atlasNameList, atlasName);
    return found == atlasNameList.end() ? 0 : static_cast<int>(found - atlasNameList.begin());
}

void SpriteAtlasMakerTemplateAndTile::AddAtlas(std::string_view atlasName) {
    atlasFormationList.emplace_back().mAtlasName = atlasName;
    UpdateAtlasNameList();
}
