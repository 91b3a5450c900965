#include "account/update/pack_writer.h"

#include <algorithm>
#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <set>
#include <string_view>
#include <vector>

#include "core/basics/hash_util.h"
#include "core/resources/pack_store.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/zip.h"

namespace fs = std::filesystem;

namespace {

constexpr std::string_view kTextTable = "TextDataSet";

/// The assets that the game needs first, each with the name of its own pack.
constexpr std::pair<std::string_view, std::string_view> kOwnPacks[] = {
    {"LoginUI", "login"},
    {"PrivacyProtectionAgreementUI", "privacyprotectionagreementuiatlas"},
    {"spriteAtlasIni", "spriteatlasini"},
};

/// Returns the asset's name: the file name without extensions.
std::string KeyOf(const fs::path& file) {
    const std::string name = file.filename().string();
    return name.substr(0, name.find('.'));
}

/// Returns the name of a folder's atlas. Without the suffix, a layout could have the same name.
std::string AtlasOf(const std::string& folder) {
    return folder + "Atlas";
}

bool HoldsTexts(const std::string& file) {
    return file.starts_with("texts/") && file.ends_with(".json");
}

class Packer {
public:
    void Add(const std::string& file, std::string bytes) {
        const std::string key = KeyOf(file);
        // Assets with the same name must be in the same pack, because the index has only one pack for each name.
        const std::string& pack = packOfKey.try_emplace(key, PackFor(file, key)).first->second;
        packs[pack][file] = std::move(bytes);
    }

    /// Joins all texts into one table. If several texts have the same id, keeps the first.
    void AddTexts(std::vector<std::string> files, const std::string& contentFolder) {
        if (files.empty()) return;
        std::ranges::stable_partition(files, [](const std::string& file) { return KeyOf(file) == kTextTable; });
        boost::json::array rows;
        std::set<std::int64_t> ids;
        for (const std::string& file : files) {
            const boost::json::value table = ParseJson(ReadFile(contentFolder + "/" + file));
            for (const auto& row : table.as_array()) {
                if (ids.insert(row.at("id").as_int64()).second) rows.push_back(row);
            }
        }
        Add("texts/" + std::string(kTextTable) + ".json", boost::json::serialize(rows));
    }

    /// Adds an atlas for each folder with pictures, and an index that names the atlas of each picture.
    void AddAtlases() {
        std::map<std::string, boost::json::array> atlases;
        boost::json::object index;
        for (const auto& [pack, files] : packs) {
            for (const auto& [file, bytes] : files) {
                if (!file.starts_with("pictures/")) continue;
                const std::string folder = fs::path(file).parent_path().filename().string();
                // Include the folder, because two folders may have pictures of the same name.
                atlases[folder].emplace_back(folder + "/" + KeyOf(file));
                index.emplace(KeyOf(file), boost::json::array{boost::json::value(AtlasOf(folder))});
            }
        }
        for (const auto& [folder, sprites] : atlases) {
            const boost::json::value layout = {{"UISpriteAtlas", {{"spriteList", sprites}}}};
            Add("pictures/" + folder + "/" + AtlasOf(folder) + ".json", boost::json::serialize(layout));
        }
        packs["spriteatlasini"] = {{"spriteAtlasIni.json", boost::json::serialize(index)}};
    }

    void Write(const std::string& folder) const {
        std::string index;
        for (const auto& [name, files] : packs) {
            WritePack(folder + "/" + name, files);
            for (const auto& [file, bytes] : files) {
                if (!index.empty()) index += "\r\n";
                index += KeyOf(file) + "|" + file + "|" + name;
            }
        }
        WritePack(folder + "/AssetPack", {{"AssetPackManifest.json", boost::json::serialize(Needs())}});
        WriteFile(folder + "/" + std::string(PackStore::PACK_INDEX), index);
    }

private:
    using Files = std::map<std::string, std::string>;  ///< contents by path

    /// Returns the name of the pack for a file. Each table has its own pack, to keep downloads small when one table
    /// changes.
    static std::string PackFor(const fs::path& file, const std::string& key) {
        for (const auto& [name, pack] : kOwnPacks) {
            if (key == name) return std::string(pack);
        }
        const std::string folder = file.parent_path().filename().string();
        return LowerCase(folder == "tables" || folder.empty() || key == kTextTable ? key : folder);
    }

    static void WritePack(const std::string& path, const Files& files) {
        ZipWriter pack(path);
        for (const auto& [file, bytes] : files) pack.Add(file, bytes);
        pack.Finish();
    }

    /// Lists for each pack the other packs that its layouts use.
    boost::json::object Needs() const {
        boost::json::object needs;
        for (const auto& [name, files] : packs) {
            std::set<std::string> needed;
            for (const auto& [file, bytes] : files) {
                const bool isData = file.starts_with("tables/") || HoldsTexts(file);
                if (file.ends_with(".json") && !isData) CollectNeeds(bytes, needed);
            }
            needed.erase(name);
            if (!needed.empty()) needs[name] = boost::json::array(needed.begin(), needed.end());
        }
        return needs;
    }

    void CollectNeeds(std::string_view layout, std::set<std::string>& needed) const {
        // Treat every text in quotation marks as a possible asset name.
        while (true) {
            const std::size_t start = layout.find('"');
            if (start == layout.npos) return;
            layout.remove_prefix(start + 1);
            const std::size_t end = std::min(layout.find('"'), layout.size());
            std::string_view text = layout.substr(0, end);
            layout.remove_prefix(std::min(end + 1, layout.size()));
            text.remove_prefix(text.rfind('/') + 1);
            if (const auto found = packOfKey.find(text); found != packOfKey.end()) needed.insert(found->second);
        }
    }

    std::map<std::string, Files> packs;
    std::map<std::string, std::string, std::less<>> packOfKey;
};

}  // namespace

void PackWriter::Write(const std::string& contentFolder, const std::string& packFolder) {
    Packer packer;
    std::vector<std::string> texts;
    for (const std::string& path : ListFiles(contentFolder, "*", true)) {
        const std::string file = fs::path(path).lexically_relative(contentFolder);
        if (HoldsTexts(file)) {
            texts.push_back(file);
        } else if (!file.ends_with(".md")) {
            packer.Add(file, ReadFile(path));
        }
    }
    packer.AddTexts(std::move(texts), contentFolder);
    packer.AddAtlases();
    fs::remove_all(packFolder);
    fs::create_directories(packFolder);
    packer.Write(packFolder);

    for (const std::string& file : ListFiles(packFolder)) {
        const std::string name = fs::path(file).filename();
        if (PackStore::TravelsPlain(name)) continue;
        ZipWriter archive(file + ".zip");
        archive.Add(name, ReadFile(file));
        archive.Finish();
    }
    HashUtil::ComputeVersionAndHash(packFolder, std::string(PackStore::VERSION_FILE), HashUtil::HashType::MD5);
}
