#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

class MapObject;
class Sprite;
enum class MapGridState : int;

/// The coloured mark on the ground that tells what an object can do, or what a drop would do. Pooled.
class DragOutline : public Component {
public:
    static constexpr Color CAN_MOVE_CAN_MERGE{122 / 255.f, 1, 50 / 255.f, 1};
    static constexpr Color CAN_MOVE_NO_MERGE{41 / 255.f, 39 / 255.f, 66 / 255.f, 1};
    static constexpr Color NO_MOVE_NO_MERGE{13 / 255.f, 13 / 255.f, 14 / 255.f, 1};
    static constexpr Color FLY = CAN_MOVE_CAN_MERGE;
    static constexpr Color NO_PLACE{249 / 255.f, 50 / 255.f, 50 / 255.f, 1};
    static constexpr Color TIP{18 / 255.f, 50 / 255.f, 166 / 255.f, 1};

    /// For a cell: red when it is dead, green when it is cured.
    void Init(MapGridState state);
    /// A ring for what floats: 1 is green, 2 red.
    void InitNoPostion(int state);
    void SetSpriteColor(Color color, int orderLayer);
    /// The bold square of the object in the hand and of what would merge with it, or the faint one of its kind.
    void SetBold(bool isBold);

    Ref<Sprite> outlineSprite;
    Ref<MapObject> parentMapObject;  ///< none for the mark of a cell

    static constexpr bool kOptionalRefs = true;

private:
    enum class Shape : int { Bold, Faint, Ring };
    void Show(Shape newShape);

    Shape shape = Shape::Bold;

    BOOST_DESCRIBE_CLASS(DragOutline, (Component), (outlineSprite, parentMapObject), (), ())
};
