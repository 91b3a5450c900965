#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/resources/pack_store.h"
#include "engine/base/event.h"

/// Tells which pack contains an asset, and under which name.
struct AssetPackInfo {
    std::string assetNameWithExtension;  ///< the asset's file name in the pack
    std::string assetPackName;
};

/// Finds the pack that contains an asset, or the folder if the asset is built in.
class AssetIndexes {
public:
    /// Reads the indexes unless they have been read. Raises `Event_LocalResInitFinish` at each call.
    static void Init();
    /// Reads the packs' indexes again after an update has replaced them.
    static void ReInit();

    static constinit Event<void()> Event_LocalResInitFinish;
    static constinit Event<void(const std::string& message)> Event_LocalResInitFailed;

    static constinit bool IS_LOCAL_RES_INITIALIZED;
    static constinit bool noLocalHotAssets;  ///< if true, no packs are read: there are none, or they cannot be trusted

    static constexpr std::string_view ASSET_PACK_FOLDER = "AssetPack",  ///< also the file name of the pack manifest
        ASSET_PACK_INI = "assetPackIni",                                ///< index of the packs that were shipped
        RESOURCES_INI = "resIni";                                       ///< tells the folder of each built-in resource
    /// The packs are used only if all of these files are undamaged.
    static constexpr std::array<std::string_view, 8> LOCAL_ASSET_PACK_NAMES{"AssetPack",
                                                                            "login",
                                                                            "textdataset",
                                                                            "tutorialtabledatatable",
                                                                            PackStore::PACK_INDEX,
                                                                            "spriteatlasini",
                                                                            "privacyprotectionagreementuiatlas",
                                                                            PackStore::VERSION_FILE};

    static std::string GetAssetPackFullName(std::string_view assetPackName);

    /// The lines of a pack index: the name of each asset, and the pack that contains it.
    using PackIndex = std::vector<std::pair<std::string, AssetPackInfo>>;
    static PackIndex ReadPackIndex(std::string_view text);
    /// Returns the index of the packs that were shipped with the game, as text; empty if there were none.
    static std::string ShippedPackIndex();

protected:
    /// Calls `Init` unless it has already been called.
    static void InitIfForgotten();
    /// Returns the part of a name before the slash, such as "Shop" for "Shop/coin". The index contains only this part.
    static std::string_view KeyOf(std::string_view assetName);
    /// Returns null if no pack contains the asset.
    static const AssetPackInfo* FindPacked(std::string_view key);
    /// Returns the path of a built-in resource; empty if there is none.
    static std::string FindBuiltIn(std::string_view assetName, const std::type_info& kind);
    /// Returns the packs that must be opened before this one, in the right order.
    static std::vector<std::string> PacksNeededBy(const std::string& assetPackName);

private:
    static void LoadResourcesIni();
    static void InitDependencySummary();
    static void LoadAssetPackIni();
};
