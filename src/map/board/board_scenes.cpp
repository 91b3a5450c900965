// Loads and clears the board when the window of a scene opens or closes.
#include <algorithm>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/login/login_ui_model.h"
#include "account/login/reload_after_reconnect.h"
#include "assets/sound/island_playlist.h"
#include "config/rows/chapter_rows.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/time_form_data.h"
#include "engine/base/log.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/chapters/chapter_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/island/areas/ms_map_unlock_skeleton.h"
#include "features/island/fly_icons/ms_tip_fly_ui.h"
#include "features/island/fly_icons/ms_tip_fly_world.h"
#include "features/island/miracles/ms_miracle_skeleton.h"
#include "features/island/ms_model.h"
#include "features/social/mail_model.h"
#include "map/board/is_in.h"
#include "map/board/map_mgr.h"
#include "map/board/unfinished.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/panels/base_camp_model.h"
#include "map/touch/click_object_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/game_scene_data.h"
#include "storage/player_profile.h"
#include "ui/pools/pool_mgr.h"
#include "ui/pools/pool_mgr_happy_score_item.h"
#include "ui/widgets/rich_text_label.h"
#include "ui/windows/ui_base.h"

namespace {

void LoadSavedScene(const GameSceneData& scene) {
    MapMgr::LoadMapInitialzeData(scene.entityAndMonsterData, true, scene.mapData, scene.purificationData, "");
}

void AskForSpentDiamonds() {
    Ask<GameProto::Get_total_consume_diamond_response>(CmdProto::GetTotalConsumeDiamond, [](const auto& answer) {
        if (answer) MapMgr::SetCostDiamondTotal(static_cast<int>(answer->total()));
    });
}

// --- entering a scene

void EnterHome() {
    constexpr int kWarmedAhead = 50802;
    if (!MapMgr::HasPool(kWarmedAhead)) {
        // Create the pool of `kWarmedAhead` in advance, by taking an object and returning it.
        Guarded([] { MapMgr::RecyleEntityMapObjectToPool(MapMgr::GetInstanceById(kWarmedAhead)); });
    }
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    ChapterModel::CurrentChapterIndex = BaseCampModel::SceneData().chapterIndex;
    LoadSavedScene(BaseCampModel::SceneData());
    MailModel::RequestMailList();
    AskForSpentDiamonds();
}

void EnterTestChapter() {
    GlobalVariable::SetGameState(GameState::TestChapter);
    ChapterModel::CurrentChapterIndex = 900;
    MapMgr::LoadMapInitialzeData(nullptr, false, nullptr, nullptr, "900");
}

void EnterChapter() {
    GlobalVariable::SetGameState(GameState::LevelModel);
    const LocalChapterInfo& chapter = ChapterModel::CurrentChapterInfo();
    ChapterModel::CurrentChapterIndex = chapter.index;
    MapMgr::LoadMapInitialzeData(chapter.entity_data, chapter.has_cache > 0 && !chapter.IsOutdated(), chapter.map_data,
                                 chapter.purification_data, std::to_string(chapter.index));
}

void EnterFestival() {
    GlobalVariable::SetGameState(GameState::EventTemplate);
    if (PlayerProfile::LoadFristInMajorFestivalsScene() == 0) {
        const std::string level = std::to_string(PlayerModel::Data().Level());
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_FIRST_IN_CHAPTER, level);
        PlayerProfile::SaveFristInMajorFestivalsScene(1);
    }
    if (!MajorFestivalsModel::IsActivityOpen()) return MapMgr::LoadMapInitialzeData(nullptr, false, {}, {}, "");
    ChapterModel::CurrentChapterIndex = MajorFestivalsChapterModel::CurrentChapterIndex();
    const MajorFestivalsChapterInfo& chapter = MajorFestivalsChapterModel::CurrentChapterInfo();
    const auto level = MajorFestivalsChapterModel::CurrentLevelData();
    MapMgr::LoadMapInitialzeData(chapter.entity_data, chapter.cache_type == MajorFestivalsChapterCacheType::Cache_Have,
                                 chapter.map_data, chapter.purification_data,
                                 level ? std::string_view(level->fileName) : "");
}

void EnterAnniversary() {
    GlobalVariable::SetGameState(GameState::AnniversaryScene);
    ChapterModel::CurrentChapterIndex = AnniversaryModel::SceneData().chapterIndex;
    LoadSavedScene(AnniversaryModel::SceneData());
}

void EnterIsland() {
    GlobalVariable::SetGameState(GameState::MountainsSeas);
    MSModel::startFlyToSeat = MSModel::showActivityAppearUI = false;
    ChapterModel::CurrentChapterIndex = MSModel::SceneData().chapterIndex;
    MSModel::MS_EnterSence();
    LoadSavedScene(MSModel::SceneData());
}

// --- leaving a scene

void RunAll(std::initializer_list<void (*)()> steps) {
    for (const auto step : steps) Guarded(step);
}

void LeaveHome() {
    RunAll({TrophyBallMgr::RecordBallPos, EasterEggsModel::SaveWaterEasterEggsPoint, BaseCampModel::SaveSceneData,
            PlayerProfile::SaveCameraProperty, PoolMgr_HappyScoreItem::RecycleAllHappyScoreItem,
            MapMgr::ClearAllMapData});
}

void LeaveChapter() {
    RunAll({TrophyBallMgr::RecordBallPos, MapMgr::ClearAllMapData, MonthlyActivityModel::AgainRequestServerGameData});
}

/// Clears the raid's map, unless the board already shows another one.
void LeaveRaid() {
    if (!IsIn(GameState::PlunderMode)) return;
    RunAll({MapMgr::ClearAllMapData, MonthlyActivityModel::AgainRequestServerGameData});
}

void LeaveFestival() {
    RunAll({MapMgr::ClearAutoData, MajorFestivalsModel::StopAutoMerge, TrophyBallMgr::RecordBallPos,
            PlayerProfile::SaveCameraProperty, MapMgr::ClearAllMapData});
}

void LeaveAnniversary() {
    RunAll({AnniversaryModel::SaveSceneData, TrophyBallMgr::RecordBallPos, PlayerProfile::SaveCameraProperty,
            MapMgr::ClearAllMapData, MonthlyActivityModel::AgainRequestServerGameData});
}

void LeaveIsland() {
    RunAll({MSModel::MS_LeaveSence, MSModel::SaveSceneData, MSModel::EndVisit});
    MSModel::showActivityAppearUI = false;
    RunAll({PoolMgr_MSTipFlyUI::RecycleAllMSTipFlyUI, PoolMgr_MSTipFlyWorld::RecycleAllMSTipFlyWorld,
            PoolMgr_MSMiracleSkeleton::RecycleAllMSMiracleSkeleton,
            PoolMgr_MSMapUnlockSkeleton::RecycleAllMSMapUnlockSkeleton,
            PoolMgr_RichTextGameLabel::RecycleAllRichTextGameLabel, TrophyBallMgr::RecordBallPos,
            PlayerProfile::SaveCameraProperty, MapMgr::ClearAllMapData,
            MonthlyActivityModel::AgainRequestServerGameData, IslandPlaylist::MSStopBG});
    MSModel::Initialized = false;
}

struct SceneWindow {
    std::string_view window;
    void (*enter)();
    void (*leave)();
};
constexpr SceneWindow kScenes[] = {
    {"MainUI", EnterHome, LeaveHome},
    {"TestChapterUI", EnterTestChapter, nullptr},
    {"ChapterSceneUI", EnterChapter, LeaveChapter},
    {"MajorFestivalsSceneUI", EnterFestival, LeaveFestival},
    {"AnniversaryUI", EnterAnniversary, LeaveAnniversary},
    {"MSUI", EnterIsland, LeaveIsland},
    {"PlunderInProgressUI", nullptr, LeaveRaid},
    {"ChapterSelectUI", nullptr, MonthlyActivityModel::AgainRequestServerGameData},
};

void (*leaveShownScene)() = nullptr;

void Leave(void (*scene)()) {
    Unfinished::Finish();  // must come first, because `scene` saves the map
    scene();
}

SceneWindow SceneOf(const UIBase& window) {
    const auto* found = std::ranges::find(kScenes, window.Name(), &SceneWindow::window);
    return found != std::end(kScenes) && MapMgr::Instance() ? *found : SceneWindow{};
}

}  // namespace

void BoardHost::EventUIShow(UIBase& window) {
    const SceneWindow scene = SceneOf(window);
    if (!scene.enter) return;
    // If the window of the previous scene is still open, that scene's map is still on the board. Save and clear it
    // first.
    if (!MapMgr::MapGrids().IsEmpty() && leaveShownScene) Leave(leaveShownScene);
    if (!MapMgr::MapGrids().IsEmpty()) ClearAllMapData();
    leaveShownScene = scene.leave;
    LoginUIModel::TryChangeStatus(DisconnectStatus::LoadingMap);
    RunAll({MapSceneMgr::Init, ClickObjectMgr::LoadSuperDeadLandTip});
    const LoadQuestions questions;
    scene.enter();
}

void BoardHost::EventUIHide(UIBase& window) {
    const SceneWindow scene = SceneOf(window);
    // Do not save or clear the board if it already shows another map.
    if (scene.enter && scene.leave != leaveShownScene) return;
    if (scene.enter) leaveShownScene = nullptr;
    if (scene.leave) Leave(scene.leave);
}
