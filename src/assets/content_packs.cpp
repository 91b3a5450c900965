/*
 * Turns a folder of content into zipped packs, with indexes that tell where each asset lies and
 * which packs a pack needs. `Write` feeds the files to a `Packer`, which sorts them into packs in
 * memory, derives the atlases from the pictures and only then writes to disk. The finished packs
 * are archived once more, and the version file is computed at the end.
 */
#include "assets/content_packs.h"

#include <algorithm>
#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <set>
#include <string_view>
#include <vector>

#include "core/asset_indexes.h"
#include "core/hash_util.h"
#include "engine/base/files.h"
#include "engine/base/zip.h"

namespace fs = std::filesystem;

namespace {

/// What the game must find before anything else, in packs of its own.
constexpr std::pair<std::string_view, std::string_view> kOwnPacks[] = {
    {"LoginUI", "login"},
    {"PrivacyProtectionAgreementUI", "privacyprotectionagreementuiatlas"},
    {"spriteAtlasIni", "spriteatlasini"},
};

std::string Lower(std::string text) {
    // `std::tolower` is undefined for negative values, hence the unsigned parameter.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

/// A file's name without its endings, which is the key of the asset.
std::string KeyOf(const fs::path& file) {
    // Cuts at the first dot, so "coin.atlas.json" gives "coin". Without a dot, the whole name is
    // the key.
    const std::string name = file.filename().string();
    return name.substr(0, name.find('.'));
}

// `packs` holds the contents and `packOfKey` remembers where each key went. Add all files before
// calling `AddAtlases`, and write last, because both steps work on what has been collected so far.
class Packer {
public:
    void Add(const std::string& file, std::string bytes) {
        // The first file with a key decides for later ones. If "tables/hero.json" comes first,
        // "pictures/ui/hero.png" also lands in pack "hero" instead of "ui".
        const std::string key = KeyOf(file);
        // The index knows one pack for each name, whatever kinds of assets bear it.
        const std::string& pack = packOfKey.try_emplace(key, PackFor(file, key)).first->second;
        packs[pack][file] = std::move(bytes);
    }

    /// An atlas for each folder of pictures, and the index that says where each picture stands.
    void AddAtlases() {
        std::map<std::string, boost::json::array> atlases;
        boost::json::object index;
        for (const auto& [pack, files] : packs) {
            for (const auto& [file, bytes] : files) {
                if (!file.starts_with("pictures/")) continue;
                // The innermost folder names the atlas: "pictures/shop/coin.png" puts "coin" into
                // "shop". Folders of the same name in different places share one atlas.
                const std::string atlas = fs::path(file).parent_path().filename().string();
                atlases[atlas].emplace_back(KeyOf(file));
                index[KeyOf(file)] = {atlas};
            }
        }
        // A second loop, because `Add` puts the layouts under "pictures/" too. Added during the
        // first loop, a layout could be visited there and listed as a sprite of its own atlas.
        for (const auto& [atlas, sprites] : atlases) {
            const boost::json::value layout = {{"UISpriteAtlas", {{"spriteList", sprites}}}};
            Add("pictures/" + atlas + "/" + atlas + ".json", boost::json::serialize(layout));
        }
        // Replaces the whole pack and bypasses `Add`, so it makes no entry in `packOfKey`.
        packs["spriteatlasini"] = {{"spriteAtlasIni.json", boost::json::serialize(index)}};
    }

    void Write(const std::string& folder) const {
        std::string index;
        for (const auto& [name, files] : packs) {
            WritePack(folder + "/" + name, files);
            for (const auto& [file, bytes] : files) {
                if (!index.empty()) index += "\r\n";
                // One line for each file, such as "coin|pictures/shop/coin.png|shop". The manifest
                // pack is written separately and gets no line.
                index += KeyOf(file) + "|" + file + "|" + name;
            }
        }
        WritePack(folder + "/AssetPack", {{"AssetPackManifest.json", boost::json::serialize(Needs())}});
        WriteFile(folder + "/assetPackIni.txt", index);
    }

private:
    using Files = std::map<std::string, std::string>;  ///< bytes by path

    /// Tables each stand alone, so that a changed number costs players a small download.
    static std::string PackFor(const fs::path& file, const std::string& key) {
        for (const auto& [name, pack] : kOwnPacks) {
            if (key == name) return std::string(pack);
        }
        // "tables/Hero.json" gets its own pack "hero", while "layouts/shop/Panel.json" goes to
        // "shop". A file directly in the content folder has no folder name and falls back to its
        // key.
        const std::string folder = file.parent_path().filename().string();
        return Lower(folder == "tables" || folder.empty() || key == "TextDataSet" ? key : folder);
    }

    static void WritePack(const std::string& path, const Files& files) {
        ZipWriter pack(path);
        for (const auto& [file, bytes] : files) pack.Add(file, bytes);
        pack.Finish();
    }

    /// A pack needs those that hold what its layouts name.
    boost::json::object Needs() const {
        boost::json::object needs;
        for (const auto& [name, files] : packs) {
            std::set<std::string> needed;
            for (const auto& [file, bytes] : files) {
                if (file.ends_with(".json") && !file.starts_with("tables/")) CollectNeeds(bytes, needed);
            }
            // Its own assets don't make a pack depend on itself. A pack that needs no other gets
            // no entry at all.
            needed.erase(name);
            if (!needed.empty()) needs[name] = boost::json::array(needed.begin(), needed.end());
        }
        return needs;
    }

    void CollectNeeds(std::string_view layout, std::set<std::string>& needed) const {
        while (true) {  // every text in quotation marks may be a name
            const std::size_t start = layout.find('"');
            if (start == layout.npos) return;
            layout.remove_prefix(start + 1);
            // If the closing quotation mark is missing, the rest counts as the text, and the next
            // cut empties `layout`, which ends the loop.
            const std::size_t end = std::min(layout.find('"'), layout.size());
            std::string_view text = layout.substr(0, end);
            layout.remove_prefix(std::min(end + 1, layout.size()));
            // Leaves the part after the last slash: "ui/coin" becomes "coin". Without a slash,
            // `rfind` gives `npos`, and adding 1 wraps to 0, so nothing is cut.
            text.remove_prefix(text.rfind('/') + 1);
            if (const auto found = packOfKey.find(text); found != packOfKey.end()) needed.insert(found->second);
        }
    }

    std::map<std::string, Files> packs;
    // `std::less<>` lets `CollectNeeds` search with a `string_view` without building a string.
    std::map<std::string, std::string, std::less<>> packOfKey;
};

}  // namespace

void ContentPacks::Write(const std::string& contentFolder, const std::string& packFolder) {
    Packer packer;
    for (const std::string& file : ListFiles(contentFolder, "*", true)) {
        // Paths are made relative to the content folder, since the packer recognises pictures and
        // tables by how the path begins.
        if (!file.ends_with(".md")) packer.Add(fs::path(file).lexically_relative(contentFolder), ReadFile(file));
    }
    packer.AddAtlases();
    // Clears the old output, or packs whose content is gone would be archived and hashed again.
    fs::remove_all(packFolder);
    fs::create_directories(packFolder);
    packer.Write(packFolder);

    for (const std::string& file : ListFiles(packFolder)) {
        const std::string name = fs::path(file).filename();
        if (name == AssetIndexes::ASSET_PACK_FOLDER || name == "assetPackIni.txt") continue;
        // Pack "shop" gets a neighbour "shop.zip" with the single entry "shop".
        ZipWriter archive(file + ".zip");
        archive.Add(name, ReadFile(file));
        archive.Finish();
    }
    // Comes last, when the archives exist as well.
    HashUtil::ComputeVersionAndHash(packFolder, "versionInfo.txt", HashUtil::HashType::MD5);
}
