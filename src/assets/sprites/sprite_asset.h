#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/math.h"

class Picture;

// The types in this file are not used at present. They describe small pictures inside texts, such as chat emojis.

struct SpriteInfor {
    int Id = 0;
    std::string Name;
    Vec2 Pivot;
    Rect Rect;  ///< the picture's area on the sheet
    std::shared_ptr<Picture> Sprite;
    std::string Tag;
    std::vector<Vec2> Uv;  ///< texture coordinates of the picture's corners
};

/// The picture that replaces a tag in a text. If there are several pictures, they are the frames of an animation.
struct SpriteInforGroup {
    std::string Tag;
    std::vector<SpriteInfor> ListSpriteInfor;
    float Width = 1;
    float Size = 24;
};

/// A sheet of pictures that can be shown inside texts.
class SpriteAsset : public Asset {
public:
    int Id = 0;
    bool IsStatic = false;  ///< true if its pictures are not animated
    std::shared_ptr<Picture> TexSource;
    std::vector<SpriteInforGroup> ListSpriteGroup;
};

/// A picture and its position in a text.
struct SpriteTagInfo {
    int Id = 0;  ///< id of the sheet
    std::string Tag;
    Vec2 Size;
    std::array<Vec3, 4> Pos;
    std::array<Vec2, 4> Uv;
};
