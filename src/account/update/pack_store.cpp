#include "core/resources/pack_store.h"

#include <algorithm>
#include <filesystem>
#include <ranges>
#include <set>
#include <vector>

#include "account/platform/zorv_game_call_native.h"
#include "core/resources/file_util_addon.h"
#include "core/resources/res_mgr.h"
#include "core/resources/version_info.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/hash.h"
#include "engine/base/log.h"
#include "engine/base/zip.h"
#include "engine/device/preferences.h"

namespace fs = std::filesystem;

namespace {

constexpr std::string_view kArchive = ".zip";
/// preference: the program version for which the packs were made
constexpr std::string_view kProgram = "ProvenPackVersion",
                           /// preference: hash of the packs in use, stored from `BeginStart` to `EndStart`. It remains
                           /// if the start fails.
    kOnTrial = "PacksOnTrial";
/// An archive may contain at most this many bytes of files that the version list does not name. Small files count as a
/// whole block.
constexpr std::int64_t kMostUnlistedBytes = 64 << 20, kBlock = 4096;

std::string InUse(std::string_view path) {
    return ResMgr::GetAssetPackFullName(path);
}
std::string Waiting(std::string_view path) {
    return Folders::persistent + "/" + std::string(ResMgr::ASSET_PACK_FOLDER) + ".new/" + std::string(path);
}

/// Returns the paths of all files in a folder, relative to it.
std::vector<std::string> FilesIn(const std::string& folder) {
    std::vector<std::string> files = ListFiles(folder, "*", true);
    for (std::string& file : files) file.erase(0, folder.size());
    return files;
}

bool IsAsListed(const std::string& path, const UpdateFileInfo& file) {
    std::error_code none;
    if (!fs::is_regular_file(path, none)) return false;
    if (fs::file_size(path, none) != static_cast<std::uintmax_t>(file.fileSize)) return false;
    try {
        return Md5OfFile(path) == file.fileHash;
    } catch (const std::exception&) {
        return false;  // unreadable files are downloaded again
    }
}

void Check(const UpdateFileInfo& file, const std::string& bytes) {
    const bool isAsListed = static_cast<std::int64_t>(bytes.size()) == file.fileSize && Md5(bytes) == file.fileHash;
    if (!isAsListed) throw std::runtime_error(file.filePath + " is damaged");
}

/// Creates the parent folders of a new file. First deletes what is in the way: a folder with the file's name, or a file
/// with the name of a parent folder.
void MakeWay(const fs::path& file) {
    std::error_code none;
    fs::path place = Folders::persistent;
    for (const fs::path& part : file.parent_path().lexically_relative(place)) {
        place /= part;
        if (!fs::is_directory(place, none)) fs::remove(place);
    }
    if (fs::is_directory(file, none)) fs::remove_all(file);
    fs::create_directories(place);
}

void PutFile(const std::string& path, std::string_view bytes) {
    MakeWay(Waiting(path));
    WriteFile(Waiting(path), bytes);
}

void PutList(const std::string& text) {
    MakeWay(Waiting(PackStore::VERSION_FILE));
    WriteFileThrough(Waiting(PackStore::VERSION_FILE), text);
}

/// Like `PutList`, but returns false after an error, for example if the disk is full. Use it only if no pack has
/// changed: the old list is then good enough.
bool TryToPutList(const std::string& text) {
    try {
        PutList(text);
        return true;
    } catch (const std::exception& error) {
        Debug::Log(error.what());
        return false;
    }
}

void Unpack(const VersionInfo& list, const ZipReader& archive) {
    std::int64_t left = kMostUnlistedBytes;
    for (const std::string& name : archive.Names()) {
        if (!IsPackFilePath(name)) throw std::runtime_error(name + " is no path of a pack file");
        const UpdateFileInfo* listed = list.Find(name);
        const std::string bytes = archive.Read(name, static_cast<std::size_t>(listed ? listed->fileSize : left));
        if (listed) {
            Check(*listed, bytes);
        } else {
            left -= std::max(static_cast<std::int64_t>(bytes.size()), kBlock);
        }
        if (left < 0) throw std::runtime_error(name + ": the archive holds too much besides the listed files");
        PutFile(name, bytes);
    }
}

/// Reads the list of the packs in use. If it cannot be read, logs the reason and returns nullopt.
std::optional<VersionInfo> ListInUse() {
    std::string fault = "格式错误";
    try {
        if (auto list = ReadVersionInfo(ReadFile(InUse(PackStore::VERSION_FILE)))) return list;
    } catch (const std::exception& error) {
        fault = error.what();
    }
    Debug::LogFormat("解析versionInfo.txt出错：{0}", fault);
    return std::nullopt;
}

bool Reads(const std::string& path, std::string_view text) {
    std::error_code none;
    return fs::is_regular_file(path, none) && ReadFile(path) == text;
}

/// true from a successful `BeginStart` until `EndStart`
constinit bool isTrial = false;

/// Returns a hash that identifies the packs in use; empty if there are none.
std::string MarkOfPacks() {
    std::error_code none;
    const std::string list = InUse(PackStore::VERSION_FILE);
    return fs::is_regular_file(list, none) ? Md5OfFile(list) : "";
}

/// Checks the sizes of the waiting files, because a power cut can empty files that were just written.
bool IsStillWhole(const std::vector<std::string>& waiting) {
    const auto list = ReadVersionInfo(ReadFile(Waiting(PackStore::VERSION_FILE)));
    return list && std::ranges::all_of(waiting, [&](const std::string& path) {
               const UpdateFileInfo* listed = list->Find(path);
               return !listed || fs::file_size(Waiting(path)) == static_cast<std::uintmax_t>(listed->fileSize);
           });
}

/// Returns the files to keep: those that the version list or the pack index names. The list alone may be incomplete.
std::set<std::string> NamedFiles(const VersionInfo& list) {
    std::set<std::string> named{std::string(ResMgr::ASSET_PACK_FOLDER), std::string(PackStore::PACK_INDEX),
                                std::string(PackStore::VERSION_FILE)};
    for (const auto& [path, file] : list.files) named.insert(path);
    if (!fs::exists(InUse(PackStore::PACK_INDEX))) return named;
    for (const auto& [key, info] : ResMgr::ReadPackIndex(ReadFile(InUse(PackStore::PACK_INDEX)))) {
        named.insert(info.assetPackName);
        named.insert(info.assetPackName + std::string(kArchive));
    }
    return named;
}

void DeleteWhatNobodyNames() {
    const auto list = ListInUse();
    if (!list) return;
    const std::set<std::string> named = NamedFiles(*list);
    for (const std::string& file : FilesIn(InUse(""))) {
        if (named.contains(file)) continue;
        fs::remove(InUse(file));
        Debug::Log("删除热更资源成功:" + file);
    }
    std::vector<fs::path> folders;
    for (const auto& entry : fs::recursive_directory_iterator(InUse(""))) {
        if (entry.is_directory()) folders.push_back(entry.path());
    }
    std::error_code notEmpty;
    for (const fs::path& folder : std::views::reverse(folders)) fs::remove(folder, notEmpty);
}

}  // namespace

bool PackStore::TravelsPlain(std::string_view path) {
    return path == ResMgr::ASSET_PACK_FOLDER || path == PACK_INDEX || path == VERSION_FILE || path.ends_with(kArchive);
}

std::string PackStore::TravelName(std::string_view path) {
    std::string name(path);
    if (!TravelsPlain(path)) name += kArchive;
    return name;
}

Pending<PackageFile> PackStore::ReadShipped(std::string_view path) {
    return ReadPackageFile(FileUtilAddon::GetPlatformName() + "/" + std::string(ResMgr::ASSET_PACK_FOLDER) + "/" +
                           TravelName(path));
}

// --- an update

bool PackStore::Has(const UpdateFileInfo& file) {
    return IsAsListed(InUse(file.filePath), file) || IsAsListed(Waiting(file.filePath), file);
}

/// Unpacks an archive before writing it to the disk: a damaged archive must not be saved, or it would not be downloaded
/// again.
void PackStore::Put(const VersionInfo& list, const UpdateFileInfo& file, const std::string& bytes) {
    Check(file, bytes);
    fs::remove(Waiting(VERSION_FILE));  // marks the update as incomplete until `Seal` is called
    if (file.filePath.ends_with(kArchive)) Unpack(list, ZipReader::FromMemory(bytes, file.filePath));
    PutFile(file.filePath, bytes);
}

bool PackStore::Seal(const std::string& text) {
    const VersionInfo list = ReadVersionInfo(text).value();
    const bool isSealed = Reads(Waiting(VERSION_FILE), text);
    if (!isSealed) fs::remove(Waiting(VERSION_FILE));
    const std::vector<std::string> files = FilesIn(Waiting(""));
    std::set<std::string> belonging;
    for (const std::string& path : files) {
        const UpdateFileInfo* listed = list.Find(path);
        if (!listed || !IsAsListed(Waiting(path), *listed)) continue;
        belonging.insert(path);
        if (!path.ends_with(kArchive)) continue;
        const ZipReader archive(Waiting(path));
        for (const std::string& held : archive.Names()) {
            if (!list.Find(held)) belonging.insert(held);
        }
    }
    for (const std::string& path : files) {  // delete the files that are left over from an older update
        if (!belonging.contains(path) && path != VERSION_FILE) fs::remove(Waiting(path));
    }
    if (!belonging.empty()) {
        if (!isSealed) PutList(text);
        return true;
    }
    if (IsInUse(text) || !(isSealed || TryToPutList(text))) fs::remove_all(Waiting(""));
    return false;
}

void PackStore::TakeOver() {
    std::error_code none;
    if (!fs::is_directory(Waiting(""), none)) return;
    std::vector<std::string> files = FilesIn(Waiting(""));
    // If no files are left, an interrupted call has already moved them all. Then only the cleanup below remains.
    if (!files.empty()) {
        const auto list = std::ranges::find(files, VERSION_FILE);
        if (list == files.end()) return;
        if (!IsStillWhole(files)) {
            fs::remove(Waiting(VERSION_FILE));
            return;
        }
        // Move the version file last: if this call is interrupted, the next one needs it to continue.
        std::rotate(list, list + 1, files.end());
    }
    for (const std::string& file : files) {
        MakeWay(InUse(file));
        fs::rename(Waiting(file), InUse(file));
    }
    Guarded(&DeleteWhatNobodyNames);
    fs::remove_all(Waiting(""));
}

bool PackStore::IsInUse(std::string_view list) {
    return Reads(InUse(VERSION_FILE), list);
}

/// Deletes the version file first: without it, packs that remain after a crash are not used.
void PackStore::DeleteAll() {
    for (const std::string& place : {InUse(VERSION_FILE), InUse(""), Waiting("")}) fs::remove_all(place);
}

// --- a start

bool PackStore::BeginStart() {
    std::error_code none;
    const std::string packs = MarkOfPacks();
    // true if `TakeOver` has failed: the packs may then be from two different updates
    const bool isHalfTaken = fs::exists(Waiting(VERSION_FILE), none);
    isTrial = false;
    if (!AreOfThisProgram() || isHalfTaken || packs.empty() || packs == Preferences::GetText(kOnTrial)) return false;
    Preferences::SetText(kOnTrial, packs);
    isTrial = Preferences::Save();
    if (!isTrial) Preferences::Delete(kOnTrial);
    return isTrial;
}

void PackStore::EndStart() {
    if (ResMgr::noLocalHotAssets) return;  // the packs were not read, so this start does not prove that they work
    if (std::exchange(isTrial, false)) Preferences::Delete(kOnTrial);
    Claim();
}

void PackStore::Claim() {
    Preferences::SetText(kProgram, ZorvGameCallNative::GetAppVersionNumber());
    Preferences::Save();
}

bool PackStore::AreOfThisProgram() {
    return Preferences::GetText(kProgram) == ZorvGameCallNative::GetAppVersionNumber();
}

bool PackStore::AreRequiredFilesWhole() {
    Debug::Log("校验本地初始化的必需资源");
    std::error_code none;
    if (!fs::exists(InUse(VERSION_FILE), none)) return false;
    const auto list = ListInUse();
    if (!list) return false;
    const auto& required = ResMgr::LOCAL_ASSET_PACK_NAMES;
    for (const auto& [path, file] : list->files) {
        const std::string name = fs::path(path).filename();
        if (std::ranges::find(required, name) == required.end() || IsAsListed(InUse(path), file)) continue;
        Debug::LogFormat("必需资源：{0}损坏，将自动修复", name);
        return false;
    }
    return true;
}
