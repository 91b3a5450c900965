/*
 * Declares a window that shows one sealed area at a time: its row is kept in area and its product
 * in purchaseData. BoardUnlock::ShowUnlockHighEndArea opens the window and then passes in the
 * tapped sign. The slider handlers work with one shared tween and one cooldown timer.
 */
#pragma once

#include "config/row.h"
#include "core/time/owned_timer.h"
#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

// Forward declarations are enough, as the class holds these types only behind Ref, RowPtr or a
// reference.
class Button;
class Image;
class Label;
class MapUnlockSlider;
class Slider;
struct MapUnlockData;
struct PurchaseData;

/// Previews a sealed area that the player can buy or earn: a slider reveals the land below the forest. Open the window
/// first, then call `InitData`.
class AdvancedAreaUnlockTipUICtrl : public UIBase {
public:
    static constexpr float Slider_Animation_Range = 0.1f, Slider_Animation_Time = 0.5f;

    void OnCreate() override;
    void OnHide() override;
    void InitData(const MapUnlockSlider& mapUnlockSlider);
    void InitData(RowPtr<MapUnlockData> row);

    void OnBuyButtonClick();
    void OnCloseButtonClick() { Hide(); }
    void OnSliderPointerDown();
    void StopSwaying();
    void OnSliderPointerUp();

    Ref<SceneObject> animRoot, gemProgressGroup, vipGroup;
    Ref<Label> titleText, desText, sliderText, buyButtonText, vipExpText;
    Ref<Image> sliderValue, terrainPreviewImage, treePreviewImage, objectPreviewImage;
    Ref<Button> buyButton, closeButton;
    Ref<Slider> treePreviewSlider, objectPreviewSlider;

private:
    void ShowPictures();
    void ShowCondition();
    void OnTreePreviewSliderValueChanged(float value);
    void SetupPreviewSliderAnimation();
    // Uses the ordinary set-up method, so a change to the animation there also applies after the
    // cooldown.
    void AutoPreviewSliderCooldownTimerFinish() { SetupPreviewSliderAnimation(); }

    RowPtr<MapUnlockData> area;
    RowPtr<PurchaseData> purchaseData;  ///< the area's own product; null if it has none
    Tween previewSliderTween;
    OwnedTimer autoPreviewSliderCooldownTimer;

    // Describes the public references by their exact names, so a renamed or added one must be
    // changed here too.
    BOOST_DESCRIBE_CLASS(AdvancedAreaUnlockTipUICtrl, (UIBase),
                         (animRoot, gemProgressGroup, vipGroup, titleText, desText, sliderText, buyButtonText,
                          vipExpText, sliderValue, terrainPreviewImage, treePreviewImage, objectPreviewImage, buyButton,
                          closeButton, treePreviewSlider, objectPreviewSlider),
                         (), ())
};
