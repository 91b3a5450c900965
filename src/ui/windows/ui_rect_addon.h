#pragma once

#include "engine/ui/rectangle.h"

/// Not used at present. Moves the pivot of a rectangle.
class UIRectAddon {
public:
    /// The rectangle stays where it is on the screen.
    static void SetPivot(Rectangle* rectangle, Vec2 pivot) {
        if (rectangle) rectangle->SetPivotInPlace(pivot);
    }
};
