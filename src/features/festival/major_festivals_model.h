#pragma once

#include "config/row.h"
#include "engine/base/event.h"
#include "net/callback.h"
#include "protocol/forward.h"

struct PassportData;

struct TapEventData;

/// The monthly festival.
class MajorFestivalsModel {
public:
    static void RequestCallBack(const GameProto::Response_large_festival_event_data&) {}  // STUB
    static bool IsActivityOpen();
    static int GloryMonth();
    static int GetTextID(int id) { return id + GloryMonth() * 100; }  ///< each month has texts of its own
    static int Integral();
    static void SetIntegral(int score);

    static void AddEventScore(int value);
    static void RequestAddMajorIntegral(const TapEventData& data, Callback callback);  ///< reports a tapped score item
    static constinit int FestivalsLevel;
    static constinit Event<void(int)> Event_MajorFestivalsLevel;

    // --- the cat butler, who merges for the player
    static constinit bool CatButlerSwitch;
    static constinit bool OpenChestSwitchState;  ///< it was on when the window of a chest opened
    static void CatButlerSwitchChanged();
    static void CatButlerOpenSwitch();
    static void CatButlerCloseSwitch();
    static void StopAutoMerge();

    static RowPtr<PassportData> CurrentPassportData() { return {}; }  // STUB
    static constinit inline Event<void(int)> Event_MajorFestivalsIntegralChange;
};
