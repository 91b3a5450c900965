/*
 * Renders triangles into a picture's area on its texture page. The public functions differ only in
 * the geometry and shader values they prepare; `DrawOnce` does the drawing for all of them. It
 * places the picture, uploads waiting pixels, draws into a temporary framebuffer and lets that
 * framebuffer's destructor copy the result to the page.
 */
#include "engine/draw/picture_drawing.h"

#include <GLES3/gl3.h>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/pages.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/triangles/triangle_buffer.h"
#include "engine/draw/window.h"
#include "engine/scene/object.h"

namespace {
/// A temporary framebuffer to draw a picture into. The destructor copies the result to the picture's area on its
/// texture page. Drawing straight onto the page is impossible, because the shaders read from it.
class PictureFrame {
public:
    explicit PictureFrame(const PageArea& area) : area(area) {
        glGenFramebuffers(1, &frame);
        glGenRenderbuffers(1, &colours);
        glBindRenderbuffer(GL_RENDERBUFFER, colours);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, area.width, area.height);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colours);
        glViewport(0, 0, area.width, area.height);
        // Starts out transparent, so that old content disappears also where no triangle is drawn.
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    ~PictureFrame() {
        // Must come first, while the temporary framebuffer is still the one being read.
        Pages::CopyFromFrame(area);
        glBindFramebuffer(GL_FRAMEBUFFER, GameWindow::Frame());
        glDeleteFramebuffers(1, &frame);
        glDeleteRenderbuffers(1, &colours);
    }
    PictureFrame(const PictureFrame&) = delete;
    PictureFrame& operator=(const PictureFrame&) = delete;

private:
    PageArea area;
    GLuint frame = 0, colours = 0;
};

void DrawOnce(Picture& into, Geometry geometry, const Affine& toView) {
    // `Area` puts the picture on a page if it has none yet. `Bind` must follow, so that the
    // texture has that page before the result is copied to it.
    const PageArea area = into.Area();
    Pages::Bind();
    Renderer::StartBlending();
    // Declared before the buffer and destroyed after it, at the end of the function, when the
    // drawing is done.
    const PictureFrame frame(area);
    TriangleBuffer buffer;
    buffer.geometry = std::move(geometry);
    buffer.AllChanged();
    const auto count = static_cast<std::uint32_t>(buffer.geometry.indices.size());
    const TriangleRun all{0, count, LevelOf(buffer.geometry)};
    // Without triangles, the picture still becomes transparent, because the cleared framebuffer is
    // copied anyway.
    if (count > 0) buffer.Draw({&all, 1}, toView);
}
}  // namespace

void DrawSilhouettes(Picture& into, const Camera& camera, std::span<Drawable* const> drawables) {
    if (!GameWindow::IsOpen()) return;
    Geometry shapes;
    for (Drawable* drawable : drawables) {
        Affine place = drawable->Object().Placement();
        // Shifts the shape by the distance between the two origins, so that positions are relative
        // to the camera's.
        place.t += drawable->Object().Origin() - camera.Object().Origin();
        drawable->Build(shapes, place);
    }
    for (DrawVertex& vertex : shapes.vertices) {
        if (vertex.shade == Shade::Normal) vertex.shade = Shade::Silhouette;
        // Sets the three colour bytes to white and keeps alpha in the top byte: 0x80402010 becomes
        // 0x80FFFFFF.
        vertex.colour |= 0xFFFFFF;
    }
    DrawOnce(into, std::move(shapes), camera.ToView());
}

void DrawWaterShadow(Picture& into, const Picture& silhouettes, const WaterShadow& shadow) {
    if (!GameWindow::IsOpen()) return;
    Geometry sheet;
    // Covers the whole output, which reaches from -1 to 1 in both directions.
    const Rect whole{-1, -1, 2, 2};
    Color color = shadow.color;
    color.a *= shadow.darkest;
    DrawVertex* corners = sheet.AddRectangle(whole, {}, silhouettes, color);
    for (int i = 0; i < 4; ++i) {
        DrawVertex& corner = corners[i];
        corner.shade = Shade::WaterShadow;
        // The shader gets its position on the sheet and the reach through the vertex values.
        corner.values[0] = corner.position.x, corner.values[1] = corner.position.y;
        corner.values[2] = shadow.reach.x, corner.values[3] = shadow.reach.y;
    }
    const Picture& noise = shadow.noise ? *shadow.noise : Picture::White();
    Shaders::SetWater(shadow.place, silhouettes, noise);
    DrawOnce(into, std::move(sheet), {});
}

std::unique_ptr<Picture> DrawColoured(const PageArea& from, const DrawVertex& look) {
    Picture drawn(Pixels(from.width, from.height));
    Geometry sheet;
    const Rect uv = from.Uv();
    DrawVertex* corners = sheet.AddQuad();
    for (int i = 0; i < 4; ++i) {
        // The corners go bottom-left, top-left, top-right, bottom-right.
        const auto right = static_cast<float>(i >= 2), up = static_cast<float>(i == 1 || i == 2);
        // Copies page, shade and values too; position and texture coordinates are then replaced.
        corners[i] = look;
        corners[i].position = {2 * right - 1, 2 * up - 1};
        corners[i].uv = {uv.x + right * uv.width, uv.y + up * uv.height};
        // Makes alpha full, so that the transparency of `look` doesn't become part of the copy.
        corners[i].colour |= 0xFF000000;
    }
    DrawOnce(drawn, std::move(sheet), {});
    // Reads the pixels back into a new picture instead of returning `drawn`, whose gap and smaller
    // mipmap levels were not updated by the drawing. The new one gets them right when it is
    // placed, and `drawn` frees its area here.
    return std::make_unique<Picture>(drawn.Read());
}
