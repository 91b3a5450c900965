#pragma once

#include <string>
#include <string_view>
#include <vector>

/// An ordered list of layers, which the application sets once. Code and data refer to a layer by name or number.
class LayerNames {
public:
    void Set(std::vector<std::string> names);
    /// Returns -1 for an unknown name.
    int Number(std::string_view name) const;
    /// Like `Number`, but for an unknown name, logs an error and returns 0, the first layer.
    int Known(std::string_view name) const;
    std::string_view Name(int number) const;

private:
    std::vector<std::string> names{"Default"};
};

/// Render layers decide which cameras draw an object, because each camera draws only some layers. There are at most 32.
LayerNames& RenderLayers();
/// Sorting layers decide what covers what within one camera. They are listed from back to front.
LayerNames& SortingLayers();
