/*
 * Turns the text of a version file into a VersionInfo, and raises Event_DownloadFinish from Init.
 * ParseVersionInfoByContent takes the text line by line and passes those after the version to
 * ReadLine.
 */
#include "assets/res_update_mgr.h"

#include "core/debug.h"
#include "engine/base/files.h"
#include "engine/base/parts.h"
#include "engine/scene/register.h"

static const RegisterClass<ResUpdateMgr> registration;

constinit Event<void(int, int)> ResUpdateMgr::Event_Verifying;
constinit Event<void(int, int, const std::string&, int)> ResUpdateMgr::Event_Downloading;
constinit Event<void()> ResUpdateMgr::Event_DownloadFinish;

void ResUpdateMgr::Init(std::string_view) {
    Event_DownloadFinish();
}

namespace {

// Expects path|hash|size: "a/b.pack|0f3c|2048" gives a size of 2048. Without a readable number the
// result is none.
std::optional<UpdateFileInfo> ReadLine(std::string_view line) {
    const std::string_view path = TakePart(line, "|"), hash = TakePart(line, "|");
    const auto size = ReadNumber<std::int64_t>(TakePart(line, "|"));
    if (!size) return {};
    return UpdateFileInfo{std::string(path), std::string(hash), *size};
}

}  // namespace

std::optional<VersionInfo> ResUpdateMgr::ParseVersionInfoByContent(std::string_view versionFileContent) {
    VersionInfo info;
    while (!versionFileContent.empty()) {
        const std::string_view line = TakePart(versionFileContent, "\r\n");
        if (line.empty()) continue;
        // The first line that isn't empty is the version, whatever it contains.
        if (info.version.empty()) {
            info.version = line;
            continue;
        }
        const auto file = ReadLine(line);
        if (!file) return {};
        // A bad path costs only its own line, while a malformed line or a repeated path voids the
        // whole list.
        if (!StaysInside(file->filePath)) {  // the list may come from anywhere
            Debug::LogErrorFormat("版本信息中的路径无效：{0}", file->filePath);
            continue;
        }
        if (!info.files.emplace(file->filePath, *file).second) return {};
    }
    return info;
}
