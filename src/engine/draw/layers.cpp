/*
 * Finds a layer's number as its position in a list of names and back again, with one process-wide
 * list for render layers and another for sorting layers.
 */
#include "engine/draw/layers.h"

#include <algorithm>

#include "engine/base/log.h"

void LayerNames::Set(std::vector<std::string> newNames) {
    names = std::move(newNames);
}

int LayerNames::Number(std::string_view name) const {
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

int LayerNames::Known(std::string_view name) const {
    const int number = Number(name);
    if (number < 0) LogError("There is no layer " + std::string(name));
    return std::max(number, 0);
}

std::string_view LayerNames::Name(int number) const {
    // The view points into the list's own string, so it must not be kept across a later `Set`.
    return number >= 0 && number < std::ssize(names) ? std::string_view(names[number]) : std::string_view();
}

LayerNames& RenderLayers() {
    static auto* layers = new LayerNames;
    return *layers;
}

LayerNames& SortingLayers() {
    static auto* layers = new LayerNames;
    return *layers;
}
