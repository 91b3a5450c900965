#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

class MapObject;
class Sprite;
enum class MapGridState : int;

/// A coloured outline on the ground, around a cell or an object.
class DragOutline : public Component {
public:
    static constexpr Color CAN_MOVE_CAN_MERGE{122 / 255.f, 1, 50 / 255.f, 1};
    static constexpr Color CAN_MOVE_NO_MERGE{41 / 255.f, 39 / 255.f, 66 / 255.f, 1};
    static constexpr Color NO_MOVE_NO_MERGE{13 / 255.f, 13 / 255.f, 14 / 255.f, 1};
    static constexpr Color FLY = CAN_MOVE_CAN_MERGE;
    static constexpr Color NO_PLACE{249 / 255.f, 50 / 255.f, 50 / 255.f, 1};
    static constexpr Color TIP{18 / 255.f, 50 / 255.f, 166 / 255.f, 1};

    /// Marks a cell: red if it is dead, green if it is cured.
    void Init(MapGridState state);
    /// Shows a ring for a floating object: green if `state` is 1, red if it is 2.
    void InitNoPostion(int state);
    void SetSpriteColor(Color color, int orderLayer);
    /// Shows a bold or a faint square.
    void SetBold(bool isBold);

    Ref<Sprite> outlineSprite;
    Ref<MapObject> parentMapObject;  ///< null if the outline marks a cell

    static constexpr bool kOptionalRefs = true;

private:
    enum class Shape : int { Bold, Faint, Ring };
    void Show(Shape newShape);

    Shape shape = Shape::Bold;

    BOOST_DESCRIBE_CLASS(DragOutline, (Component), (outlineSprite, parentMapObject), (), ())
};
