/*
 * Keeps a map's reports in one file each until they are acknowledged, so that they survive a crash
 * or a lost connection. `Keep` numbers and saves a new report, and `Acknowledge` deletes its file.
 * `InitCache` compares the files with the last number the server has, queues the later ones for
 * `TakeWaiting` and deletes the older ones. `msgIDCache` is the next number to give out, and the
 * queue has to run up to it without gaps, so the first bad or missing file ends the queue.
 * `lostSince` then holds the time of that loss.
 */
#include "net/reports/cache_send_data.h"

#include <algorithm>
#include <boost/crc.hpp>
#include <charconv>
#include <chrono>
#include <filesystem>
#include <stdexcept>

#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "protocol/bytes_tool.h"

namespace fs = std::filesystem;

namespace {

using Moment = CacheSendData::Moment;

constexpr int kStep = 2;  // reports have even numbers, other requests odd ones
// Four numbers of 4 bytes: report number, command, report number again, and length of the data.
constexpr std::size_t kRecordHead = 16;

constinit Moment latest = 0;  ///< when the latest report of any map was made

Moment NewMoment() {
    // Times rise strictly, even if the clock stands still or is set back: after 5000, a clock at
    // 4990 gives 5001.
    return latest = std::max(latest + 1, WallClock::Utc());
}

/// Returns the number in a file's name: "…/Sended_00000042.dat" holds report 42.
int NumberInName(std::string_view path) {
    const std::size_t begin = path.rfind('_') + 1, end = path.rfind('.');
    int number = 0;
    const auto [read, error] = std::from_chars(path.data() + begin, path.data() + end, number);
    if (error != std::errc() || read != path.data() + end) throw std::runtime_error("no number in its name");
    return number;
}

// --- the tail of a record: a mark, the time when the report was made, and a checksum

constexpr int kMark = 0x1D0FA7E5;
constexpr std::size_t kTail = 16;

int SumOf(std::string_view bytes) {
    boost::crc_32_type sum;
    sum.process_bytes(bytes.data(), bytes.size());
    return static_cast<int>(sum.checksum());
}

std::string WithTail(std::string record, Moment made) {
    std::size_t at = record.size();
    record.resize(at + kTail);
    BytesTool::Write(record, at, kMark);
    BytesTool::Write(record, at, static_cast<int>(made));
    BytesTool::Write(record, at, static_cast<int>(made >> 32));
    // Comes last because it covers all bytes before it, including the mark and the time.
    BytesTool::Write(record, at, SumOf(std::string_view(record).substr(0, at)));
    return record;
}

bool HasTail(std::string_view bytes) {
    // Wraps around for fewer than 16 bytes; the size test below has to stay first, so that `at`
    // isn't used then.
    std::size_t at = bytes.size() - kTail;
    return bytes.size() >= kTail && BytesTool::ReadInt32(bytes, at) == kMark;
}

bool IsWhole(std::string_view bytes) {
    std::size_t at = bytes.size() - sizeof(int);
    return !HasTail(bytes) || BytesTool::ReadInt32(bytes, at) == SumOf(bytes.substr(0, bytes.size() - sizeof(int)));
}

/// Returns when the report was made. Earlier versions of the game saved no tail; for their records, returns the time of
/// the file.
Moment MomentOf(const std::string& path, std::string_view bytes) {
    if (HasTail(bytes)) {
        std::size_t at = bytes.size() - kTail + sizeof(int);
        // Unsigned, because a negative lower half would otherwise fill the upper 32 bits with ones
        // in the `|` below.
        const auto low = static_cast<std::uint32_t>(BytesTool::ReadInt32(bytes, at));
        return (Moment{BytesTool::ReadInt32(bytes, at)} << 32) | low;
    }
    std::error_code error;
    const auto written = std::chrono::file_clock::to_sys(fs::last_write_time(path, error));
    return error ? 0 : std::chrono::floor<std::chrono::milliseconds>(written).time_since_epoch().count();
}

}  // namespace

CacheSendData::CacheSendData(std::string_view sendCacheFile, std::string_view datName, std::string_view mapName)
    : SEND_CACHE_FILE(sendCacheFile), DAT_NAME(datName), mapName(mapName) {}

// --- current reports

void CacheSendData::Close() {
    isCachedInit = false;
    lostSince = kNever;
    cachedUnSendMessages.clear();
}

// Returns true if the report is now marked as sent, and false if it stays in its file for
// `InitCache` to load. One that can't be saved, or has no user id yet, is not held back, since
// `InitCache` would not find it under the real id.
bool CacheSendData::Keep(MsgData& report, ReportOrder::Place place) {
    report.flow = msgIDCache;
    msgIDCache += kStep;
    order.Keep(report.flow, std::move(place));
    const bool canWait = SaveSendedMessage(report) && uid != 0;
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
    // Newer reports lower the count as well, so it may fall below 0; `HasJustSentAll` therefore
    // tests for `> 0`.
    --initCachedDataCount;
}

MsgData CacheSendData::TakeWaiting() {
    // The queue must not be empty. The file stays until `Acknowledge`, so a report that gets lost
    // on the way can be loaded again.
    MsgData oldest = std::move(cachedUnSendMessages.front().report);
    cachedUnSendMessages.pop_front();
    order.Sent(oldest.flow);
    return oldest;
}

bool CacheSendData::HasJustSentAll() {
    // True only for the first call after the waiting reports are acknowledged: with three of them,
    // after the third `Acknowledge`. If none waited, the flag is already set and the result is
    // false.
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
    std::size_t at = sizeof(int);
    MsgData report;
    report.cmd = BytesTool::ReadInt32(bytes, at);
    report.flow = BytesTool::ReadInt32(bytes, at);
    const int length = BytesTool::ReadInt32(bytes, at);
    if (length > 0) report.data = BytesTool::Take(bytes, at, static_cast<std::size_t>(length));
    return report;
}

/// Saves the report in a file. Returns false if that fails, for example because the disk is full.
bool CacheSendData::SaveSendedMessage(const MsgData& report) const {
    if (Folders::persistent.empty()) return false;
    try {
        WriteFile(PathOf(report.flow), WithTail(WriteRecord(report), NewMoment()));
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
    if (!fs::remove(path, error)) Debug::LogErrorFormat("要删除的文件不存在：{0}", path);
}

// --- reports of earlier runs and connections

void CacheSendData::InitCache(int user, int msgIDFromServer) {
    uid = user;
    Close();
    // Set before loading, because `LoadFile` accepts only this number and moves it on: if the
    // server has 40 and files 42 and 44 are good, it ends at 46.
    msgIDCache = msgIDFromServer + kStep;
    order.Counted(msgIDFromServer);
    if (!Folders::persistent.empty()) LoadSendedMessage(msgIDFromServer);
    // The numbers from here on will be given out again, so their old places have to go first.
    order.DropFrom(msgIDCache);
    isCachedInit = true;
    CountWaiting();
}

void CacheSendData::CountWaiting() {
    initCachedDataCount = static_cast<int>(cachedUnSendMessages.size());
    isAllCachedDataSended = cachedUnSendMessages.empty();
}

void CacheSendData::DropWaitingSince(Moment moment) {
    if (!HasWaiting() || cachedUnSendMessages.back().made < moment) return;
    // Times never fall along the queue, so removing from the back is enough. With reports 42, 44
    // and 46 made at 100, 200 and 300, moment 200 removes 46 and 44, and the next new report gets
    // 44.
    for (; HasWaiting() && cachedUnSendMessages.back().made >= moment; cachedUnSendMessages.pop_back()) {
        msgIDCache = cachedUnSendMessages.back().report.flow;
        RemoveSendedMessage(msgIDCache);
    }
    order.DropFrom(msgIDCache);
    CountWaiting();
}

/// Returns the files with the player's reports of this map, by report number.
std::map<int, std::string> CacheSendData::FilesOf(int user) const {
    std::map<int, std::string> files;
    for (const std::string& path : ListFiles(FolderOf(user), DAT_NAME)) {
        try {
            // The map sorts by number, which gives `LoadSendedMessage` the order it needs. A file
            // with a bad name is logged and left out.
            files[NumberInName(path)] = path;
        } catch (const std::exception& error) {
            Debug::LogErrorFormat("LoadSendedMessage: {0} Error: {1}", path, error.what());
        }
    }
    return files;
}

int CacheSendData::FirstNumberOf(int user) const {
    const auto files = Folders::persistent.empty() ? std::map<int, std::string>() : FilesOf(user);
    return files.empty() ? 0 : files.begin()->first;
}

int CacheSendData::LastNumberOf(int user) const {
    const auto files = Folders::persistent.empty() ? std::map<int, std::string>() : FilesOf(user);
    return files.empty() ? 0 : files.rbegin()->first;
}

void CacheSendData::LoadSendedMessage(int index) {
    const auto files = FilesOf(uid);
    Debug::LogFormat("NetMgr+Cache {0}缓存中有{1}条已发送信息", mapName, files.size());
    for (const auto& [number, path] : files) {
        if (number > index && lostSince == kNever) {
            Debug::LogFormat("文件：{0}中的msgID：{1}已经超过服务器，显然服务器没有收到该请求，需要重新发送！", path,
                             number);
            LoadFile(path, number);
        } else if (number <= index) {
            Debug::LogFormat("文件：{0}中的msgID：{1}已经落后于服务器，清除该缓存！", path, number);
        }
        std::error_code error;
        // Runs after `LoadFile`, so it also deletes the file that has just failed. With the server
        // at 40 and files 38, 42 and 46, 38 is deleted, 42 is queued, and 46 is deleted because 44
        // is missing.
        if (number <= index || lostSince != kNever) fs::remove(path, error);
    }
    if (cachedUnSendMessages.empty()) return;
    Debug::LogFormat("NetMgr+Cache {0}缓存中有{1}条已发送信息未成功送达，重新发送", mapName,
                     cachedUnSendMessages.size());
}

void CacheSendData::LoadFile(const std::string& path, int number) {
    std::string bytes;
    const Moment before = cachedUnSendMessages.empty() ? 0 : cachedUnSendMessages.back().made;
    try {
        bytes = ReadFile(path);
        std::size_t at = 0;
        if (BytesTool::ReadInt32(bytes, at) != number) throw std::runtime_error("被篡改，msgID不一致！");
        if (!IsWhole(bytes)) throw std::runtime_error("damaged");
        if (number != msgIDCache) throw std::runtime_error(Format("report {0} is missing", msgIDCache));
        MsgData report = ReadRecord(bytes);
        report.flow = number;
        // The `max` keeps times from falling along the queue, which `DropWaitingSince` relies on.
        cachedUnSendMessages.push_back({std::move(report), std::max(before, MomentOf(path, bytes))});
        msgIDCache += kStep;
    } catch (const std::exception& error) {
        Debug::LogErrorFormat("LoadSendedMessage: {0} Error: {1}", path, error.what());
        // The time of a file may be too early by this many milliseconds. Without the correction, reports of other maps
        // that were made before the lost one would be dropped, too.
        constexpr Moment kCoarseness = 2000;
        // At least one later than the last good report, so that `DropWaitingSince` with this time
        // keeps that report.
        lostSince = std::max(before + 1, MomentOf(path, bytes) + (HasTail(bytes) ? 0 : kCoarseness));
    }
    // Makes new reports later than all loaded ones, even if the clock was set back since.
    latest = std::max(latest, cachedUnSendMessages.empty() ? 0 : cachedUnSendMessages.back().made);
}
