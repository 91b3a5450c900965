/*
 * Appends the mesh's triangles to a shared geometry, placed and tinted on the way, while its own
 * copy stays unchanged.
 */
#include "engine/draw/mesh.h"

#include "engine/scene/register.h"

template class RegisterClass<Mesh>;

void Mesh::Build(Geometry& out, const Affine& place) {
    const auto first = static_cast<std::uint32_t>(out.vertices.size());
    const Color tint = GetColor();
    for (DrawVertex vertex : triangles.vertices) {
        vertex.position = place.Apply(vertex.position);
        vertex.colour = MultiplyColour(vertex.colour, tint);
        out.vertices.push_back(vertex);
    }
    // Indices count from the mesh's own first vertex, but `out` may already hold others.
    for (const std::uint32_t index : triangles.indices) out.indices.push_back(first + index);
}

Rect Mesh::LocalBounds() const {
    return triangles.Bounds();
}
