/*
 * Gives reports numbers that are two apart and holds them in files until they are answered.
 * `InitCache` compares the files with the server's count, deletes those that the server has and
 * queues the others for `TakeWaiting`. `Keep` can then renumber a queued report. After `Close`,
 * new reports normally go only to disk until the next `InitCache`.
 */
#include "net/cache_send_data.h"

#include <charconv>
#include <filesystem>
#include <stdexcept>

#include "core/log/debug.h"
#include "engine/base/files.h"
#include "net/bytes_tool.h"

namespace {

constexpr int kStep = 2;  // plain requests have the odd numbers
constexpr std::size_t kRecordHead = 16;

/// "…/Sended_00000042.dat" holds report 42.
int NumberInName(std::string_view path) {
    const std::size_t begin = path.rfind('_') + 1, end = path.rfind('.');
    int number = 0;
    const auto [read, error] = std::from_chars(path.data() + begin, path.data() + end, number);
    // The whole part between `_` and `.` must be a number: "00000042" gives 42, but "42a" is
    // refused.
    if (error != std::errc() || read != path.data() + end) throw std::runtime_error("no number in its name");
    return number;
}

}  // namespace

CacheSendData::CacheSendData(std::string_view sendCacheFile, std::string_view datName, std::string_view mapName)
    : SEND_CACHE_FILE(sendCacheFile), DAT_NAME(datName), mapName(mapName) {}

// --- the reports under way

void CacheSendData::Close() {
    isCachedInit = false;
    // The queued reports still have files under their old numbers. Continue after the last one, or
    // `Keep` would overwrite these files: with 14 and 16 queued, the next report gets 18. The
    // queue can be cleared because `InitCache` reads the files again.
    if (!cachedUnSendMessages.empty()) msgIDCache = cachedUnSendMessages.back().flow + kStep;
    cachedUnSendMessages.clear();
}

bool CacheSendData::Keep(MsgData& report) {
    const int formerFlow = report.flow;
    report.flow = msgIDCache;
    msgIDCache += kStep;
    order.Keep(formerFlow, report.flow);
    const bool isSaved = SaveSendedMessage(report);
    // Remove the old file only after the new one is written, so that a crash in between loses
    // nothing. If the number is unchanged, both are the same file, which must stay.
    if (formerFlow != 0 && formerFlow != report.flow) RemoveSendedMessage(formerFlow);
    // A report can wait only if `InitCache` will find it again. Without a file, or without a known
    // user, it has to be sent now.
    const bool canWait = isSaved && uid != 0;
    if (!isCachedInit && canWait) return false;
    order.Sent(report.flow);
    return true;
}

int CacheSendData::LastNumber() const {
    return msgIDCache - kStep;
}

void CacheSendData::Acknowledge(int flow) {
    order.Answered(flow);
    RemoveSendedMessage(flow);
    // Answers to newer reports count too, so this can fall below zero. `HasJustSentAll` therefore
    // tests for `> 0` and needs its flag to return true only once.
    --initCachedDataCount;
}

MsgData CacheSendData::TakeWaiting() {
    MsgData oldest = std::move(cachedUnSendMessages.front());
    cachedUnSendMessages.pop_front();
    return oldest;
}

bool CacheSendData::HasJustSentAll() {
    if (initCachedDataCount > 0 || isAllCachedDataSended) return false;
    return isAllCachedDataSended = true;
}

// --- files

std::string CacheSendData::FolderOf(int uid) {
    return Folders::persistent + "/Cache/" + std::to_string(uid);
}

std::string CacheSendData::PathOf(int flow) const {
    return FolderOf(uid) + "/" + Format(SEND_CACHE_FILE, flow);
}

// Report 42 with command 12818 and 5 bytes of data becomes 42, 12818, 42, 5 and the data: 21 bytes
// in all.
std::string CacheSendData::WriteRecord(const MsgData& report) {
    const std::string_view data = report.data ? std::string_view(*report.data) : "";
    std::string bytes(kRecordHead + data.size(), '\0');
    std::size_t at = 0;
    for (const int number : {report.flow, report.cmd, report.flow}) BytesTool::Write(bytes, at, number);
    BytesTool::Write(bytes, at, static_cast<int>(data.size()));
    BytesTool::Write(bytes, at, data);
    return bytes;
}

MsgData CacheSendData::ReadRecord(std::string_view bytes) {
    // Skips the first number, which `LoadFile` checks against the file name.
    std::size_t at = sizeof(int);
    MsgData report;
    report.cmd = BytesTool::ReadInt32(bytes, at);
    report.flow = BytesTool::ReadInt32(bytes, at);
    const int length = BytesTool::ReadInt32(bytes, at);
    if (length > 0) report.data = BytesTool::Take(bytes, at, static_cast<std::size_t>(length));
    return report;
}

/// The report is sent even if it can't be kept: a full disk must not stop the game.
bool CacheSendData::SaveSendedMessage(const MsgData& report) const {
    if (Folders::persistent.empty()) return false;
    try {
        WriteFile(PathOf(report.flow), WriteRecord(report));
        return true;
    } catch (const std::exception& error) {
        Debug::LogErrorFormat("SaveSendedMessage:{0} Error:{1}", report.flow, error.what());
        return false;
    }
}

void CacheSendData::RemoveSendedMessage(int flow) const {
    if (Folders::persistent.empty()) return;
    const std::string path = PathOf(flow);
    std::error_code error;
    if (!std::filesystem::remove(path, error)) Debug::LogErrorFormat("要删除的文件不存在：{0}", path);
}

void CacheSendData::InitCache(int user, int msgIDFromServer) {
    uid = user;
    msgIDCache = msgIDFromServer + kStep;
    cachedUnSendMessages.clear();
    order.Counted(msgIDFromServer);
    if (!Folders::persistent.empty()) LoadSendedMessage(msgIDFromServer);
    isCachedInit = true;
    initCachedDataCount = static_cast<int>(cachedUnSendMessages.size());
    isAllCachedDataSended = cachedUnSendMessages.empty();
}

void CacheSendData::LoadSendedMessage(int index) {
    const auto files = ListFiles(FolderOf(uid), DAT_NAME);
    Debug::LogFormat("NetMgr+Cache {0}缓存中有{1}条已发送信息", mapName, files.size());
    for (const std::string& path : files) {
        // A file that can't be read is logged and skipped, so that the others are still loaded.
        try {
            LoadFile(path, index);
        } catch (const std::exception& error) {
            Debug::LogErrorFormat("LoadSendedMessage: {0} Error: {1}", path, error.what());
        }
    }
    if (cachedUnSendMessages.empty()) return;
    Debug::LogFormat("NetMgr+Cache {0}缓存中有{1}条已发送信息未成功送达，重新发送", mapName,
                     cachedUnSendMessages.size());
}

void CacheSendData::LoadFile(const std::string& path, int index) {
    const int number = NumberInName(path);
    const std::string bytes = ReadFile(path);
    std::size_t at = 0;
    if (BytesTool::ReadInt32(bytes, at) != number) {
        return Debug::LogErrorFormat("文件：{0}被篡改，msgID不一致！", path);
    }
    // If the server has counted up to 10, files 8 and 10 are deleted and 12 is queued.
    if (number <= index) {
        Debug::LogFormat("文件：{0}中的msgID：{1}已经落后于服务器，清除该缓存！", path, number);
        std::filesystem::remove(path);
        return;
    }
    Debug::LogFormat("文件：{0}中的msgID：{1}已经超过服务器，显然服务器没有收到该请求，需要重新发送！", path, number);
    MsgData report = ReadRecord(bytes);
    // Paths are built from `flow`, so it must match the name of this file for a later removal to
    // find it.
    report.flow = number;
    cachedUnSendMessages.push_back(std::move(report));
}
