#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

/// What has changed since the file of the preferences was last written whole: one line for each save, in a file beside
/// it. A line costs a hundredth of the whole and outlives the game, though perhaps not a power cut.
class PreferenceChanges {
public:
    /// The lines that belong to the whole file with this text, oldest first. One that was cut off ends them.
    static std::vector<boost::json::object> Read(std::string_view whole);

    /// From now on lines belong to this text.
    void Follow(std::string_view whole);
    /// Until it follows another text, nothing can be added.
    void Forget() { followed.clear(); }
    /// False when it was not written: then, as after a start, the whole file has to be.
    bool Add(const boost::json::object& changes);
    bool HasAny() const { return size > 0; }

private:
    std::string followed;  ///< names the text; empty: unknown
    std::size_t size = 0;
};
