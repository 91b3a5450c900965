#pragma once

#include <string_view>

#include "core/time/owned_timer.h"
#include "engine/base/delegate.h"
#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class MapObject;

enum class SenceTipEnum : int;

/// A small sign over an object on the board. Shows a hint, such as what a tap would do, or a button that asks the
/// player to confirm. Pooled.
class ClickToCollectTip : public Component {
public:
    /// If `parent` is given, the tip follows it, and `position` is ignored.
    void ShowTip(Vec3 position, std::string_view text, SenceTipEnum type, SceneObject* parent = nullptr);
    /// Sets the text and position without showing the tip. Used by bubbles, which show and hide the tip themselves.
    void ShowSpecialOfferTip(Vec3 position, std::string_view text, SenceTipEnum type, SceneObject* parent = nullptr);
    /// If no callback is given, the previous one is kept.
    void ShowClickConfirmButton(Vec3 position, std::string_view text, MapObject* target,
                                Delegate<void(MapObject&)> callback = nullptr);
    void OnClickConfirmButton();

    void HideAfterDelay(int seconds);
    void ClearHideTimer() { hideTimer = {}; }

    void Created() override;

    Delegate<void(MapObject&)> Event_ClickConfirmButtonOK;
    SenceTipEnum tipType{};

    Ref<SceneObject> animTran;  ///< the sign
    Ref<Label> tipText;
    Ref<Image> icon;
    Ref<AlphaGroup> confirmBody;
    Ref<Button> clickConfirmButton;
    Ref<Label> confirmClickText;

private:
    UseRef tagert;
    OwnedTimer hideTimer;
    Sequence confirmAnimation;

    BOOST_DESCRIBE_CLASS(ClickToCollectTip, (Component),
                         (animTran, tipText, icon, confirmBody, clickConfirmButton, confirmClickText), (), ())
};
