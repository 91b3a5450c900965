#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/resources/pack_store.h"
#include "engine/base/event.h"

/// Where a packed asset lies.
struct AssetPackInfo {
    std::string assetNameWithExtension;  ///< its file in the pack
    std::string assetPackName;
};

/// Says in which pack or folder an asset lies. The packs' own index and the list of what each pack needs lie in the
/// pack folder of the player's device; what it does not know is looked for among the built-in resources.
class AssetIndexes {
public:
    /// Reads the indexes, if need be. Each call tells those who wait for the first assets.
    static void Init();
    /// Reads the packs' indexes again after an update has replaced them.
    static void ReInit();

    static constinit Event<void()> Event_LocalResInitFinish;
    static constinit Event<void(const std::string& message)> Event_LocalResInitFailed;

    static constinit bool IS_LOCAL_RES_INITIALIZED;
    static constinit bool noLocalHotAssets;  ///< nobody reads packs: there are none, or none that can be trusted

    static constexpr std::string_view ASSET_PACK_FOLDER = "AssetPack",  ///< also the name of the manifest pack in it
        ASSET_PACK_INI = "assetPackIni",                                ///< index of the packs that were shipped
        RESOURCES_INI = "resIni";                                       ///< folders of built-in resources
    /// Without these files, whole and unaltered, the game cannot start from its packs.
    static constexpr std::array<std::string_view, 8> LOCAL_ASSET_PACK_NAMES{"AssetPack",
                                                                            "login",
                                                                            "textdataset",
                                                                            "tutorialtabledatatable",
                                                                            PackStore::PACK_INDEX,
                                                                            "spriteatlasini",
                                                                            "privacyprotectionagreementuiatlas",
                                                                            PackStore::VERSION_FILE};

    static std::string GetAssetPackFullName(std::string_view assetPackName);

    /// The entries of a pack index by their keys, up to its first empty line.
    using PackIndex = std::vector<std::pair<std::string, AssetPackInfo>>;
    static PackIndex ReadPackIndex(std::string_view text);
    /// Text of the shipped index; empty when no packs were shipped.
    static std::string ShippedPackIndex();

protected:
    /// Saves whoever loads something before the start-up has come to `Init`.
    static void InitIfForgotten();
    /// The part before the slash of a name like "Shop/coin", which says where the asset lies.
    static std::string_view KeyOf(std::string_view assetName);
    /// Null when no pack holds it.
    static const AssetPackInfo* FindPacked(std::string_view key);
    /// The built-in resource by folder and name; empty when there is none.
    static std::string FindBuiltIn(std::string_view assetName, const std::type_info& kind);
    /// What must be open before this pack, in the right order.
    static std::vector<std::string> PacksNeededBy(const std::string& assetPackName);

private:
    static void LoadResourcesIni();
    static void InitDependencySummary();
    static void LoadAssetPackIni();
};
