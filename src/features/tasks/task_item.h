#pragma once

#include <memory>

#include "engine/scene/component.h"

class AlphaGroup;
class Button;
class Image;
class QelSlider;
class Rectangle;
struct TaskGameData;

/// A card of the task window.
class TaskItem : public Component {
public:
    const std::shared_ptr<TaskGameData>& Data() const { return data; }
    void SetData(std::shared_ptr<TaskGameData> task) { data = std::move(task); }

    Ref<AlphaGroup> top;
    Ref<Rectangle> topRect;
    Ref<AlphaGroup> bottom;
    Ref<QelSlider> progressSlider;
    Ref<Button> helpButton;
    Ref<Image> helpButtonImage;

private:
    std::shared_ptr<TaskGameData> data;

    BOOST_DESCRIBE_CLASS(TaskItem, (Component), (top, topRect, bottom, progressSlider, helpButton, helpButtonImage), (),
                         ())
};
