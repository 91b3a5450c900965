#pragma once

#include <array>
#include <functional>
#include <memory>

#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class Material;
class Rectangle;

/// One of the two offers that unlock the paid track of the festival pass. It also plays the animation that celebrates
/// the purchase.
class GloryCard : public Component {
public:
    void Rest();
    /// Plays the celebration, resets the card, and then calls `whenOver`.
    void Celebrate(std::shared_ptr<Material> forBox, std::shared_ptr<Material> forOutline,
                   std::function<void()> whenOver);

    bool isAdvanced = false;
    Ref<Image> box, boxLight, topImage, circle, icon, bottom, bottomLight, bottomLine, bottomLineLight;
    Ref<Image> iconOutline, iconLight;  ///< shown only while the advanced card celebrates its purchase
    Ref<Rectangle> streamer;
    Ref<Button> activateButton;
    Ref<Label> rewardDes, price;

private:
    using Shake = std::array<Vec2, 4>;

    Color FrameColor() const;
    Color LightColor() const;
    Vec2 RestPlace() const;
    void FadeFrame(float alpha);
    void AddOpening(Sequence& line, Ease lightEase);
    void AddShake(Sequence& line, float at, const Shake& places, float step, Ease ease);
    void AddRing(Sequence& line, float at, float seconds);
    void AddLanding(Sequence& line, float at, const Shake& places);
    void AddNormalSteps(Sequence& line, const std::shared_ptr<Material>& forBox, const Shake& places);
    void AddAdvancedSweep(Sequence& line, const std::shared_ptr<Material>& forBox,
                          const std::shared_ptr<Material>& forOutline, const Shake& places);
    void AddAdvancedFlight(Sequence& line);

    BOOST_DESCRIBE_CLASS(GloryCard, (Component),
                         (isAdvanced, box, boxLight, topImage, circle, icon, bottom, bottomLight, bottomLine,
                          bottomLineLight, iconOutline, iconLight, streamer, activateButton, rewardDes, price),
                         (), ())
};
