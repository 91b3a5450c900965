/*
 * Returns an unchanged copy of the text, independent of the caller's buffer.
 */
#include "account/text_filter.h"

std::string TextFilter::FilterBlockWords(std::string_view text, bool) {
    return std::string(text);
}
