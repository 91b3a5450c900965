#pragma once

#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Label;

/// Bends a title along a curve. Call `RefreshWrapText` after each change of the text.
class RichTextCurve : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    void RefreshWrapText();

    Ref<Label> m_TextComponent;  ///< the label on the same object
    /// How far each character is raised, depending on its position: 0 is the left end of the text, 1 the right end.
    Curve VertexCurve{{{0, 0}, {0.25f, 2}, {0.5f, 0}, {0.75f, 2}, {1, 0}}};
    float CurveScale = 1;

    void Created() override;

private:
    Task WrapText();
    void Bend() const;

    BOOST_DESCRIBE_CLASS(RichTextCurve, (Component), (VertexCurve, CurveScale), (), ())
};
