#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Label;
class MapObject;
class Sprite;

/// A marker on an object that creatures harvest first. Shows how long this priority still lasts.
class CollectingSprite : public Component {
public:
    static constexpr Vec2 BASE_SIZE{1.3f, 1.25f}, TIMER_BG_SIZE{1.05f, 0.2f};
    static constexpr float TIMER_PROGRESS_HEIGHT = 0.15f, TIMER_PROGRESS_WIDTH = 1;

    void Init(MapObject& mapObject);
    void Created() override;

    Ref<Sprite> collectingSprite, progressBG, progress;
    Ref<Label> progressTimer;

private:
    void ShowTimer(const std::string& text, int remaining);
    void ShowProgress(float width);

    BOOST_DESCRIBE_CLASS(CollectingSprite, (Component), (collectingSprite, progressBG, progress, progressTimer), (), ())
};
