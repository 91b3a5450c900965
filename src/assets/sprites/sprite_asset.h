#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/math.h"

class Picture;

// In no layout today. For small pictures inside a line of text, such as the faces of the chat.

struct SpriteInfor {
    int Id = 0;
    std::string Name;
    Vec2 Pivot;
    Rect Rect;  ///< on the sheet
    std::shared_ptr<Picture> Sprite;
    std::string Tag;
    std::vector<Vec2> Uv;  ///< of its corners
};

/// What a text means by one tag; several pictures are its frames.
struct SpriteInforGroup {
    std::string Tag;
    std::vector<SpriteInfor> ListSpriteInfor;
    float Width = 1;
    float Size = 24;
};

/// A sheet of such pictures.
class SpriteAsset : public Asset {
public:
    int Id = 0;
    bool IsStatic = false;  ///< its pictures do not move
    std::shared_ptr<Picture> TexSource;
    std::vector<SpriteInforGroup> ListSpriteGroup;
};

/// One picture at its place in a text.
struct SpriteTagInfo {
    int Id = 0;  ///< of the sheet
    std::string Tag;
    Vec2 Size;
    std::array<Vec3, 4> Pos;
    std::array<Vec2, 4> Uv;
};
