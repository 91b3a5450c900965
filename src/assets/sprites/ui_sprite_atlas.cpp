/*
 * Turns the picture list into a lookup by name; `Find` sees nothing until `Init` has run, and a
 * new `Init` drops what `Join` added.
 */
#include "assets/sprites/ui_sprite_atlas.h"

#include "engine/base/debug.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"

template class RegisterClass<UISpriteAtlas>;

void UISpriteAtlas::Init(std::string_view atlasName) {
    spriteDict.clear();
    spriteDict.reserve(spriteList.size());
    for (const auto& sprite : spriteList) {
        if (!sprite) {
            Debug::LogError("预设中有图片为空" + std::string(atlasName));
            continue;
        }
        sprite->SetAtlas(atlasName);
        // If two pictures share a name, the first in the list stays, whereas `Join` lets the
        // newcomer win.
        spriteDict.try_emplace(sprite->Name(), sprite);
    }
}

std::shared_ptr<Picture> UISpriteAtlas::Find(std::string_view spriteName) const {
    const auto found = spriteDict.find(spriteName);
    return found == spriteDict.end() ? nullptr : found->second;
}

void UISpriteAtlas::Join(const UISpriteAtlas& newer) {
    for (const auto& [name, sprite] : newer.spriteDict) spriteDict.insert_or_assign(name, sprite);
}
