#pragma once

#include <string>
#include <string_view>

/// Hides blocked words in what players write.
class TextFilter {
public:
    /// Every blocked word becomes "***". Results for names are worth keeping, those for chat are not.
    static std::string FilterBlockWords(std::string_view text, bool cache);
};
