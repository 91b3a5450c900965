#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>

enum class TutorialSection : int;

struct NamedSection {
    TutorialSection section;
    std::string_view name;  ///< in the stored progress, and of the file with its layouts
};
/// In ascending order.
std::span<const NamedSection> AllTutorialSections();
std::string_view NameOf(TutorialSection section);

/// How far the player has come in each guide, as the server and the cache keep it.
struct TutorialGameData {
    std::map<TutorialSection, int> gameDataDic;
    int versionNumber = 0;

    std::string ToText() const;
    /// An empty text has no sections. Throws when the text cannot be read.
    static TutorialGameData FromText(std::string_view text);
};
