#pragma once

#include <array>
#include <string>

#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

class AlphaGroup;
class Button;
class Label;
class Skeleton;

/// The raid button of the raid window, and the search for an opponent that it begins. The raid is entered, and paid
/// for, when both the reply has come and the search has been seen. A facet of `PlunderUICtrl`.
class RaidStart {
public:
    static constexpr int TUTORIAL_ID = 80008888;       ///< the opponent of the guided raid
    static constinit int PLUNDER_COST_COUNT;           ///< gold for a raid
    static constinit int enterPlunderInProgressTropy;  ///< what the player had before the last raid or challenge
    static std::array<std::string, 4> Plunder_Text_Animation_Value;  ///< "searching", with ever more dots

    void OnPlunderButtonClick();
    void StartPlunder();
    void OnPlunderCancelButtonClick();
    /// Shows the controls as they are while nobody searches.
    void InitAnimation();

    // --- a raid that was cut off
    /// Lets the player choose between the next two.
    void CheckAbnormalData();
    void TipInfoUICtrlCancelClick();  ///< goes on with it
    void TipInfoUICtrlOkClick();      ///< gives it up
    /// The opponent of the raid that was cut off, or 0; also takes its `NextCount`.
    static int GetOBEnemyId();
    static void CancelOBCheck();

    bool AbnormalCheck = false;  ///< the choice is being offered

    Ref<Button> plunderButton, plunderCancelButton;
    Ref<Button> battleUIButton, defensiveUIButton;  ///< their parents shrink during the search
    Curve useCurve;                                 ///< how they do
    Ref<SceneObject> plunderStartMask;
    Ref<AlphaGroup> plunderArryGroup, plunderCancelGroup;
    Ref<Label> plunderCancelDesText;
    Ref<Skeleton> matchingVFX;

    BOOST_DESCRIBE_CLASS(RaidStart, (),
                         (plunderButton, plunderCancelButton, battleUIButton, defensiveUIButton, useCurve,
                          plunderStartMask, plunderArryGroup, plunderCancelGroup, plunderCancelDesText, matchingVFX),
                         (), ())

protected:
    void InitRaidStart();
    /// A reply that is still on its way counts for nothing.
    void ForgetSearch();

private:
    using Found = Answer<GameProto::Plunder_response>;

    void RequestPlunderData();
    void RequestCallBack(const Found& answer);
    void AbnormalRequestCallBack(const Found& answer);
    bool TakeOpponent(const GameProto::Plunder_response& reply);
    void StartPlunderAnimation();
    Task TryToStartPlunder();
    Task PlayPlunderTextAnimation();
    void CancelPlunderAnimation();
    void EnterPlunderScene(bool useCoin);

    bool startRequestPlunderData = false;
    bool getPlunderData = false, plunderAnimPlayedOnce = false;
    int searchNumber = 0;  ///< only the reply to the present search counts
    GameProto::Plunder_response plunderData;
    TaskHandle entryTask, dotsTask;
};
