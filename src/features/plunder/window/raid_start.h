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

/// The raid button of the raid window, and the search for an opponent that it starts. When the reply has arrived and
/// the search has been visible long enough, the player pays and the raid begins. A base class of `PlunderUICtrl`.
class RaidStart {
public:
    static constexpr int TUTORIAL_ID = 80008888;       ///< user id of the opponent in the guided raid
    static constinit int PLUNDER_COST_COUNT;           ///< price of a raid in gold
    static constinit int enterPlunderInProgressTropy;  ///< the player's trophies before the last raid or challenge
    static std::array<std::string, 4> Plunder_Text_Animation_Value;  ///< "searching" with 0 to 3 dots

    void OnPlunderButtonClick();
    void StartPlunder();
    void OnPlunderCancelButtonClick();
    /// Shows the controls as they are when no search is running.
    void InitAnimation();

    // --- an interrupted raid
    /// Asks the player whether to continue the interrupted raid, if there is one.
    void CheckAbnormalData();
    void TipInfoUICtrlCancelClick();  ///< continues the raid
    void TipInfoUICtrlOkClick();      ///< gives up the raid
    /// Returns the opponent of the interrupted raid, or 0. Also restores `NextCount`.
    static int GetOBEnemyId();
    static void CancelOBCheck();

    /// True while the player is asked whether to continue an interrupted raid.
    bool AbnormalCheck = false;

    Ref<Button> plunderButton, plunderCancelButton;
    Ref<Button> battleUIButton, defensiveUIButton;  ///< the parents of these buttons shrink during the search
    /// The curve of the animation that shrinks the parents of the two buttons above.
    Curve useCurve;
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
    /// Ends the search, and ignores a reply that arrives later.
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
    int searchNumber = 0;  ///< identifies the current search; replies to earlier ones are ignored
    GameProto::Plunder_response plunderData;
    TaskHandle entryTask, dotsTask;
};
