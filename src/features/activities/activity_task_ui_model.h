#pragma once

#include "engine/base/event.h"
#include "protocol/forward.h"
#include "features/activities/activity_task_data.h"

/// Activities that the server offers.
class ActivityTaskUIModel {
public:
    static void InitActivityRed();
    static void Init();
    static void SendServerToGetAllActivityData();
    static void MakeSureBindMobileActivityBeLast();
    static bool HasActivityData();  ///< the list of shown activities has arrived

    static void ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward& purchase);

    static void CheckMergeOutput(int id, int count);

    static int GetActivityShowMount() { return 0; }  // STUB
    static constinit inline bool HaveActivity = false;
    static constinit inline Event<void()> Event_RefreshMianUIRedDot;

    static inline std::shared_ptr<ActivityTaskData> marketActivityData;
    static inline std::vector<std::shared_ptr<ActivityTaskData>> residentActivityData;
    static constinit inline Event<void(int, ActivityUIType)> Event_OneActivityDataChange, Event_OneActivityTimeOver,
        Event_StopActivity;
    /// Name and description.
    static std::vector<std::string> GetString(const ActivityTaskData& activity);
    static bool ResidentActivityRedDotState(int /*onlyId*/) { return false; }  // STUB
    static void RemoveResidentActivityDot(int /*onlyId*/) {}                   // STUB
};
