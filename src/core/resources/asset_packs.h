#pragma once

#include <memory>
#include <string>
#include <string_view>

class PackFile;

/// The open asset packs. They stay open until somebody closes them, by hand or together with a window. What is still
/// shown of a closed pack lives on.
class AssetPacks {
public:
    /// Null when it is not open.
    static std::shared_ptr<PackFile> GetCachedAssetPack(std::string_view assetPackName);

    /// Closes a pack together with its assets, so that the next load reads them anew.
    static void UnloadAssetPack(std::string_view assetPackName);
    static void UnloadAssetPack(const std::shared_ptr<PackFile>& pack);
    /// Closes the file only.
    static void UnloadAssetPackMemoryImage(std::string_view assetPackName);
    static void UnloadAssetPackMemoryImage(const std::shared_ptr<PackFile>& pack);

    /// Packs that are opened from now on are counted as the window's.
    static void StartRecordUIAsset(std::string_view uiName);
    static void StopRecordUIAsset();
    /// Closes the packs of a window.
    static void UnloadUIAsset(std::string_view uiName);

protected:
    static void CloseAll();
    /// Opens a pack after those that it needs; null when it cannot be read.
    static std::shared_ptr<PackFile> LoadAssetPack(const std::string& assetPackName);
    /// Counts an opened pack among the open ones. When there is one of its name, that one stays and is returned.
    static std::shared_ptr<PackFile> AddAssetPack(const std::shared_ptr<PackFile>& pack);

private:
    static std::shared_ptr<PackFile> OpenAssetPack(const std::string& assetPackName);
};
