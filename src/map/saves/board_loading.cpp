/*
 * Turns a saved map or a named layout into a playable board, in a coroutine that spreads the work
 * over many frames. The entry point indexes the saved objects, creates bare cells and starts the
 * task, which prepares pictures, draws the cells, restores the objects and then runs the closing
 * steps. One shared handle holds the running load, so a new load stops the one before it. Much of
 * the progress lives in static flags, which the closing steps read before they clear them. The
 * first load ends by entering the game, which waits until two age windows are closed.
 */
#include "map/saves/board_loading.h"

#include <array>
#include <set>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "assets/sprites/object_looks.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_config.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/task.h"
#include "engine/text/font.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/land/decorate_terrain.h"
#include "map/land/released_powers.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/saves/base_camp_model.h"
#include "map/saves/map_builder.h"
#include "map/saves/map_data_cache.h"
#include "map/saves/save_in_time.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "net/requests/reload_after_reconnect.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/local_cache.h"
#include "storage/map_object_timer_control.h"
#include "storage/player_profile.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

constinit bool BoardLoading::isInitialzeLoad = true, BoardLoading::isMapInitializeLoading = true;
constinit bool BoardLoading::isLoginLoading = false;
constinit int BoardLoading::effectiveBlocksCount = 0;
constinit Event<void()> BoardLoading::Event_MapInitialzeLoadFinish;
constinit Event<void(int, int)> BoardLoading::Event_LoadingMapContent;

namespace {
using enum GameState;

GameState State() {
    return GlobalVariable::GetGameState();
}

TaskHandle& RunningLoad() {
    static auto* handle = new TaskHandle;
    return *handle;
}

// True only while a pause made by `FrameBudget::Renew` is in force, so that `ReleaseTimers` never
// resumes timers that other code had paused.
constinit bool holdsTimers = false;

void ReleaseTimers() {
    // Leave the timers paused during a reconnect, which resumes them when it ends.
    if (std::exchange(holdsTimers, false) && !RunningGame::IsAutoReconnecting) TimerMgr::Resume();
}

/// Limits how much of each frame a load uses, so that the loading window stays animated on slow devices.
class FrameBudget {
public:
    FrameBudget() { watch.Start(); }
    // The limit is in milliseconds and is only checked between steps. A step that begins at 4 ms
    // and takes 20 ms still runs to its end, and the frame is given up at 24 ms.
    bool IsSpent() const { return watch.Milliseconds() >= 5; }
    // Stricter than `IsSpent`, because one picture can take long: at 4 ms small steps may go on,
    // but the next picture waits for a new frame.
    bool HasRoomForPicture() const { return watch.Milliseconds() < 3; }
    bool IsTouched() const { return watch.Milliseconds() > 0; }
    Task Renew() {
        // Pause all timers until the next frame, or a restored object's timer could end while the board is half built.
        holdsTimers = objectsRun && !TimerMgr::IsPaused();
        if (holdsTimers) TimerMgr::Pause();
        co_await NextFrame();
        ReleaseTimers();
        watch.Restart();
    }

    // Set once saved objects are being restored. Before that, the load has created no object whose
    // timer could end too early, so the timers may run on between frames.
    bool objectsRun = false;

private:
    Stopwatch watch;
};

// --- reading the data

std::shared_ptr<EntityAndMonsterDataTempCache> IndexSavedObjects(const EntityAndMonsterDataCache& cache) {
    // The table lets the builder find a saved object by its key instead of searching the list.
    // Null records and ids without a table row are left out.
    auto table = std::make_shared<EntityAndMonsterDataTempCache>();
    for (const auto& saved : cache.entityList) {
        if (!saved) continue;
        const auto row = TableDataMgr::GetSingleMapObjectData(saved->id);
        if (!row) {
            Debug::LogErrorFormat("[x:{0},y:{1}]发生了致命错误----->>>>>>表数据里并不存在服务器发送过来的物品{2}",
                                  saved->x, saved->y, saved->id);
            continue;
        }
        // Trophy balls get no entry, so nothing that is restored from this table is a ball.
        if (row->objectType == MapObject::OBJECT_TYPE_LOCKED_TROPHY_BALL ||
            row->objectType == MapObject::OBJECT_TYPE_TROPHY_BALL)
            continue;
        // Equal floating objects may have the same position, so their keys also contain the object's unique id.
        MapObjectGameDataKey key{saved->x, saved->y, saved->id, row->detachGrid ? saved->only_id : 0};
        // Creatures and evil monsters are keyed without their position. With id 50 and unique id
        // 7, a creature saved at (3, 4) gets the key {0, 0, 50, 7}, while an ordinary object with
        // id 50 on that cell gets {3, 4, 50, 0}.
        if (IsCreature(*row) || row->objectType == MapObject::OBJECT_TYPE_EVIL_MONSTER)
            key = {0, 0, saved->id, saved->only_id};
        // `emplace` keeps the record that came first. With equal keys the later one is dropped,
        // and the log names the one that was kept.
        if (const auto [kept, isNew] = table->dict.emplace(key, saved); !isNew) {
            const MapObjectGameData& first = *kept->second;
            Debug::LogErrorFormat("这里有点问题，需要排查一下  key居然相同了！！！{0}-{1}-{2}", first.id, first.x,
                                  first.y);
        }
    }
    return table;
}

/// Returns null if the layout is missing or damaged.
std::shared_ptr<MapDataCache> ReadLayout(std::string_view name) {
    std::shared_ptr<MapDataCache> layout;
    // If parsing throws, the assignment is never reached and `layout` stays null, just as it does
    // when there is no file.
    Guarded([&] {
        const auto file = ResMgr::Load<TextFile>(name);
        if (file) layout = std::make_shared<MapDataCache>(FromJson<MapDataCache>(file->text));
    });
    if (layout) layout->Init();
    return layout;
}

// --- before the cells are drawn

std::string_view WindowOfScene() {
    const MapKind& map = MapKind::Current();
    // On the home map the result depends on a flag that `FinishLoad` clears, so the same call
    // gives an empty name after the first load.
    const bool isFirstHome = State() == MainSceneMode && MapMgr::isInitialzeLoad;
    return map.IsChapter() || isFirstHome ? map.window : "";
}

std::string_view LoadingWindow() {
    // The window is derived from the flags and not remembered. They must not change between
    // showing and hiding it, or the wrong window would be hidden.
    return MapMgr::isInitialzeLoad || MapMgr::isLoginLoading ? "LoginUI" : "MainAndChapterSwichUI";
}

void ShowLoadingWindow() {
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::LoadingGameData);
    UIMgr::ShowUI(LoadingWindow());
    if (!WindowOfScene().empty()) UIMgr::SetActive(WindowOfScene(), false, false);
}

std::shared_ptr<Picture> DecodePicture(const std::string& name) {
    const bool exists = ObjectLooks::Find(name) || HasAsset(name, typeid(Picture));
    return exists ? UISpriteAtlasMgr::LoadSprite(name, "") : nullptr;
}

/// Returns the characters on the signs of sealed areas, so that the font can draw them before the signs appear.
std::u32string SignCharacters() {
    if (State() != MainSceneMode || MapMgr::allLockMapGridList().empty()) return {};
    std::string all = "0123456789/";
    for (const int text : {22700006, 22700007, 30800001}) all += L10NMgr::GetText(text);
    std::u32string characters;
    // `NextCodePoint` moves `at` past the character, which may take several bytes, so the loop has
    // no step of its own.
    for (std::size_t at = 0; at < all.size();) characters += NextCodePoint(all, at);
    return characters;
}

void ShowScenery() {
    const MapMgr& host = *MapMgr::Instance();
    host.anniversaryObjects->SetActive(State() == AnniversaryScene);
    host.mountainsSeasObjects->SetActive(State() == MountainsSeas);
    host.notAnniversaryObjects->SetActive(State() != AnniversaryScene && State() != MountainsSeas);
}

void SetUpCamera(Vec2 cells) {
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    // The board is a diamond, whose width in grid widths is half the sum of its sides; the added 8
    // and 16 leave a margin. For 10 by 6 cells, the view is 12 grid widths wide and 16 grid
    // heights high. Its left edge is at 1 - 6 = -5 grid widths, so it is centred on 1, not on 0,
    // because the sides differ.
    const float width = MapMgr::MAP_GRID_WIDTH * (cells.x + cells.y + 8) / 2;
    const float height = MapMgr::MAP_GRID_HEIGHT * (cells.x + cells.y + 16) / 2;
    camera.Init(4, {MapMgr::MAP_GRID_WIDTH * (cells.x - cells.y) / 4 - width / 2, -7, width, height});
    MapMgr::RefreshAnniversaryCloudScale();
    const auto first = MapKind::Current().FirstView();
    // Without a first view, the camera returns to what the profile stores. With one, only the
    // height of that cell is used, as x is fixed at 0.
    if (!first) return PlayerProfile::LoadCameraProperty();
    camera.ScaleCameraInstant(CameraGestureMgr::ENTER_GAME_ORTHOGRAPHIC_SIZE);
    const Vec3 place = MapMgr::GetWorldPosByPoint(*first);
    camera.MoveCamera({0, place.y, place.z}, 1);
}

// --- after the cells are drawn

bool IsBesideEntrance(Point cell) {
    constexpr float kRoom = 4;
    const Vec2 place = MapMgr::GetWorldPosByPoint(cell).XY();
    const MapMgr& host = *MapMgr::Instance();
    // The entrances are the children of one parent, which is reached through `dailyReward`.
    // Inactive ones don't take up space, except the one that opens later: a decoration placed
    // there now would be in its way. The distance is in world units, and a place exactly 4 away is
    // still free.
    return std::ranges::any_of(host.dailyReward->Parent()->Children(), [&](const SceneObject* entrance) {
        const bool opensLater = entrance == &host.qitianleEntrance->Object();
        return (entrance->IsActive() || opensLater) && Distance(entrance->Position().XY(), place) < kRoom;
    });
}

void ShowSceneWindow() {
    UIMgr::HideUI(LoadingWindow());
    if (!WindowOfScene().empty()) UIMgr::SetActive(WindowOfScene(), true, State() != MainSceneMode);
    if (State() == LevelModel) TDGAModel::ChapterAutoGuideEvent("GUIDE_Player_Load_Chapter_{0}_Finish");
}

void ReportFirstLoad(int stage, SelfEvent event) {
    // The profile stores the next stage to report, so each event is sent once and in order. With 0
    // stored, the start of the load reports and stores 1, and its end reports and stores 2. After
    // that, both calls return here.
    if (PlayerProfile::LoadFristLoadBaseCamp() != stage) return;
    TDGAModel::UserDefineEvent(event, "");
    PlayerProfile::SaveFristLoadBaseCamp(stage + 1);
}

void ReportArrival() {
    ReportFirstLoad(1, SelfEvent::FIRST_END_BASECAMP_LOAD_INTERFACE);
    // The flag is cleared as it is read, so later loads don't repeat the event.
    if (std::exchange(LoginState::isRegisterLoginFirstLoadBaseCamp, false)) {
        TDGAModel::UserDefineEvent(SelfEvent::Register_Success_And_Loading_BaseCamp_Completed, "");
    }
    if (State() != MainSceneMode) return;
    // A section that is missing from the dictionary counts as not running.
    const auto runs = [](TutorialSection section) {
        const auto found = GuideProgress::TutorialStateDict().find(section);
        return found != GuideProgress::TutorialStateDict().end() && found->second == TutorialState::Unlock;
    };
    if (runs(TutorialSection::Evilforest)) TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_3030, "");
    if (runs(TutorialSection::PlunderWin) || runs(TutorialSection::PlunderFail)) {
        TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_21140, "");
    }
}

/// Completes the load. Every step is guarded, so that the loading window closes even if one fails.
void FinishLoad(std::vector<ReleasedPower> released) {
    Guarded(&MapMgr::InitializeAllSleepBuilding);
    Guarded([] { BoardEvents::complete(); });
    // Cleared before the steps below, so that they and the listeners they call see the load as
    // finished.
    MapMgr::isMapInitializeLoading = false;
    // `InitTrophyBalls` clears the list of balls, so it must run before the load event, whose listeners may add balls.
    Guarded(&TrophyBallMgr::InitTrophyBalls);
    // This starts the map's tasks, so it must run before `BookEarlier`, which may cure land that the tasks count.
    Guarded([] { BoardEvents::ready(); });
    Guarded([&] { ReleasedPowers::BookEarlier(std::move(released)); });
    Guarded([] {
        // Declared before the event is raised, so that it lives until the last listener has
        // returned, even if one throws.
        const LoadQuestions questions;
        MapMgr::Event_MapInitialzeLoadFinish();
    });
    // The first load goes on to enter the game, which may have to wait for other windows. Later
    // loads swap the loading window for the scene's window at once. This must come before the
    // flags are cleared, because `LoadingWindow` reads them to find the window to hide.
    Guarded(MapMgr::isInitialzeLoad ? &MapMgr::CheckCanEnterGame : &ShowSceneWindow);
    MapMgr::isInitialzeLoad = MapMgr::isLoginLoading = false;
    // The loaded countdowns are shorter than the saved ones by the time away. Save them before `Started` resets this
    // time, or it would be lost if the game was killed.
    Guarded(&LocalCache::SaveAllMapObject);
    Guarded([] { MapKind::Current().Started(); });
    Guarded(&SaveInTime::InitializeDataTabel);
    Debug::LogFormat("Cells of land: {0}", MapMgr::effectiveBlocksCount);
    ReportArrival();
    RunningGame::IsBindingThirdpartyAccount = false;
}
}  // namespace

void BoardLoading::LoadMapInitialzeData(std::shared_ptr<EntityAndMonsterDataCache> temporaryDataCache, bool isLoadCache,
                                        std::shared_ptr<MapDataCache> mapDataCache,
                                        std::shared_ptr<MapGridPurificationDataCache> purificationDataCache,
                                        std::string_view chapterIndex) {
    if (!MapMgr::MapGrids().IsEmpty()) MapMgr::ClearAllMapData();
    MapMgr::biologicalPower = 0;
    ShowScenery();
    // A layout has no saved objects and no cure counts. If it can't be read, the null is passed on
    // and replaced with an empty map.
    if (!isLoadCache) return MapDataInfoInitialzeSetting(ReadLayout(chapterIndex), nullptr, nullptr);
    MapDataInfoInitialzeSetting(std::move(mapDataCache),
                                temporaryDataCache ? IndexSavedObjects(*temporaryDataCache) : nullptr,
                                std::move(purificationDataCache));
}

void BoardLoading::MapDataInfoInitialzeSetting(std::shared_ptr<MapDataCache> mapDataCache,
                                               std::shared_ptr<EntityAndMonsterDataTempCache> entityCacheData,
                                               std::shared_ptr<MapGridPurificationDataCache> purificationDataCache) {
    // Data without a sound size gets one more `Init` before it is given up. The next check also
    // catches null, so everything below can rely on a layout with usable dimensions.
    if (mapDataCache && !mapDataCache->HasSoundSize()) mapDataCache->Init();
    if (!mapDataCache || !mapDataCache->HasSoundSize()) {
        // Load an empty map instead, so that the player can at least leave.
        Debug::LogError("There is no map to load");
        mapDataCache = std::make_shared<MapDataCache>(MapDataCache{MapMgr::MAP_WIDTH, MapMgr::MAP_HEIGHT});
    }
    if (!entityCacheData) entityCacheData = std::make_shared<EntityAndMonsterDataTempCache>();
    isMapInitializeLoading = true;
    Guarded(&ShowLoadingWindow);
    CreateCells(mapDataCache->width, mapDataCache->height);
    Guarded([] { SetUpCamera(Vec2(Point(MapMgr::mapWidth, MapMgr::mapHeight))); });
    // This comes last because the task works on the cells created above, and may run its first
    // part before this call returns.
    StartLoadTask(CreateMapGridInfo(mapDataCache, entityCacheData, std::move(purificationDataCache)));
}

// The parameters are taken by value, so that the coroutine owns them while it waits for the next
// frame. `builder` is made from `*layout`; with reference parameters, the layout could be gone
// after the caller has returned.
Task BoardLoading::CreateMapGridInfo(std::shared_ptr<MapDataCache> layout,
                                     std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects,
                                     std::shared_ptr<MapGridPurificationDataCache> purificationDataCache) {
    ReportFirstLoad(0, SelfEvent::FRIST_LOAD_BASE_CAMP);
    isMapInitializeLoading = true;
    effectiveBlocksCount = 0;
    FrameBudget budget;
    MapBuilder builder(*layout, std::move(savedObjects));
    if (budget.IsTouched()) co_await budget.Renew();
    for (const std::string& name : builder.PicturesToPrepare()) {
        // Decoding a picture and copying it to its texture are separate steps with a check between
        // them. If decoding ends at 6 ms, the copy moves to the next frame.
        if (!budget.HasRoomForPicture()) co_await budget.Renew();
        std::shared_ptr<Picture> picture;
        Guarded([&] { picture = DecodePicture(name); });
        if (budget.IsSpent()) co_await budget.Renew();
        // `Area()` copies the picture to its texture now, which saves time when the picture is first drawn.
        if (picture) Guarded([&] { picture->Area(); });
    }
    static constexpr std::array kSteps{&MapBuilder::DrawGround, &MapBuilder::DrawSeal, &MapBuilder::DrawObject,
                                       &MapBuilder::SetState};
    // `done` counts from 1 because it is also the progress that listeners get, so the index of the
    // record is `done - 1`.
    for (std::size_t done = 1; done <= builder.CountRecords(); ++done) {
        // Check the time after each step, because a single step can be slow.
        for (const auto step : kSteps) {
            // Each step has its own guard, so if one fails, the other steps still run for the same
            // record.
            Guarded([&] { (builder.*step)(done - 1); });
            if (budget.IsSpent()) co_await budget.Renew();
        }
        Guarded([&] { Event_LoadingMapContent(static_cast<int>(done), MapMgr::mapWidth * MapMgr::mapHeight); });
        // Even on a fast device the frame ends after every 100 records. With 250 records, that is
        // after 100 and 200 at the latest, so the progress can be drawn in between.
        if (done % YIELD_THRESHOLD == 0 || budget.IsSpent()) co_await budget.Renew();
    }
    for (const char32_t character : SignCharacters()) {
        Guarded([&] { Font::Default()->Drawn(character); });
        if (budget.IsSpent()) co_await budget.Renew();
    }
    budget.objectsRun = true;
    for (std::size_t index = 0; index < builder.CountRecords(); ++index) {
        builder.RestoreObjectOnCell(index);
        if (budget.IsSpent()) co_await budget.Renew();
    }
    for (const auto& saved : builder.SavedObjects()) {
        Guarded([&] { MapBuilder::CreateFloatingObject(*saved); });
        if (budget.IsSpent()) co_await budget.Renew();
    }
    Guarded(&DecorateSurroundings);
    // Null for a map from a layout. Then there are also no released powers, and `FinishLoad` gets
    // an empty list.
    if (purificationDataCache) MapBuilder::ApplyCureCounts(*purificationDataCache);
    Guarded([&] { builder.RepairClashes(); });
    // The next two steps load new pictures and texts, so each gets a frame of its own.
    if (budget.IsTouched()) co_await budget.Renew();
    Guarded([] { MapKind::Current().Loaded(); });
    if (budget.IsTouched()) co_await budget.Renew();
    FinishLoad(purificationDataCache ? purificationDataCache->released : std::vector<ReleasedPower>());
}

void BoardLoading::MapObjectInitialize() {
    // The pointers are collected first, because initialising an object may change the dictionary,
    // which would break a loop running over it.
    std::vector<MapObject*> all;
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic())
        all.insert(all.end(), objects.begin(), objects.end());
    for (MapObject* object : all) Guarded([&] { object->InitializeExtraGameData(); });
}

// --- shared with the load of a raid

void BoardLoading::StartLoadTask(Task task) {
    StopLoadTask();
    TaskHandle started = StartTask(std::move(task));
    // A load that already ended inside `StartTask` is not stored. It could otherwise overwrite the
    // handle of another load that its own listeners have started.
    if (started.IsRunning()) RunningLoad() = started;
}

void BoardLoading::StopLoadTask() {
    // The shared handle is emptied before the old task is stopped, so a nested call would find
    // nothing left to stop.
    std::exchange(RunningLoad(), {}).Stop();
    // A task stopped while it waits for the next frame never reaches its own release, and the
    // timers would stay paused.
    ReleaseTimers();
}

void BoardLoading::CreateCells(int width, int height) {
    if (!MapMgr::wallTile) MapMgr::LoadTiles();
    MapMgr::mapWidth = width, MapMgr::mapHeight = height;
    for (const auto& layer :
         {MapMgr::wallMap, MapMgr::vegetationMap, MapMgr::entityMap, MapMgr::purificationMap, MapMgr::sealLockMap}) {
        layer->ResizeMap(width, height, false);
    }
    MapMgr::vegetationRenderer->SetParentOffset({0, MapMgr::MAP_GRID_HEIGHT / 2});
    // The new grid replaces the old one as a whole. Each place then gets its own `MapGrid`, which
    // must be told its point, as it doesn't learn it from its position in the grid.
    auto& cells = MapMgr::MapGrids() = {width, height};
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) (cells[{x, y}] = std::make_shared<MapGrid>())->point = {x, y};
    }
}

std::vector<Point>& BoardLoading::emptyGrid() {
    static auto* points = new std::vector<Point>;
    return *points;
}

void BoardLoading::DecorateSurroundings() {
    // On the home map, place no decorations where both x and y are at least this large. The entrances stand there.
    constexpr int kBehindHome = 32;
    // Runs before the scene is checked, so that decorations from the previous map also disappear
    // in the two scenes that get none.
    MapMgr::decorateTerrainPool().RecycleAllInstance();
    if (State() == AnniversaryScene || State() == MountainsSeas) return;
    std::vector<Point>& free = emptyGrid();
    free.clear();
    for (int i = -4; i <= MapMgr::mapWidth + 3; ++i) {
        for (int j = -4; j <= MapMgr::mapHeight + 3; ++j) {
            // The ring is three places deep and leaves a gap of one beside the board. With a width
            // of 10, the cells are 0 to 9, the ring takes -4 to -2 and 11 to 13, and -1 and 10
            // stay empty.
            const bool isInRing = i <= -2 || j <= -2 || i > MapMgr::mapWidth || j > MapMgr::mapHeight;
            if (isInRing && !(State() == MainSceneMode && i >= kBehindHome && j >= kBehindHome))
                free.emplace_back(i, j);
        }
    }
    std::erase_if(free, &IsBesideEntrance);
    const TileSceneObjectRenderer& layer = *MapMgr::vegetationRenderer;
    // One place in twenty gets a decoration, but at least four do if there is room. A board of 10
    // by 10 has 18 * 18 - 12 * 12 = 180 places in the ring, so 9 are used if no entrance takes any
    // away.
    for (auto left = std::max<std::size_t>(free.size() / 20, 4); left > 0 && !free.empty(); --left) {
        const auto place = free.begin() + RandomInt(0, static_cast<int>(free.size()));
        DecorateTerrain& decoration = *MapMgr::decorateTerrainPool().GetInstance();
        decoration.Object().SetPosition(MapMgr::vegetationMap->Coordinate2WorldPosition(*place));
        const Vec2 cell(*place);
        // Each part is sorted as if it belonged to the vegetation layer at this cell, so that it
        // overlaps its neighbours in the right order.
        for (Drawable* part : decoration.Object().GetAllBelow<Drawable>(true)) {
            part->SetSorting(layer.sortingLayer, static_cast<int>(layer.GetSortingOrderValue(cell.x, cell.y)));
        }
        decoration.RandomInstance();
        // Removing the place keeps two decorations from sharing it. This must come last, because
        // `place` is an iterator and is invalid afterwards.
        free.erase(place);
    }
}

// --- entering the game

void BoardLoading::CheckCanEnterGame() {
    // The lambda captures nothing and becomes a plain function pointer, so `Remove` gets the same
    // value that `Add` was given. Removing it first keeps it registered at most once, however
    // often a hidden window leads back here while an age window is still open.
    constexpr void (*askAgain)(UIBase&) = [](UIBase&) { CheckCanEnterGame(); };
    UIMgr::Event_UIHide.Remove(askAgain);
    if (UIMgr::IsOpen("AgeGradeUI") || UIMgr::IsOpen("UnderageTipUI")) {
        UIMgr::Event_UIHide.Add(askAgain);
        return;
    }
    ContinueEnterGame();
}

void BoardLoading::ContinueEnterGame() {
    UIMgr::HideUI("LoginUI");
    if (State() == MainSceneMode) UIMgr::SetActive("MainUI", true, false);
    if (MapKind::Current().IsChapter()) UIMgr::SetActive(WindowOfScene(), true, true);
    // `ShowSceneWindow` sends the same event, but `FinishLoad` calls only one of the two paths, so
    // a load doesn't report it twice.
    if (State() == LevelModel) TDGAModel::ChapterAutoGuideEvent("GUIDE_Player_Load_Chapter_{0}_Finish");
    BoardEvents::firstMapShown();
    EnterGame();
}

void BoardLoading::EnterGame() {
    std::set<std::string> known;
    std::string products;
    for (const auto& row : TableDataMgr::GetAllProductIdDatas()) {
        // `insert` reports false for an id that is already known. The ids a, b, a and an empty one
        // give "a,b" and two logged errors.
        if (row->productId.empty() || !known.insert(row->productId).second) {
            Debug::LogError("充值码表数据填写有误，请检查");
            continue;
        }
        products.append(products.empty() ? "" : ",").append(row->productId);
    }
    Debug::Log(products);
    BoardEvents::gameEntered();
    const PlayerData& player = PlayerModel::Data();
    ZorvGameCallNative::EnterGame(LoginState::UserID(), player.Level(), player.UserName(), ServerChoice::WebServer,
                                  products, GameConfig::IsSandbox());
}
