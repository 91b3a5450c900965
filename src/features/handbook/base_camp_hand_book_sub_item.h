#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Handbook_IdData;
class Image;
class Label;

/// One step of a merge chain: a shadow while it is unknown, a chest while it is new, then the object itself.
class BaseCampHandBookSubItem : public Component {
public:
    /// After a view, with the handbook's bonus before and after it.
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
