#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/text/language_type.h"
#include "engine/base/event.h"

class Picture;
class TextDataSet;

/// Finds texts by their ids, in the game's language.
class L10NMgr {
public:
    /// Sets the language of this run, for developers who do not read Chinese. Call before `Init`. Throws if there are
    /// no texts in this language.
    static void UseInPlaceOfChinese(std::string_view language);
    /// Loads the texts; further calls do nothing.
    static void Init();
    /// Reads the texts again after an update has replaced them.
    static void ReInit();
    static constinit Event<void()> Event_TextsReplaced;  ///< raised at the end of `ReInit`

    /// Returns an empty text if there is no such id. The result stays valid until the texts are read again.
    static const std::string& GetText(int id);
    /// Returns the text unchanged, so that callers can pass a text instead of an id.
    static std::string GetText(std::string_view textKey) { return std::string(textKey); }

    static LanguageTypeEnum GetGameLanguageType() { return gameLanguageType; }
    /// Not used at present. Saves the player's choice, which does not change the game's language, not even after a
    /// restart.
    static void SetGameLanguageType(LanguageTypeEnum language);
    static LanguageTypeEnum SavedLanguageType() { return savedLanguageType; }
    /// The languages into which the text table is translated.
    static const std::vector<LanguageTypeEnum>& ValidLanguageList();
    /// The languages that an alliance can choose.
    static const std::vector<LanguageTypeEnum>& AllLanguageList();

    static std::shared_ptr<Picture> GetCountryIcon(LanguageTypeEnum language);
    static std::shared_ptr<Picture> GetCurrentCountryIcon() { return GetCountryIcon(gameLanguageType); }
    static const std::string& GetCountryName(LanguageTypeEnum language) { return GetText(static_cast<int>(language)); }
    static const std::string& GetCurrentCountryName() { return GetCountryName(gameLanguageType); }

private:
    friend struct WindowScene;  ///< a test fixture, which shows every window in several languages
    static void FindValidLanguages();

    static constinit LanguageTypeEnum gameLanguageType, savedLanguageType;
    static constinit bool initialized;
};
