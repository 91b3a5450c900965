#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// The screen that shows the steps of one guide.
class TutorialUIDataEditor : public Component {
public:
    std::vector<Vec2> movePostion;  ///< start and end of the sliding hand, on the canvas
    float moveTime = 0.7f;

    BOOST_DESCRIBE_CLASS(TutorialUIDataEditor, (Component), (movePostion, moveTime), (), ())
};
