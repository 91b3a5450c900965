#pragma once

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/scene/component.h"

struct GreenHillMapUnlockData;

/// The sign on a sealed area of the island.
class MSMapUnlockSlider : public Component {
public:
    void InitData(Point point, RowPtr<GreenHillMapUnlockData> data);
    void ClearPrefab();  ///< before it goes back to its pool

    BOOST_DESCRIBE_CLASS(MSMapUnlockSlider, (Component), (), (), ())
};
