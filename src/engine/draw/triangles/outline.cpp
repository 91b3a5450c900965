#include "engine/draw/triangles/outline.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <vector>

#include "engine/draw/pixels.h"

namespace {
/// Pictures with a side below this many pixels keep their full rectangle, because more corners would cost more than
/// they save.
constexpr int kSmallest = 32;
/// Margins in pixels, needed because mipmaps mix neighbouring pixels: kBlur around the visible part, kInset between an
/// opaque rhombus and the nearest pixels that are not opaque.
constexpr float kBlur = 4, kInset = 3;
/// Transparent edges are cut off only if they make up at least kWorthCutting of the picture's area. An opaque part is
/// used only if it covers at least kWorthHiding of this area; for sliced pictures, it may be smaller.
constexpr float kWorthCutting = 0.12f, kWorthHiding = 0.2f;

// --- the outline of the visible part

/// The visible pixels of a row lie in [from, to).
struct Row {
    int from, to;
};

std::vector<Row> VisibleRows(const Pixels& pixels) {
    const auto isVisible = [](Pixel p) { return p.a != 0; };
    std::vector<Row> rows;
    for (int y = 0; y < pixels.height; ++y) {
        const Pixel* row = &pixels.At(0, y);
        const Pixel* first = std::find_if(row, row + pixels.width, isVisible);
        const Pixel* last = row + pixels.width;
        while (last > first && !isVisible(last[-1])) --last;
        rows.push_back({static_cast<int>(first - row), static_cast<int>(last - row)});
    }
    return rows;
}

/// A right-angled triangle to cut off at a corner of a rectangle. `x` and `y` are the lengths of its legs in pixels.
struct Cut {
    float x = 0, y = 0;
    float Area() const { return x * y / 2; }
};

/// Returns the largest cut that removes no visible pixel. The signs select the corner: -1 is the left or lower side.
Cut LargestCut(const std::vector<Row>& rows, const Rect& box, float signX, float signY) {
    // includes 0.5, the slope of the edges of a board cell
    constexpr float kSlopes[] = {0.25f, 0.35f, 0.5f, 0.7f, 1, 1.4f, 2, 3, 4};
    Cut best;
    for (const float slope : kSlopes) {
        float nearest = box.width * slope + box.height;
        for (int y = 0; y < static_cast<int>(rows.size()); ++y) {
            if (rows[y].from >= rows[y].to) continue;
            const float x =
                signX < 0 ? static_cast<float>(rows[y].from) - box.x : box.Max().x - static_cast<float>(rows[y].to);
            const float up = signY < 0 ? static_cast<float>(y) - box.y : box.Max().y - static_cast<float>(y + 1);
            nearest = std::min(nearest, x * slope + up);
        }
        nearest -= kBlur * std::sqrt(slope * slope + 1);
        const Cut cut{nearest / slope, nearest};
        if (nearest > 0 && cut.Area() > best.Area()) best = cut;
    }
    return best;
}

/// Shrinks the cuts at both ends of a side if they overlap.
void Fit(Cut& a, Cut& b, float Cut::* leg, float side) {
    const float both = a.*leg + b.*leg;
    if (both <= side) return;
    for (Cut* cut : {&a, &b}) cut->x *= side / both, cut->y *= side / both;
}

void FindAround(Outline& outline, const Pixels& pixels) {
    const std::vector<Row> rows = VisibleRows(pixels);
    const auto width = static_cast<float>(pixels.width), height = static_cast<float>(pixels.height);
    Vec2 min{width, height}, max;
    for (int y = 0; y < pixels.height; ++y) {
        if (rows[y].from >= rows[y].to) continue;
        min = {std::min(min.x, static_cast<float>(rows[y].from)), std::min(min.y, static_cast<float>(y))};
        max = {std::max(max.x, static_cast<float>(rows[y].to)), static_cast<float>(y + 1)};
    }
    // A fully transparent picture keeps its full rectangle, because something will be drawn into it later.
    if (max.x <= min.x) return;
    min = {std::max(min.x - kBlur, 0.0f), std::max(min.y - kBlur, 0.0f)};
    max = {std::min(max.x + kBlur, width), std::min(max.y + kBlur, height)};
    const Rect box{min.x, min.y, max.x - min.x, max.y - min.y};

    Cut lowLeft = LargestCut(rows, box, -1, -1), highLeft = LargestCut(rows, box, -1, 1);
    Cut highRight = LargestCut(rows, box, 1, 1), lowRight = LargestCut(rows, box, 1, -1);
    Fit(lowLeft, highLeft, &Cut::y, box.height), Fit(lowRight, highRight, &Cut::y, box.height);
    Fit(lowLeft, lowRight, &Cut::x, box.width), Fit(highLeft, highRight, &Cut::x, box.width);
    const float left = box.width * box.height - lowLeft.Area() - highLeft.Area() - highRight.Area() - lowRight.Area();
    if (left > (1 - kWorthCutting) * width * height) return;

    outline.around = 0;
    const auto add = [&](float x, float y) {
        const Vec2 corner{x / width, y / height};
        const int last = outline.around - 1;
        const auto isAt = [&](int i) {
            return std::abs(outline.corners[i].x - corner.x) * width +
                       std::abs(outline.corners[i].y - corner.y) * height <
                   1;
        };
        if (last >= 0 && (isAt(last) || isAt(0))) return;
        outline.corners[outline.around++] = corner;
    };
    add(min.x + lowLeft.x, min.y), add(min.x, min.y + lowLeft.y);
    add(min.x, max.y - highLeft.y), add(min.x + highLeft.x, max.y);
    add(max.x - highRight.x, max.y), add(max.x, max.y - highRight.y);
    add(max.x, min.y + lowRight.y), add(max.x - lowRight.x, min.y);
}

// --- the opaque part, which hides everything behind it

/// Divides a picture into small squares. A square counts as opaque only if all pixels in it and in the squares around
/// it are opaque, because mipmaps mix neighbouring pixels.
class Squares {
public:
    explicit Squares(const Pixels& pixels)
        : size(std::max(static_cast<int>(kBlur) + 1, (std::max(pixels.width, pixels.height) + kMost - 1) / kMost)),
          columns(pixels.width / size),
          rows(pixels.height / size),
          isOpaque(static_cast<std::size_t>(columns) * rows, true) {
        std::vector<bool> own(isOpaque.size(), true);
        for (int y = 0; y < rows; ++y) {
            for (int x = 0; x < columns; ++x) own[y * columns + x] = IsFull(pixels, x, y);
        }
        for (int y = 0; y < rows; ++y) {
            for (int x = 0; x < columns; ++x) isOpaque[y * columns + x] = IsFullAround(own, x, y);
        }
    }

    static constexpr int kMost = 40;
    int size, columns, rows;
    bool At(int x, int y) const { return isOpaque[y * columns + x]; }

private:
    /// True if all pixels of a square are opaque. The last square of a row or column includes the pixels that are left
    /// over.
    bool IsFull(const Pixels& pixels, int column, int row) const {
        const int right = column + 1 == columns ? pixels.width : (column + 1) * size;
        const int top = row + 1 == rows ? pixels.height : (row + 1) * size;
        for (int y = row * size; y < top; ++y) {
            const Pixel* line = &pixels.At(0, y);
            if (!std::all_of(line + column * size, line + right, [](Pixel p) { return p.a == 255; })) return false;
        }
        return true;
    }
    bool IsFullAround(const std::vector<bool>& own, int column, int row) const {
        for (int y = std::max(row - 1, 0); y <= std::min(row + 1, rows - 1); ++y) {
            for (int x = std::max(column - 1, 0); x <= std::min(column + 1, columns - 1); ++x) {
                if (!own[y * columns + x]) return false;
            }
        }
        return true;
    }

    std::vector<bool> isOpaque;
};

/// Returns the largest box of opaque squares, measured in squares.
Rect LargestBox(const Squares& squares) {
    Rect best;
    std::vector<int> heights(squares.columns, 0);
    for (int y = 0; y < squares.rows; ++y) {
        for (int x = 0; x < squares.columns; ++x) heights[x] = squares.At(x, y) ? heights[x] + 1 : 0;
        for (int from = 0; from < squares.columns; ++from) {
            int height = heights[from];
            for (int to = from; to < squares.columns && heights[to] > 0; ++to) {
                height = std::min(height, heights[to]);
                if (static_cast<float>((to - from + 1) * height) <= best.width * best.height) continue;
                best = {static_cast<float>(from), static_cast<float>(y + 1 - height), static_cast<float>(to - from + 1),
                        static_cast<float>(height)};
            }
        }
    }
    return best;
}

/// Returns the largest opaque rhombus with this centre, as half its width and half its height.
Vec2 LargestRhombus(const Pixels& pixels, Vec2 middle) {
    const auto width = static_cast<float>(pixels.width), height = static_cast<float>(pixels.height);
    const int column = std::clamp(static_cast<int>(middle.x), 0, pixels.width - 1);
    const auto isOpaque = [](Pixel p) { return p.a == 255; };
    constexpr float kShapes[] = {2, 1, 0.5f};
    std::array<float, 3> reaches;
    for (std::size_t i = 0; i < 3; ++i) {
        reaches[i] = std::min({middle.x / kShapes[i], (width - middle.x) / kShapes[i], middle.y, height - middle.y});
    }
    for (int y = 0; y < pixels.height; ++y) {
        const Pixel* row = &pixels.At(0, y);
        const Pixel* to = std::find_if_not(row + column, row + pixels.width, isOpaque);
        const Pixel* from = row + column;
        while (from > row && isOpaque(from[-1])) --from;
        const float right = to == row + pixels.width ? width : static_cast<float>(to - row) - middle.x;
        const float left = from == row ? width : middle.x - static_cast<float>(from - row);
        const float aside = std::max(std::min(left, right) - kInset, 0.0f);
        const float up = std::max(std::abs(static_cast<float>(y) + 0.5f - middle.y) - 0.5f - kInset, 0.0f);
        for (std::size_t i = 0; i < 3; ++i) reaches[i] = std::min(reaches[i], aside / kShapes[i] + up);
    }
    Vec2 best;
    for (std::size_t i = 0; i < 3; ++i) {
        const float reach = reaches[i];
        if (reach * reach * kShapes[i] > best.x * best.y) best = {reach * kShapes[i], reach};
    }
    return best;
}

Vec2 MiddleOf(const Squares& squares) {
    Vec2 sum;
    float count = 0;
    for (int y = 0; y < squares.rows; ++y) {
        for (int x = 0; x < squares.columns; ++x) {
            if (!squares.At(x, y)) continue;
            sum += Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
            ++count;
        }
    }
    return count > 0 ? sum / count : Vec2();
}

void FindOpaque(Outline& outline, const Pixels& pixels) {
    const Squares squares(pixels);
    // Converts a corner in the grid of squares into fractions of the picture. The last squares reach to the picture's
    // edge.
    const auto place = [&](float x, float y) {
        const auto along = [&](float at, int count, int length) {
            return at >= static_cast<float>(count) ? 1.0f
                                                   : at * static_cast<float>(squares.size) / static_cast<float>(length);
        };
        return Vec2{along(x, squares.columns, pixels.width), along(y, squares.rows, pixels.height)};
    };
    const Rect box = LargestBox(squares);
    const Vec2 low = place(box.x, box.y), high = place(box.Max().x, box.Max().y);
    if (box.width > 0) outline.opaqueBox = {low.x, low.y, high.x - low.x, high.y - low.y};
    const auto size = static_cast<float>(squares.size);
    const Vec2 middle = MiddleOf(squares) * size, half = LargestRhombus(pixels, middle);
    const float total = static_cast<float>(pixels.width * pixels.height);
    const float areaOfBox = box.width * box.height * size * size, areaOfRhombus = 2 * half.x * half.y;
    if (std::max(areaOfBox, areaOfRhombus) < total * kWorthHiding) return;
    Vec2* corner = &outline.corners[outline.around];
    outline.opaque = 4;
    if (areaOfBox >= areaOfRhombus) {
        corner[0] = low, corner[1] = {low.x, high.y}, corner[2] = high, corner[3] = {high.x, low.y};
    } else {
        const Vec2 whole{static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
        const auto at = [&](float x, float y) { return Vec2{(middle.x + x) / whole.x, (middle.y + y) / whole.y}; };
        corner[0] = at(0, -half.y), corner[1] = at(-half.x, 0), corner[2] = at(0, half.y), corner[3] = at(half.x, 0);
    }
}

// --- outlines of the pictures on the pages

using Known = std::unordered_map<std::uint32_t, Outline>;
Known& All() {
    static auto* all = new Known;
    return *all;
}

std::uint32_t KeyOf(std::uint32_t page, int x, int y) {
    return (page * Pages::kSize + static_cast<std::uint32_t>(y)) * Pages::kSize + static_cast<std::uint32_t>(x);
}
}  // namespace

Outline FindOutline(const Pixels& pixels) {
    Outline outline;
    if (std::min(pixels.width, pixels.height) < kSmallest) return outline;
    FindAround(outline, pixels);
    FindOpaque(outline, pixels);
    return outline;
}

void Outlines::Add(const PageArea& area, const Pixels& pixels) {
    Outline outline = FindOutline(pixels);
    if (outline == Outline()) return Remove(area);
    outline.sizeOnPage = area.Uv().Size();
    All()[KeyOf(area.page, area.x, area.y)] = outline;
}

void Outlines::Remove(const PageArea& area) {
    All().erase(KeyOf(area.page, area.x, area.y));
}

const Outline* Outlines::Find(std::uint16_t page, Vec2 uv) {
    constexpr auto size = static_cast<float>(Pages::kSize);
    const auto known = All().find(KeyOf(page, static_cast<int>(uv.x * size), static_cast<int>(uv.y * size)));
    return known == All().end() ? nullptr : &known->second;
}
