#pragma once

#include "engine/ui/rectangle.h"

/// Not used at present. Moves the pivot of a rectangle.
class UIRectAddon {
public:
    /// Sets the pivot without moving the rectangle on the screen.
    static void SetPivot(Rectangle* rectangle, Vec2 pivot) {
        if (rectangle) rectangle->SetPivotInPlace(pivot);
    }
};
