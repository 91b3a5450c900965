#include "engine/draw/triangles/draw_list.h"

#include <algorithm>
#include <array>
#include <bit>

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/shaders/look.h"
#include "engine/draw/triangles/painted_points.h"
#include "engine/draw/triangles/trim.h"
#include "engine/scene/object.h"

namespace {
/// Maps floats to integers that have the same order.
std::uint32_t Sortable(float value) {
    const auto bits = std::bit_cast<std::uint32_t>(value + 0.0f);
    return bits & 0x80000000u ? ~bits : bits | 0x80000000u;
}

std::uint64_t PlaceInOrder(int layer, int order, float depth) {
    const auto place = static_cast<std::uint64_t>(std::clamp(layer, 0, 255)) << 24 |
                       static_cast<std::uint64_t>(std::clamp(order, -(1 << 23), (1 << 23) - 1) + (1 << 23));
    return place << 32 | (0xFFFFFFFFu - Sortable(depth));
}

/// Returns how many vertices or indices to reserve for a drawable that needs `needed` and had room for `before`. Keeps
/// the old room if at least half of it is used. Doubles the need if the drawable has outgrown an earlier room;
/// otherwise reserves exactly the need.
std::uint32_t RoomFor(std::size_t needed, std::uint32_t before) {
    const auto now = static_cast<std::uint32_t>(needed);
    if (before == 0 || before > 2 * now) return now;
    return before >= now ? before : 2 * now;
}

/// Loads an object into the processor's cache before it is needed.
void FetchSoon(const SceneObject* object) {
    const char* memory = reinterpret_cast<const char*>(object);
    for (std::size_t line = 0; line < sizeof(SceneObject); line += 64) __builtin_prefetch(memory + line);
}
}  // namespace

void DrawList::Update(const Camera& camera) {
    const Sight now{camera.Mask(), camera.NearestDepth(), camera.Object().Origin()};
    if (now != sight) sight = now, isStale = true;
    built = 0;
    if (isStale || OrderChanged() || !Refresh()) {
        Sort();
        LayOut();
    }
    if (runsChanged) FindRuns();
}

/// True if something that this camera shows appeared, disappeared or changed its place in the drawing order.
bool DrawList::OrderChanged() {
    const Visible& visible = Visible::Get();
    if (!visible.orderChanged && !hidesClose) return false;
    return std::any_of(visible.changed.begin(), visible.changed.end(), [&](std::uint32_t number) {
        const VisibleItem& item = visible.items[number];
        if (!item.Has(Change::Order)) return hidesClose && !IsOrdered(number) && Shows(item);
        // Assume that a part of a group is shown, because its group is not known here.
        const bool isPart = item.drawable && !item.drawable->StandsAlone();
        return isPart || IsOrdered(number) || Find(number) || Shows(item);
    });
}

/// Updates changed drawables in place. Returns false if everything has to be laid out again.
bool DrawList::Refresh() {
    const Visible& visible = Visible::Get();
    if (visible.changed.size() * 2 < entries.size()) {
        return std::all_of(visible.changed.begin(), visible.changed.end(), [&](std::uint32_t number) {
            Entry* entry = Find(number);
            return !entry || Refresh(*entry, visible.items[number]);
        });
    }
    // If many items changed, it is faster to go through all entries in memory order.
    for (std::size_t i = 0; i < entries.size(); ++i) {
        if (i + 8 < entries.size()) FetchSoon(visible.items[entries[i + 8].number].object);
        const VisibleItem& item = visible.items[entries[i].number];
        if (item.changes != 0 && !Refresh(entries[i], item)) return false;
    }
    return true;
}

DrawList::Entry* DrawList::Find(std::uint32_t number) {
    if (number >= entryOf.size() || entryOf[number] >= entries.size()) return nullptr;
    Entry& entry = entries[entryOf[number]];
    return entry.number == number ? &entry : nullptr;
}

// --- updating drawables in place

inline void DrawList::Move(const Entry& entry, const Affine& place) {
    const Rect& q = entry.quad;
    const Vec2 corner = place.Apply(Vec2{q.x, q.y}) + entry.shift;
    const Vec2 right{place.a * q.width, place.b * q.width}, up{place.c * q.height, place.d * q.height};
    if (const Outline* outline = TrimmedOf(entry).outline) {
        const int count = outline->Corners();
        Vec2* corners = buffer.Move(entry.vertex, static_cast<std::uint32_t>(count));
        for (int i = 0; i < count; ++i) {
            corners[i] = corner + right * outline->corners[i].x + up * outline->corners[i].y;
        }
        return;
    }
    Vec2* corners = buffer.Move(entry.vertex, 4);
    corners[0] = corner;
    corners[1] = corner + up;
    corners[2] = corner + up + right;
    corners[3] = corner + right;
}

bool DrawList::Refresh(Entry& entry, const VisibleItem& item) {
    const Affine& place = item.object->Placement();
    if (entry.group < 0 && place.t.z != entry.depth) return false;
    if (item.Has(Change::Look) || !entry.canMove) return Replace(entry);
    Move(entry, place);
    return true;
}

/// Builds a drawable again, and stores its triangles where the old ones were. Returns false if they need more room.
bool DrawList::Replace(Entry& entry) {
    const ShaderLevel level = entry.level;
    Build(entry);
    Trimmed& more = TrimmedOf(entry);
    if (scratch.vertices.size() > entry.vertexRoom || scratch.indices.size() > entry.indexRoom ||
        scratchHiding.indices.size() > more.hidingRoom) {
        return false;
    }
    more.outline = scratchOutline;
    more.copy = scratchCopy;
    runsChanged |= entry.level != level;
    Geometry& geometry = buffer.geometry;
    std::copy(scratch.vertices.begin(), scratch.vertices.end(), geometry.vertices.begin() + entry.vertex);
    // Copy the indices, and fill unused room with invisible triangles, which have three equal corners.
    for (std::uint32_t i = 0; i < entry.indexRoom; ++i) {
        const std::uint32_t index = entry.vertex + (i < scratch.indices.size() ? scratch.indices[i] : 0);
        if (geometry.indices[entry.index + i] == index) continue;
        geometry.indices[entry.index + i] = index;
        buffer.IndicesChanged();
    }
    for (std::uint32_t i = 0; i < more.hidingRoom; ++i) {
        const auto& indices = scratchHiding.indices;
        std::uint32_t& index = hiding[more.hiding + i];
        const std::uint32_t now = entry.vertex + (i < indices.size() ? indices[i] : 0);
        if (std::exchange(index, now) == now) continue;
        geometry.indices[geometry.indices.size() - 1 - more.hiding - i] = now;
        buffer.IndicesChanged();
    }
    buffer.VerticesChanged(entry.vertex, entry.vertex + entry.vertexRoom);
    return true;
}

/// Builds the drawable's triangles in `scratch`, with material and clipping applied.
void DrawList::Build(Entry& entry) {
    const Visible& visible = Visible::Get();
    const VisibleItem& item = visible.items[entry.number];
    Drawable& drawable = *item.drawable;
    Affine place = item.object->Placement();
    place.t += entry.shift;
    scratch.Clear();
    Guarded([&] { drawable.Build(scratch, place); }, &drawable);
    ++built;

    const VisibleGroup* group = entry.group >= 0 ? &visible.groups[entry.group] : nullptr;
    Dress(scratch, drawable, entry.alpha, group ? visible.items[group->number].object->Placement() : Affine());
    const auto quad = drawable.Quad();
    entry.canMove = quad && entry.clip < 0 && CanMove(ShadeOf(drawable)) && scratch.vertices.size() == 4;
    if (quad) entry.quad = *quad;
    scratchHiding.Clear();
    scratchCopy = ColouredCopies::Find(scratch);
    scratchOutline = Trim(scratch, scratchHiding);
    for (Geometry* part : {&scratch, &scratchHiding}) ColouredCopies::Show(scratchCopy, *part);
    entry.level = LevelOf(scratch);
    const auto isClear = [](const DrawVertex& v) { return v.colour >> 24 == 0; };
    if (std::ranges::all_of(scratch.vertices, isClear)) std::ranges::fill(scratch.indices, 0);
    if (entry.clip >= 0) {
        SetClipper(entry);
        clipper.Cut(scratch);
        clipper.Cut(scratchHiding);
    }
    // Append the opaque part last. Later vertices count as closer to the camera, so the picture itself is not drawn a
    // second time behind its opaque part.
    for (std::uint32_t& index : scratchHiding.indices) index += static_cast<std::uint32_t>(scratch.vertices.size());
    scratch.vertices.insert(scratch.vertices.end(), scratchHiding.vertices.begin(), scratchHiding.vertices.end());
}

void DrawList::SetClipper(const Entry& entry) {
    const auto& clips = Visible::Get().groups[entry.group].clips;
    clipper.Clear();
    for (int i = entry.clip; i >= 0; i = clips[i].outer) {
        const Affine& place = clips[i].object->Placement();
        const Rect& r = clips[i].local;
        std::array corners{r.Min(), Vec2{r.x, r.y + r.height}, r.Max(), Vec2{r.x + r.width, r.y}};
        for (Vec2& corner : corners) corner = place.Apply(corner) + entry.shift;
        clipper.Add(corners);
    }
}

// --- order

bool DrawList::Shows(const VisibleItem& item) {
    if (!item.object || !(sight.layers >> item.object->Layer() & 1)) return false;
    if (item.drawable && !(item.drawable->IsVisible() && item.drawable->StandsAlone())) return false;
    return item.object->Placement().t.z >= sight.nearest || !(hidesClose = true);
}

/// Updates `order`: inserts new items, moves changed ones, and removes those that are no longer shown.
void DrawList::Sort() {
    const Visible& visible = Visible::Get();
    isOrdered.resize(visible.items.size());
    fresh.clear();
    const auto add = [&](std::uint32_t number) {
        const VisibleItem& item = visible.items[number];
        isOrdered[number] = Shows(item);
        if (!isOrdered[number]) return;
        const float depth = item.object->Placement().t.z;
        if (item.drawable) {
            const Drawable& d = *item.drawable;
            fresh.push_back({{PlaceInOrder(d.SortingLayer(), d.SortingOrder(), depth), d.serial}, number});
        } else {
            const DrawGroup& g = *visible.groups[item.group].group;
            fresh.push_back({{PlaceInOrder(g.sortingLayer, g.sortingOrder, depth), g.Age()}, number});
        }
    };
    if (isStale) {
        hidesClose = false;
        order.clear();
        for (std::uint32_t number = 1; number < visible.items.size(); ++number) add(number);
        isStale = false;
    } else {
        std::erase_if(order, [&](const Ordered& o) { return visible.items[o.number].changes != 0; });
        for (const std::uint32_t number : visible.changed) add(number);
    }
    std::sort(fresh.begin(), fresh.end());
    merged.resize(order.size() + fresh.size());
    std::merge(order.begin(), order.end(), fresh.begin(), fresh.end(), merged.begin());
    order.swap(merged);
}

void DrawList::LayOut() {
    std::swap(entries, oldEntries);
    std::swap(trimmed, oldTrimmed);
    std::swap(hiding, oldHiding);
    buffer.CollectMoves();
    std::swap(buffer.geometry, oldGeometry);
    entries.clear(), trimmed.clear(), hiding.clear();
    buffer.geometry.Clear();
    const Visible& visible = Visible::Get();
    entryOf.resize(visible.items.size(), 0);
    for (const Ordered& ordered : order) {
        const VisibleItem& item = visible.items[ordered.number];
        if (item.drawable) {
            AddEntry({.number = ordered.number});
        } else {
            AddGroup(item);
        }
    }
    PlaceHiding();
    for (std::uint32_t i = 0; i < entries.size(); ++i) entryOf[entries[i].number] = i;
    buffer.AllChanged();
    runsChanged = true;
}

void DrawList::AddGroup(const VisibleItem& item) {
    const VisibleGroup& group = Visible::Get().groups[item.group];
    for (const VisibleGroup::Part& part : group.parts) {
        const Drawable* drawable = part.drawable.Get();
        if (!drawable || drawable->number == 0 || !drawable->IsVisible() || drawable->StandsAlone()) continue;
        AddEntry({.number = drawable->number,
                  .alpha = part.alpha,
                  .group = item.group,
                  .clip = static_cast<std::int16_t>(part.clip)});
    }
}

/// Adds a drawable. Copies its old triangles if nothing about them has changed; otherwise builds them again.
void DrawList::AddEntry(Entry entry) {
    const VisibleItem& item = Visible::Get().items[entry.number];
    const std::uint32_t at = entryOf[entry.number];
    const Entry* old = at < oldEntries.size() && oldEntries[at].number == entry.number ? &oldEntries[at] : nullptr;
    const bool isClippedAnew = entry.clip >= 0 && Visible::Get().groups[entry.group].clipsChanged;
    const bool isSame = old && item.changes == 0 && !isClippedAnew && old->alpha == entry.alpha &&
                        old->clip == entry.clip && old->group == entry.group;
    if (isSame) return CopyEntry(*old, oldTrimmed[at]);
    entry.depth = item.object->Placement().t.z;
    entry.shift = (item.object->Origin() - sight.origin).XY();
    Build(entry);
    entry.vertexRoom = RoomFor(scratch.vertices.size(), old ? old->vertexRoom : 0);
    entry.indexRoom = RoomFor(scratch.indices.size(), old ? old->indexRoom : 0);
    const std::uint32_t hidingRoom = RoomFor(scratchHiding.indices.size(), old ? oldTrimmed[at].hidingRoom : 0);
    PlaceEntry(entry, {.outline = scratchOutline, .copy = scratchCopy, .hidingRoom = hidingRoom});
    for (const std::uint32_t i : scratchHiding.indices) hiding.push_back(entry.vertex + i);
    hiding.resize(trimmed.back().hiding + hidingRoom, entry.vertex);
    Geometry& geometry = buffer.geometry;
    geometry.vertices.insert(geometry.vertices.end(), scratch.vertices.begin(), scratch.vertices.end());
    geometry.vertices.resize(entry.vertex + entry.vertexRoom);
    for (const std::uint32_t i : scratch.indices) geometry.indices.push_back(entry.vertex + i);
    // fill unused room with invisible triangles, which have three equal corners
    geometry.indices.resize(entry.index + entry.indexRoom, entry.vertex);
}

void DrawList::CopyEntry(const Entry& old, Trimmed more) {
    Entry entry = old;
    const std::uint32_t oldHidingAt = more.hiding;
    PlaceEntry(entry, more);
    Geometry& geometry = buffer.geometry;
    const auto vertices = oldGeometry.vertices.begin() + old.vertex;
    geometry.vertices.insert(geometry.vertices.end(), vertices, vertices + old.vertexRoom);
    const std::uint32_t moved = entry.vertex - old.vertex;  // wraps around if negative; adding it wraps back
    for (std::uint32_t i = 0; i < old.indexRoom; ++i) {
        geometry.indices.push_back(oldGeometry.indices[old.index + i] + moved);
    }
    for (std::uint32_t i = 0; i < more.hidingRoom; ++i) hiding.push_back(oldHiding[oldHidingAt + i] + moved);
}

/// Appends an entry whose triangles start at the current end of the buffer. The caller must then append them there.
void DrawList::PlaceEntry(Entry& entry, Trimmed more) {
    more.hiding = static_cast<std::uint32_t>(hiding.size());
    trimmed.push_back(more);
    entry.vertex = static_cast<std::uint32_t>(buffer.geometry.vertices.size());
    entry.index = static_cast<std::uint32_t>(buffer.geometry.indices.size());
    entries.push_back(entry);
}

/// Appends the opaque triangles in reverse order, so that the nearest are drawn first and hide the others.
void DrawList::PlaceHiding() {
    auto& indices = buffer.geometry.indices;
    indices.insert(indices.end(), hiding.rbegin(), hiding.rend());
}

// --- drawing

namespace {
void Append(std::vector<TriangleRun>& runs, std::uint32_t first, std::uint32_t count, ShaderLevel level) {
    if (count == 0) return;
    if (runs.empty() || runs.back().level != level) runs.push_back({first, 0, level});
    runs.back().count = first + count - runs.back().first;
}

/// How much more time a pixel takes at each ShaderLevel than at `Plain`, in relative units. Measured with a software
/// renderer.
constexpr std::array<std::uint32_t, 5> kCosts{0, 1, 2, 10, 20};
std::uint32_t CostOf(ShaderLevel level) {
    return kCosts[static_cast<std::size_t>(level)];
}

/// Joins neighbouring runs if there are too many, the cheapest pairs first. A joined run uses the slower of the two
/// shaders.
void JoinNeighbours(std::vector<TriangleRun>& runs) {
    constexpr std::size_t kMostRuns = 16;
    for (std::uint32_t most = 256; runs.size() > kMostRuns; most *= 2) {
        std::size_t last = 0;
        for (std::size_t i = 1; i < runs.size(); ++i) {
            TriangleRun &before = runs[last], &run = runs[i];
            const ShaderLevel both = std::max(before.level, run.level);
            const std::uint32_t more =
                before.count * (CostOf(both) - CostOf(before.level)) + run.count * (CostOf(both) - CostOf(run.level));
            if (more > most) {
                runs[++last] = run;
            } else {
                before.count += run.count;
                before.level = both;
            }
        }
        runs.resize(last + 1);
    }
}
}  // namespace

/// Groups neighbouring triangles that use the same shader into runs.
void DrawList::FindRuns() {
    runs.clear(), hidingRuns.clear();
    for (const Entry& entry : entries) Append(runs, entry.index, entry.indexRoom, entry.level);
    const auto end = static_cast<std::uint32_t>(buffer.geometry.indices.size());
    for (std::size_t i = entries.size(); i-- > 0;) {
        const Trimmed& more = trimmed[i];
        Append(hidingRuns, end - more.hiding - more.hidingRoom, more.hidingRoom, entries[i].level);
    }
    JoinNeighbours(runs), JoinNeighbours(hidingRuns);
    runsChanged = false;
}

void DrawList::Paint(PaintedPoints& points, const Affine& toView) const {
    const auto programAt = [](const std::vector<TriangleRun>& runs, std::size_t index) {
        const auto next = std::ranges::upper_bound(runs, index, {}, &TriangleRun::first);
        return next == runs.begin() ? ShaderLevel::Plain : next[-1].level;
    };
    const Geometry& geometry = buffer.geometry;
    const auto triangle = [&](const std::uint32_t* i) {
        const auto at = [&](int k) { return toView.Apply(buffer.Position(i[k])); };
        return std::array{at(0), at(1), at(2)};
    };
    for (std::size_t e = 0; e < entries.size(); ++e) {
        const Entry& entry = entries[e];
        const Drawable* drawable = Visible::Get().items[entry.number].drawable;
        const PaintedPoints::Painter above{drawable, programAt(runs, entry.index)};
        for (std::uint32_t i = 0; i + 2 < entry.indexRoom; i += 3) {
            points.Paint(above, triangle(&geometry.indices[entry.index + i]), false);
        }
        const std::size_t hidingEnd = geometry.indices.size() - trimmed[e].hiding;
        const PaintedPoints::Painter hidingPainter{drawable, programAt(hidingRuns, hidingEnd - trimmed[e].hidingRoom)};
        for (std::uint32_t i = 0; i + 2 < trimmed[e].hidingRoom; i += 3) {
            points.Paint(hidingPainter, triangle(&hiding[trimmed[e].hiding + i]), true);
        }
    }
}

void DrawList::CountCopies(std::vector<int>& users) const {
    for (const Trimmed& more : trimmed) {
        if (more.copy >= users.size()) users.resize(more.copy + 1);
        ++users[more.copy];
    }
}

void DrawList::ShowCopies(std::span<const ColouredCopies::Number> copies) const {
    for (std::size_t i = 0; i < entries.size(); ++i) {
        if (trimmed[i].copy == 0 || std::ranges::find(copies, trimmed[i].copy) == copies.end()) continue;
        Visible::Get().Mark(entries[i].number, Change::Look);
    }
}
