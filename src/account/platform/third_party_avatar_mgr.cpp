/*
 * Fetches avatars by web address and keeps small copies on disk. The MD5 hash of the address is
 * the key to everything: the file name, the waiting callback and the time of the last failure. A
 * request is answered from the file if possible; otherwise a coroutine downloads, checks, scales
 * and saves the picture, then calls back. The two maps are shared without a lock, so requests and
 * downloads have to run on the same thread.
 */
#include "account/platform/third_party_avatar_mgr.h"

#include <filesystem>
#include <map>

#include "core/basics/hash_util.h"
#include "core/time/frame_task_util.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/device/web.h"
#include "engine/draw/picture.h"
#include "engine/draw/picture_size.h"

namespace {

constexpr int kSide = 128;

// Limits for downloads, in seconds, bytes and pixels. Other players choose the addresses, which may lead to huge files.
constexpr float kLongestWait = 30;
// 4 << 20 is 4,194,304 bytes, or 4 MiB.
constexpr std::size_t kLargestFile = 4 << 20;
constexpr unsigned kLongestSide = 2048;

/// The callbacks of running downloads, by the hash of the address.
std::map<std::string, ThirdPartyAvatarMgr::AvatarCallback>& callbackDic() {
    static std::map<std::string, ThirdPartyAvatarMgr::AvatarCallback> waiting;
    return waiting;
}

/// The time since the last failed download, by the hash of the address.
std::map<std::string, Stopwatch>& failures() {
    static std::map<std::string, Stopwatch> since;
    return since;
}
// In milliseconds: 300,000. A failure 240,000 ms ago still blocks a new attempt, one exactly
// 300,000 ms ago does not.
constexpr std::int64_t kPauseAfterFailure = 5 * 60'000;

bool HasJustFailed(const std::string& key) {
    const auto found = failures().find(key);
    return found != failures().end() && found->second.Milliseconds() < kPauseAfterFailure;
}

std::string FileOf(const std::string& key) {
    return Format("{0}/LocalAvatar/{1}.jpg", Folders::persistent, key);
}

// Without a persistent folder nothing counts as kept. The error code makes exists report problems
// as false instead of throwing.
bool IsKept(const std::string& key) {
    std::error_code ignored;
    return !Folders::persistent.empty() && std::filesystem::exists(FileOf(key), ignored);
}

// Checks the sides before decoding, because a small compressed file can unpack to a huge picture.
// A refused picture comes back empty.
Pixels Decode(std::string_view bytes) {
    return HasSidesUpTo(bytes, kLongestSide) ? DecodePixels(bytes, 0) : Pixels();
}

// Takes the strings by value, since the coroutine still uses them after the wait, when references
// to the caller's strings could dangle.
Task Download(int avatarID, std::string avatarUrl, std::string key) {
    WebCall call{.address = avatarUrl, .timeout = kLongestWait, .largestAnswer = kLargestFile};
    const auto request = WebRequest::Send(std::move(call));
    if (request) co_await request;
    // Taken only after the wait, so that a callback assigned in the meantime is the one used.
    // Removing the entry also lets a later request start a new download. The entry must exist
    // here, which is why GetThirdPartyAvatar inserts it before starting the task.
    const auto callback = std::move(callbackDic().extract(key).mapped());

    const bool hasArrived = request && request->Answer().IsGood();
    const Pixels source = hasArrived ? Decode(request->Answer().text) : Pixels();
    if (source.Empty()) {
        std::string reason = "not a web address";
        if (request) reason = hasArrived ? "not a picture" : request->Answer().Problem();
        Debug::LogError("加载头像失败原因：" + reason);
        failures()[key].Restart();
        co_return;
    }
    Pixels avatar = ThirdPartyAvatarMgr::ScaleTexture(source);
    // Save first: the next line moves the pixels away.
    ThirdPartyAvatarMgr::SaveAvatarToLocal(key, avatar);
    if (callback) callback(avatarID, avatarUrl, std::make_shared<Picture>(std::move(avatar)));
}

}  // namespace

void ThirdPartyAvatarMgr::GetThirdPartyAvatar(int avatarID, const std::string& avatarUrl, AvatarCallback callback) {
    if (avatarUrl.empty()) return;
    const std::string key = HashUtil::ComputeMD5WithString(avatarUrl);
    // A damaged file gives null and is deleted, so the request goes on to a download.
    if (auto kept = IsKept(key) ? LoadAvatarFromLocal(key, FileOf(key)) : nullptr) {
        if (callback) callback(avatarID, avatarUrl, std::move(kept));
        return;
    }
    if (HasJustFailed(key)) return;
    // The second member is true only for a new key. If a download is already running for this
    // address, its callback is replaced and no other download starts.
    const bool isFirst = callbackDic().insert_or_assign(key, std::move(callback)).second;
    if (isFirst) FrameTaskUtil::DoFrameTask(Download(avatarID, avatarUrl, key));
}

void ThirdPartyAvatarMgr::SaveAvatarToLocal(const std::string& key, const Pixels& picture) {
    if (Folders::persistent.empty() || IsKept(key)) return;
    try {
        WriteFile(FileOf(key), EncodeJpeg(picture));
    } catch (const std::exception& error) {  // the picture can be shown anyway
        Debug::LogWarning(error.what());
    }
}

std::shared_ptr<Picture> ThirdPartyAvatarMgr::LoadAvatarFromLocal(const std::string& key, const std::string& filePath) {
    try {
        Pixels pixels = Decode(ReadFile(filePath));
        if (!pixels.Empty()) return std::make_shared<Picture>(std::move(pixels));
    } catch (const FileError& error) {
        Debug::LogWarning(error.what());
    }
    Debug::Log("damaged avatar " + key);
    std::error_code ignored;
    // With the file gone, IsKept returns false and SaveAvatarToLocal can write a new one.
    std::filesystem::remove(filePath, ignored);
    return nullptr;
}

Pixels ThirdPartyAvatarMgr::ScaleTexture(const Pixels& source) {
    Pixels scaled(kSide, kSide);
    for (int y = 0; y < kSide; ++y) {
        // Multiplies before dividing, to keep the fraction: with a width of 512, x = 1 reads
        // column 4 and x = 127 reads column 508, so the index stays below the width. Both axes
        // scale separately, which stretches pictures that are not square. The source must not be
        // empty.
        for (int x = 0; x < kSide; ++x)
            scaled.At(x, y) = source.At(source.width * x / kSide, source.height * y / kSide);
    }
    return scaled;
}
