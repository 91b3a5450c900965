#pragma once

#include <compare>
#include <cstdint>
#include <vector>

#include "engine/draw/shaders/coloured_copies.h"
#include "engine/draw/triangles/clipper.h"
#include "engine/draw/triangles/outline.h"
#include "engine/draw/triangles/triangle_buffer.h"
#include "engine/draw/triangles/visible.h"

class Camera;
class PaintedPoints;

/// The triangles that one camera shows, in drawing order. Changed drawables are updated in place. The list is rebuilt
/// if the order changes or a drawable needs more room.
class DrawList {
public:
    /// Updates the triangles with the changes that `Visible` lists.
    void Update(const Camera& camera);
    void Draw(const Affine& toView) { buffer.Draw(runs, toView); }
    /// Draws only the opaque parts, the nearest first.
    void DrawHiding(const Affine& toView) { buffer.Draw(hidingRuns, toView); }
    bool HasHiding() const { return !hidingRuns.empty(); }
    void Paint(PaintedPoints& points, const Affine& toView) const;
    /// Adds to `users` how many drawables use each coloured copy, including copies that are not drawn yet.
    void CountCopies(std::vector<int>& users) const;
    /// Call this after drawing these coloured copies. The drawables that use them are then built again and show them.
    void ShowCopies(std::span<const ColouredCopies::Number> copies) const;

    std::size_t DrawCalls() const { return runs.size() + hidingRuns.size(); }
    int Built() const { return built; }

private:
    /// Sorts items from back to front. `place` combines layer, order and depth. If two places are equal, the item with
    /// the larger `age` is in front: the newer one, or a group that was brought to the front.
    struct Place {
        std::uint64_t place, age;
        friend auto operator<=>(const Place&, const Place&) = default;
    };
    struct Ordered {
        Place place;
        std::uint32_t number;
        friend bool operator<(const Ordered& a, const Ordered& b) { return a.place < b.place; }
    };
    /// Where the triangles of one drawable are stored.
    struct alignas(64) Entry {
        std::uint32_t number = 0;
        std::uint32_t vertex = 0, vertexRoom = 0;
        std::uint32_t index = 0, indexRoom = 0;
        Rect quad;   ///< the drawable's rectangle in local space; valid only if canMove
        Vec2 shift;  ///< the drawable's SceneObject::Origin(), relative to the camera's
        float depth = 0;
        float alpha = 1;
        std::int32_t group = -1;
        std::int16_t clip = -1;
        ShaderLevel level = ShaderLevel::Plain;
        /// true if the drawable can be moved without being built again
        bool canMove = false;
    };
    static_assert(sizeof(Entry) == 64);
    /// More data of an entry, stored separately so that each entry fits into one cache line.
    struct Trimmed {
        const Outline* outline = nullptr;  ///< set if the drawable is a single picture that was trimmed to this outline
        ColouredCopies::Number copy = 0;
        std::uint32_t hiding = 0, hidingRoom = 0;  ///< range in DrawList::hiding
    };
    /// The camera's state when the list was last built. When it changes, all items are checked again.
    struct Sight {
        std::uint32_t layers = 0;
        float nearest = 0;
        Vec3 origin;
        friend bool operator==(const Sight&, const Sight&) = default;
    };

    Entry* Find(std::uint32_t number);
    bool IsOrdered(std::uint32_t number) const { return number < isOrdered.size() && isOrdered[number]; }
    bool OrderChanged();
    bool Refresh();
    bool Refresh(Entry& entry, const VisibleItem& item);
    void Move(const Entry& entry, const Affine& place);
    Trimmed& TrimmedOf(const Entry& entry) { return trimmed[static_cast<std::size_t>(&entry - entries.data())]; }
    bool Replace(Entry& entry);
    void Build(Entry& entry);
    void SetClipper(const Entry& entry);

    bool Shows(const VisibleItem& item);
    void Sort();
    void LayOut();
    void AddEntry(Entry entry);
    void CopyEntry(const Entry& old, Trimmed more);
    void PlaceEntry(Entry& entry, Trimmed more);
    void PlaceHiding();
    void AddGroup(const VisibleItem& item);
    void FindRuns();

    Sight sight;
    int built = 0;  ///< number of drawables built in the last update
    bool isStale = true;
    /// true if a drawable was left out because it is too close to the camera; such drawables are checked again when
    /// they move
    bool hidesClose = false;
    std::vector<Ordered> order;
    std::vector<bool> isOrdered;  ///< indexed by item number: true if the item is in `order`
    std::vector<Entry> entries;
    std::vector<Trimmed> trimmed;  ///< one for each entry
    /// index in `entries` by the drawable's number; may be outdated, so use Find
    std::vector<std::uint32_t> entryOf;
    TriangleBuffer buffer;
    /// indices of the opaque parts; the buffer ends with a reversed copy of this list
    std::vector<std::uint32_t> hiding;
    std::vector<TriangleRun> runs;
    std::vector<TriangleRun> hidingRuns;
    bool runsChanged = false;

    // Temporary data, kept as members to avoid allocations in each frame.
    std::vector<Ordered> fresh, merged;
    std::vector<Entry> oldEntries;
    std::vector<Trimmed> oldTrimmed;
    std::vector<std::uint32_t> oldHiding;
    Geometry oldGeometry, scratch, scratchHiding;
    const Outline* scratchOutline = nullptr;
    ColouredCopies::Number scratchCopy = 0;
    Clipper clipper;
};
