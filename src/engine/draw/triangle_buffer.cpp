/*
 * Keeps a copy of the geometry in OpenGL buffers and draws runs of its triangles. Draw creates the
 * buffers on first use, sends what has changed and then draws the runs in the given order, each
 * with the shader of its level. Between draws, `indicesChanged` and the range from `changedFrom`
 * up to but excluding `changedTo` record what must be sent.
 */
#include "engine/draw/triangle_buffer.h"

#include <GLES3/gl3.h>

#include <cstddef>

#include "engine/draw/window.h"

void TriangleBuffer::Make() {
    glGenVertexArrays(1, &arrays);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    // The vertex array object remembers this binding, so Send can fill the indices without binding
    // the buffer again. It does not remember GL_ARRAY_BUFFER, which Send therefore binds itself.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    constexpr GLsizei size = sizeof(DrawVertex);
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, size, at(offsetof(DrawVertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, size, at(offsetof(DrawVertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, at(offsetof(DrawVertex, colour)));
    // Page and shade use the integer variant because the shader declares them as `uint`; the
    // colour bytes above are scaled to the range from 0 to 1.
    glVertexAttribIPointer(3, 1, GL_UNSIGNED_SHORT, size, at(offsetof(DrawVertex, page)));
    glVertexAttribIPointer(4, 1, GL_UNSIGNED_BYTE, size, at(offsetof(DrawVertex, shade)));
    glVertexAttribPointer(5, 4, GL_FLOAT, GL_FALSE, size, at(offsetof(DrawVertex, values)));
    for (GLuint i = 0; i < 6; ++i) glEnableVertexAttribArray(i);
}

void TriangleBuffer::Send() {
    const auto bytes = [](std::size_t count, std::size_t size) { return static_cast<GLsizeiptr>(count * size); };
    if (indicesChanged) {
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, bytes(geometry.indices.size(), sizeof(std::uint32_t)),
                     geometry.indices.data(), GL_DYNAMIC_DRAW);
    }
    const std::size_t changed = changedTo > changedFrom ? changedTo - changedFrom : 0;
    if (changed > 0) {
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
        // Of 100 vertices, 51 changed ones replace the whole store, while 50 are written into the
        // existing one.
        if (changed * 2 > geometry.vertices.size()) {  // a new store, so that nobody waits for the last frame
            glBufferData(GL_ARRAY_BUFFER, bytes(geometry.vertices.size(), sizeof(DrawVertex)), geometry.vertices.data(),
                         GL_DYNAMIC_DRAW);
        } else {
            glBufferSubData(GL_ARRAY_BUFFER, bytes(changedFrom, sizeof(DrawVertex)), bytes(changed, sizeof(DrawVertex)),
                            &geometry.vertices[changedFrom]);
        }
    }
    indicesChanged = false;
    // An empty range, in which the start lies beyond the end, gives a count of 0 above.
    changedFrom = UINT32_MAX, changedTo = 0;
}

void TriangleBuffer::Draw(std::span<const TriangleRun> runs, const Affine& toView) {
    // Returns before Send, so pending changes wait for the next call that has runs.
    if (runs.empty()) return;
    if (!arrays) Make();
    glBindVertexArray(arrays);
    Send();
    for (const TriangleRun& run : runs) {
        Shaders::Use(run.level, toView);
        // `first` counts indices, but OpenGL expects bytes: index 6 starts at byte 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(run.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(run.first * sizeof(std::uint32_t)));
    }
}

TriangleBuffer::~TriangleBuffer() {
    // Deleting needs the graphics context, so nothing is deleted once the window is closed.
    if (!arrays || !GameWindow::IsOpen()) return;
    glDeleteVertexArrays(1, &arrays);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
}
