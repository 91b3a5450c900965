#pragma once

#include <vector>

#include "engine/scene/pooled_ref.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class PriceButton;

/// Shows the task of a notice board. The player can hand over the items, pay gems for the missing ones, or remove the
/// notice board. `OnShow` expects the notice board as a `Ref<MapObject>`.
class ExchangeActivityUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<Button> needItem, rewardItem, rewardScore, deleteButton, completeButton;
    Ref<PriceButton> diamondButton;
    std::vector<Ref<Image>> needIconArray, rewardIconArray, scoreIconArray;
    Ref<Image> rewardRarity;
    Ref<Label> needCount, rewardCount, scoreCount;

private:
    void RefreshRewards();
    void RefreshCount();
    /// Closes the window. If the festival or the task has ended, tells the player and returns false.
    bool HideAndCheckFestival();
    void Delete();
    void Complete();
    void Purchase();
    void HandOver(bool purchase);

    PooledRef<MapObject> activityItem;
    ExchangeActivityGameData gameData;
    bool IsPlaying = false;

    BOOST_DESCRIBE_CLASS(ExchangeActivityUI, (UIBase),
                         (needItem, rewardItem, rewardScore, deleteButton, completeButton, diamondButton, needIconArray,
                          rewardIconArray, scoreIconArray, rewardRarity, needCount, rewardCount, scoreCount),
                         (), ())
};
