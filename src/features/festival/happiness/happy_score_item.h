#pragma once

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"

class Button;
class Skeleton;

/// Happiness points that lie on the home map until the player collects them. They are only for show, because the
/// player's score already includes them.
class HappyScoreItem : public Component {
public:
    void Created() override;
    void Init(int newScore);

    Ref<Button> receiveButton;
    Ref<Skeleton> star;
    int score = 0;

private:
    OwnedTimer timer;  ///< id of the timer that starts the idle animation

    BOOST_DESCRIBE_CLASS(HappyScoreItem, (Component), (receiveButton, star), (), ())
};
