#pragma once

#include <vector>

#include "core/text/hex_color.h"
#include "engine/scene/pooled_ref.h"
#include "features/plunder/raid/screen/next_opponent.h"
#include "features/plunder/raid/screen/raid_effects.h"
#include "features/plunder/raid/screen/raid_panels.h"
#include "ui/windows/ui_base.h"

class PlunderInProgressItem;
class QelSlider;
struct Gesture;
enum class FingerMgrOperation : int;
enum class PlunderInProgressUIState : int;

namespace GameProto {
class Report_plunder_result_response;
}

/// The screen of a raid, above the other player's map. Shows the phase and the player's creatures, and reports the
/// result when the raid ends.
class PlunderInProgressUICtrl : public UIBase, public RaidPanels, public RaidEffects, public NextOpponent {
public:
    /// Colours of the safety phase's countdown bar: the normal one, and the one for the last seconds.
    static constexpr Color NORMAL_COLOR = HexColor(0x409261), TIME_WILL_COLOR = HexColor(0x88204C);

    /// Null until the window is shown for the first time.
    static PlunderInProgressUICtrl* Instance() { return instance.Get(); }

    void Created() override { instance = this; }
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void LateStep(float seconds) override;

    /// Starts a raid on the loaded map.
    void InitUI();
    /// True when the result has been sent.
    bool IsOver() const { return isResultSent; }
    /// Returns the index of the first card whose creature can still be placed on the map, or -1. During the observation
    /// phase, always returns -1.
    int GetPlunderCanOperableMonster() const;

    void OnDeclareWarButtonClick();
    void OnRetreatButtonClick();
    /// Leaves the raid without sending a result.
    void ReturnHandler();
    void OnReturnPlunderUIButtonClick(int openMode);
    void OnCollectObjectFGClick();
    void OnHelpButtonClick();
    void OnGoldBarClick();

    PooledRef<MapObject> fllowMapObject;  ///< the creature that the camera follows
    Ref<PlunderInProgressItem> dragItem;

    std::vector<Ref<PlunderInProgressItem>> allPlunderList;
    Ref<SceneObject> dragLayer;
    Ref<Button> returnButton, startButton, declareWarButton, retreatButton, helpButton, collectObjectFG;
    Ref<SceneObject> observationPanel, fightPanel, noSafeHide, powerImage;
    Ref<SceneObject> observationGroup, otherPhaseGroup;
    Ref<Label> observationText, observationTimeText, otherPhaseText, otherPhaseTimeText, retreatText;
    Ref<QelSlider> safeSlider;

private:
    void Event_PlunderProgressChange(PlunderInProgressUIState previous, PlunderInProgressUIState phase);
    void ShowSafety();
    void ShowBattleOver();
    void Event_UpdatePlunderInProgressUITime(float timeLeft, float schedule);
    void Event_UIHide(UIBase& hidden);

    void Event_OnClickChoiceButton(PlunderInProgressItem& card);
    void Event_OnDragStart(PlunderInProgressItem& card);
    void Event_OnDragEnd(PlunderInProgressItem&) { ResetAllMonsterCardItem(); }
    void Event_Drag(FingerMgrOperation, const Gesture&) { fllowMapObject = nullptr; }
    void ResetAllMonsterCardItem();

    void Event_PlunderTimeOver();
    void SendResult();
    void RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer);
    void GoHome();

    static constinit Ref<PlunderInProgressUICtrl> instance;
    bool isResultSent = false;
    bool changeColor = false;  ///< true when the bar of the safety phase has changed its colour

    BOOST_DESCRIBE_CLASS(PlunderInProgressUICtrl, (UIBase, RaidPanels, RaidEffects, NextOpponent),
                         (allPlunderList, dragLayer, returnButton, startButton, declareWarButton, retreatButton,
                          helpButton, collectObjectFG, observationPanel, fightPanel, noSafeHide, powerImage,
                          observationGroup, otherPhaseGroup, observationText, observationTimeText, otherPhaseText,
                          otherPhaseTimeText, retreatText, safeSlider),
                         (), ())
};
