#pragma once

#include "engine/ui/rectangle.h"

class UIRectAddon {
public:
    /// The rectangle stays where it is on the screen.
    static void SetPivot(Rectangle* rectangle, Vec2 pivot) {
        if (rectangle) rectangle->SetPivotInPlace(pivot);
    }
};
