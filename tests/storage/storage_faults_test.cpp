/*
 * Checks that saved data survives killed processes, a full disk, a read-only disk and damaged
 * files. The fixture writes one number per save into several tables, and `Saved` reads it back
 * from the files, so a torn save shows up as -1. Kills are real: `Victim` forks a process that
 * saves and reports through a pipe, and the parent kills it after a random time and compares its
 * last report with the files. Tests that provoke logged failures have to collect them, because the
 * base fixture expects none to be left.
 */
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "features/main/setting_model.h"
#include "map/saves/save_in_time.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "storage/result_table.h"
#include "storage/storage_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr std::string_view kGrid = "map_object_local_data";

/// Each save writes its number into several tables, so that `Saved` can detect a mixture of two saves.
class StorageFaults : public BoardTest {
protected:
    // Replaces the smaller board of the base class by 36 cells with a house on each. Tests record
    // houses[0] together with cell {0, 0}, so the grid has to begin with that cell.
    StorageFaults() {
        EnterMap(GameState::MainSceneMode, kSide, kSide);
        for (const auto& cell : MapMgr::MapGrids()) houses.push_back(&Place(kHouse, {cell->point}));
    }

    // Changes all values in memory before the one call that saves them. `Saved` reads the same
    // three tables, so a value added here needs its column there.
    void Save(int number) {
        PlayerModel::Data().SetCurrentGem(number);
        SettingModel::settingItemDict()[SettingLeftItemType::Music].titleContext = number;
        for (MapObject* house : houses)
            house->SetPausedSeconds(MapObjectSignStateEnum::Collect, static_cast<float>(number));
        LocalCache::SaveAllData();
    }

    /// Returns the number of the save that the database holds; -1 if it is damaged or holds parts of several saves.
    static int Saved() {
        if (Query("PRAGMA integrity_check") != std::vector<std::string>{"ok"}) return -1;
        // UNION drops equal rows, so 7 in every row of the three tables gives a single row and the
        // result 7. If one house still holds 6, two rows remain and the result is -1. A missing
        // table makes the query throw.
        const auto numbers = Query(
            "SELECT gem FROM user_data UNION SELECT title_context_id FROM notification_setting "
            "UNION SELECT collect_recharge_time FROM map_object_local_data");
        return numbers.size() == 1 ? std::stoi(numbers[0]) : -1;
    }

    /// Starts a game again and again, and kills it while it saves.
    void KillAgainAndAgain(unsigned seed, int times);

    static constexpr int kSide = 6;
    std::vector<MapObject*> houses;
};

/// Simulates a full disk: while this object exists, no file can grow beyond 4 KB.
class FullDisk {
public:
    FullDisk() {
        // By default this signal ends a process that writes beyond the limit. Ignored, it lets the
        // write fail with an error that the storage code can handle.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        // Lowers the soft limit alone, because an ordinary process that has lowered its hard limit
        // cannot raise it again in the destructor.
        const rlimit full{4096, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before{};
};

/// A process that runs `play` until `KillAfter` ends it.
class Victim {
public:
    explicit Victim(const std::function<void(int reports)>& play) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        process = fork();
        if (process == 0) {
            close(ends[0]);
            Debug::Enabled = false;
            play(ends[1]);
            // If the child returned instead, it would carry on with the rest of the test as a
            // second copy.
            _exit(0);
        }
        // The parent must give up its writing end, or the last loop of `KillAfter` would wait
        // forever for the end of the pipe.
        close(ends[1]);
        reports = ends[0];
    }
    /// Kills the process `microseconds` after its first report. Returns the last number that it reported, or `last` if
    /// there was none.
    int KillAfter(int microseconds, int last) {
        int number = 0;
        // waits for the first report
        if (read(reports, &number, sizeof number) == sizeof number) last = number;
        usleep(static_cast<useconds_t>(microseconds));
        kill(process, SIGKILL);
        int status = 0;
        waitpid(process, &status, 0);
        // A child that called `_exit` by itself has an exit code instead of a signal, and fails
        // here. Its earlier reports are still in the pipe.
        EXPECT_TRUE(WIFSIGNALED(status)) << "the game found its files damaged";
        while (read(reports, &number, sizeof number) == sizeof number) last = number;
        close(reports);
        return last;
    }

private:
    pid_t process = 0;
    int reports = 0;
};

void Report(int reports, int number) {
    if (write(reports, &number, sizeof number) != sizeof number) _exit(2);
}

}  // namespace

void StorageFaults::KillAgainAndAgain(unsigned seed, int times) {
    std::mt19937 random(seed);
    int last = 0;
    // the longest time until a kill, in microseconds; adjusted so that about half of the games save something
    double span = 20'000;
    for (int kills = 0; kills < times && !HasFailure(); ++kills) {
        Victim victim([&](int reports) {
            LocalCache::Init(kPlayer);
            // While no save has been reported, the tables may be absent and `Saved` would throw,
            // so counting starts at 0.
            int number = last == 0 ? 0 : Saved();
            // The loop below reports 5 after `Save(5)`, which itself follows
            // `SaveFristTutorial(4)`. Once 5 was reported, the database must therefore hold at
            // least 5 and the profile at least 4. The database may be ahead, as a kill can fall
            // between a save and its report.
            const bool isWhole = number >= last && PlayerProfile::LoadFristTutorial() >= last - 1;
            if (!isWhole) _exit(1);
            for (Report(reports, number);; Report(reports, number)) {
                PlayerProfile::SaveFristTutorial(number);
                Save(++number);
            }
        });
        const int before =
            std::exchange(last, victim.KillAfter(std::uniform_int_distribution(0, int(span))(random), last));
        // An unchanged `last` means that this game got no further, so the next may live longer: 20
        // ms become 30 ms. After progress they become 14 ms.
        span *= last == before ? 1.5 : 0.7;
    }
    ASSERT_GT(last, times / 4) << "the games were killed before they saved anything";
    EXPECT_GE(Saved(), last);
}

TEST_F(StorageFaults, LoseNothingWhenTheGameIsKilled) {
    static constexpr int kKills = 200, kDevices = 8;  // kills in total, shared by devices that run in parallel
    std::vector<pid_t> devices;
    for (unsigned seed = 1; seed <= kDevices; ++seed) {
        devices.push_back(fork());
        if (devices.back() != 0) continue;
        Folders::persistent += "/" + std::to_string(seed);
        std::filesystem::create_directories(Folders::persistent);
        KillAgainAndAgain(seed, kKills / kDevices);
        // Failures recorded in a child do not reach the parent's test, so the exit code carries
        // them. `_exit` also skips the fixture's destructor, which would delete folders of other
        // devices.
        _exit(HasFailure() ? 1 : 0);
    }
    for (const pid_t device : devices) {
        int status = -1;
        waitpid(device, &status, 0);
        EXPECT_EQ(status, 0);
    }
}

TEST_F(StorageFaults, CompleteADatabaseWhoseCreationWasKilled) {
    const std::string countTables = "SELECT count(*) FROM sqlite_master WHERE type = 'table'";
    LocalCache::Init(kPlayer);
    LocalCache::CreateMapObjectLocalDataTable(kGrid);
    const std::vector<std::string> tables = Query(countTables);

    std::mt19937 random(1);
    // the longest time until a kill, in microseconds; adjusted so that about half of the creations are completed
    double span = 5'000;
    int halfMade = 0;
    for (int user = 1; user <= 30 || (halfMade <= 5 && user <= 300); ++user) {  // a busy machine needs more tries
        Victim victim([&](int reports) {
            Report(reports, 0);
            LocalCache::Init(user);
            LocalCache::CreateMapObjectLocalDataTable(kGrid);
            Report(reports, 1);
            // Waits for the kill, since `KillAfter` counts a normal exit as a failure.
            pause();
        });
        const bool isComplete = victim.KillAfter(std::uniform_int_distribution(0, int(span))(random), 0) == 1;
        span *= isComplete ? 0.7 : 1.5;
        const std::string file = std::to_string(user) + ".db";
        // Counts the kills that left an unfinished file behind. One that came before the file
        // existed says nothing about completing it.
        if (!isComplete && std::filesystem::exists(Folders::persistent + "/" + file)) ++halfMade;
        LocalCache::Init(user);
        // If the killed process got as far as creating this table, it is not filled again here, so
        // table and rows must have arrived together.
        if (!LocalCache::CheckHasTable(kGrid)) LocalCache::CreateMapObjectLocalDataTable(kGrid);
        EXPECT_EQ(Query(countTables, file), tables);
        EXPECT_THAT(Query("SELECT count(*) FROM map_object_local_data", file),
                    ElementsAre(std::to_string(kSide * kSide)));
    }
    EXPECT_GT(halfMade, 5) << "the games were killed too early or too late";
}

TEST_F(StorageFaults, KeepWhatWasSavedWhenTheDiskIsFull) {
    LocalCache::Init(kPlayer);
    LocalCache::CreateMapObjectLocalDataTable(kGrid);
    Save(1);
    {
        const FullDisk full;
        EXPECT_ANY_THROW(Save(2));
        // Memory holds 2 everywhere by now. If this call or the update below got its part onto the
        // disk, the tables would disagree and `Saved` would return -1 instead of 1.
        EXPECT_NO_THROW(LocalCache::SaveSettingData()) << "a failed save of one table must not stop the caller";
        PlayerProfile::SaveFristTutorial(5);
        LocalCache::RecordDirtyMapObject({0, 0}, houses[0]);
        Wait(2, LocalCache::Update);  // tries to save the object, and must not throw
    }

    EXPECT_THAT(TakeLoggedFailures(), Contains(HasSubstr("Not saved")));
    EXPECT_EQ(Saved(), 1);
    EXPECT_EQ(PlayerProfile::LoadFristTutorial(), 5);
    // With the limit gone, saving has to work again without another `Init`.
    Save(3);
    EXPECT_EQ(Saved(), 3);
}

TEST_F(StorageFaults, LetThePlayerStartOnANewDeviceWithAFullDisk) {
    const FullDisk full;
    LocalCache::Init(kPlayer);
    LocalCache::CreateMapObjectLocalDataTable(kGrid);
    EXPECT_ANY_THROW(Save(1)) << "the caller must learn that nothing was saved";
    EXPECT_EQ(LocalCache::LoadTable("user_data").Integer(0, "gem"), 1) << "but features find what they have written";
    EXPECT_THAT(TakeLoggedFailures(), Contains(HasSubstr("Not saved")));
}

TEST_F(StorageFaults, CreateTheTablesOfAMapOnceThereIsSpaceAgain) {
    LocalCache::Init(kPlayer);
    SaveInTime::Init(kPlayer);
    // `build` creates the table of a map, `change` records one changed cell and lets the store
    // update, and `rows` counts what `file` then holds.
    struct Map {
        GameState state;
        std::function<void()> build, change;
        std::string rows, file;
    };
    const Map maps[] = {{GameState::MainSceneMode, [] { LocalCache::CreateMapObjectLocalDataTable(kGrid); },
                         [&] {
                             LocalCache::RecordDirtyMapObject({0, 0}, houses[0]);
                             Wait(2, LocalCache::Update);
                         },
                         "SELECT count(*) FROM map_object_local_data", "123.db"},
                        {GameState::EventTemplate, SaveInTime::InitializeDataTabel,
                         [] {
                             SaveInTime::UpdateMapGridTable({0, 0});
                             Wait(2, SaveInTime::Update);
                         },
                         "SELECT count(*) FROM map_object_data", "123_in_time.db"}};
    for (const Map& map : maps) {
        GlobalVariable::SetGameState(map.state);
        {
            const FullDisk full;
            EXPECT_NO_THROW(map.build());
        }
        EXPECT_ANY_THROW(Query(map.rows, map.file));
        // A single cell changes, yet all 36 rows must appear, so the retry has to write the whole
        // map.
        map.change();
        EXPECT_THAT(Query(map.rows, map.file), ElementsAre(std::to_string(kSide * kSide)));
    }
    EXPECT_THAT(TakeLoggedFailures(), Contains(HasSubstr("Not saved")));
}

TEST_F(StorageFaults, ReadSavedDataOnAReadOnlyDisk) {
    namespace fs = std::filesystem;
    LocalCache::Init(kPlayer);
    LocalCache::CreateMapObjectLocalDataTable(kGrid);
    Save(1);
    // Replace the files by a copy from before the database was closed, as if the game had been killed.
    const std::string asKilled = Folders::persistent + "-killed";
    fs::copy(Folders::persistent, asKilled);
    LocalCache::CloseDBConnection();
    fs::copy(asKilled, Folders::persistent, fs::copy_options::overwrite_existing);
    fs::remove_all(asKilled);
    const auto forbid = fs::perms::owner_write | fs::perms::group_write | fs::perms::others_write;
    fs::permissions(Folders::persistent, forbid, fs::perm_options::remove);
    for (const auto& file : fs::directory_iterator(Folders::persistent)) {
        fs::permissions(file.path(), forbid, fs::perm_options::remove);
        // After root's rights are given up, the process reads these files as one of the others.
        fs::permissions(file.path(), fs::perms::others_read, fs::perm_options::add);
    }
    const bool isRoot = geteuid() == 0;
    // Changes the effective user alone, which keeps the way back to root open for the end of the
    // test.
    ASSERT_EQ(isRoot ? seteuid(65534) : 0, 0);  // gives up root's rights, because root may write everywhere

    LocalCache::Init(kPlayer);
    EXPECT_EQ(LocalCache::LoadTable("user_data").Integer(0, "gem"), 1);
    EXPECT_ANY_THROW(Save(2));
    EXPECT_THAT(TakeLoggedFailures(), Contains(HasSubstr("Not saved")));
    LocalCache::CloseDBConnection();

    ASSERT_EQ(isRoot ? seteuid(0) : 0, 0);
    // Deleting a file takes write permission on its folder, not on the file, so this is enough for
    // the fixture to clean up.
    fs::permissions(Folders::persistent, fs::perms::owner_write, fs::perm_options::add);
    EXPECT_EQ(Saved(), 1);
}

TEST_F(StorageFaults, SetADamagedFileAsideAndSaveAgain) {
    const std::string path = Folders::persistent + "/123.db";
    LocalCache::Init(kPlayer);
    LocalCache::CreateMapObjectLocalDataTable(kGrid);
    for (const std::size_t damagedAt : {0, 3 * 4096}) {  // positions in the file: its header, and a table
        LocalCache::CloseDBConnection();
        // Overwrites bytes in place. The length stays the same if the file has 4096 bytes from
        // there on, which takes 16 KB for the second position.
        const std::string damaged = ReadFile(path).replace(damagedAt, 4096, 4096, 'x');
        WriteFile(path, damaged);

        LocalCache::Init(kPlayer);
        EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("is damaged")));
        // Both rounds use the same name, so the second damaged file has to replace the first.
        // EXPECT_TRUE keeps the raw bytes out of a failure message.
        EXPECT_TRUE(ReadFile(path + ".damaged") == damaged);
        LocalCache::CreateMapObjectLocalDataTable(kGrid);
        Save(7);
        EXPECT_EQ(Saved(), 7);
    }
}
