#pragma once

#include <cstddef>
#include <string_view>
#include <utility>

// The places of a caret in a text: by characters, by visible characters and by words. A place is the index of the
// character behind the caret.

int CountCharacters(std::string_view text);
/// Returns the byte offset of a character.
std::size_t OffsetOfCharacter(std::string_view text, int character);
/// True if the character only changes how the one before it looks, such as the colour of a heart.
bool IsAddition(std::string_view text, int character);

// These functions move by one visible character. The result is never outside the text.
int CharacterBefore(std::string_view text, int caret);
int CharacterAfter(std::string_view text, int caret);

/// Returns where the word before the caret begins.
int WordBefore(std::string_view text, int caret);
/// Returns where the word after the caret ends.
int WordAfter(std::string_view text, int caret);
/// Returns the indices where the word at the caret begins and ends.
std::pair<int, int> WordAt(std::string_view text, int caret);
