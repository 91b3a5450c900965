#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

#include "engine/base/math.h"

class Drawable;
enum class ShaderLevel : std::uint8_t;

/// Measures how much of the view each drawable paints, on a grid of sample points, to find out what makes a frame slow.
/// Drawables behind an opaque part do not count, because they are not painted.
class PaintedPoints {
public:
    struct Painter {
        const Drawable* drawable;
        ShaderLevel program;
        friend auto operator<=>(const Painter&, const Painter&) = default;
    };
    /// Adds a triangle in view coordinates. Call this in order from back to front. `hides` is true for opaque parts.
    void Paint(const Painter& painter, const std::array<Vec2, 3>& triangle, bool hides);
    void Tell(const std::function<void(const Drawable& painter, ShaderLevel program, double share)>& hear) const;

private:
    static constexpr int kColumns = 200, kRows = 112;
    std::vector<std::vector<Painter>> painters{static_cast<std::size_t>(kColumns) * kRows};
};
