/*
 * Keeps vertex positions, other vertex data and indices on the processor side and brings one of
 * several graphics copies up to date before drawing. Changes are first collected in `moved`,
 * `changed` and `indicesChanged`, then handed to every copy as something it still lacks. Only the
 * copy about to be drawn is uploaded; the others keep their backlog until their turn comes.
 */
#include "engine/draw/triangles/triangle_buffer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>

#include "engine/draw/window.h"

namespace {
/// Uploads the items [from, to). If the buffer is too small for all items, it is enlarged and all are uploaded.
template <class Item>
void Write(GLenum buffer, std::size_t& room, const std::vector<Item>& all, std::size_t from, std::size_t to) {
    to = std::min(to, all.size());  // the list may have become shorter since the change was noted
    // Also catches a range to which nothing was added, since it starts with `from` at its maximum
    // and `to` at 0.
    if (from >= to) return;
    const std::size_t size = all.size() * sizeof(Item);
    if (size > room) {
        // Leaves a quarter spare, so 1000 bytes get room for 1250 and small growth needs no new
        // storage. The new storage has no contents, which is why the whole list must follow.
        room = size + size / 4;
        glBufferData(buffer, static_cast<GLsizeiptr>(room), nullptr, GL_DYNAMIC_DRAW);
        from = 0, to = all.size();
    }
    glBufferSubData(buffer, static_cast<GLintptr>(from * sizeof(Item)),
                    static_cast<GLsizeiptr>((to - from) * sizeof(Item)), &all[from]);
}
}  // namespace

// Overwrites positions written through `Move` with those in `geometry`, so call `CollectMoves`
// first if they must survive. `positions` must already cover the range; after adding vertices, use
// `AllChanged`.
void TriangleBuffer::VerticesChanged(std::uint32_t from, std::uint32_t to) {
    changed.Add(from, to);
    moved.Add(from, to);
    for (std::uint32_t i = from; i < to; ++i) positions[i] = geometry.vertices[i].position;
}

void TriangleBuffer::AllChanged() {
    positions.resize(geometry.vertices.size());
    VerticesChanged(0, static_cast<std::uint32_t>(positions.size()));
    IndicesChanged();
}

void TriangleBuffer::CollectMoves() {
    for (std::size_t i = 0; i < positions.size(); ++i) geometry.vertices[i].position = positions[i];
}

void TriangleBuffer::Copy::Make() {
    glGenVertexArrays(1, &arrays);
    for (unsigned* buffer : {&positions, &vertices, &indices}) glGenBuffers(1, buffer);
    glBindVertexArray(arrays);
    // The vertex array remembers this binding, so it must be bound first. `Send` relies on that
    // when it writes indices without binding their buffer.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBindBuffer(GL_ARRAY_BUFFER, positions);
    // Each attribute keeps the array buffer bound at the time of this call, so positions are set
    // up before `vertices` is bound.
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vec2), nullptr);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    constexpr GLsizei size = sizeof(DrawVertex);
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, size, at(offsetof(DrawVertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, at(offsetof(DrawVertex, colour)));
    glVertexAttribIPointer(3, 1, GL_UNSIGNED_SHORT, size, at(offsetof(DrawVertex, page)));
    glVertexAttribIPointer(4, 1, GL_UNSIGNED_BYTE, size, at(offsetof(DrawVertex, shade)));
    glVertexAttribPointer(5, 4, GL_FLOAT, GL_FALSE, size, at(offsetof(DrawVertex, values)));
    for (GLuint i = 0; i < 6; ++i) glEnableVertexAttribArray(i);
}

void TriangleBuffer::PassOnChanges() {
    if (moved.IsEmpty() && !indicesChanged) return;  // `moved` includes all vertices in `changed`
    for (Copy& copy : copies) {
        copy.missingPositions.Add(moved.from, moved.to);
        copy.missingVertices.Add(changed.from, changed.to);
        copy.missesIndices |= indicesChanged;
    }
    moved = changed = {};
    indicesChanged = false;
    // Moves on only when something changed; an unchanged frame draws the same copy again without
    // uploading.
    current = (current + 1) % copies.size();
}

void TriangleBuffer::Send(Copy& copy) {
    if (!copy.arrays) copy.Make();
    glBindVertexArray(copy.arrays);
    glBindBuffer(GL_ARRAY_BUFFER, copy.positions);
    // One range spans all changes: vertices 0 to 4 and 100 to 104 together upload 0 to 104.
    Write(GL_ARRAY_BUFFER, copy.positionRoom, positions, copy.missingPositions.from, copy.missingPositions.to);
    glBindBuffer(GL_ARRAY_BUFFER, copy.vertices);
    Write(GL_ARRAY_BUFFER, copy.vertexRoom, geometry.vertices, copy.missingVertices.from, copy.missingVertices.to);
    if (copy.missesIndices) {
        Write(GL_ELEMENT_ARRAY_BUFFER, copy.indexRoom, geometry.indices, 0, geometry.indices.size());
    }
    copy.missingPositions = copy.missingVertices = {};
    copy.missesIndices = false;
}

void TriangleBuffer::Draw(std::span<const TriangleRun> runs, const Affine& toView) {
    // Comes before the early return, so that changes reach the copies even if nothing is drawn
    // now.
    PassOnChanges();
    if (runs.empty()) return;
    Send(copies[current]);
    for (const TriangleRun& run : runs) {
        Shaders::Use(run.level, toView);
        // The last argument is an offset in bytes into the bound index buffer: a run starting at
        // index 6 begins at byte 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(run.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(run.first * sizeof(std::uint32_t)));
    }
}

TriangleBuffer::~TriangleBuffer() {
    if (!GameWindow::IsOpen()) return;
    for (const Copy& copy : copies) {  // buffers that were never created have the name 0, which OpenGL ignores
        glDeleteVertexArrays(1, &copy.arrays);
        for (const unsigned* buffer : {&copy.positions, &copy.vertices, &copy.indices}) glDeleteBuffers(1, buffer);
    }
}
