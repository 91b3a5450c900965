#pragma once

#include <array>
#include <functional>
#include <vector>

#include "engine/base/math.h"

class Drawable;

/// Counts at points all over the view who paints them, for whoever wants to know what a frame costs. What hides all
/// below it is drawn first, so what lies there is not painted.
class PaintedPoints {
public:
    /// In view coordinates, from the back to the front.
    void Paint(const Drawable* painter, const std::array<Vec2, 3>& triangle, bool hides);
    void Tell(const std::function<void(const Drawable& painter, double share)>& hear) const;

private:
    static constexpr int kColumns = 200, kRows = 112;
    std::vector<std::vector<const Drawable*>> painters{static_cast<std::size_t>(kColumns) * kRows};
};
