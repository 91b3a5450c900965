#pragma once

#include <string>
#include <string_view>

#include "engine/ui/dropdown.h"

/// Not used at present. A dropdown whose list has an adjustable sorting layer and order.
class DropDownExtend : public DropDown {
public:
    void SetSortOrderLayer(std::string_view layer, int order);

    std::string sortLayer = "UI";
    int orderLayer = 0;

protected:
    SceneObject& ShowList() override;

    BOOST_DESCRIBE_CLASS(DropDownExtend, (DropDown), (sortLayer, orderLayer), (), ())
};
