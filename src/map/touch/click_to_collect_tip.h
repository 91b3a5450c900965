#pragma once

#include <string_view>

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

/// The small sign over an object of the board: what a tap would do, or a button that asks whether it should. Pooled.
class ClickToCollectTip : public Component {
public:
    /// With a parent it stands there and follows it, whatever the position.
    void ShowTip(Vec3 position, std::string_view text, SenceTipEnum type, SceneObject* parent = nullptr);
    /// Shows the text on a sign that is built into a bubble, which shows and hides it.
    void ShowSpecialOfferTip(Vec3 position, std::string_view text, SenceTipEnum type, SceneObject* parent = nullptr);
    /// Without a callback the last one stays.
    void ShowClickConfirmButton(Vec3 position, std::string_view text, MapObject* target,
                                Delegate<void(MapObject&)> callback = nullptr);
    void OnClickConfirmButton();

    void HideAfterDelay(int seconds);
    void ClearHideTimer();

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
    int hideTimer = -1;
    Sequence confirmAnimation;

    BOOST_DESCRIBE_CLASS(ClickToCollectTip, (Component),
                         (animTran, tipText, icon, confirmBody, clickConfirmButton, confirmClickText), (), ())
};
