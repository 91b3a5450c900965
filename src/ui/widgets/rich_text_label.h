#pragma once

#include "core/time/owned_timer.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Label;

/// Base of the rising labels, which fade out and return to their pool by themselves.
class RisingLabel : public Component {
public:
    Ref<Label> richText;

    /// Cancels the automatic return to the pool. The caller then has to return the label.
    void Clear();

protected:
    void Begin(std::string_view text, Color color);
    virtual void Recycle() = 0;

private:
    OwnedTimer timer;

    BOOST_DESCRIBE_CLASS(RisingLabel, (Component), (richText), (), ())
};

/// A text that rises from a place on the map. Take it from `PoolMgr_RichTextGameLabel`.
class RichTextGameLabel : public RisingLabel {
public:
    void Init(std::string_view text, Vec3 position);

protected:
    void Recycle() override;

    BOOST_DESCRIBE_CLASS(RichTextGameLabel, (RisingLabel), (), (), ())
};

/// Not used at present. A text that rises from a place in a window.
class RichTextLabel : public RisingLabel {
public:
    void Init(std::string_view text, Vec3 position, SceneObject& parent);

protected:
    void Recycle() override;

    BOOST_DESCRIBE_CLASS(RichTextLabel, (RisingLabel), (), (), ())
};
