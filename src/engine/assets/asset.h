#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

/// Something that is loaded once and shared: text, template, picture, clip and so on. Whoever holds it keeps it alive.
class Asset {
public:
    virtual ~Asset() = default;
    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }

private:
    std::string name;
};

/// Built-in resources, found by folder and name below the content folder. A name is a key, never a path with dots.
/// Missing means null and one log line.
std::shared_ptr<Asset> LoadResource(std::string_view name, const std::type_info& kind);
template <class T>
std::shared_ptr<T> LoadResource(std::string_view name) {
    return std::dynamic_pointer_cast<T>(LoadResource(name, typeid(T)));
}

/// Makes a kind of asset loadable, from the source file of its class. The reader gets the file's bytes and its ending
/// (".png"), may run on a worker thread, and returns null or throws for bad content.
struct AssetReader {
    using Read = std::shared_ptr<Asset> (*)(std::string_view name, std::string_view ending, std::string bytes);
    AssetReader(const std::type_info& kind, std::string_view endings, Read read);
};
