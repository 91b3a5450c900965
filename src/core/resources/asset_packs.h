#pragma once

#include <memory>
#include <string>
#include <string_view>

class PackFile;

/// The open asset packs. Objects can go on showing the assets of a pack after it has been closed.
class AssetPacks {
public:
    /// Returns null if the pack is not open.
    static std::shared_ptr<PackFile> GetCachedAssetPack(std::string_view assetPackName);

    /// Closes a pack together with its assets, so that the next load reads them again.
    static void UnloadAssetPack(std::string_view assetPackName);
    static void UnloadAssetPack(const std::shared_ptr<PackFile>& pack);
    /// Closes the pack's file, but keeps those of its assets that are in use.
    static void UnloadAssetPackMemoryImage(std::string_view assetPackName);
    static void UnloadAssetPackMemoryImage(const std::shared_ptr<PackFile>& pack);

    /// Assigns all packs that are opened from now on to this window, so that `UnloadUIAsset` can close them.
    static void StartRecordUIAsset(std::string_view uiName);
    static void StopRecordUIAsset();
    /// Closes the packs of a window.
    static void UnloadUIAsset(std::string_view uiName);

protected:
    static void CloseAll();
    /// Opens the packs that this one needs, then the pack itself. Returns null if the pack cannot be read.
    static std::shared_ptr<PackFile> LoadAssetPack(const std::string& assetPackName);
    /// Adds a pack to the open ones and returns it. If a pack of the same name is already open, returns that one
    /// instead.
    static std::shared_ptr<PackFile> AddAssetPack(const std::shared_ptr<PackFile>& pack);

private:
    static std::shared_ptr<PackFile> OpenAssetPack(const std::string& assetPackName);
};
