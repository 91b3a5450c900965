#include "engine/ui/image.h"

#include <algorithm>
#include <array>

#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"

namespace {
/// Returns the part of `whole` between two points, given as fractions of its size.
Rect Part(const Rect& whole, Vec2 from, Vec2 to) {
    return {whole.x + whole.width * from.x, whole.y + whole.height * from.y, whole.width * (to.x - from.x),
            whole.height * (to.y - from.y)};
}

/// Returns the largest box with the proportions of `shape` that fits into the area, centred.
Rect Fit(const Rect& area, Vec2 shape) {
    if (shape.x <= 0 || shape.y <= 0) return area;
    const float scale = std::min(area.width / shape.x, area.height / shape.y);
    const Vec2 size = shape * scale;
    return {area.x + (area.width - size.x) / 2, area.y + (area.height - size.y) / 2, size.x, size.y};
}

struct Brush {
    Geometry& out;
    const Affine& place;
    const Picture& picture;
    std::uint32_t colour;

    void Fill(const Rect& area, const Rect& uv) const {
        if (area.width <= 0 || area.height <= 0) return;
        const Vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        DrawVertex* vertex = out.AddQuad();
        for (const Vec2 corner : corners) {
            vertex->position = place.Apply(area.Min() + area.Size() * corner);
            vertex->uv = uv.Min() + uv.Size() * corner;
            vertex->colour = colour;
            vertex->page = picture.Page();
            ++vertex;
        }
    }
};

/// One of the three pieces of a sliced picture along an axis. `from` and `to` are fractions of the rectangle,
/// `pictureFrom` and `pictureTo` of the picture.
struct Slice {
    float from, to, pictureFrom, pictureTo;
};
std::array<Slice, 3> Cut(float length, float pixels, float low, float high, float shrink) {
    const float lowEnd = low * shrink / length, highStart = 1 - high * shrink / length;
    // If there is less room than the picture's middle needs, crop the middle, because squeezing it would blur its
    // edges.
    const float spare = std::max(0.0f, (pixels - low - high) - (highStart - lowEnd) * length) / 2;
    return {{{0, lowEnd, 0, low / pixels},
             {lowEnd, highStart, (low + spare) / pixels, 1 - (high + spare) / pixels},
             {highStart, 1, 1 - high / pixels, 1}}};
}

void FillSliced(const Brush& brush, const Rect& area, const Rect& uv) {
    const Padding border = brush.picture.Border();
    const Vec2 pixels = brush.picture.Size();
    if (area.width <= 0 || area.height <= 0 || pixels.x <= 0 || pixels.y <= 0) return;
    // If the borders do not fit, shrink all of them equally, so that round corners stay round.
    const float width = border.left + border.right, height = border.top + border.bottom;
    const float shrink = std::min({1.0f, area.width / std::max(width, 1.0f), area.height / std::max(height, 1.0f)});
    const auto columns = Cut(area.width, pixels.x, border.left, border.right, shrink);
    const auto rows = Cut(area.height, pixels.y, border.bottom, border.top, shrink);
    for (const Slice& row : rows) {
        for (const Slice& column : columns) {
            brush.Fill(Part(area, {column.from, row.from}, {column.to, row.to}),
                       Part(uv, {column.pictureFrom, row.pictureFrom}, {column.pictureTo, row.pictureTo}));
        }
    }
}
}  // namespace

template class RegisterClass<Image>;

Rect Image::ShownArea() const {
    const Rect area = LocalBounds();
    return picture && keepAspect ? Fit(area, picture->Size()) : area;
}

std::optional<Rect> Image::Quad() const {
    if (shape != ImageShape::Plain) return std::nullopt;
    return ShownArea();
}

void Image::Build(Geometry& out, const Affine& place) {
    const Picture& shown = picture ? *picture : Picture::White();
    const Rect area = ShownArea();
    if (shape == ImageShape::Plain) {
        out.AddRectangle(area, place, shown, color);
        return;
    }
    const Brush brush{out, place, shown, PackColour(color)};
    if (shape == ImageShape::Sliced) return FillSliced(brush, area, shown.Uv());
    Vec2 from{0, 0}, to{1, 1};
    switch (fillStart) {
        case Edge::Left:
            to.x = fillAmount;
            break;
        case Edge::Right:
            from.x = 1 - fillAmount;
            break;
        case Edge::Bottom:
            to.y = fillAmount;
            break;
        case Edge::Top:
            from.y = 1 - fillAmount;
            break;
    }
    brush.Fill(Part(area, from, to), Part(shown.Uv(), from, to));
}

template <class T>
void Image::Set(T& field, T value) {
    if (field == value) return;
    field = std::move(value);
    MarkChanged();
}

void Image::SetPicture(std::shared_ptr<Picture> newPicture) {
    Set(picture, std::move(newPicture));
}
void Image::SetShape(ImageShape newShape) {
    Set(shape, newShape);
}
void Image::SetFillAmount(float amount) {
    Set(fillAmount, Clamp01(amount));
}
void Image::SetFillStart(Edge edge) {
    Set(fillStart, edge);
}
void Image::SetKeepAspect(bool keep) {
    Set(keepAspect, keep);
}

void Image::SetNativeSize() {
    Rectangle* rectangle = Object().GetRectangle();
    if (picture && rectangle) rectangle->SetSize(picture->Size() * (100 / picture->PixelsPerUnit()));
}
