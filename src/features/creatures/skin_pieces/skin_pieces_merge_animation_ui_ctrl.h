#pragma once

#include <functional>

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class SceneObject;
class Skeleton;

/// Reveals a new item with an animation: a skin on its creature, anything else as an icon. Open this window with
/// `Reveal`.
class SkinPiecesMergeAnimationUICtrl : public UIBase {
public:
    /// Opens the window and starts its animation. `afterClosing` runs when the player closes the window.
    static SkinPiecesMergeAnimationUICtrl* Reveal(int itemId, std::function<void()> afterClosing);

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    /// Starts the animation. If the item is not a skin, the player can tap to close the window after `waitTime`
    /// seconds.
    void StartUI(float waitTime);

    Event<void()> Event_CloseUI;
    Ref<SceneObject> panel, playerSkeleton, lightImage;
    Ref<Skeleton> ui_pifu, ui_pinzhi, ui_pinzhi2, monsterSkeleton;
    Ref<Image> objectIcon;
    Ref<Label> desText, nameText, playerDesText;
    Ref<Button> closeButton, okButton;
    Ref<AlphaGroup> normolGroup;

private:
    void PreparePicture();
    void PrepareClosing(float waitTime);
    void Appear();
    void Close();

    int id = 0;
    bool showSkinSkeleton = false;
    Sequence burst, arrival;
    Tween pulse;

    BOOST_DESCRIBE_CLASS(SkinPiecesMergeAnimationUICtrl, (UIBase),
                         (panel, playerSkeleton, lightImage, ui_pifu, ui_pinzhi, ui_pinzhi2, monsterSkeleton,
                          objectIcon, desText, nameText, playerDesText, closeButton, okButton, normolGroup),
                         (), ())
};
