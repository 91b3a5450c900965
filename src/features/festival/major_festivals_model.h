#pragma once

#include "config/row.h"
#include "core/basics/point.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "net/requests/callback.h"

class MapObject;
struct NonObjectData;
struct PassportData;
struct TapEventData;
struct TapPlace;

namespace GameProto {
class Response_large_festival_event_data;
}

/// Holds the score, level and month of the festival that has its own maps, and switches the cat butler on and off.
class MajorFestivalsModel {
public:
    static constexpr int MAJORFESTIVALS_SCORE_ID = 7;

    /// Loads the festival's data, including that of its chapters, tickets and pass.
    static void RequestCallBack(const GameProto::Response_large_festival_event_data& response);
    static bool IsActivityOpen();

    // --- the month, which selects the festival's texts and table rows
    static int GloryMonth();
    static void SetGloryMonth(int month);
    static int GetTextID(int textID) { return textID + GloryMonth() * 100; }
    static int GetPassportDataID(int festivalLevel) { return festivalLevel + GloryMonth() * 100; }
    static RowPtr<PassportData> CurrentPassportData();
    static RowPtr<::NonObjectData> NonObjectData();  ///< the rules for finding free tickets

    // --- score and level
    static int Integral();  ///< score towards the next level
    /// Sets the score. If it is enough for one or more levels, raises the level and subtracts their cost.
    static void SetIntegral(int value);
    static void AddEventScore(int value);
    /// Gives the score of a tapped score item.
    static void HearOfTap(MapObject& object, const TapEventData& row, int amount, const TapPlace& place);
    static int CurrentIntegralLimit();  ///< score that the next level needs, 0 at the last level
    static float ShareOfLevel();        ///< how much of that score the player has, from 0 to 1
    /// Reports to the server that the player has tapped the score item on this cell. `callback` must add the score if
    /// the request has succeeded. At the highest level, nothing is reported, and `callback` is called at once with
    /// success.
    static void RequestAddMajorIntegral(const TapEventData& data, Callback callback, Point cell = {});
    static int FestivalsLevel();
    /// Sets the level, at most to `MaxLevel`, and celebrates it with `MajorFestivalPopUpsUI`.
    static void SetFestivalsLevel(int value);
    static int MaxLevel();
    static constinit inline Event<void(int)> Event_MajorFestivalsLevel;
    static constinit inline Event<void(int)>
        /// Raised when the score changes during play, but not when it is loaded. The argument is the score before the
        /// cost of newly reached levels is subtracted.
        Event_MajorFestivalsIntegralChange;

    // --- the cat butler, who merges objects automatically
    static inline auto& CatButlerSwitch = PlayerState<bool>();
    /// true while the butler is paused because a chest's window is open
    static inline auto& OpenChestSwitchState = PlayerState<bool>();
    static void CatButlerSwitchChanged();
    static void StartAutoMergeTimer();
    static void CatButlerOpenSwitch();
    static void CatButlerCloseSwitch();
    static void StopAutoMerge();
    static void ClickCatButle(MapObject& butler);  ///< opens the window that switches the butler on and off
    static void Event_OnCatButlerActivationButtonClickHandler();
    /// Plays the butler's working animation if the butler is switched on, or else the resting animation.
    static void CatButlerInit();
};
