#pragma once

#include <optional>
#include <vector>

#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class Button;
class GemBar;
class PrizeLight;

/// The draw of the happiness festival: a light runs round a ring of prizes. The player pays with coins, and with gems
/// for missing coins. The model has already granted the prizes when the light starts.
class PrizeDrawUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void Step(float seconds) override;
    void PlayFlyInAnimationFromUIElement_Score(SceneObject& uiElement, int changeCount);

    Ref<PrizeLight> ring;
    Ref<AlphaGroup> controls;
    Ref<SceneObject> drawPrizeMask;
    Ref<Image> scoreIconImage;
    Ref<Label> scoreText, coinCount, refreshText, refreshTimeText, refreshButtonFreeText, refreshButtonCostText;
    Ref<Label> singleLotteryButtonText, tenLotteryButtonText;
    Ref<GemBar> gemBar;
    Ref<Button> allPrizesButton, personalPrizesButton, refreshButton, skipLotteryButton;
    Ref<Button> singleLotteryButton, singleLotteryInsufficientEnButton;
    Ref<Button> tenLotteryButton, tenLotteryInsufficientEnButton;

private:
    void RefreshUI();
    void HandOutPrizes();
    void ShowCountdown();
    void Draw(bool isSingle);
    void OnRefreshButtonClick();
    void OnPoolRefreshed();
    void OnDrawAnswered(const std::vector<unsigned>& won);
    void LotteryAnimeCompleteCallBack(bool isSkip);
    void ShowPrizes() const;

    std::vector<unsigned> lotteryList;  ///< `LotteryIndexData::index` of each prize won in the last draw
    bool isSingleLottery = true;
    Sequence skipDelay;
    /// The previous `GlobalVariable::gemBarInMainUI`, which is restored when this window closes.
    Ref<GemBar> mainGemBar;
    std::optional<int> shownSeconds;

    BOOST_DESCRIBE_CLASS(PrizeDrawUICtrl, (UIBase),
                         (ring, controls, drawPrizeMask, scoreIconImage, scoreText, coinCount, refreshText,
                          refreshTimeText, refreshButtonFreeText, refreshButtonCostText, singleLotteryButtonText,
                          tenLotteryButtonText, gemBar, allPrizesButton, personalPrizesButton, refreshButton,
                          skipLotteryButton, singleLotteryButton, singleLotteryInsufficientEnButton, tenLotteryButton,
                          tenLotteryInsufficientEnButton),
                         (), ())
};
