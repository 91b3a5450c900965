#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

/// One line of a version file.
struct UpdateFileInfo {
    std::string filePath;  ///< below the pack folder
    std::string fileHash;  ///< MD5 in lower case
    std::int64_t fileSize = 0;
};

/// What a version file ("versionInfo.txt") lists.
struct VersionInfo {
    std::string version;
    OrderedMap<std::string, UpdateFileInfo> files;  ///< by path, in the order of the file
};

/// Brings the asset packs on the player's device up to date before the login.
class ResUpdateMgr : public Component {
public:
    /// Without an address the packs of the install package are used.
    static void Init(std::string_view assetServer);

    static constinit Event<void(int index, int total)> Event_Verifying;
    static constinit Event<void(int current, int total, const std::string& file, int percent)> Event_Downloading;
    static constinit Event<void()> Event_DownloadFinish;  ///< the start-up may go on

    /// None when a line is malformed or a path stands there twice.
    static std::optional<VersionInfo> ParseVersionInfoByContent(std::string_view versionFileContent);

private:
    BOOST_DESCRIBE_CLASS(ResUpdateMgr, (Component), (), (), ())
};
