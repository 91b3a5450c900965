#pragma once

#include <vector>

#include "core/time/owned_timer.h"
#include "engine/motion/tween.h"
#include "features/anniversary/firework/firework_widgets.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class AlphaGroup;
class ParticleEmitter;
class Skeleton;

/// The window of the firework lottery: a carousel of prize pools, and buttons that draw from the selected one.
class FireworkActivityUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void LateStep(float seconds) override;
    void PlayYanHuaAnimation(FireworkDraw type);

    Ref<QelWrapContent> poolList;
    Ref<CarouselSnap> snap;
    Ref<Button> helpButton, signButton, totalButton;
    Ref<SceneObject> signRedDot, totalRedDot;
    Ref<Button> oneButton, tenButton, freeOneButton, freeTenButton;
    Ref<Label> oneText, oneCostText, tenText, tenCostText, freeTenText;
    Ref<FireworkBar> fireworkBar;
    Ref<GemBar> gemBar;
    std::vector<Ref<ParticleEmitter>> yanhuaList;
    Ref<Button> maskButton;
    Ref<AlphaGroup> maskGroup;
    Ref<Skeleton> firecracker;

private:
    void Refresh();
    void StepCell(FireworkActivityItem& cell);
    void RefreshButtons();
    void OnDrawClick(FireworkDraw type);
    void Burst(ParticleEmitter& effect);
    void SendDraw();
    void EndSequence();
    void HideEffects();

    ListOf<FireworkActivityItem, FireworkActivityModel::Pool> pools;
    /// the pool of the selected cell; null from `Refresh` until the next `LateStep`
    FireworkActivityModel::Pool currentPool;
    int chosenPool = 0;   ///< index of the pool that was selected last
    int newestPool = -1;  ///< `lotteryRewardTagertIndex` at the last refresh; -1 if the window has just opened
    FireworkDraw currentLotteryType = FireworkDraw::One;
    bool isPlayAnimation = false;
    bool isRefreshDue = false;  ///< true if data has arrived during the animation
    OwnedTimer timer1, timer2;
    Tween tweener;

    BOOST_DESCRIBE_CLASS(FireworkActivityUICtrl, (UIBase),
                         (poolList, snap, helpButton, signButton, totalButton, signRedDot, totalRedDot, oneButton,
                          tenButton, freeOneButton, freeTenButton, oneText, oneCostText, tenText, tenCostText,
                          freeTenText, fireworkBar, gemBar, yanhuaList, maskButton, maskGroup, firecracker),
                         (), ())
};
