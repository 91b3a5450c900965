#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "protocol/forward.h"

struct ObstacleData;
struct TimeFormData;
class MapObject;
class Material;
class Reply;
struct GameSceneData;

enum class FoxActionType : int { Collect, Build };

class ActivityTaskData;

/// A fox that works on the island.
struct FoxData {
    int foxType = 0;
    std::shared_ptr<TimeFormData> timeFormData;  ///< until its work is done
};

/// The island.
class MSModel {
public:
    static constinit inline std::vector<std::shared_ptr<ActivityTaskData>> allMSActivityData;  ///< the island's offers
    static constinit inline int sendOldCount = -1;  ///< how many there were when they were asked for; -1: nobody asked
    static bool CheckIsMsStrenghtAndLingShiActivity(const GameProto::Activity_base_data&) { return false; }  // STUB

    static const GameProto::Island_status_config* GetIslandStatus(int islandId);  ///< null while unknown

    static constinit bool Initializing, Initialized;  ///< its data is on the way, is there
    static void MS_Purchase_CallBack(int msgID, const Reply& response, bool isSucceed);

    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();
    static constinit int SeallockId;  ///< the lowest sealed area; 0: none
    /// The server closes or opens an island.
    static void MS_NotifyIslandClose_CallBack(const GameProto::Island_status_config& island);

    // Objects that leave the island's board are reported together.
    static void Update_Deleteobject_Event_ReadyData();
    static void Update_Deleteobject_Event_Add(const MapObject& mapObject);
    static void Update_Deleteobject_Event_Send();

    static constinit int strengthCount;  ///< stamina

    static void ChangeStrength(int count, bool limit);

    static bool CheckStrength(int count);
    static void StopStrengthTimer();

    // --- coming and going
    static constinit bool startFlyToSeat;
    static constinit bool showActivityAppearUI;
    static constinit bool GetIslandStatusConfigResult;  ///< the server has said which island is open
    static int ENTRANCE_UNLOCK_LEVEL();
    static void MS_GetIslandStatusConfig();
    static void MS_EnterSence();
    static void MS_LeaveSence();
    static void CheckLocalDataTable();

    // --- reports: emptied, filled, sent
    static void Update_Mergeobject_Event_ReadyData();
    static void Update_Mergeobject_Event_Remove(const GameProto::Coord_data& removed);
    static void Update_Mergeobject_Event_Move_List(const MapObject& moved, Point previousCell);
    static void Update_Mergeobject_Event_Add(MapObject& created);
    static void Update_Mergeobject_Event_AddSpecialOffer(const MapObject& ball);
    static void Update_Mergeobject_Event_AddMaterial(int resultId, int count, const MapObject& firstMerged);
    static void Update_Mergeobject_Event_AddForNpc(const std::vector<MapObject*>& changed);
    static void Update_Mergeobject_Event_Send();
    static void Update_Moveobject_Event_ReadyData();
    static void Update_Moveobject_Event_Add(int id, Point start, Point end);
    static void Update_Moveobject_Event_Send();
    static void MS_Move_Floating_Server(int index, Vec3 position);
    static void MS_Unlock_Map_Server(int areaId, const std::vector<MapObject*>& removed);

    // --- special offers
    static MapObject* AddOneSpecialBall(int offeredId, Vec3 position);
    static void DelOneSpecialBall(MapObject& ball);
    static void MS_Move_Special_Offer(const MapObject& ball);
    static void MS_Delete_Special_Offer(const MapObject& ball);
    static void ClearMSSpecialBallData();
    static void buildSpecialBallUseServerData();
    static GameProto::Davidiv_island_data& msIslandData();  ///< as it was last loaded

    // --- foxes, ruins and miracles
    static FoxData* FoxIsWorking(const MapObject& target);
    static bool FoxStartWorking(MapObject& target, FoxActionType action);  ///< false when none is free
    static void FindWorkerFox();
    static void ClearFoxData();
    static RowPtr<ObstacleData> GetObstacleData(int id, int schedule);  ///< the next repair after so many
    static std::vector<MapObject*> StartFindRuinAroundTile(Point point);
    static bool IsSecondaryMiracle(int id);
    static int GetSecondaryMiracleCount(int seatId);  ///< finished ones on the board that this seat takes
    static constinit Event<void()> Event_FoxCountChange;
    static std::shared_ptr<Material> spriteRuinShader();    ///< fades what is closed or stands on dead land
    static MapObject* GetTagertMiracleForDrag(int itemId);  ///< the miracle that grows by this item
    static std::pair<bool, int> IsCanFeed(const MapObject& item,
                                          const MapObject& miracle);  ///< and the experience that it gives

    static int StrengthUpperLimit() { return 100; }  // STUB
    static const GameProto::Davidiv_Game_data* serverData() { return nullptr; }  // STUB
};
