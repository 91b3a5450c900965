#include "assets/res_update_mgr.h"

#include <charconv>

#include "core/debug.h"
#include "engine/base/files.h"
#include "engine/scene/register.h"

static const RegisterClass<ResUpdateMgr> registration;

constinit Event<void(int, int)> ResUpdateMgr::Event_Verifying;
constinit Event<void(int, int, const std::string&, int)> ResUpdateMgr::Event_Downloading;
constinit Event<void()> ResUpdateMgr::Event_DownloadFinish;

void ResUpdateMgr::Init(std::string_view) {
    Event_DownloadFinish();
}

namespace {

std::string_view NextPart(std::string_view& text, std::string_view marks) {
    const std::size_t end = std::min(text.find_first_of(marks), text.size());
    const std::string_view part = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return part;
}

std::optional<UpdateFileInfo> ReadLine(std::string_view line) {
    UpdateFileInfo file;
    file.filePath = NextPart(line, "|");
    file.fileHash = NextPart(line, "|");
    const std::string_view size = NextPart(line, "|");
    const auto [end, error] = std::from_chars(size.begin(), size.end(), file.fileSize);
    if (error != std::errc() || end != size.end()) return {};
    return file;
}

}  // namespace

std::optional<VersionInfo> ResUpdateMgr::ParseVersionInfoByContent(std::string_view versionFileContent) {
    VersionInfo info;
    while (!versionFileContent.empty()) {
        const std::string_view line = NextPart(versionFileContent, "\r\n");
        if (line.empty()) continue;
        if (info.version.empty()) {
            info.version = line;
            continue;
        }
        const auto file = ReadLine(line);
        if (!file) return {};
        if (!StaysInside(file->filePath)) {  // the list may come from anywhere
            Debug::LogErrorFormat("版本信息中的路径无效：{0}", file->filePath);
            continue;
        }
        if (!info.files.emplace(file->filePath, *file).second) return {};
    }
    return info;
}
