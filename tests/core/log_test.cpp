/*
 * Follows a log line from the Debug calls to the callback, into the working and backup files, and
 * out to the server as a zip archive. The fixture sets the clock to a known moment and uses a
 * folder of its own, so timestamps and file names can be compared literally. LogUtil::Init comes
 * before writing in these tests, and a second call turns the working file into the backup that is
 * uploaded.
 */
#include "engine/base/log.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "core/log/log_util.h"
#include "core/log/upload_log.h"
#include "engine/assets/debug_setting.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/zip.h"
#include "engine/device/preferences.h"
#include "engine/device/web.h"
#include "engine/scene/frame.h"

using testing::ElementsAre;

namespace {
/// Returns the logged lines without their timestamps.
std::vector<std::string> Logged(const std::function<void()>& log) {
    std::vector<std::string> lines;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) {
        // The timestamp has 23 characters and a space follows it, so the text itself starts at
        // position 24.
        EXPECT_EQ(text.substr(0, 24), "2024-05-06 07:08:09.012 ");
        lines.emplace_back(text.substr(24));
    });
    log();
    // The callback refers to the local list, so it must be gone before this function returns.
    SetLogCallback(nullptr);
    return lines;
}

class Log : public testing::Test {
protected:
    void SetUp() override {
        Folders::content = SOURCE_DIR "/content";
        // The process id keeps test runs apart that happen at the same time.
        Folders::persistent = testing::TempDir() + "log" + std::to_string(getpid());
        ClockControl::SetLocalOffset(0);
        ClockControl::UseFixedStep(0.1, FromCalendar({2024, 5, 6, 7, 8, 9, 12}));
    }
    void TearDown() override {
        // One test switches logging off. The flag is static, so it would otherwise stay off for
        // the tests after it.
        Debug::Enabled = true;
        std::filesystem::remove_all(Folders::persistent);
    }
};
}  // namespace

TEST_F(Log, NamesTheAuthorAndAddsMarkup) {
    DebugSetting::SetLogConfig([] {
        DebugSetting setting;
        // The colour turns into #ff7f00 in the output: 0.5 * 255 is 127.5, which is cut to 127, or
        // 7f. It shows up only in the call that also passes a font size, while the other lines of
        // this author just get the prefix.
        setting.logColorConfigItemList = {{"ann", {{"Login", {1, 0.5f, 0, 1}}}}};
        return setting;
    }());
    const auto lines = Logged([] {
        Debug::Log("plain");
        Debug::Log("ann", "Login", "ok");
        Debug::Log("ann", "", "ok");
        Debug::Log("", "Login", "ok");
        Debug::Log("ok", LogFontSize::Big, "green");
        Debug::Log("ann", "Login", 5, LogFontSize::General);
        Debug::LogWarningFormat("{0} of {1}", 1, 2);
        // Neither the text nor the exception below may add a line, so the expected list ends with
        // "1 of 2".
        Debug::Enabled = false;
        Debug::Log("nothing");
        Debug::LogException(std::make_exception_ptr(std::runtime_error("nothing")));
    });
    EXPECT_THAT(lines, ElementsAre("plain", "ann --> Login : ok", "ann : ok", "Login : ok",
                                   "<size=20><color=green>ok</color></size>",
                                   "ann --> Login : <color=#ff7f00>5</color>", "1 of 2"));
}

TEST_F(Log, FilesHoldThisRunAndTheLastOne) {
    // This text is dropped because Init has not run yet, and the file read below starts with
    // "one".
    LogUtil::LogToFile("too early");
    LogUtil::Init();
    LogUtil::LogToFile("one");
    LogUtil::LogToFile("two");
    EXPECT_EQ(ReadFile(LogUtil::WorkingLogFile()), "one\n\r\ntwo\n\r\n");
    // Acts as the next start of the game. The old lines move to the backup, and no working file
    // exists until something is written again.
    LogUtil::Init();
    EXPECT_FALSE(std::filesystem::exists(LogUtil::WorkingLogFile()));
    EXPECT_EQ(ReadFile(LogUtil::BackupLogFile()), "one\n\r\ntwo\n\r\n");
}

TEST_F(Log, UploadPacksTheFileAndReportsItsProgress) {
    LogUtil::Init();
    WriteFile(LogUtil::BackupLogFile(), "last run");
    // Only the names of these two archives matter. The first starts with the cached user id 42 and
    // must be deleted by the upload, while the one of user 43 must stay.
    WriteFile(Folders::persistent + "/42_old.zip", "");
    WriteFile(Folders::persistent + "/43_other.zip", "");
    Preferences::SetInt("CachedUID", 42);
    WebCall sent;
    WebRequest::AnswerWith([&](const WebCall& call) {
        sent = call;
        return WebAnswer{200, "thanks"};
    });
    std::string reply;
    std::int64_t total = 0;
    UploadLog::DoUpload(
        LogUtil::BackupLogFile(), "Log", [&](const WebAnswer* answer) { reply = answer ? answer->text : "no file"; },
        [&](std::int64_t, std::int64_t totalBytes) { total = totalBytes; });
    RunFrame();
    EXPECT_EQ(reply, "thanks");
    EXPECT_TRUE(sent.address.ends_with("upload_log/upload?platform=Log")) << sent.address;

    const std::string archive = Folders::persistent + "/42_2024-05-06_07-08-09.zip";
    ASSERT_THAT(ListFiles(Folders::persistent, "*.zip"), ElementsAre(archive, Folders::persistent + "/43_other.zip"));
    EXPECT_EQ(total, std::filesystem::file_size(archive));
    EXPECT_EQ(ZipReader(archive).Read("42_2024-05-06_07-08-09.txt"), "last run");
    EXPECT_EQ(sent.form.at(0).file, archive);

    // No frame is run here, since a file that does not exist is answered with null within the call
    // itself.
    UploadLog::DoUpload(LogUtil::BackupLogFile(), "Log",
                        [&](const WebAnswer* answer) { reply = answer ? answer->text : "no file"; });
    EXPECT_EQ(reply, "no file") << "the first upload deleted the file";
}

TEST_F(Log, IsKeptForTheNextTryIfPackingFails) {
    LogUtil::Init();
    WriteFile(LogUtil::BackupLogFile(), "last run");
    // Writing a file below this path creates a folder with the very name the archive would get, so
    // the archive cannot be created.
    WriteFile(Folders::persistent + "/0_2024-05-06_07-08-09.zip/in the way", "");
    EXPECT_ANY_THROW(UploadLog::DoUpload(LogUtil::BackupLogFile(), "Log"));
    // DoUpload passes the exception on to its caller, whereas this call has to catch it and log
    // it. In both cases the backup must survive.
    LogUtil::UploadBackupLog();
    EXPECT_EQ(TakeLoggedFailures().size(), 1u) << "the failed upload must be logged";
    EXPECT_EQ(ReadFile(LogUtil::BackupLogFile()), "last run");
}
