#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

/// Saves changed preferences by appending them to a second file, which is much faster than writing the whole
/// preferences file. The changes survive a crash of the game, but perhaps not a power cut.
class PreferenceChanges {
public:
    /// Returns the changes that belong to a preferences file with the content `whole`, oldest first. Stops at an
    /// incomplete line.
    static std::vector<boost::json::object> Read(std::string_view whole);

    /// Call after writing `whole` to the preferences file. Deletes the changes saved before, and lets `Add` save new
    /// ones.
    void Follow(std::string_view whole);
    /// Makes `Add` fail until `Follow` is called.
    void Forget() { followed.clear(); }
    /// Saves the changes. If this returns false, save the whole preferences file instead.
    bool Add(const boost::json::object& changes);
    bool HasAny() const { return size > 0; }

private:
    /// Hash of the preferences file that the changes belong to. If it is empty, `Add` fails.
    std::string followed;
    std::size_t size = 0;
};
