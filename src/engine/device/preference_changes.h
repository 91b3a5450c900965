#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

/// The changes since the preferences file was last written as a whole. Each save only adds a line to a second file,
/// which takes a hundredth of the time of writing the whole file. The line survives a crash of the game, though perhaps
/// not a power cut.
class PreferenceChanges {
public:
    /// Returns the changes that were made since the preferences file was saved with the text `whole`, oldest first.
    /// Stops at an incomplete line.
    static std::vector<boost::json::object> Read(std::string_view whole);

    /// Call after saving the whole preferences file with the text `whole`. Deletes all older changes, and accepts new
    /// ones.
    void Follow(std::string_view whole);
    /// Accepts no changes until `Follow` is called.
    void Forget() { followed.clear(); }
    /// Returns false if nothing was written: after an error, if there are too many changes, or before the first call of
    /// `Follow`. The caller then has to write the whole preferences file.
    bool Add(const boost::json::object& changes);
    bool HasAny() const { return size > 0; }

private:
    std::string followed;  ///< hash of the preferences file; empty: accepts no changes
    std::size_t size = 0;
};
