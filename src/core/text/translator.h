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

    /// Translates a text that the player `userId` has written. In texts of other players, blocked words are hidden.
    /// Does nothing if the text is empty.
    static void Translate(const std::string& sourceText, int userId, std::string_view targetLanguageCode,
                          Callback callback);

    static Event<void(bool success, const std::string& source, const std::string& result)> Event_TranslateFinish;
};
