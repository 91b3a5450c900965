/*
 * Keeps a picture's pixels in memory until something asks for its place on a texture page, then
 * moves them there and drops its own copy. From then on `Read` fetches them from the page, and the
 * destructor gives the area back. The functions at the end decode files, choose how finely SVGs
 * are drawn and read the layout attributes.
 */
#include "engine/draw/picture.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/picture_size.h"
#include "engine/draw/shaders/coloured_copies.h"
#include "engine/draw/triangles/outline.h"
#include "engine/draw/window.h"

// `size` is declared before `pixels`, so it is computed before `given` is moved away. It is in
// nominal pixels and stays the same if the picture is shrunk below.
Picture::Picture(Pixels given, PictureInfo info)
    : info(info),
      size(Vec2{static_cast<float>(given.width), static_cast<float>(given.height)} / given.density),
      pixels(std::move(given)) {
    const int longest = std::max(pixels.width, pixels.height);
    if (longest <= Pages::kLargest) return;
    // Keeps the proportions: 4080 x 1000 becomes 2040 x 500. A very thin side stays at least 1.
    const auto fit = [&](int length) { return std::max(1, length * Pages::kLargest / longest); };
    pixels = pixels.Shrunk(fit(pixels.width), fit(pixels.height));
}

Picture::~Picture() {
    // Without this, a picture that was never placed would free room on page 0 that it doesn't own.
    if (!placed) return;
    Outlines::Remove(area);
    ColouredCopies::Forget(area);
    Pages::Remove(area);
}

Rect Picture::Local() const {
    // For 200 x 100 pixels, 100 per unit and pivot (0.5, 0), the result is {-1, 0, 2, 1}.
    const Vec2 units = size / info.pixelsPerUnit;
    return {-info.pivot.x * units.x, -info.pivot.y * units.y, units.x, units.y};
}

void Picture::Place() const {
    area = Pages::Add(pixels);
    uv = area.Uv();
    // Needs the pixels, so it must come before they are dropped.
    Outlines::Add(area, pixels);
    pixels = {};
    placed = true;
}

Pixels Picture::Read() const {
    return placed ? Pages::Read(area) : pixels;
}

const Picture& Picture::White() {
    static const auto* white = new Picture(Pixels(1, 1, {255, 255, 255, 255}));
    return *white;
}

namespace {
/// Returns the scale at which SVGs are drawn: 1, 1.5 or 2. It suits the current height of the window, and also its
/// largest height, in case the player maximises it later. The latter is rounded down, because larger pictures delay the
/// start: with 1080 lines, they would take a third more processor time for a small gain.
float Density() {
    // Counts half steps of 375 lines. A window of 1080 lines gives 2.88, rounded up to 3, so the
    // scale is 1.5. The 0.1 keeps a window just above a step, such as 760 lines, at the lower
    // scale.
    const auto halves = [](int height) { return static_cast<float>(height) / 375; };
    const float now = std::ceil(halves(GameWindow::Height()) - 0.1f);
    const float later = std::floor(halves(GameWindow::LargestHeight()));
    return Clamp(std::max(now, later) / 2, 1, 2);
}

PictureInfo ReadInfo(std::string_view drawing) {
    PictureInfo info;
    if (const auto pivot = SvgNumbers(drawing, "data-pivot"); pivot.size() == 2) info.pivot = {pivot[0], pivot[1]};
    const auto border = SvgNumbers(drawing, "data-border");
    if (border.size() == 1) info.border = {border[0], border[0], border[0], border[0]};
    if (border.size() == 4) info.border = {border[0], border[1], border[2], border[3]};
    const auto unit = SvgNumbers(drawing, "data-unit");
    // Zero is refused because `Local` divides by this number.
    if (unit.size() == 1 && unit[0] > 0) info.pixelsPerUnit = unit[0];
    return info;
}

const AssetReader pictureReader{
    typeid(Picture), ".svg .png .jpg",
    [](std::string_view, std::string_view, std::string bytes) { return AssetPtr(MakePicture(bytes, true)); }};
}  // namespace

std::shared_ptr<Picture> MakePicture(std::string_view bytes, bool mayBeSvg) {
    Pixels pixels = DecodePixels(bytes, mayBeSvg ? Density() : 0);
    if (pixels.Empty()) return nullptr;
    return std::make_shared<Picture>(std::move(pixels), ReadInfo(bytes.substr(0, 2000)));
}

std::shared_ptr<Picture> MakeDrawing(std::string_view svg, float scale) {
    Pixels pixels = DecodePixels(svg, Density() * scale);
    if (pixels.Empty()) return nullptr;
    // Leaves `scale` out of the density, so the picture really gets larger: 100 nominal pixels at
    // density 1.5 and scale 2 become 300 pixels, and `Size` reports 200.
    pixels.density = Density();
    return std::make_shared<Picture>(std::move(pixels), ReadInfo(svg));
}
