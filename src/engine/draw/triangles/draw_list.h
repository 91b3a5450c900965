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

/// The triangles that one camera shows, in drawing order. They stay from frame to frame: what moved is moved in its
/// place, what looks different is built again in its place, and only a changed order lays them out anew.
class DrawList {
public:
    /// Brings the triangles up to date; `Visible` names what changed.
    void Update(const Camera& camera);
    void Draw(const Affine& toView) { buffer.Draw(runs, toView); }
    /// Only what hides all that lies below it, the nearest first.
    void DrawHiding(const Affine& toView) { buffer.Draw(hidingRuns, toView); }
    bool HasHiding() const { return !hidingRuns.empty(); }
    void Paint(PaintedPoints& points, const Affine& toView) const;
    /// Adds how many drawables show each coloured copy, or would if it was there.
    void CountCopies(std::vector<int>& users) const;
    /// These coloured copies are there now.
    void ShowCopies(std::span<const ColouredCopies::Number> copies) const;

    std::size_t Triangles() const { return buffer.geometry.indices.size() / 3; }
    std::size_t DrawCalls() const { return runs.size() + hidingRuns.size(); }
    int Built() const { return built; }

private:
    /// Layer, order and depth in one number; then the group brought to front last, then the younger one.
    struct Place {
        std::uint64_t place, age;
        friend auto operator<=>(const Place&, const Place&) = default;
    };
    struct Ordered {
        Place place;
        std::uint32_t number;
        friend bool operator<(const Ordered& a, const Ordered& b) { return a.place < b.place; }
    };
    /// Where the triangles of one drawable lie.
    struct alignas(64) Entry {
        std::uint32_t number = 0;
        std::uint32_t vertex = 0, vertexRoom = 0;
        std::uint32_t index = 0, indexRoom = 0;
        Rect quad;   ///< in local space, where canMove holds
        Vec2 shift;  ///< between the origins of its tree and the camera's
        float depth = 0;
        float alpha = 1;
        std::int32_t group = -1;
        std::int16_t clip = -1;
        ShaderLevel level = ShaderLevel::Plain;
        bool canMove = false;  ///< a rectangle whose corners are all that a new place changes
    };
    static_assert(sizeof(Entry) == 64);
    /// What more is known of an entry, apart because most changes need no more than the outline.
    struct Trimmed {
        const Outline* outline = nullptr;  ///< null: all of the rectangle
        ColouredCopies::Number copy = 0;
        std::uint32_t hiding = 0, hidingRoom = 0;  ///< in `hiding`
    };
    /// What the camera sees; another camera set-up needs another choice of drawables.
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
    int built = 0;  ///< drawables in the last update
    bool isStale = true;
    bool hidesClose = false;  ///< something was too close to the camera, and may move away
    std::vector<Ordered> order;
    std::vector<bool> isOrdered;  ///< by number: stands in `order`
    std::vector<Entry> entries;
    std::vector<Trimmed> trimmed;        ///< one for each entry
    std::vector<std::uint32_t> entryOf;  ///< by the drawable's number; may be out of date, the entry's number tells
    TriangleBuffer buffer;
    std::vector<std::uint32_t> hiding;  ///< indices of what hides all below it, backwards at the end of the buffer
    std::vector<TriangleRun> runs;
    std::vector<TriangleRun> hidingRuns;
    bool runsChanged = false;

    // Kept between frames, so that nothing is allocated.
    std::vector<Ordered> fresh, merged;
    std::vector<Entry> oldEntries;
    std::vector<Trimmed> oldTrimmed;
    std::vector<std::uint32_t> oldHiding;
    Geometry oldGeometry, scratch, scratchHiding;
    const Outline* scratchOutline = nullptr;
    ColouredCopies::Number scratchCopy = 0;
    Clipper clipper;
};
