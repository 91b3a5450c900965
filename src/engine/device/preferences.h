#pragma once

#include <string>
#include <string_view>

/// Small values that are kept between runs in the persistent folder: texts, whole numbers and floats. A getter returns
/// `otherwise` if the key has no value of its type. Changes are saved by `Save` and `SaveChanges`, and when the program
/// pauses or quits.
class Preferences {
public:
    static bool Has(std::string_view key);
    static std::string GetText(std::string_view key, std::string_view otherwise = {});
    static int GetInt(std::string_view key, int otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static void SetText(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void Delete(std::string_view key);
    static void DeleteAll();
    /// Saves all values if any has changed. Returns false if that failed; the next call tries again.
    static bool Save();
    /// Like `Save`, but usually writes only the changed values and doesn't wait for the disk. That is much faster, so
    /// use it during play. The changes survive a crash of the game, though perhaps not a power cut.
    static bool SaveChanges();
};
