#include "engine/ui/image.h"

#include <algorithm>
#include <array>

#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"

namespace {
const RegisterClass<Image> registration;

/// The part of `whole` between two fractions of it on each axis.
Rect Part(const Rect& whole, Vec2 from, Vec2 to) {
    return {whole.x + whole.width * from.x, whole.y + whole.height * from.y, whole.width * (to.x - from.x),
            whole.height * (to.y - from.y)};
}

/// The largest box of this shape in the middle of the area.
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

/// Where a sliced picture is cut on one axis: in the rectangle and in the texture, both as fractions.
struct Cuts {
    std::array<float, 4> area, picture;
};
Cuts Cut(float length, float pixels, float low, float high) {
    if (length <= 0 || pixels <= 0) return {{0, 0, 1, 1}, {0, 0, 1, 1}};
    // Borders that don't fit side by side shrink together.
    const float shrink = low + high > length ? length / (low + high) : 1;
    return {{0, low * shrink / length, 1 - high * shrink / length, 1}, {0, low / pixels, 1 - high / pixels, 1}};
}

void FillSliced(const Brush& brush, const Rect& area, const Rect& uv) {
    const Padding border = brush.picture.Border();
    const Vec2 pixels = brush.picture.Size();
    const Cuts x = Cut(area.width, pixels.x, border.left, border.right);
    const Cuts y = Cut(area.height, pixels.y, border.bottom, border.top);
    for (std::size_t row = 0; row < 3; ++row) {
        for (std::size_t column = 0; column < 3; ++column) {
            brush.Fill(Part(area, {x.area[column], y.area[row]}, {x.area[column + 1], y.area[row + 1]}),
                       Part(uv, {x.picture[column], y.picture[row]}, {x.picture[column + 1], y.picture[row + 1]}));
        }
    }
}
}  // namespace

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
