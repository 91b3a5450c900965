#pragma once

#include <string_view>

/// What happened to a board object, as the guide log numbers it.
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

/// Records how new players get along and sends it away.
class GuideLogUpLoad {
public:
    static void Init();  ///< once, when the application starts
    static void GuideLogMapObjectEvent(GuideLog_MapObjectType mapobjectType, std::string_view objectId);
    static void SaveFile();
};
