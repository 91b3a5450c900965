#pragma once

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "net/requests/callback.h"

struct NonObjectData;
struct PassportData;
struct TapEventData;

namespace GameProto {
class Response_large_festival_event_data;
}

/// The festival with maps of its own: its score, the level that the score raises, its month, and the cat butler.
class MajorFestivalsModel {
public:
    static constexpr int MAJORFESTIVALS_SCORE_ID = 7;

    /// Loads the festival's data, including that of its chapters, tickets and pass.
    static void RequestCallBack(const GameProto::Response_large_festival_event_data& response);
    static void Forget();
    static bool IsActivityOpen();

    // --- each month has its own texts and rows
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
    static int CurrentIntegralLimit();  ///< score that the next level needs, 0 if the table has no row
    /// Reports that the player has tapped the score item on this cell.
    static void RequestAddMajorIntegral(const TapEventData& data, Callback callback, Point cell = {});
    static int FestivalsLevel();
    /// Sets the level, but at most to `MaxLevel`. Celebrates it even if it has not changed.
    static void SetFestivalsLevel(int value);
    static int MaxLevel();
    static constinit inline Event<void(int)> Event_MajorFestivalsLevel;
    static constinit inline Event<void(int)>
        /// raised with the new score, from which the cost of new levels is not subtracted yet
        Event_MajorFestivalsIntegralChange;

    // --- the cat butler, who merges for the player
    static constinit bool CatButlerSwitch;
    static constinit bool OpenChestSwitchState;  ///< true if the butler was on when a chest's window opened
    static void CatButlerSwitchChanged();
    static void StartAutoMergeTimer();
    static void CatButlerOpenSwitch();
    static void CatButlerCloseSwitch();
    static void StopAutoMerge();
};
