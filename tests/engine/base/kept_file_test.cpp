/*
 * Damages one or both stored copies of a kept file and checks what a reader then gets and which
 * files remain. The fixture holds a folder named after the process and one file object in it.
 * Write stores a text at the path and at the same path with ".copy". Found reads it back through a
 * callback whose exception rejects a text, so that the other copy gets its turn. Later tests
 * interrupt Write with a size limit and with a kill.
 */
#include "engine/base/kept_file.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <thread>

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace fs = std::filesystem;

namespace {

class Kept : public testing::Test {
protected:
    ~Kept() override { fs::remove_all(folder); }

    /// Returns the file's text as the game would read it at its start, or "none". A text without braces counts as
    /// damaged.
    std::string Found() const {
        // Changes only after the text has passed the check, so it stays "none" if both copies are
        // refused.
        std::string found = "none";
        file.Read([&](const std::string& text) {
            if (!text.starts_with('{') || !text.ends_with('}')) throw std::runtime_error("nonsense");
            found = text;
        });
        return found;
    }

    // The order of these members matters: path is built from folder, and file from path.
    const std::string folder = testing::TempDir() + "kept_file" + std::to_string(getpid());
    const std::string path = folder + "/file";
    const KeptFile file{path};
};

}  // namespace

TEST_F(Kept, FileCanBeReadFromEitherCopy) {
    const std::pair<const char*, std::function<void(const std::string&)>> damages[] = {
        {"missing", [](const auto& one) { fs::remove(one); }},
        {"empty", [](const auto& one) { WriteFile(one, ""); }},
        {"cut", [](const auto& one) { fs::resize_file(one, 5); }},
        {"three bytes fewer", [](const auto& one) { WriteFile(one, ReadFile(one).erase(2, 3)); }},
        {"refused by its reader", [](const auto& one) { WriteFile(one, "!"); }},
        {"unreadable", [](const auto& one) { fs::remove(one), fs::create_directory(one); }},
    };
    for (const auto& [what, damage] : damages) {
        for (const std::string& one : {path, path + ".copy"}) {
            // Writing anew makes both copies complete, so that each round has just one damaged
            // copy.
            file.Write("{the whole garden}");
            damage(one);
            EXPECT_EQ(Found(), "{the whole garden}") << what;
            EXPECT_EQ(ReadFile(path), ReadFile(path + ".copy")) << "both copies must be complete again: " << what;
            // The bool counts as 0 or 1: a copy that was set aside logs one failure, a missing one
            // logs none. Taking the failures also empties the list for the next round.
            EXPECT_EQ(TakeLoggedFailures().size(), fs::exists(one + ".damaged")) << what;
            // A file left here would make the check above true in the next round. It can be a
            // directory, hence remove_all.
            fs::remove_all(one + ".damaged");
        }
    }
}

TEST_F(Kept, FileReadsTheBetterOfTwoDamagedCopiesAndKeepsBoth) {
    EXPECT_EQ(Found(), "none");
    file.Write("{the whole garden}");
    WriteFile(path, "one");
    // Drops the "w" of "whole". The braces remain, so the reader accepts this text although bytes
    // are missing, while it refuses "one".
    WriteFile(path + ".copy", ReadFile(path + ".copy").erase(5, 1));
    EXPECT_EQ(Found(), "{the hole garden}");
    WriteFile(path, "two");
    WriteFile(path + ".copy", "");
    EXPECT_EQ(Found(), "none");
    EXPECT_EQ(ReadFile(path + ".damaged"), "one");
    EXPECT_EQ(ReadFile(path + ".damaged2"), "two");
    EXPECT_EQ(TakeLoggedFailures().size(), 4u);
}

TEST_F(Kept, FileCanBeReadWithoutAChecksum) {
    file.Write("{old}");
    WriteFile(path, "{new}");
    EXPECT_EQ(Found(), "{new}");
}

TEST_F(Kept, FileCanBeReadWithAnOutdatedChecksumOfEarlierVersions) {
    const KeptFile message(path, KeptFile::OldSum::IsKept);
    std::string found;
    const auto take = [&](const std::string& text) { found = text; };
    message.Write("old");
    // Replaces the three letters of "old" and leaves what Write put after them, so the checksum
    // still belongs to "old".
    const std::string changed = "new" + ReadFile(path).substr(3);
    WriteFile(path, changed);
    // Sets the times explicitly, since two quick writes could get the same one. Here the changed
    // file is the newer one and wins.
    fs::last_write_time(path, fs::last_write_time(path + ".copy") + std::chrono::seconds(1));
    message.Read(take);
    EXPECT_EQ(found, "new");

    message.Write("old");
    WriteFile(path, changed);
    fs::last_write_time(path, fs::last_write_time(path + ".copy") - std::chrono::seconds(1));
    message.Read(take);
    EXPECT_EQ(found, "old") << "the damaged file is older and must not be used";
    EXPECT_EQ(TakeLoggedFailures().size(), 2u);
}

TEST_F(Kept, FileDoesNotReturnToAnEarlierText) {
    file.Write("{name and password}");
    file.Write("{name}");
    fs::remove(path);
    EXPECT_EQ(Found(), "{name}");
}

TEST_F(Kept, FileKeepsItsOldContentOnAFullDisk) {
    file.Write("{old}");
    // The default action of this signal would end the test process. When it is ignored, the write
    // fails with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Lowers just the soft limit, because a process without privileges could not raise the hard
    // one again.
    const rlimit full{.rlim_cur = 10, .rlim_max = before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_THROW(file.Write("{new}"), FileError);
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_EQ(Found(), "{old}");
    EXPECT_EQ(ReadFile(path), ReadFile(path + ".copy"));
}

TEST_F(Kept, FileHasItsOldOrNewContentAfterAKill) {
    const auto textOf = [](int number) { return "{" + std::to_string(number) + "}"; };
    int last = 0;
    file.Write(textOf(last));
    for (int kill = 0; kill < 30; ++kill) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t writer = fork();
        // Runs in the child alone, where fork returns 0, and lasts until the kill. A number is
        // sent after its Write has returned, so each number in the pipe stands for a finished
        // write.
        while (writer == 0) {
            file.Write(textOf(++last));
            if (write(pipes[1], &last, sizeof last) < 0) _exit(1);
        }
        // Without this the parent would hold the writing end open itself, and the reading loop
        // below would never see the end of the pipe.
        close(pipes[1]);
        ASSERT_GT(read(pipes[0], &last, sizeof last), 0);
        std::this_thread::sleep_for(std::chrono::microseconds(100 * kill));
        ::kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        while (read(pipes[0], &last, sizeof last) > 0) continue;
        close(pipes[0]);
        // The kill can fall between a finished Write and its report. If 7 was reported last, the
        // file may hold {8}; last then becomes 8, and the next child goes on with 9.
        if (Found() != textOf(last)) ++last;
        EXPECT_EQ(Found(), textOf(last));
    }
}
