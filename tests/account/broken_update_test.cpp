#include <gmock/gmock.h>

#include <filesystem>
#include <functional>
#include <map>

#include "account/game_starts.h"
#include "account/update/pack_writer.h"
#include "engine/base/files.h"
#include "engine/scene/register.h"
#include "server/game_server.h"

namespace fs = std::filesystem;

namespace {

/// Crashes the game when it is created. A test puts this component into the layout of an update.
class Crash : public Component {
public:
    void Created() override { std::abort(); }

    BOOST_DESCRIBE_CLASS(Crash, (Component), (), (), ())
};

/// The bytes of files by their paths.
using Files = std::map<std::string, std::string>;

Files FilesIn(const std::string& folder) {
    Files files;
    for (const std::string& path : ListFiles(folder, "*", true)) files[path.substr(folder.size())] = ReadFile(path);
    return files;
}

std::string NamesOf(const Files& files) {
    std::string names;
    for (const auto& [name, bytes] : files) names += name + " ";
    return names;
}

/// A player's device, and a server that offers it updates.
class BrokenUpdate : public testing::Test {
protected:
    ~BrokenUpdate() override { fs::remove_all(folder); }

    /// Offers an update with the files that the game needs until the login. `change` can edit them first.
    void Offer(const std::function<void(const std::string& content)>& change) {
        const std::string content = folder + "/content";
        fs::create_directories(content + "/tables");
        for (const char* part : {"windows/parts", "windows/login", "pictures/ui", "texts"}) {
            fs::create_directories(content + "/" + part);
            fs::copy(kContent + part, content + "/" + part);
        }
        for (const std::string& window : ListFiles(kContent + "windows")) fs::copy(window, content + "/windows");
        for (const char* file : {"style.json", "spriteAtlasIni.json", "tables/TutorialTableDataTable.json"}) {
            fs::copy(kContent + file, content + "/" + file);
        }
        change(content);
        PackWriter::Write(content, folder + "/packs/Android/AssetPack");
        fs::remove_all(content);
    }
    void OfferNewPacks() {
        Offer([](const std::string&) {});
    }
    /// Offers an older version: its files differ from the current ones, and it has a table that the current version
    /// lacks.
    void OfferOldPacks() {
        Offer([](const std::string& content) {
            for (const std::string& file : ListFiles(content, "*", true)) AppendFile(file, "\n");
            WriteFile(content + "/tables/Gone.json", "[]");
        });
    }

    Files Offered() const { return FilesIn(folder + "/packs/Android/AssetPack/"); }
    Files InUse() const { return FilesIn(device + "/AssetPack/"); }
    bool IsSealed() const { return fs::exists(device + "/AssetPack.new/versionInfo.txt"); }

    GameEnd Start(GameStart how = {}) {
        how.webPort = server.HttpPort();
        return games.Run(how);
    }
    void ExpectToPlay(const std::string& after) {
        EXPECT_EQ(Start(), GameEnd::Login) << after;
        EXPECT_EQ(NamesOf(InUse()), NamesOf(Offered())) << after;
        EXPECT_TRUE(InUse() == Offered()) << after;
        EXPECT_FALSE(fs::exists(device + "/AssetPack.new")) << after;
    }

    static inline const std::string kContent = SOURCE_DIR "/content/";
    const std::string folder = fs::temp_directory_path() / ("broken_update" + std::to_string(getpid()));
    const std::string device = folder + "/device";
    const GameStarts games{device};  // must be created before the server starts its thread
    GameServer server{{.data = folder + "/saves", .content = kContent, .packs = folder + "/packs", .isReview = false}};
};

/// Updates a device that has no packs yet, or a complete set of older ones.
class UpdateFrom : public BrokenUpdate, public testing::WithParamInterface<const char*> {
protected:
    void SetUp() override {
        fs::create_directories(device);
        if (std::string(GetParam()) == "OldPacks") {
            OfferOldPacks();
            ASSERT_EQ(Start(), GameEnd::Login);
        }
        OfferNewPacks();
        fs::copy(device, folder + "/begin", fs::copy_options::recursive);
    }
    void BeginAgain() const {
        fs::remove_all(device);
        fs::copy(folder + "/begin", device, fs::copy_options::recursive);
    }
};
INSTANTIATE_TEST_SUITE_P(, UpdateFrom, testing::Values("Nothing", "OldPacks"),
                         [](const auto& info) { return std::string(info.param); });

/// A way to damage a file on the device.
struct Damage {
    const char* name;
    void (*harm)(const std::string& file);
};
void PrintTo(const Damage& damage, std::ostream* out) {
    *out << damage.name;
}
void Alter(const std::string& file) {
    std::string bytes = ReadFile(file);
    if (!bytes.empty()) bytes[bytes.size() / 2] ^= 1;
    WriteFile(file, bytes);
}
class DamagedPacks : public BrokenUpdate, public testing::WithParamInterface<Damage> {};
INSTANTIATE_TEST_SUITE_P(
    , DamagedPacks,
    testing::Values(Damage{"Gone", [](const std::string& file) { fs::remove(file); }},
                    Damage{"Emptied", [](const std::string& file) { fs::resize_file(file, 0); }},
                    Damage{"Cut", [](const std::string& file) { fs::resize_file(file, fs::file_size(file) / 2); }},
                    Damage{"Altered", &Alter}),
    [](const auto& info) { return std::string(info.param.name); });

}  // namespace

template class RegisterClass<Crash>;

/// Kills the game again and again while it installs an update. In the end, the update must be complete.
TEST_P(UpdateFrom, ContinuesAfterAKillAtEachFile) {
    const Files before = InUse();
    int kills = 0;
    for (; kills < 200; ++kills) {
        // Vary the move at which the game is killed. Storing a pack takes two moves, so a game that is always killed
        // before the second one would never store a pack.
        const GameEnd end = Start({.killedAtMove = 2 + kills % 2});
        if (end == GameEnd::Login) break;
        ASSERT_EQ(end, GameEnd::Killed) << "after " << kills;
        if (!IsSealed() && fs::exists(device + "/AssetPack.new")) ASSERT_TRUE(InUse() == before) << "after " << kills;
    }
    EXPECT_GT(kills, 20);
    ExpectToPlay("the last kill");
}

TEST_P(UpdateFrom, SaysThatTheDiskIsFullAndContinuesLater) {
    int times = 0;
    for (; times < 100; ++times) {
        const GameEnd end = Start({.roomForFiles = times == 0 ? 0 : 3});
        if (end == GameEnd::Login) break;
        ASSERT_EQ(end, GameEnd::NoRoom) << times;
    }
    EXPECT_GT(times, 3);
    ExpectToPlay("the disk was full");
}

TEST_P(UpdateFrom, SurvivesABrokenConnection) {
    for (const char* fault : {"cut", "shorten", "damage"}) {
        for (const int file : {1, 6}) {  // file 1 is the list of files, file 6 is a pack
            BeginAgain();
            server.Control(Format("spoil-pack {0} {1}", file, fault));
            Start();
            ExpectToPlay(Format("{0} at file {1}", fault, file));
        }
    }
}

TEST_P(DamagedPacks, AreRepairedByTheNextStart) {
    fs::create_directories(device);
    OfferNewPacks();
    ExpectToPlay("the first start");
    for (const auto& [name, bytes] : Offered()) {
        GetParam().harm(device + "/AssetPack/" + name);
        ExpectToPlay(name);
    }
}

TEST_F(BrokenUpdate, PacksThatDoNotFitTheProgramStopOneStartAtMost) {
    fs::create_directories(device);
    for (const char* layout : {R"({"LoginUI": {}})", R"({"Crash": {}})"}) {
        OfferNewPacks();
        ExpectToPlay("an update");
        Offer([&](const std::string& content) { WriteFile(content + "/windows/LoginUI.json", layout); });
        for (const auto& [name, bytes] : Offered()) WriteFile(device + "/AssetPack/" + name, bytes);
        for (const char* offered : {"the same packs", "no update"}) {
            if (offered == std::string("no update")) WriteFile(folder + "/packs/Android/AssetPack/versionInfo.txt", "");
            for (int starts = 0; starts < 2; ++starts) {
                const bool isFirst = starts == 0 && offered == std::string("the same packs");
                EXPECT_EQ(Start() == GameEnd::Login, !isFirst) << layout << ", " << offered;
            }
        }
        OfferNewPacks();
        ExpectToPlay(layout);
    }
}

TEST_F(BrokenUpdate, AFullDiskDoesNotStopAGameWithoutNewPacks) {
    fs::create_directories(device);
    OfferNewPacks();
    ExpectToPlay("the first start");
    const std::string list = folder + "/packs/Android/AssetPack/versionInfo.txt";
    WriteFile(list, "20990101000000" + ReadFile(list).substr(14));
    EXPECT_EQ(Start({.roomForFiles = 0}), GameEnd::Login);
    ExpectToPlay("the disk was full");
}
