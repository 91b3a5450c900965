#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Label;

/// What rising labels have in common: they fade out and go back to their pool by themselves.
class RisingLabel : public Component {
public:
    Ref<Label> richText;

    /// Keeps the label from going by itself: it stays until somebody takes it back.
    void Clear();

protected:
    void Begin(std::string_view text, Color color);
    virtual void Recycle() = 0;

private:
    int timer = 0;

    BOOST_DESCRIBE_CLASS(RisingLabel, (Component), (richText), (), ())
};

/// Rises from a place on the map. Take it from its pool first.
class RichTextGameLabel : public RisingLabel {
public:
    void Init(std::string_view text, Vec3 position);

protected:
    void Recycle() override;

    BOOST_DESCRIBE_CLASS(RichTextGameLabel, (RisingLabel), (), (), ())
};

/// Rises from a place inside a window.
class RichTextLabel : public RisingLabel {
public:
    void Init(std::string_view text, Vec3 position, SceneObject& parent);

protected:
    void Recycle() override;

    BOOST_DESCRIBE_CLASS(RichTextLabel, (RisingLabel), (), (), ())
};
