#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/geometry.h"
#include "engine/draw/shaders/shaders.h"

/// Neighbouring triangles that one program draws with one call.
struct TriangleRun {
    std::uint32_t first, count;  ///< indices
    ShaderLevel level;
};

/// Triangles with copies in the memory of the graphics processor. Each frame that changes something writes to the
/// next copy, and only what that copy lacks: nobody waits for the last frame, and no memory is taken anew.
class TriangleBuffer {
public:
    TriangleBuffer() = default;
    TriangleBuffer(const TriangleBuffer&) = delete;
    TriangleBuffer& operator=(const TriangleBuffer&) = delete;
    ~TriangleBuffer();

    /// Tell what changed here.
    Geometry geometry;
    void VerticesChanged(std::uint32_t from, std::uint32_t to);
    void IndicesChanged() { indicesChanged = true; }
    void AllChanged();

    /// Most changes are moves. So positions are kept apart, where a move writes and sends a fifth of the bytes.
    Vec2* Move(std::uint32_t from, std::uint32_t count) {
        moved.Add(from, from + count);
        return &positions[from];
    }
    /// Puts the moved positions back into the vertices; for whoever reads or copies them.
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
    Range moved, changed;  ///< since the last frame
    bool indicesChanged = false;
    std::array<Copy, 3> copies;
    std::size_t current = 0;
};
