#pragma once

#include <array>
#include <string>

#include "core/player/player_state.h"
#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

class AlphaGroup;
class Button;
class Label;
class Skeleton;

/// The part of `PlunderUICtrl` that searches for an opponent and starts the raid.
class RaidStart {
public:
    static constexpr int TUTORIAL_ID = 80008888;  ///< user id of the opponent in the guided raid
    static constinit int PLUNDER_COST_COUNT;      ///< price of a raid in gold
    /// The trophies with which the next change of tier is compared: those before the last result, or those that the
    /// raid window has loaded since. -1 if unknown.
    static inline auto& enterPlunderInProgressTropy = PlayerState<int, -1>();
    static std::array<std::string, 4> Plunder_Text_Animation_Value;  ///< "searching" with 0 to 3 dots

    void OnPlunderButtonClick();
    void StartPlunder();
    void OnPlunderCancelButtonClick();
    /// Resets the window to its look before a search.
    void InitAnimation();

    // --- an interrupted raid
    /// Asks the player whether to continue the interrupted raid. Returns false if there is none. Call this before
    /// another fight, which would replace the raid: the player would lose its harvest.
    bool CheckAbnormalData();
    void TipInfoUICtrlCancelClick();  ///< continues the raid
    void TipInfoUICtrlOkClick();      ///< gives up the raid
    /// Returns the user id of the interrupted raid's opponent, or 0 if no raid was interrupted. Also restores
    /// `PlunderInProgressModel::NextCount`.
    static int GetOBEnemyId();
    static void CancelOBCheck();

    /// True while the player is asked whether to continue an interrupted raid.
    bool AbnormalCheck = false;

    Ref<Button> plunderButton, plunderCancelButton;
    Ref<Button> battleUIButton, defensiveUIButton;  ///< these buttons disappear during the search
    /// The easing curve with which the two buttons shrink.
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
    /// Ends the search. A reply that arrives later is ignored.
    void ForgetSearch();
    /// True while the opponent of the guided raid is being loaded. The player can't cancel this.
    bool IsGuidedSearchOn() const;

private:
    using Found = Answer<GameProto::Plunder_response>;

    void RequestPlunderData();
    void RequestCallBack(const Found& answer);
    void ContinueRaid();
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
