#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

#include "engine/base/math.h"

class Drawable;
enum class ShaderLevel : std::uint8_t;

/// Counts at points all over the view who paints them, for whoever wants to know what a frame costs. What hides all
/// below it is drawn first, so what lies there is not painted.
class PaintedPoints {
public:
    struct Painter {
        const Drawable* drawable;
        ShaderLevel program;
        friend auto operator<=>(const Painter&, const Painter&) = default;
    };
    /// In view coordinates, from the back to the front.
    void Paint(const Painter& painter, const std::array<Vec2, 3>& triangle, bool hides);
    void Tell(const std::function<void(const Drawable& painter, ShaderLevel program, double share)>& hear) const;

private:
    static constexpr int kColumns = 200, kRows = 112;
    std::vector<std::vector<Painter>> painters{static_cast<std::size_t>(kColumns) * kRows};
};
