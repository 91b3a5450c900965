#pragma once

#include <memory>

#include "ui/windows/ui_base.h"

class AvatarComponent;
class Button;
class Image;
class Label;

namespace GameProto {
class Plunder_history;
}

/// A player who has raided the garden, and how long ago that was.
class PlunderInitialPromptItem : public BindableComponent {
public:
    using Record = std::shared_ptr<GameProto::Plunder_history>;

    const Record& Data() const { return data; }
    void SetData(Record record);

    Ref<AvatarComponent> avatarComponent;
    Ref<Label> playerNameText, playerTimeText;

private:
    Record data;

    BOOST_DESCRIBE_CLASS(PlunderInitialPromptItem, (BindableComponent),
                         (avatarComponent, playerNameText, playerTimeText), (), ())
};

/// Lists the other players who raided the garden while the player was away, and shows how many trophies the player won
/// or lost by these raids.
class PlunderInitialPromptUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnConfirmButtonClick();
    void CloseImageDown(SceneObject&) { OnConfirmButtonClick(); }

    Ref<SceneObject> panel;
    Ref<Image> closeImage, winImage, failImage;
    Ref<Label> torPhyMountText;
    Ref<Button> confirmButtonClick;
    Ref<PlunderInitialPromptItem> Predef;  ///< the first row; the others are copies of it

    BOOST_DESCRIBE_CLASS(PlunderInitialPromptUICtrl, (UIBase),
                         (panel, closeImage, winImage, failImage, torPhyMountText, confirmButtonClick, Predef), (), ())
};
