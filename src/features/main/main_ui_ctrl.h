#pragma once

#include <vector>

#include "ui/windows/ui_base.h"

class GemBar;
class GoldBar;
class Label;
class MapObjectDetail;
class MonthMainContrl;
class QelSlider;
class ScoreAndExpBar;
class StoneBar;

/// The screen of the home map: who the player is and what he has, along the top edge. Showing it makes the board load
/// the map, hiding it clears the board.
class MainUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    Ref<Label> nameText, levelText;
    Ref<QelSlider> expSlider;
    Ref<ScoreAndExpBar> expBar;
    Ref<GoldBar> goldBar;
    Ref<StoneBar> stoneBar;
    Ref<GemBar> gemBar;
    Ref<MapObjectDetail> mapObjectDetail;
    std::vector<Ref<MonthMainContrl>> monthMainContrlList;

private:
    void RefreshUserLevel();

    int shownExp = 0;

    BOOST_DESCRIBE_CLASS(MainUICtrl, (UIBase),
                         (nameText, levelText, expSlider, expBar, goldBar, stoneBar, gemBar, mapObjectDetail,
                          monthMainContrlList),
                         (), ())
};
