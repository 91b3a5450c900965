/*
 * Loads an atlas from a JSON list of folders and finds its pictures on demand, remembering the
 * result for each name it was asked for.
 */
#include "engine/draw/atlas.h"

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/draw/picture.h"

namespace {
const AssetReader reader{typeid(Atlas), ".atlas.json", [](std::string_view, std::string_view, std::string bytes) {
                             return AssetPtr(std::make_shared<Atlas>(FromJson<std::vector<std::string>>(bytes)));
                         }};
}  // namespace

std::shared_ptr<Picture> Atlas::Find(std::string_view name) {
    if (const auto known = found.find(name); known != found.end()) return known->second;
    std::shared_ptr<Picture> picture;
    for (const std::string& folder : folders) {
        const std::string path = folder + "/" + std::string(name);
        // The first folder that has the picture decides: if loading fails there, later folders are
        // not tried.
        if (!HasResource(path, typeid(Picture))) continue;
        picture = LoadResource<Picture>(path);
        if (picture) picture->SetAtlas(Name());
        break;
    }
    // Null is stored too, so a missing picture is not searched for again.
    return found.emplace(name, std::move(picture)).first->second;
}
