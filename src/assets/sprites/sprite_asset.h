#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/math.h"

class Picture;

// Not used at present. For small pictures inside a text, such as the emojis of the chat.

struct SpriteInfor {
    int Id = 0;
    std::string Name;
    Vec2 Pivot;
    Rect Rect;  ///< position on the sheet
    std::shared_ptr<Picture> Sprite;
    std::string Tag;
    std::vector<Vec2> Uv;  ///< texture coordinates of its corners
};

/// The pictures for one tag in a text; several pictures are the frames of an animation.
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
