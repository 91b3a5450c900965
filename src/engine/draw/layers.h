#pragma once

#include <string>
#include <string_view>
#include <vector>

/// An ordered list of layers that the application gives once; code and data know them by name or number.
class LayerNames {
public:
    void Set(std::vector<std::string> names);
    /// -1 for an unknown name.
    int Number(std::string_view name) const;
    /// The first layer and a log line for an unknown name.
    int Known(std::string_view name) const;
    std::string_view Name(int number) const;

private:
    std::vector<std::string> names{"Default"};
};

/// Which camera draws an object: each draws the render layers of its mask; at most 32.
LayerNames& RenderLayers();
/// What covers what within one camera, back to front.
LayerNames& SortingLayers();
