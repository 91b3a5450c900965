#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>

enum class TutorialSection : int;

struct NamedSection {
    TutorialSection section;
    std::string_view name;  ///< used in the stored progress, and as the name of the file with the guide's layouts
};
/// Returns all guides, sorted by `section`.
std::span<const NamedSection> AllTutorialSections();
std::string_view NameOf(TutorialSection section);

/// The current step of each guide, as the server and the cache store it.
struct TutorialGameData {
    std::map<TutorialSection, int> gameDataDic;
    int versionNumber = 0;

    std::string ToText() const;
    /// Returns no steps for an empty text. Throws if the text cannot be parsed.
    static TutorialGameData FromText(std::string_view text);
};
