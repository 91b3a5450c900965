#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

class TouchBox;
enum class GameState : int;

/// Four invisible walls along the edges of the screen, each as thick as the user interface there. The camera follows an
/// object that is dragged onto one of them.
class BoundaryLimit : public Component {
public:
    void ChangeBoundary(GameState state);

    void Created() override;

    /// Thickness of the walls on the home map (`MainSence`) and in chapters (`LevelSence`): `x` is for the top wall,
    /// `y` for the bottom, `width` for the left and `height` for the right.
    Rect MainSence, LevelSence;
    Ref<TouchBox> upEdgeBox, downEdgeBox, leftEdgeBox, rightEdgeBox;

    BOOST_DESCRIBE_CLASS(BoundaryLimit, (Component),
                         (MainSence, LevelSence, upEdgeBox, downEdgeBox, leftEdgeBox, rightEdgeBox), (), ())
};
