#pragma once

#include <unistd.h>

#include <filesystem>
#include <mutex>
#include <thread>

#include "config/row.h"
#include "core/app/game_info.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/player/account_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/real_time.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/draw/layers.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "features/anniversary/anniversary_model.h"
#include "features/island/ms_model.h"
#include "features/main/screen_adaptation_util.h"
#include "lifecycle/game_mgr.h"
#include "lifecycle/login/login_ui_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/saves/base_camp_model.h"
#include "map/saves/map_data_cache.h"
#include "map/saves/save_in_time.h"
#include "missing_pictures.h"
#include "net/line/socket_server.h"
#include "net/net_api.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"

/// A map written as text. The first character of the first line is the cell (0, 0).
/// '.' cured, '1' to '5' dead land of that level, '~' sky, '=' bridge, 'S' sealed area 100, 'G' sealed area 501.
struct TestMap {
    TestMap(std::initializer_list<std::string_view> lines)
        : TestMap(static_cast<int>(lines.begin()->size()), static_cast<int>(lines.size())) {
        for (const auto& cell : layout->playerDataList) {
            const char sign = lines.begin()[cell->y].at(static_cast<std::size_t>(cell->x));
            if (sign == '~' || sign == '=') cell->hasVegetation = 0, cell->hasTerrain = sign == '=' ? 2 : 0;
            if (sign >= '1' && sign <= '9') cell->purificationLevel = sign - '0';
            cell->sealLockId = sign == 'S' ? 100 : sign == 'G' ? 501 : 0;
        }
    }
    /// Returns a map on which all cells are cured.
    static TestMap Lawn(int width, int height) { return TestMap(width, height); }
    /// Loads a map from content/maps.
    static TestMap Named(std::string_view name) {
        TestMap map(0, 0);
        *map.layout = FromJson<MapDataCache>(ResMgr::Load<TextFile>(name)->text);
        map.layout->Init();
        return map;
    }

    MapGridGameData& At(Point cell) const { return *layout->mapDataArray[cell]; }
    /// Adds a new object whose anchor is this cell.
    TestMap& With(Point cell, int id) { return At(cell).entityId = id, *this; }
    /// Adds the saved state of an object. An object on a cell must also be placed with the other `With`; creatures and
    /// other floating objects need only this call.
    TestMap& With(const MapObjectGameData& record) {
        return saved->entityList.push_back(std::make_shared<MapObjectGameData>(record)), *this;
    }

    std::shared_ptr<MapDataCache> layout = std::make_shared<MapDataCache>();
    std::shared_ptr<EntityAndMonsterDataCache> saved = std::make_shared<EntityAndMonsterDataCache>();
    std::shared_ptr<MapGridPurificationDataCache> cureCounts = std::make_shared<MapGridPurificationDataCache>();

private:
    TestMap(int width, int height) {
        layout->width = width, layout->height = height;
        for (int x = 0; x < width; ++x) {
            for (int y = 0; y < height; ++y) {
                layout->playerDataList.push_back(std::make_shared<MapGridGameData>(MapGridGameData{x, y, 1, 1}));
            }
        }
        layout->Init();
    }
};

/// Makes a row of the game's tables writable, so that a test can change it.
template <class Row>
Row& Edit(const RowPtr<Row>& row) {
    return const_cast<Row&>(*row);
}

/// The game's main scene with a logged-in player. The clock advances only with frames and `Skip`. The server records
/// what it receives, and replies only when the test calls `Answer`. Create only one per process.
class BoardScene {
public:
    static constexpr int kPlayer = 123;
    static constexpr double kFrameSeconds = 1.0 / 30;
    static constexpr std::int64_t kStart = 1'748'736'000'000;
    enum Graphics { kBlind, kWithPictures };

    explicit BoardScene(Graphics graphics = kBlind) {
        const std::filesystem::path memory = std::filesystem::exists("/dev/shm") ? "/dev/shm" : "/tmp";
        Folders::persistent = memory / ("board" + std::to_string(getpid()));
        // removes the files of a killed run that had the same process id
        std::filesystem::remove_all(Folders::persistent);
        std::filesystem::create_directories(Folders::persistent);
        Folders::content = SOURCE_DIR "/content";
        SeedRandom(1);
        ClockControl::UseFixedStep(kFrameSeconds, kStart);
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
        if (graphics == kWithPictures) {
            GameWindow::Open({.offscreen = true});
            FailOnMissingPictures();
        }
        Debug::Enabled = true;
        ScreenAdaptationUtil::AndroidScreenSafeAreaProvider = [] { return std::string(); };
        StartGame();
        LogIn();
        RunFrame();
    }
    ~BoardScene() {
        NetMgr::CloseSocketSliently();
        std::error_code ignored;
        std::filesystem::remove_all(Folders::persistent, ignored);
    }

    // --- maps

    /// Replaces the current map, and returns when the new one can be played. Does not open the map's window.
    static void Load(const TestMap& map, GameState state = GameState::MainSceneMode) {
        BeginLoad(map, state);
        FinishLoad();
    }
    static void BeginLoad(const TestMap& map, GameState state = GameState::MainSceneMode) {
        MapMgr::ClearAllMapData();
        GlobalVariable::SetGameState(state);
        if (state == GameState::MainSceneMode) Keep(map, BaseCampModel::SceneData());
        if (state == GameState::AnniversaryScene) Keep(map, AnniversaryModel::SceneData());
        if (state == GameState::MountainsSeas) Keep(map, MSModel::SceneData());
        MapMgr::LoadMapInitialzeData(map.saved, true, map.layout, map.cureCounts, "");
    }
    static void FinishLoad() {
        for (int frame = 0; MapMgr::isMapInitializeLoading; ++frame) {
            if (frame > 1000) throw std::runtime_error("the map does not finish loading");
            RunFrame();
        }
    }
    /// Stores the map in `scene`, from which the map's window loads it when it opens.
    static void Keep(const TestMap& map, GameSceneData& scene) {
        scene.mapData = map.layout, scene.entityAndMonsterData = map.saved, scene.purificationData = map.cureCounts;
    }

    static MapGrid& Cell(int x, int y) { return *MapMgr::MapGrids()[{x, y}]; }
    static MapObject* At(int x, int y) { return Cell(x, y).entity; }
    static int IdAt(int x, int y) { return At(x, y) ? At(x, y)->Id() : 0; }
    /// Adds a new object without reporting it to the server.
    static MapObject& Put(Point cell, int id) { return *Ref(MapMgr::AddMapObjectOnGrid(cell, id)); }

    // --- time

    static void Run(int frames) {
        while (frames-- > 0) RunFrame();
    }
    static void RunSeconds(double seconds) { Run(static_cast<int>(std::ceil(seconds / kFrameSeconds))); }
    /// Use this for long waits: timers advance, movements don't.
    static void Skip(double seconds) {
        ClockControl::Jump(seconds);
        Run(2);
    }

    // --- the server

    /// Returns the messages, except heartbeats, that the server has received since the last call, in order.
    std::vector<MsgData> TakeSent() {
        NetMgr::Send(kEndMark);
        std::vector<MsgData> all;
        Await([&] {
            std::lock_guard guard(lock);
            if (heard.empty() || heard.back().cmd != kEndMark) return false;
            all = std::exchange(heard, {});
            return true;
        });
        std::erase_if(all, [](const MsgData& m) { return m.cmd == kEndMark || m.cmd == CmdProto::AccessCmdHeart; });
        return all;
    }
    /// Returns only the messages of one command; the others are dropped.
    template <class Message>
    std::vector<Message> TakeSent(int cmd) {
        std::vector<Message> messages;
        for (const MsgData& frame : TakeSent()) {
            if (frame.cmd == cmd) messages.emplace_back().ParseFromString(frame.data.value_or(""));
        }
        return messages;
    }
    std::vector<GameProto::Update_object_event> TakeReports() {
        return TakeSent<GameProto::Update_object_event>(CmdProto::UpdateObject);
    }
    /// Sends a reply, and returns when the client has handled it.
    void Answer(const MsgData& request, int replyCmd, const google::protobuf::Message& reply) {
        const int before = marksBack;
        server.Send(MsgTool::Encode(MsgHeader(replyCmd, request.flow), reply.SerializeAsString(), true) +
                    MsgTool::Encode(MsgHeader(kEndMark, 0), "", true));
        Await([&] { return marksBack > before; });
        Run(2);
    }

    // --- pictures

    static void LookAt(Vec3 place, float halfHeight = 6.5f) {
        CameraGestureMgr::Instance()->SetOrthographicSize(halfHeight);
        CameraGestureMgr::Instance()->SetCameraPosition({place.x, place.y, -10});
    }
    /// Saves the screen as tests/pictures/NAME.png in the build folder; needs `kWithPictures`.
    static void Photograph(const std::string& name) {
        RunFrame();
        const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
        std::filesystem::create_directories(folder);
        WriteFile(folder / (name + ".png"), EncodePng(Renderer::ReadScreen()));
    }

private:
    /// command of marker messages, which show that all earlier messages have arrived; the game does not use it
    static constexpr int kEndMark = 1;

    template <class Condition>
    static void Await(Condition holds) {
        for (int tries = 0; !holds(); ++tries) {
            if (tries > 200'000) throw std::runtime_error("the test's server does not hear the client");
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }

    /// Loads the main scene with its root disabled, so that no login begins. In each frame, `rootSteps` does the part
    /// of the root's work that tests need.
    static void StartGame() {
        Scene::Load("Main");
        Scene::ChangeIfAsked();
        GameMgr& root = *GameMgr::Instance();
        root.SetEnabled(false);
        root.loadingCover->SetActive(false);
        root.splashScreenBottomMask->SetActive(false);
        static const FrameSystem rootSteps{Phase::Queue, [] {
                                               RealTime::StaticUpdate();
                                               NetMgr::ResetHeartbeat();
                                               NetMgr::Update();
                                           }};
        L10NMgr::Init();
        ResMgr::Init();
        MapMgr::isInitialzeLoad = false;
    }

    void LogIn() {
        auto account = std::make_shared<AccountData>();
        account->userID = kPlayer;
        LoginUIModel::SetUserAccount(std::move(account));
        LocalCache::Init(kPlayer);
        SaveInTime::Init(kPlayer);
        PlayerModel::InitializeTableData();
        TimerMgr::RequestServerStampCallback(std::to_string(kStart));

        server.ConnectionRequested.Add([](SocketServer& self, const auto& accepted) { self.Accept(accepted); });
        server.DataArrived.Add([this](SocketBase&, std::string_view bytes) {
            std::lock_guard guard(lock);
            for (MsgData& frame : codec.Decode(bytes, true)) heard.push_back(std::move(frame));
        });
        server.Listen(0);
        NetMgr::Event_CompleteConnect.Clear();
        NetMgr::OnReceiveData.Set([](MsgData& frame) {
            if (frame.cmd != kEndMark) return NetAPI::OnReceiveData(frame);
            ++marksBack;
            return Reply();
        });
        NetMgr::StartConnect("127.0.0.1", server.LocalPort());
        Await([this] {
            return NetMgr::GetClientState() == SocketState::Connected && server.State() == SocketState::Connected;
        });
    }

    static inline std::atomic<int> marksBack = 0;
    std::mutex lock;
    std::vector<MsgData> heard;
    MsgTool codec;
    SocketServer server;
};
