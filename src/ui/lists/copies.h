#pragma once

#include <cstddef>
#include <vector>

#include "engine/scene/object.h"

/// Shows `count` copies of `pattern`, including the pattern itself, and returns them in order. An `AutoLayout` on the
/// parent has to place them. For long lists, use `ListOf`.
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
