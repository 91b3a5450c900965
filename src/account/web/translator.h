#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/event.h"

/// Not used at present. Translates what other players write, by a machine-translation service on the web.
class Translator {
public:
    /// `source` is the original text, and `result` its translation or the error message.
    using Callback = std::function<void(bool success, const std::string& source, const std::string& result)>;

    /// `userId` is the author of the text. Blocked words are hidden in the translation unless the author is the player.
    static void Translate(const std::string& sourceText, int userId, std::string_view targetLanguageCode,
                          Callback callback);

    static Event<void(bool success, const std::string& source, const std::string& result)> Event_TranslateFinish;
};
