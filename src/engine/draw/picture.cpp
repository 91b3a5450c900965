#include "engine/draw/picture.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/draw/window.h"

Picture::Picture(Pixels given, PictureInfo info)
    : info(std::move(info)),
      size(Vec2{static_cast<float>(given.width), static_cast<float>(given.height)} / given.density),
      pixels(std::move(given)) {
    const int longest = std::max(pixels.width, pixels.height);
    if (longest <= Pages::kLargest) return;
    const auto fit = [&](int length) { return std::max(1, length * Pages::kLargest / longest); };
    pixels = pixels.Shrunk(fit(pixels.width), fit(pixels.height));
}

Picture::~Picture() {
    if (placed) Pages::Remove(area);
}

Rect Picture::Local() const {
    const Vec2 units = size / info.pixelsPerUnit;
    return {-info.pivot.x * units.x, -info.pivot.y * units.y, units.x, units.y};
}

void Picture::Place() const {
    area = Pages::Add(pixels);
    uv = area.Uv();
    pixels = {};
    placed = true;
}

Pixels Picture::Read() const {
    return placed ? Pages::Read(area) : pixels;
}

void Picture::Write(const Pixels& newPixels) {
    if (placed) {
        Pages::Update(area, newPixels);
    } else {
        pixels = newPixels;
    }
}

const Picture& Picture::White() {
    static const auto* white = new Picture(Pixels(1, 1, {255, 255, 255, 255}));
    return *white;
}

namespace {
/// Drawn pictures follow the size of the window at the time, in steps.
float Density() {
    const float scale = static_cast<float>(GameWindow::Height()) / 750;
    return Clamp(std::ceil(scale * 2 - 0.1f) / 2, 1, 2);
}
}  // namespace

std::shared_ptr<Picture> MakePicture(std::string_view name, std::string_view bytes, PictureInfo info) {
    Pixels pixels = DecodePixels(bytes, Density());
    if (pixels.Empty()) {
        LogError("The picture " + std::string(name) + " cannot be read");
        return nullptr;
    }
    auto picture = std::make_shared<Picture>(std::move(pixels), std::move(info));
    picture->SetName(name);
    return picture;
}
