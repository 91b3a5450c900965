#pragma once

#include <functional>
#include <memory>
#include <string>

class Picture;
struct Pixels;

/// The pictures of platform accounts, by their web address: downloaded once, then kept on the device.
class ThirdPartyAvatarMgr {
public:
    using AvatarCallback = std::function<void(int avatarID, const std::string& avatarUrl, std::shared_ptr<Picture>)>;

    /// Answers at once for a picture that is kept, else after the download, and never when there is no picture; then it
    /// asks again after five minutes at the earliest. Of several who wait for the same address only the last one is
    /// answered.
    static void GetThirdPartyAvatar(int avatarID, const std::string& avatarUrl, AvatarCallback callback);

    static void SaveAvatarToLocal(const std::string& key, const Pixels& picture);  ///< replaces no file
    /// Null when the file is no picture; it is deleted then.
    static std::shared_ptr<Picture> LoadAvatarFromLocal(const std::string& key, const std::string& filePath);
    static Pixels ScaleTexture(const Pixels& source);  ///< to 128 by 128, without smoothing
};
