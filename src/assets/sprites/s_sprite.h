#pragma once

#include <string>

#include "engine/scene/component.h"

class Sprite;
class UISpriteAtlas;

/// A sprite atlas and its name. The name is kept after the atlas is destroyed.
struct AtlasFormation {
    Ref<UISpriteAtlas> atlas() const { return mAtlas; }
    void SetAtlas(Ref<UISpriteAtlas> atlas) { mAtlas = atlas; }
    /// Returns the name of the atlas, or the last known name if there is no atlas.
    const std::string& atlasName();

    Ref<UISpriteAtlas> mAtlas;
    std::string mAtlasName;

    BOOST_DESCRIBE_CLASS(AtlasFormation, (), (mAtlas, mAtlasName), (), ())
};

/// Not used at present. Sets the picture of a `Sprite` that has none, by the names of the picture and its atlas.
class SSprite : public Component, public AtlasFormation {
public:
    /// Unlike `AtlasFormation::SetAtlas`, also clears the atlas name if `atlas` is null.
    void SetAtlas(Ref<UISpriteAtlas> atlas);
    void FirstStep() override;

    static constexpr bool kOptionalRefs = true;

    std::string mSpriteName;
    Ref<Sprite> spriteRenderer;  ///< if not set, the sprite on the same object is used

    BOOST_DESCRIBE_CLASS(SSprite, (Component, AtlasFormation), (mSpriteName, spriteRenderer), (), ())
};
