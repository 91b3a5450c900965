/*
 * Collects one text line per recorded player action in a memory buffer and uploads the lines when
 * a level is recorded. The public event functions all end in `Record`, which drops the event
 * unless the scene has a number and `IsStop` is false. `SaveFile` moves the buffer into a file and
 * starts the upload, and the listener at the end calls it. `Init` has to run before the first
 * event, because it prepares the screen fields that each line repeats.
 */
#include "map/reports/guide_log_up_load.h"

#include <filesystem>

#include "core/app/global_variable.h"
#include "core/log/upload_log.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/listener.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/pointer.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "protocol/messages.h"

namespace {

// The order of the 13 fields is fixed by the arguments in `Record`. A field without a value stays
// empty but keeps its separator, so the later fields do not shift.
constexpr std::string_view kGuideLogMode = "{0}|{1}|{2}|{3}|{4}|{5}|{6}|{7}|{8}|{9}|{10}|{11}|{12}\n";
constexpr std::string_view kPair = "[{0},{1}]";
// Inclusive: a player of level 8 is still recorded, one of level 9 is not.
constexpr int kLastRecordedLevel = 8;

std::string guideLogSB, screenSize, screenScale;
// While this is true, `SaveFile` returns early and new lines wait in `guideLogSB` for a later
// call.
constinit bool isWriteing = false;

std::string LogFolder() {
    return Folders::persistent + "/GuideLog";
}

// Writes `Nil` as empty text instead of 0, so `BaseCamp` gives "1" and a missing target gives "".
template <class Enum>
std::string NumberOrEmpty(Enum value) {
    return value == Enum::Nil ? "" : TextOf(static_cast<int>(value));
}

void Record(GuideLogType type, std::string_view operation, GuideLog_TargetType target, std::string_view objectId) {
    const GuideLog_SceneType scene = GuideLogUpLoad::GetGuideLogSceneType();
    if (scene == GuideLog_SceneType::Nil || GuideLogUpLoad::IsStop()) return;
    std::string pointer, cell;
    // Only finger events have a place. It is read from the pointer now, not passed in, so the
    // caller has to log while the pointer is still where the action happened.
    if (const auto* cameras = CameraGestureMgr::Instance(); cameras && type == GuideLogType::Finger) {
        const Vec2 place = PrimaryPointer::Position();
        const Point point = MapMgr::GetPointByWorldPos(cameras->gameCamera->ScreenToWorld(place));
        pointer = Format(kPair, static_cast<int>(place.x), static_cast<int>(place.y));
        cell = Format(kPair, point.x, point.y);
    }
    const std::string chapter = scene == GuideLog_SceneType::ChapterSelect ? "" : TextOf(MapIndex::CurrentChapterIndex);
    const PlayerData& player = PlayerModel::Data();
    guideLogSB += Format(kGuideLogMode, player.UserID(), player.Level(), NumberOrEmpty(type), operation,
                         NumberOrEmpty(target), TimerMgr::MServerTimestampLong(), NumberOrEmpty(scene), chapter,
                         pointer, cell, screenSize, screenScale, objectId);
}

}  // namespace

void GuideLogUpLoad::Init() {
    screenSize = Format(kPair, GameWindow::Width(), GameWindow::Height());
    // The aspect ratio in rounded hundredths: 1920 x 1080 gives 178. The lower limit of 1 prevents
    // a division by zero when the window has no height.
    const auto hundredths =
        static_cast<int>(std::lround(100 * GameWindow::Size().x / std::max(GameWindow::Size().y, 1.0f)));
    // Puts the digits together by hand: 178 becomes "1.78". Below 1 the leading zero is left out,
    // so 1080 x 1920 gives 56 and then ".56".
    screenScale =
        Format("{0}.{1}{2}", hundredths < 100 ? "" : TextOf(hundredths / 100), hundredths / 10 % 10, hundredths % 10);
    std::error_code ignored;  // if the folder cannot be created, saving the log reports the error
    if (!Folders::persistent.empty()) std::filesystem::create_directories(LogFolder(), ignored);
}

// Selects players by the last digit of the user id: 1, 2 and 3 are recorded, so id 1042 is and
// 1045 is not. An id of 0 is not recorded either.
bool GuideLogUpLoad::IsStop() {
    const int lastDigit = PlayerModel::Data().UserID() % 10;
    return lastDigit < 1 || lastDigit > 3 || PlayerModel::Data().Level() > kLastRecordedLevel;
}

GuideLog_SceneType GuideLogUpLoad::GetGuideLogSceneType() {
    switch (GlobalVariable::GetGameState()) {
        case GameState::MainSceneMode:
            return GuideLog_SceneType::BaseCamp;
        case GameState::ChooseLevelMode:
            return GuideLog_SceneType::ChapterSelect;
        case GameState::LevelModel:
            return GuideLog_SceneType::Chapter;
        case GameState::PlunderMode:
            return GuideLog_SceneType::Plunder;
        default:
            // `Record` drops events in these states.
            return GuideLog_SceneType::Nil;
    }
}

int GuideLogUpLoad::GetMapObjectType(GameProto::Object_act_type type) {
    using enum GuideLog_MapObjectType;
    constexpr GuideLog_MapObjectType kByAct[] = {Nil,  Add,       Update,   Delete,    Merge,
                                                 Move, TapOutput, Survival, Derivative};
    // The number of the act is the index into the table, so the table has to follow the order of
    // the protocol's numbers: 4 gives `Merge`, which is logged as 201. A negative number becomes
    // huge here and fails the range check below.
    const auto act = static_cast<std::size_t>(type);
    return act < std::size(kByAct) ? static_cast<int>(kByAct[act]) : 0;
}

void GuideLogUpLoad::GuideLogFinger(GuideLog_FingerType fingerType, GuideLog_TargetType targetType,
                                    std::string_view objectId) {
    Record(GuideLogType::Finger, TextOf(static_cast<int>(fingerType)), targetType, objectId);
}

void GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType mapobjectType, std::string_view objectId) {
    Record(GuideLogType::MapObject, TextOf(static_cast<int>(mapobjectType)), GuideLog_TargetType::MapObject, objectId);
}

void GuideLogUpLoad::GuideLogMapObjectEvent(GameProto::Object_act_type type, std::string_view objectId) {
    if (const int operation = GetMapObjectType(type))
        GuideLogMapObjectEvent(GuideLog_MapObjectType{operation}, objectId);
}

void GuideLogUpLoad::GuideLogGuideEvent(std::string_view stepId) {
    Record(GuideLogType::GuideEvent, stepId, GuideLog_TargetType::Nil, "");
}

void GuideLogUpLoad::ErrorLogGuideEvent(std::string_view message) {
    Record(GuideLogType::ErrorLog, message, GuideLog_TargetType::Nil, "");
}

void GuideLogUpLoad::SaveFile() {
    if (IsStop() || isWriteing || guideLogSB.empty() || Folders::persistent.empty()) return;
    Guarded([] {  // a failed upload must not interrupt the game
        const std::string file = LogFolder() + "/guideLog.txt";
        // The exchange empties the buffer while its lines go to the file, so no line is written
        // twice and later events start a new buffer.
        AppendFile(file, std::exchange(guideLogSB, {}));
        // Set before the call, so that a callback that runs inside `DoUpload` can still clear it.
        isWriteing = true;
        try {
            // The next `DoUpload` deletes this log's archive, so `isWriteing` stays true until the upload has opened
            // the archive.
            UploadLog::DoUpload(
                file, "GuideLog", [](const WebAnswer*) { isWriteing = false; },
                [](std::int64_t sent, std::int64_t) {
                    if (sent > 0) isWriteing = false;
                });
        } catch (...) {
            // Without this, a failed start would leave the flag set and block later saves.
            // `Guarded` handles the exception that is thrown on.
            isWriteing = false;
            throw;
        }
    });
}
static const Listener levels{PlayerData::Event_LevelRecorded, [](int) { GuideLogUpLoad::SaveFile(); }};
