#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/geometry.h"
#include "engine/draw/shaders/shaders.h"

/// Consecutive triangles that one shader draws in a single call.
struct TriangleRun {
    std::uint32_t first, count;  ///< counted in indices, three for each triangle
    ShaderLevel level;
};

/// Triangles in graphics memory. Several copies are used in turn, so that the program can change one while the graphics
/// processor still draws another.
class TriangleBuffer {
public:
    TriangleBuffer() = default;
    TriangleBuffer(const TriangleBuffer&) = delete;
    TriangleBuffer& operator=(const TriangleBuffer&) = delete;
    ~TriangleBuffer();

    /// After each change, call the matching one of the three functions below.
    Geometry geometry;
    void VerticesChanged(std::uint32_t from, std::uint32_t to);
    void IndicesChanged() { indicesChanged = true; }
    void AllChanged();

    /// Returns the positions of these vertices for writing. Positions have a buffer of their own, so that moving a
    /// drawable uploads little data.
    Vec2* Move(std::uint32_t from, std::uint32_t count) {
        moved.Add(from, from + count);
        return &positions[from];
    }
    /// Copies the positions that were written through `Move` into `geometry`; call this before reading them there.
    void CollectMoves();
    Vec2 Position(std::uint32_t vertex) const { return positions[vertex]; }

    void Draw(std::span<const TriangleRun> runs, const Affine& toView);

private:
    struct Range {
        std::uint32_t from = UINT32_MAX, to = 0;
        bool IsEmpty() const { return from >= to; }
        void Add(std::uint32_t otherFrom, std::uint32_t otherTo) {
            from = otherFrom < from ? otherFrom : from;
            to = otherTo > to ? otherTo : to;
        }
    };
    struct Copy {
        unsigned arrays = 0, positions = 0, vertices = 0, indices = 0;
        std::size_t positionRoom = 0, vertexRoom = 0, indexRoom = 0;  ///< in bytes
        Range missingPositions, missingVertices;
        bool missesIndices = false;

        void Make();
    };
    void PassOnChanges();
    void Send(Copy& copy);

    std::vector<Vec2> positions;
    Range moved, changed;  ///< vertices to upload: `moved` for positions, `changed` for all other data
    bool indicesChanged = false;
    std::array<Copy, 3> copies;
    std::size_t current = 0;
};
