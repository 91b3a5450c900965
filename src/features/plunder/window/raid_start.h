#pragma once

#include <array>
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class AlphaGroup;
class Button;
class Label;
class Skeleton;

/// The raid button of the raid window, and the search for an opponent that it begins. A facet of `PlunderUICtrl`.
class RaidStart {
public:
    static constinit int PLUNDER_COST_COUNT;           ///< gold for a raid
    static constinit int enterPlunderInProgressTropy;  ///< what the player had before the last raid or challenge
    static std::array<std::string, 4> Plunder_Text_Animation_Value;  ///< "searching", with ever more dots

    void OnPlunderButtonClick();
    void OnPlunderCancelButtonClick();
    /// Offers to go on with a raid that was cut off.
    void CheckAbnormalData();
    /// Shows the controls as they are while nobody searches.
    void InitAnimation();

    Ref<Button> plunderButton, plunderCancelButton;
    Ref<Button> battleUIButton, defensiveUIButton;  ///< their parents shrink during the search
    Ref<SceneObject> plunderStartMask;
    Ref<AlphaGroup> plunderArryGroup, plunderCancelGroup;
    Ref<Label> plunderCancelDesText;
    Ref<Skeleton> matchingVFX;

    BOOST_DESCRIBE_CLASS(RaidStart, (),
                         (plunderButton, plunderCancelButton, battleUIButton, defensiveUIButton, plunderStartMask,
                          plunderArryGroup, plunderCancelGroup, plunderCancelDesText, matchingVFX),
                         (), ())

protected:
    void InitRaidStart();

    bool startRequestPlunderData = false;
    TaskHandle dotsTask;
};
