#pragma once

#include <string>
#include <string_view>

/// Small values that outlive the run: one map from text to text, whole number or float, stored in the persistent
/// folder. A value of another type reads as the default. Saved on request, at pause and at quit.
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
    /// Does nothing unless something has changed. False when it failed; the next call tries again.
    static bool Save();
    /// Saves only what has changed, without waiting for the disk. That takes a small part of the time, for the middle
    /// of the game. What it writes outlives the game, though perhaps not a power cut.
    static bool SaveChanges();
};
