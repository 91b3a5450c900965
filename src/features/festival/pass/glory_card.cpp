/*
 * Plays the timed celebration of a pass card and puts the card back to its idle look. `Celebrate`
 * builds one sequence with steps at fixed seconds: a shared opening until 1.3, then separate steps
 * for the normal or the advanced card, and a shared landing. The steps begin from the state that
 * `Rest` leaves, such as hidden lights and a glow at half size, so `Rest` must have run before. It
 * runs again when the sequence completes.
 */
#include "features/festival/pass/glory_card.h"

#include "core/text/hex_color.h"
#include "engine/base/random.h"
#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/effects/vfx_mgr.h"

template class RegisterClass<GloryCard>;

namespace {

constexpr Color kWhite{1, 1, 1, 1};
// The cards rest at x 233 and -233, so an offset of -233 leads from the advanced card to x 0,
// halfway between them.
constexpr Vec2 kEmblemPlace{0, 115}, kBetweenCards{-233, 40};
constexpr int kEmblemIndex = 8;

Color WithAlpha(Color color, float alpha) {
    return {color.r, color.g, color.b, alpha};
}

Rectangle& CardBoxOf(const Ref<Image>& image) {
    return *image->Object().GetRectangle();
}

void Scale(const Ref<Image>& image, float scale) {
    image->Object().SetLocalScale({scale, scale, scale});
}

void Set(const Ref<Image>& image, bool isShown, Color color) {
    image->Object().SetActive(isShown);
    image->SetColor(color);
}

void BeginSweep(Image& image, std::shared_ptr<Material> material) {
    image.Object().SetActive(true);
    image.SetMaterial(std::move(material));
    image.SetValue("_Rect", Vec4{0, 0, 1, 1});  // the picture fills the whole texture
    image.SetValue("_Percent", 0);
}

}  // namespace

Color GloryCard::FrameColor() const {
    return HexColor(isAdvanced ? 0xFFC81F : 0x7BBBEB);
}

Color GloryCard::LightColor() const {
    return HexColor(isAdvanced ? 0xFFFA77 : 0x5BFDFF);
}

// `Celebrate` has its own numbers for the shake around this point (x from 232 or -235, y from
// -82), so both must change together.
Vec2 GloryCard::RestPlace() const {
    return {isAdvanced ? 233.0f : -233.0f, -80};
}

// Writes the whole colour, not only the alpha. This also removes the light tint that the opening
// gives to `bottom` on the advanced card.
void GloryCard::FadeFrame(float alpha) {
    for (const auto& part : {box, bottom, bottomLine}) part->SetColor(WithAlpha(FrameColor(), alpha));
}

// Does not touch the position of the card itself; the last move of `AddShake` brings that back.
void GloryCard::Rest() {
    FadeFrame(1);
    topImage->SetColor(FrameColor());
    Scale(topImage, 1);
    Set(boxLight, false, LightColor());
    boxLight->SetMaterial(nullptr);
    circle->SetColor(kWhite);
    Scale(circle, 1);
    Set(icon, true, kWhite);
    Scale(icon, isAdvanced ? 1 : 0.8f);
    bottomLight->SetFillAmount(1);
    bottomLight->Object().SetActive(false);
    Set(bottomLineLight, false, LightColor());

    CardBoxOf(icon).SetAnchoredPosition(kEmblemPlace);
    // The advanced flight moves both images to the end of their siblings. Here they return to 8
    // and 9, with the glow right after the emblem.
    icon->Object().SetSiblingIndex(kEmblemIndex);
    iconLight->Object().SetSiblingIndex(kEmblemIndex + 1);
    Set(iconOutline, false, kWhite);
    iconOutline->SetMaterial(nullptr);
    iconLight->Object().SetActive(false);
    CardBoxOf(iconLight).SetAnchoredPosition(kEmblemPlace);
    Scale(iconLight, 0.5f);
}

void GloryCard::Celebrate(std::shared_ptr<Material> forBox, std::shared_ptr<Material> forOutline,
                          std::function<void()> whenOver) {
    Shake places;
    const int left = isAdvanced ? 232 : -235;
    for (Vec2& place : places)
        place = {static_cast<float>(RandomInt(left, left + 4)), static_cast<float>(RandomInt(-82, -78))};

    Sequence line = Sequence::Start();
    if (isAdvanced) {
        AddOpening(line, Ease::OutQuad);
        AddAdvancedSweep(line, forBox, forOutline, places);
        AddAdvancedFlight(line);
        AddLanding(line, 4.64f, places);
    } else {
        AddOpening(line, Ease::Linear);
        AddNormalSteps(line, forBox, places);
        AddLanding(line, 2.95f, places);
    }
    // The callback finds the colours, lights and materials already reset. The last four moves of
    // the landing shake run in their own sequence and take another 0.1 seconds. `whenOver` is
    // called without a test, so it must not be empty.
    line.SetTarget(*this).SetEase(Ease::Linear).OnComplete([this, whenOver = std::move(whenOver)] {
        Rest();
        whenOver();
    });
}

/// Fades out the card, and then lights up its lower part.
void GloryCard::AddOpening(Sequence& line, Ease lightEase) {
    line.Insert(0, TweenScale(topImage->Object(), 0, 0.3f).SetEase(Ease::InCubic));
    line.Insert(0.3f, TweenValue(1.0f, 0.0f, 0.5f, [this](float alpha) {
                          circle->SetAlpha(alpha);
                          // The advanced card keeps its emblem for the outline sweep;
                          // `AddAdvancedSweep` hides it at 2.4.
                          if (!isAdvanced) icon->SetAlpha(alpha);
                          FadeFrame(alpha);
                      }).OnComplete([this] {
        bottom->SetColor(FrameColor());
        Set(bottomLight, true, WithAlpha(LightColor(), 0));
        bottomLineLight->Object().SetActive(true);
        bottomLineLight->SetFillAmount(0);
    }));
    // One value drives the change from base to light: at share 0.25, `bottom` has alpha 0.75 and
    // its light 0.25.
    line.Insert(0.8f, TweenValue(0.0f, 1.0f, 0.5f, [this](float share) {
                          bottomLineLight->SetFillAmount(share);
                          bottom->SetColor(WithAlpha(isAdvanced ? LightColor() : FrameColor(), 1 - share));
                          bottomLight->SetColor(WithAlpha(LightColor(), share));
                      }).SetEase(lightEase));
}

/// Shakes the card, beginning at second `at` of the sequence.
void GloryCard::AddShake(Sequence& line, float at, const Shake& places, float step, Ease ease) {
    const auto moveTo = [this, step, ease](Vec2 place) {
        return TweenAnchored(*Object().GetRectangle(), place, step).SetEase(ease);
    };
    // Only the first move belongs to `line`; its end starts a second sequence with the other four.
    // With a step of 0.05 the card moves for 0.25 seconds, but `line` counts only 0.05. The lambda
    // copies `places` and `moveTo` because it runs after this method has returned.
    line.Insert(at, moveTo(places[0]).OnComplete([this, places, moveTo] {
        Sequence rest = Sequence::Start();
        for (const Vec2 place : {places[1], places[2], places[3], RestPlace()}) rest.Append(moveTo(place));
    }));
}

/// Makes the ring appear again: it spins while it grows to its full size.
void GloryCard::AddRing(Sequence& line, float at, float seconds) {
    // The opening has faded the ring to alpha 0, so it needs its full colour again.
    line.CallAt(at, [this] {
        circle->SetColor(kWhite);
        Scale(circle, 0);
    });
    // 2880 degrees are eight full turns, so the ring ends at the angle where it began. It grows in
    // half the time: with 0.4 seconds it has its full size after 0.2 and then only spins.
    SceneObject& ring = circle->Object();
    line.Insert(
        at, TweenAngles(ring, {0, 0, 2880}, seconds, RotateMode::FastBeyond360).From(Vec3{}).SetEase(Ease::OutCubic));
    line.Insert(at, TweenScale(ring, 1, seconds / 2).From(Vec3{}).SetEase(Ease::OutCubic));
}

/// Drops the emblem into its place, which shakes the card.
void GloryCard::AddLanding(Sequence& line, float at, const Shake& places) {
    // The caller must have shown and placed the emblem before. The shake begins when the drop
    // ends, for example at 4.74 if `at` is 4.64.
    line.Insert(at, TweenScale(icon->Object(), 1, 0.1f).From(Vec3{2, 2, 2}).SetEase(Ease::InExpo));
    line.Insert(at, TweenColor(*icon, kWhite, 0.1f).From(WithAlpha(kWhite, 0.2f)));
    AddShake(line, at + 0.1f, places, 0.025f, Ease::OutQuad);
}

void GloryCard::AddNormalSteps(Sequence& line, const std::shared_ptr<Material>& forBox, const Shake& places) {
    AddShake(line, 0.8f, places, 0.05f, Ease::Linear);
    // Begins 0.3 seconds before the box light is shown. With the fifth-power ease, the value is
    // then only about 0.375^5 = 0.007, so hardly any of the sweep is lost.
    line.Insert(1, TweenValue(0.000001f, 1.0f, 0.8f, [this](float percent) {
                       boxLight->SetValue("_Percent", percent);
                   }).SetEase(Ease::InQuint));
    line.CallAt(1.3f, [this, forBox] { BeginSweep(*boxLight, forBox); });
    line.CallAt(1.8f, [this] {
        FadeFrame(1);
        boxLight->SetMaterial(nullptr);
    });
    line.Insert(1.8f, TweenValue(1.0f, 0.0f, 0.35f, [this](float alpha) {
                    for (const auto& light : {boxLight, bottomLight, bottomLineLight})
                        light->SetColor(WithAlpha(LightColor(), alpha));
                }));
    // From here the steps follow one another: the lights are gone at 2.15, the top image is back
    // at 2.45, and the ring stops at 2.65.
    line.Insert(2.15f, TweenScale(topImage->Object(), 1, 0.3f).SetEase(Ease::InQuint));
    AddRing(line, 2.45f, 0.2f);
    line.CallAt(2.65f, [this] {
        Set(icon, true, WithAlpha(kWhite, 0.2f));
        Scale(icon, 2);
    });
}

void GloryCard::AddAdvancedSweep(Sequence& line, const std::shared_ptr<Material>& forBox,
                                 const std::shared_ptr<Material>& forOutline, const Shake& places) {
    line.CallAt(1.3f, [this, forBox, forOutline] {
        BeginSweep(*boxLight, forBox);
        BeginSweep(*iconOutline, forOutline);
    });
    line.Insert(1.3f, TweenValue(0.001f, 1.0f, 0.75f, [this](float percent) {
                          boxLight->SetValue("_Percent", percent);
                          iconOutline->SetValue("_Percent", percent);
                      }).SetEase(Ease::InQuint));
    AddShake(line, 1.3f, places, 0.05f, Ease::OutQuad);
    line.CallAt(2.05f, [this] {
        FadeFrame(1);
        boxLight->SetMaterial(nullptr);
        Set(iconLight, true, WithAlpha(kWhite, 0));
    });
    // The glow fades in as the three lights fade out. It has its full alpha at 2.4, when the
    // emblem is hidden and the glow takes its place.
    line.Insert(2.05f, TweenValue(0.0f, 1.0f, 0.35f, [this](float share) {
                    iconLight->SetAlpha(share);
                    for (const auto& light : {boxLight, bottomLight, bottomLineLight})
                        light->SetColor(WithAlpha(kWhite, 1 - share));
                }));
    line.CallAt(2.4f, [this] { icon->Object().SetActive(false); });
    line.Insert(2.4f, TweenScale(topImage->Object(), 1, 0.3f));
}

/// Lets the emblem's glow fly to the middle of the window and flash there.
void GloryCard::AddAdvancedFlight(Sequence& line) {
    SceneObject& glow = iconLight->Object();
    line.CallAt(2.7f, [this] { icon->Object().SetLastSibling(); });
    line.Insert(2.7f, TweenAnchored(CardBoxOf(iconLight), kBetweenCards, 1).SetEase(Ease::OutCubic));
    line.Insert(2.7f,
                TweenAngles(glow, {0, 1440, 0}, 1, RotateMode::FastBeyond360).From(Vec3{}).SetEase(Ease::OutCubic));
    line.Insert(2.7f, TweenScale(glow, 1, 1).SetEase(Ease::OutCubic));
    line.Insert(2.7f, TweenColor(*iconOutline, WithAlpha(kWhite, 0), 0.1f));
    AddRing(line, 2.7f, 0.4f);
    // The glow has arrived. The emblem appears at the same place, and the glow, now last among the
    // siblings, fades out and uncovers it.
    line.CallAt(3.7f, [this] {
        CardBoxOf(icon).SetAnchoredPosition(kBetweenCards);
        icon->Object().SetActive(true);
        Scale(icon, 2);
        iconLight->Object().SetLastSibling();
    });
    line.Insert(3.7f, TweenColor(*iconLight, WithAlpha(kWhite, 0), 0.2f));
    line.Insert(3.9f, TweenScale(icon->Object(), 1.8f, 0.2f));
    line.CallAt(4.1f, [this] {
        if (IsOn()) VFXMgr::PlayGetObject(icon->Object().Position());
    });
    // The glow has had alpha 0 since 3.9, so it gets its full colour back for a flash of 0.02
    // seconds.
    line.CallAt(4.12f, [this] {
        icon->Object().SetActive(false);
        Set(iconLight, true, kWhite);
        Scale(iconLight, 1.5f);
    });
    line.CallAt(4.14f, [this] { iconLight->Object().SetActive(false); });
    // This time must equal the one that `Celebrate` passes to `AddLanding`. The emblem is hidden
    // from 4.12 until now, so an earlier landing would begin unseen.
    line.CallAt(4.64f, [this] {
        Set(icon, true, WithAlpha(kWhite, 0.2f));
        Scale(icon, 2);
        CardBoxOf(icon).SetAnchoredPosition(kEmblemPlace);
    });
}
