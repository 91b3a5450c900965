/*
 * Holds the widgets of the island's main window together with the entry points that make icons fly
 * to them. A flight ends at one of these widgets: materials at `orderButton`, stones at
 * `linshiImage`, workers at `foxImage` and glory at `prestigeLevelText`. Both glory entry points
 * meet in `FlyGlory`, whose landing starts `PlayGloryAnimation`, and `prestigeTimer` ends that
 * animation. The widgets are public and described for reflection, while the timers and the
 * remembered end times stay private.
 */
#pragma once

#include "core/time/owned_timer.h"
#include "engine/scene/pooled_ref.h"
#include "ui/windows/ui_base.h"

class Button;
class CanvasLayerChange;
class CountdownLabel;
class GemBar;
class Image;
class Label;
class MapObject;
class MSActivityPanel;
class MSCurrencyBar;
class MSMapObjectDetail;
class ProgressBar;
class Skeleton;

/// The screen of the island. It shows glory, stamina, foxes and currencies at the top, and buttons for the island's
/// windows below. Opening the screen loads the island's board; hiding it clears the board.
class MSUICtrl : public UIBase {
public:
    // `constinit` guarantees that this is set up before any code runs, so reading it does not
    // depend on the order in which static objects are constructed.
    static constinit Ref<MSUICtrl> Instance;

    void Created() override;
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void Step(float seconds) override;

    // --- icons that fly from the board or from a window to the buttons and counters of this screen
    void PlayFlyInAnimationFromMap_Material(const MapObject& mapObject, int count);
    void PlayFlyInAnimationFromMap_LingShi(const MapObject& mapObject, int count);
    void PlayFlyInAnimationFromMap_Exp(const MapObject& mapObject, int count);
    // Sends a single worker icon whatever `count` is.
    void PlayFlyInAnimationFromMap_Worker(const MapObject& mapObject, int count);
    void PlayFlyInAnimationFromUIElement_Lingshi(const Image& uiElement, int count);
    // Takes the scene object instead of an `Image`, because only the position of the element
    // matters as the start of the flight.
    void PlayFlyInAnimationFromUIElement_Exp(SceneObject& uiElement, int changeCount);
    // Empty on purpose of the signature: a call for materials from a window compiles, but starts
    // no flight.
    void PlayFlyInAnimationFromUIElement_Material(const Image&, int) {}
    void PlayFlyInAnimationFromUIElement_Worker(const Image&, int) {}

    Ref<Button> prestigeButton, orderButton, handBookButton, shopButton, chatButton, backBaseCampButton, foxBarButton,
        strenghtBarButton;
    // `FlyGlory` changes `prestigeLayerChange`, worker flights change `foxLayerChange`, and stones
    // that come from a window change `currencyLayerChange`.
    Ref<CanvasLayerChange> prestigeLayerChange, gemLayerChange, currencyLayerChange, foxLayerChange,
        strenghtLayerChange;
    Ref<Skeleton> prestigeSkeleton;
    Ref<Image> prestigeIconImage, foxImage, strengthImage, linshiImage;
    Ref<ProgressBar> prestigeSlider;
    Ref<Label> prestigeLevelText, prestigeReadCountText, handBookRedCountText, foxBarText,
        strengthBarText;                                      ///< the parent of each `*CountText` is its badge
    Ref<CountdownLabel> foxBarTimeText, strengthTimeBarText;  ///< the parent of each countdown is its background
    Ref<SceneObject> shopRedDot, taoHuaEffect;
    Ref<GemBar> gemBar;
    Ref<MSCurrencyBar> currencyBar;
    Ref<MSMapObjectDetail> mapObjectDetail;
    Ref<MSActivityPanel> mSActivityPanel;
    PooledRef<MapObject> currentSelectObject;

private:
    void BindButtons();
    void BindEvents();
    void EventSelectItem(Vec3 position, MapObject* mapObject);
    void OnMapLoaded();

    void RefreshFoxes();
    void RefreshStamina();
    void RefreshGloryRewards();
    void RefreshGloryBar();
    void RefreshGloryIcon();
    void RefreshShopDot();
    void RefreshHandbookDot();
    void UnLockGuideButton();
    void ShowShopButton();
    void ShowActivities(bool show);

    // `start` is a position on the board if `isFromMap` is true, otherwise a position in a window;
    // the flag selects the matching type of flight.
    void FlyGlory(Vec3 start, bool isFromMap, int count);
    void PlayGloryAnimation();

    OwnedTimer taoHuaTimer, prestigeTimer;
    std::int64_t shownFoxEnd = 0, shownStaminaEnd = 0;

    // Boost.Describe knows just the members named here, so a widget that is added, renamed or
    // removed above needs the same change in this list. `Instance` and `currentSelectObject` are
    // left out.
    BOOST_DESCRIBE_CLASS(MSUICtrl, (UIBase),
                         (prestigeButton, orderButton, handBookButton, shopButton, chatButton, backBaseCampButton,
                          foxBarButton, strenghtBarButton, prestigeLayerChange, gemLayerChange, currencyLayerChange,
                          foxLayerChange, strenghtLayerChange, prestigeSkeleton, prestigeIconImage, foxImage,
                          strengthImage, linshiImage, prestigeSlider, prestigeLevelText, prestigeReadCountText,
                          handBookRedCountText, foxBarText, strengthBarText, foxBarTimeText, strengthTimeBarText,
                          shopRedDot, taoHuaEffect, gemBar, currencyBar, mapObjectDetail, mSActivityPanel),
                         (), ())
};
