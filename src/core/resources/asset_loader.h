#pragma once

#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/delegate.h"
#include "engine/base/worker.h"

class PackFile;

/// Receives the asset, or null if it cannot be loaded.
using AssetCallback = Delegate<void(const AssetPtr&)>;

/// One asset or pack that `ResMgr` loads over several frames, and the callbacks that wait for it.
class BaseLoader {
public:
    virtual ~BaseLoader() = default;
    virtual bool IsDone() const = 0;
    virtual void DoLoad() = 0;
    void AddCallback(AssetCallback callback) { callbackList.push_back(std::move(callback)); }

    std::vector<AssetCallback> callbackList;
    std::string mAssetName;  ///< empty if the loader only opens a pack that other packs need
    std::string mFullPath;
    const std::type_info* mType = nullptr;
    std::vector<std::shared_ptr<BaseLoader>> dependList;  ///< loaders of the packs that this pack needs
};

/// Loads a built-in resource.
class ResourcesLoader : public BaseLoader {
public:
    ResourcesLoader(std::string assetName, std::string path, const std::type_info& type);
    bool IsDone() const override { return request.IsDone(); }
    void DoLoad() override { request = LoadResourceLater(mFullPath, *mType); }
    AssetPtr Asset() const { return request.Result(); }

private:
    Pending<AssetPtr> request;
};

class AssetPackLoader : public BaseLoader {
public:
    AssetPackLoader(std::string assetPackName, std::string assetPackPath);
    bool IsDone() const override { return request.IsDone(); }
    void DoLoad() override;
    std::shared_ptr<PackFile> AssetPack() const { return request.Result(); }

    const std::string AssetPackName;

private:
    Pending<std::shared_ptr<PackFile>> request;
};
