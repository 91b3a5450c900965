#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/geometry.h"
#include "engine/draw/shaders.h"

/// Neighbouring triangles that one program draws with one call.
struct TriangleRun {
    std::uint32_t first, count;  ///< indices
    ShaderLevel level;
};

/// Triangles with their copy in the memory of the graphics processor, which gets only what changed.
class TriangleBuffer {
public:
    TriangleBuffer() = default;
    TriangleBuffer(const TriangleBuffer&) = delete;
    TriangleBuffer& operator=(const TriangleBuffer&) = delete;
    ~TriangleBuffer();

    Geometry geometry;
    void VerticesChanged(std::uint32_t from, std::uint32_t to) {
        changedFrom = from < changedFrom ? from : changedFrom;
        changedTo = to > changedTo ? to : changedTo;
    }
    void AllChanged() {
        VerticesChanged(0, static_cast<std::uint32_t>(geometry.vertices.size()));
        indicesChanged = true;
    }
    void IndicesChanged() { indicesChanged = true; }

    void Draw(std::span<const TriangleRun> runs, const Affine& toView);

private:
    void Make();
    void Send();

    std::uint32_t changedFrom = UINT32_MAX, changedTo = 0;
    bool indicesChanged = false;
    unsigned arrays = 0, vertexBuffer = 0, indexBuffer = 0;
};
