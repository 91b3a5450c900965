#include "engine/draw/geometry.h"

#include "engine/draw/picture.h"

DrawVertex* Geometry::AddRectangle(const Rect& box, const Affine& place, const Picture& picture, Color color) {
    const Rect& uv = picture.Uv();
    DrawVertex* corners = AddQuad();
    for (int i = 0; i < 4; ++i) {
        const auto right = static_cast<float>(i / 2), up = static_cast<float>(i == 1 || i == 2);
        DrawVertex& corner = corners[i];
        corner.position = place.Apply(Vec2{box.x + right * box.width, box.y + up * box.height});
        corner.uv = {uv.x + right * uv.width, uv.y + up * uv.height};
        corner.colour = PackColour(color);
        corner.page = picture.Page();
    }
    return corners;
}
