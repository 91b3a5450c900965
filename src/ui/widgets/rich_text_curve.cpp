/*
 * Moves the corners of a label's glyphs so that the text follows a curve. A refresh only starts a
 * task; the work is done at the end of the frame, on a local vector of glyphs that replaces the
 * label's glyphs in one call.
 */
#include "ui/widgets/rich_text_curve.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<RichTextCurve>;

void RichTextCurve::Created() {
    m_TextComponent = Object().Get<Label>();
}

void RichTextCurve::RefreshWrapText() {
    StartTask(*this, WrapText());
}

/// Bends the text at the end of the frame, because other components may still change it until then.
Task RichTextCurve::WrapText() {
    co_await EndOfFrame();
    Bend();
}

void RichTextCurve::Bend() const {
    m_TextComponent->Rebuild();
    std::vector<TextGlyph> glyphs = m_TextComponent->Glyphs();
    // With these starting values the first visible glyph sets both ends. If no glyph is visible,
    // the width comes out negative, and the return below leaves the label alone. That return also
    // keeps a zero width out of the division.
    float left = std::numeric_limits<float>::max(), right = std::numeric_limits<float>::lowest();
    for (const TextGlyph& glyph : glyphs) {
        if (!glyph.isVisible) continue;
        left = std::min(left, glyph.corners[0].x);
        right = std::max(right, glyph.corners[2].x);
    }
    const float width = right - left;
    if (width <= 0) return;

    const auto height = [this](float place) { return VertexCurve.At(place) * CurveScale; };
    for (TextGlyph& glyph : glyphs) {
        if (!glyph.isVisible) continue;
        constexpr float kStep = 0.0001f;  // distance to the next point of the curve, for calculating the slope
        const Vec2 foot{(glyph.corners[0].x + glyph.corners[2].x) / 2, glyph.baseline};
        const float place = (foot.x - left) / width, raised = height(place);
        // The step is a share of the text's width, so the run in label units is kStep * width: for
        // a width of 200, the rise is measured over 0.02 units.
        const float slope = std::atan2(height(place + kStep) - raised, kStep * width);
        const Affine turned{std::cos(slope), std::sin(slope), -std::sin(slope), std::cos(slope), {0, raised}};
        // The foot is the middle of the glyph's baseline. Subtracting it first and adding it
        // afterwards turns each glyph about its own foot instead of the origin of the coordinates.
        for (Vec2& corner : glyph.corners) corner = turned.Apply(corner - foot) + foot;
    }
    m_TextComponent->SetGlyphs(std::move(glyphs));
}
