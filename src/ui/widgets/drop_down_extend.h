#pragma once

#include <string>
#include <string_view>

#include "engine/ui/dropdown.h"

/// In no layout today. For a dropdown whose list says itself what it covers.
class DropDownExtend : public DropDown {
public:
    void SetSortOrderLayer(std::string_view layer, int order);

    std::string sortLayer = "UI";
    int orderLayer = 0;

protected:
    SceneObject& ShowList() override;

    BOOST_DESCRIBE_CLASS(DropDownExtend, (DropDown), (sortLayer, orderLayer), (), ())
};
