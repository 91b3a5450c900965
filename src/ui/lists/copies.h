#pragma once

#include <cstddef>
#include <vector>

#include "engine/scene/object.h"

/// Shows `count` copies of `pattern`, including the pattern itself, and returns them in order. This is for a few
/// objects that all fit on the screen, such as the stars of a level. Copies are made when they are first needed, and
/// hidden when they are not needed. An `AutoLayout` on the parent places them.
template <class T>
std::vector<T*> ShowCopies(T& pattern, std::size_t count) {
    SceneObject& parent = *pattern.Object().Parent();
    std::vector<T*> copies;
    for (const SceneObject* child : parent.Children()) {
        if (T* copy = child->Get<T>()) copies.push_back(copy);
    }
    while (copies.size() < count) copies.push_back(pattern.Object().Clone(&parent).template Get<T>());
    for (std::size_t i = 0; i < copies.size(); ++i) copies[i]->Object().SetActive(i < count);
    copies.resize(count);
    return copies;
}
