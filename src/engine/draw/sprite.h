#pragma once

#include <memory>

#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"

/// Shows a picture on the board. In the user interface, use `Image` instead.
class Sprite : public Drawable {
public:
    const std::shared_ptr<Picture>& GetPicture() const { return picture; }
    void SetPicture(std::shared_ptr<Picture> picture);
    void SetFlip(bool x, bool y);
    /// The size in world units, without the object's scale. By default, this is the picture's size; setting 0 restores
    /// the default.
    Vec2 Size() const;
    void SetSize(Vec2 size);

    void Build(Geometry& out, const Affine& place) override;
    Rect LocalBounds() const override;
    std::optional<Rect> Quad() const override;

    static constexpr const char* kMainField = "picture";

private:
    std::shared_ptr<Picture> picture;
    bool flipX = false, flipY = false;
    Vec2 size;

    BOOST_DESCRIBE_CLASS(Sprite, (Drawable), (picture, flipX, flipY, size), (), ())
};
