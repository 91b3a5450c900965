#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/base/math.h"
#include "engine/draw/pages.h"
#include "engine/draw/pixels.h"

/// How a picture is placed, cut and scaled. An SVG file says it in its first element, for example
/// data-pivot="0.5 0" data-border="24 24 12 12" data-unit="100".
struct PictureInfo {
    Vec2 pivot{0.5f, 0.5f};  ///< as a fraction of the size, from the bottom-left
    Padding border;          ///< in pixels; what stays unstretched in a sliced image
    float pixelsPerUnit = 100;
};

/// A picture that sprites, images and particles show. All pictures and glyphs stand together on the pages of one
/// texture; a picture takes its place there when it is first drawn.
class Picture : public Asset {
public:
    explicit Picture(Pixels pixels, PictureInfo info = {});
    ~Picture() override;

    /// The group of pictures that it was found in; empty for others.
    const std::string& Atlas() const { return atlas; }
    void SetAtlas(std::string_view name) { atlas = name; }
    Vec2 Size() const { return size; }
    Vec2 Pivot() const { return info.pivot; }
    Padding Border() const { return info.border; }
    float PixelsPerUnit() const { return info.pixelsPerUnit; }
    /// The picture's box in world units around its pivot.
    Rect Local() const;

    /// The rectangle in the texture as fractions of it.
    const Rect& Uv() const {
        if (!placed) Place();
        return uv;
    }
    std::uint16_t Page() const { return Area().page; }
    const PageArea& Area() const {
        if (!placed) Place();
        return area;
    }

    /// What it shows, as pixels.
    Pixels Read() const;

    /// One white pixel, for plain rectangles.
    static const Picture& White();

private:
    void Place() const;

    PictureInfo info;
    std::string atlas;
    Vec2 size;
    mutable Pixels pixels;  ///< until it has its place
    mutable PageArea area;
    mutable Rect uv;
    mutable bool placed = false;
};

/// A picture from the bytes of a PNG or JPEG file, which may come from anywhere; null when they are none. An SVG counts
/// only when it is known to be ours.
std::shared_ptr<Picture> MakePicture(std::string_view bytes, bool mayBeSvg = false);
/// One of our own SVGs, so many times as large as it says.
std::shared_ptr<Picture> MakeDrawing(std::string_view svg, float scale);
