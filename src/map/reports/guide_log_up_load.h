#pragma once

#include <string_view>

namespace GameProto {
enum Object_act_type : int;
}

/// Events of objects on the board. The numbers are written to the guide log.
enum class GuideLog_MapObjectType : int {
    Nil = 0,
    Merge = 201,
    Collect,
    Derivative,
    Tap,
    TapOutput,
    Survival,
    Add,
    Delete,
    Update,
    Move,
    Plunder,
};

enum class GuideLog_FingerType : int { Nil = 0, DoubleTap = 101, Tap, DragStart, DragEnd, Zoom_Out, Down, Up, LongTap };
enum class GuideLog_TargetType : int { Nil, UI, Map, MapObject };
enum class GuideLog_SceneType : int { Nil, BaseCamp, ChapterSelect, Chapter, Plunder };
enum class GuideLogType : int { Nil, Finger, MapObject, GuideEvent, ErrorLog };

/// Logs the actions of some new players, and uploads the log.
class GuideLogUpLoad {
public:
    static void Init();  ///< call this once, when the application starts
    static void GuideLogMapObjectEvent(GuideLog_MapObjectType mapobjectType, std::string_view objectId);
    static void SaveFile();

    static void GuideLogMapObjectEvent(GameProto::Object_act_type type, std::string_view objectId);
    static void GuideLogFinger(GuideLog_FingerType fingerType, GuideLog_TargetType targetType,
                               std::string_view objectId);
    static void GuideLogGuideEvent(std::string_view stepId);
    static void ErrorLogGuideEvent(std::string_view message);

    static int GetMapObjectType(GameProto::Object_act_type type);  ///< 0 if the event is not recorded
    static GuideLog_SceneType GetGuideLogSceneType();
    static bool IsStop();  ///< true if this player is not recorded
};
