/*
 * Assigns numbers to recoloured pictures and switches geometry over to copies that are drawn in
 * advance. Find looks up a picture and its colours in one shared list or reserves an entry there.
 * Renew then draws the entries that stay popular and clears those without users, and Show points
 * vertices at a drawn copy. A number is an index into the list, so entries are reused in place but
 * never erased or reordered. A number from Find must be counted in the next call of Renew, or its
 * entry is cleared and can go to another picture.
 */
#include "engine/draw/shaders/coloured_copies.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <optional>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/draw/pages.h"
#include "engine/draw/picture.h"
#include "engine/draw/picture_drawing.h"
#include "engine/draw/shaders/shaders.h"

namespace {
// The count must reach this in two successive calls of Renew, so a colour that shows up briefly
// costs no drawing.
constexpr int kUsersWorthIt = 3;
/// maximum number of copies to draw in one call of Renew; more would delay the frame
constexpr std::ptrdiff_t kMadeAtOnce = 6;

struct Copy {
    PageArea from;    ///< area of the original picture; empty once that picture is gone
    DrawVertex look;  ///< the colour, shade and values to draw the copy with
    std::unique_ptr<Picture> made;
    int users = 0;  ///< number of drawables that use the copy, as of the last call of Renew
    bool isTaken = false;
};

struct State {
    // Entry 0 is a placeholder, so that number 0 can mean no copy. Searches therefore start at the
    // second entry.
    std::vector<Copy> copies{1};
    // Backs the span that Renew returns, which is valid only until the next call.
    std::vector<ColouredCopies::Number> fresh;
};
State& Get() {
    static auto* state = new State;
    return *state;
}

auto PlaceOf(const PageArea& area) {
    return std::tie(area.page, area.x, area.y, area.width, area.height);
}

// The mask drops alpha, which Show leaves on the vertices, so drawables that differ only in alpha
// share a copy. `values[3]` can be left out because ShownArea demands 0 there.
auto ColoursOf(const DrawVertex& look) {
    return std::tuple(look.shade, look.colour & 0xFFFFFF, look.values[0], look.values[1], look.values[2]);
}

/// Returns the area of the texture page that a single rectangle shows. Returns nullopt if no recoloured copy can
/// replace this area, as with text or a colour gradient.
std::optional<PageArea> ShownArea(const Geometry& geometry) {
    const auto& v = geometry.vertices;
    const bool isUpright =
        v[0].uv.x == v[1].uv.x && v[2].uv.x == v[3].uv.x && v[0].uv.y == v[3].uv.y && v[1].uv.y == v[2].uv.y;
    const auto isLikeFirst = [&](const DrawVertex& other) {
        return other.colour == v[0].colour && other.values[3] == 0;
    };
    if (!isUpright || !std::ranges::all_of(v, isLikeFirst)) return std::nullopt;
    const Vec2 from = v[0].uv * Pages::kSize, to = v[2].uv * Pages::kSize;
    // Taking the minimum and the absolute difference makes a flipped picture share its copy with
    // the unflipped one: corners at 96 and 64 give x = 64 and width 32.
    const float shown[] = {std::min(from.x, to.x), std::min(from.y, to.y), std::abs(to.x - from.x),
                           std::abs(to.y - from.y)};
    if (shown[2] == 0 || shown[3] == 0) return std::nullopt;
    if (!std::ranges::all_of(shown, [](float pixels) { return pixels == std::floor(pixels); })) return std::nullopt;
    const auto number = [&](int i) { return static_cast<int>(shown[i]); };
    return PageArea{v[0].page, number(0), number(1), number(2), number(3)};
}
}  // namespace

ColouredCopies::Number ColouredCopies::Find(const Geometry& geometry) {
    if (geometry.vertices.size() != 4 || LevelOf(geometry) != ShaderLevel::Colours) return 0;
    const auto area = ShownArea(geometry);
    if (!area) return 0;
    const DrawVertex& look = geometry.vertices[0];
    std::vector<Copy>& copies = Get().copies;
    const auto isIt = [&](const Copy& copy) {
        return PlaceOf(copy.from) == PlaceOf(*area) && ColoursOf(copy.look) == ColoursOf(look);
    };
    auto found = std::find_if(copies.begin() + 1, copies.end(), isIt);
    if (found == copies.end()) {
        found = std::find_if(copies.begin() + 1, copies.end(), [](const Copy& copy) { return !copy.isTaken; });
        if (found == copies.end()) {
            // The new entry's number would be the current size, so 65535 is the last one that fits
            // the type.
            if (copies.size() > UINT16_MAX) return 0;
            found = copies.emplace(copies.end());
        }
        found->from = *area, found->look = look, found->isTaken = true;
    }
    return static_cast<Number>(found - copies.begin());
}

void ColouredCopies::Show(Number number, Geometry& geometry) {
    const Copy& copy = Get().copies[number];
    if (!copy.made) return;
    // All corners move by the same offset, so a flipped rectangle stays flipped.
    const Vec2 move = copy.made->Uv().Min() - copy.from.Uv().Min();
    for (DrawVertex& v : geometry.vertices) {
        v.uv += move;
        v.page = copy.made->Page();
        v.shade = Shade::Normal;
        // White leaves the copy's own colours unchanged when the shader multiplies by the tint;
        // the alpha byte is kept.
        v.colour |= 0xFFFFFF;
    }
}

std::span<const ColouredCopies::Number> ColouredCopies::Renew(std::span<const int> users) {
    State& state = Get();
    state.fresh.clear();
    for (std::size_t i = 1; i < state.copies.size(); ++i) {
        Copy& copy = state.copies[i];
        // Numbers beyond the end of `users` count as unused. Counts of 5 and then 2 draw nothing,
        // since the smaller is below 3; counts of 3 and then 4 do. An entry that misses its turn
        // because of kMadeAtOnce still qualifies in the next call if its count holds.
        const int now = i < users.size() ? users[i] : 0, before = std::exchange(copy.users, now);
        if (now == 0) {
            copy.made.reset();
            copy = {};
        } else if (!copy.made && copy.from.width > 0 && std::min(now, before) >= kUsersWorthIt &&
                   std::ssize(state.fresh) < kMadeAtOnce) {
            copy.made = DrawColoured(copy.from, copy.look);
            state.fresh.push_back(static_cast<Number>(i));
        }
    }
    return state.fresh;
}

void ColouredCopies::Forget(const PageArea& area) {
    for (Copy& copy : Get().copies) {
        const PageArea& from = copy.from;
        const bool isInside = from.page == area.page && from.x >= area.x && from.y >= area.y &&
                              from.x < area.x + area.width && from.y < area.y + area.height;
        // An empty area matches nothing in Find, which rejects zero sizes, and stops Renew from
        // drawing it. A copy that was already made stays until its users are gone.
        if (isInside) copy.from = {};
    }
}
