/*
 * Lets tests write asset packs, their manifest and their index to the places where ResMgr looks
 * for them, and deletes everything again at the end.
 */
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/resources/res_mgr.h"
#include "engine/assets/content_folder.h"
#include "engine/base/zip.h"

/// A device with built-in resources and a pack folder, both empty at first.
class PackFolder : public ContentFolder {
public:
    using Files = std::vector<std::pair<std::string, std::string>>;

    PackFolder() {
        // The base class is constructed before this body runs, so both folders are named after the
        // content folder as it is set by then.
        Folders::persistent = Folders::content + "-data";
        Folders::package = Folders::content + "-package";
        // Must follow the assignments above, because the pack path depends on these folders.
        std::filesystem::create_directories(ResMgr::GetAssetPackFullName(""));
    }
    ~PackFolder() {
        std::filesystem::remove_all(Folders::persistent);
        std::filesystem::remove_all(Folders::package);
    }
    static void AddPack(std::string_view name, const Files& files) {
        WriteZip(ResMgr::GetAssetPackFullName(name), files);
    }
    // The manifest is a pack itself. Its JSON maps a pack to the packs it needs, as in {"shop":
    // ["icons"]}, and {} means that no pack needs another.
    static void AddManifest(std::string_view needs) {
        AddPack("AssetPack", {{"AssetPackManifest.json", std::string(needs)}});
    }
    static void AddIndex(std::string_view text) { WriteFile(ResMgr::GetAssetPackFullName("assetPackIni.txt"), text); }

    static void WriteZip(const std::string& path, const Files& files) {
        ZipWriter writer(path);
        for (const auto& [name, text] : files) writer.Add(name, text);
        writer.Finish();
    }
};
