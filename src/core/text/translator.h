#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/event.h"

/// In no layout today. For reading what other players write in their languages: asks a machine-translation service on
/// the web.
class Translator {
public:
    /// Whether it worked, the text, and its translation or what went wrong.
    using Callback = std::function<void(bool success, const std::string& source, const std::string& result)>;

    /// The user is the author of the text: blocked words of others are hidden. An empty text is not even asked for.
    static void Translate(const std::string& sourceText, int userId, std::string_view targetLanguageCode,
                          Callback callback);

    static Event<void(bool success, const std::string& source, const std::string& result)> Event_TranslateFinish;
};
