#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Handbook_IdData;
class Image;
class Label;

/// One object of a merge chain. It is shown as a shadow while it is locked, as a chest until the player views it, and
/// then as its own picture.
class BaseCampHandBookSubItem : public Component {
public:
    /// Raised when the player has viewed a new entry. Passes the entry, and the handbook's bonus before and after.
    static constinit Event<void(const Handbook_IdData&, float, float)> Event_AddMonsterPowerAnimation;

    void Init();
    void OnButtonClick();

    void Created() override;

    std::shared_ptr<Handbook_IdData> data;
    Ref<Button> button;
    Ref<Image> iconImage, arrowImage;
    Ref<SceneObject> endImage, helpImage, openBox, rewardText, redDot;
    Ref<Label> nameText;

private:
    void View();

    BOOST_DESCRIBE_CLASS(BaseCampHandBookSubItem, (Component),
                         (button, iconImage, arrowImage, endImage, helpImage, openBox, rewardText, redDot, nameText),
                         (), ())
};
