#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"

class Picture;

/// Pictures that belong together, known by name. Its file lists the folders that they lie in: ["objects/plants"].
class Atlas : public Asset {
public:
    explicit Atlas(std::vector<std::string> folders) : folders(std::move(folders)) {}

    /// None, without a log line, when there is no such picture.
    std::shared_ptr<Picture> Find(std::string_view picture);

private:
    std::vector<std::string> folders;
    std::map<std::string, std::shared_ptr<Picture>, std::less<>> found;
};
