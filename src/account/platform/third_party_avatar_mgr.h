#pragma once

#include <functional>
#include <memory>
#include <string>

class Picture;
struct Pixels;

/// Provides the profile pictures of platform accounts. Each is downloaded once from its web address, then kept on the
/// device.
class ThirdPartyAvatarMgr {
public:
    using AvatarCallback = std::function<void(int avatarID, const std::string& avatarUrl, std::shared_ptr<Picture>)>;

    /// Calls back with the picture, now or after downloading it. If the download fails, there is no call, and no new
    /// attempt for five minutes. If several callers wait for the same picture, only the last one is called.
    static void GetThirdPartyAvatar(int avatarID, const std::string& avatarUrl, AvatarCallback callback);

    static void SaveAvatarToLocal(const std::string& key, const Pixels& picture);  ///< does nothing if the file exists
    /// Reads a saved picture. If the file is not a valid picture, deletes it and returns null.
    static std::shared_ptr<Picture> LoadAvatarFromLocal(const std::string& key, const std::string& filePath);
    static Pixels ScaleTexture(const Pixels& source);  ///< scales a picture to 128 by 128, without smoothing
};
