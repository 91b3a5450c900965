#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/text/language_type.h"

class Picture;
class TextDataSet;

/// Every text that players see, by its id and in the game's language.
class L10NMgr {
public:
    /// For developers who read no Chinese, before `Init`: its language for this run. Throws if no texts are in it.
    static void UseInPlaceOfChinese(std::string_view language);
    /// Loads the texts; further calls do nothing.
    static void Init();
    /// Reads the texts again after an update has replaced them.
    static void ReInit();

    /// Empty when there is no such text. The result stays valid until the texts are read again.
    static const std::string& GetText(int id);
    /// For callers that have either: a text stays as it is.
    static std::string GetText(std::string_view textKey) { return std::string(textKey); }

    static LanguageTypeEnum GetGameLanguageType() { return gameLanguageType; }
    /// Remembers the player's choice; the running game keeps its language.
    static void SetGameLanguageType(LanguageTypeEnum language);
    static LanguageTypeEnum SavedLanguageType() { return savedLanguageType; }
    /// The languages that the text table has texts for.
    static const std::vector<LanguageTypeEnum>& ValidLanguageList();
    /// The languages that an alliance can choose.
    static const std::vector<LanguageTypeEnum>& AllLanguageList();

    static std::shared_ptr<Picture> GetCountryIcon(LanguageTypeEnum language);
    static std::shared_ptr<Picture> GetCurrentCountryIcon() { return GetCountryIcon(gameLanguageType); }
    static const std::string& GetCountryName(LanguageTypeEnum language) { return GetText(static_cast<int>(language)); }
    static const std::string& GetCurrentCountryName() { return GetCountryName(gameLanguageType); }

private:
    friend struct WindowScene;  ///< the tests look at every window in several languages
    static void FindValidLanguages();

    static constinit LanguageTypeEnum gameLanguageType, savedLanguageType;
    static constinit bool initialized;
};
