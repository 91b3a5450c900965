#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/base/math.h"
#include "engine/draw/pages.h"
#include "engine/draw/pixels.h"

/// How a picture is placed, stretched and scaled. An SVG file contains these values as attributes of its first element,
/// for example data-pivot="0.5 0" data-border="24 24 12 12" data-unit="100". The border's numbers are left, right, top
/// and bottom.
struct PictureInfo {
    Vec2 pivot{0.5f, 0.5f};  ///< as a fraction of the size, from the bottom-left
    Padding border;          ///< in pixels; edges that keep their thickness when a sliced image is stretched
    float pixelsPerUnit = 100;
};

/// A picture for sprites, images and particles. All pictures and glyphs share the pages of one texture; a picture is
/// copied to a page when it is first drawn.
class Picture : public Asset {
public:
    explicit Picture(Pixels pixels, PictureInfo info = {});
    ~Picture() override;

    /// Name of the atlas that contains the picture; empty if there is none.
    const std::string& Atlas() const { return atlas; }
    void SetAtlas(std::string_view name) { atlas = name; }
    Vec2 Size() const { return size; }
    Vec2 Pivot() const { return info.pivot; }
    Padding Border() const { return info.border; }
    float PixelsPerUnit() const { return info.pixelsPerUnit; }
    /// The picture's box in world units, relative to its pivot.
    Rect Local() const;

    /// The picture's rectangle on its texture page, as fractions of the page.
    const Rect& Uv() const {
        if (!placed) Place();
        return uv;
    }
    std::uint16_t Page() const { return Area().page; }
    const PageArea& Area() const {
        if (!placed) Place();
        return area;
    }

    /// Returns a copy of the pixels.
    Pixels Read() const;

    /// One white pixel, for plain rectangles.
    static const Picture& White();

private:
    void Place() const;

    PictureInfo info;
    std::string atlas;
    Vec2 size;
    mutable Pixels pixels;  ///< empty once copied to a texture page
    mutable PageArea area;
    mutable Rect uv;
    mutable bool placed = false;
};

/// Makes a picture from the bytes of a PNG or JPEG file, which may come from an untrusted source. Returns null for
/// anything else. Set `mayBeSvg` only for our own files, to allow SVG too.
std::shared_ptr<Picture> MakePicture(std::string_view bytes, bool mayBeSvg = false);
/// Makes a picture from one of our own SVGs, enlarged by `scale`.
std::shared_ptr<Picture> MakeDrawing(std::string_view svg, float scale);
