#pragma once

#include <string>

#include "engine/scene/component.h"

class Sprite;
class UISpriteAtlas;

/// A collection of pictures that may be replaced by another one of its name.
struct AtlasFormation {
    Ref<UISpriteAtlas> atlas() const { return mAtlas; }
    void SetAtlas(Ref<UISpriteAtlas> atlas) { mAtlas = atlas; }
    /// The name of the atlas in the collection, else the remembered one.
    const std::string& atlasName();

    Ref<UISpriteAtlas> mAtlas;
    std::string mAtlasName;

    BOOST_DESCRIBE_CLASS(AtlasFormation, (), (mAtlas, mAtlasName), (), ())
};

/// Shows a picture by the names of its collection and its own, unless the sprite beside it shows one already.
class SSprite : public Component, public AtlasFormation {
public:
    /// Without an atlas its name is forgotten, too.
    void SetAtlas(Ref<UISpriteAtlas> atlas);
    void FirstStep() override;

    static constexpr bool kOptionalRefs = true;

    std::string mSpriteName;
    Ref<Sprite> spriteRenderer;  ///< the one on the same object when none is set

    BOOST_DESCRIBE_CLASS(SSprite, (Component, AtlasFormation), (mSpriteName, spriteRenderer), (), ())
};
