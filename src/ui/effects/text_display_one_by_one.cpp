/*
 * Reveals a text in a label by showing ever longer prefixes of it. A task raises `index` by one
 * and waits `showSpeed` seconds, again and again, and a tap in `Step` moves `index` ahead. Each
 * start stops the previous task, and the new one goes on from `index`.
 */
#include "ui/effects/text_display_one_by_one.h"

#include "engine/base/debug.h"
#include "engine/base/text.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<TextDisplayOneByOne>;

void TextDisplayOneByOne::InitGuidDialogueAndStartShow(std::string_view originalString, float displayTime) {
    dialogString = ToUnits(originalString);
    const auto lineBreak = dialogString.find(u'\n');
    newLineIndex = lineBreak == dialogString.npos ? -1 : static_cast<int>(lineBreak);
    Debug::LogFormat("换行符索引:{0}", newLineIndex);
    // A text of 10 units over 2 seconds waits 0.2 seconds per unit. The check keeps an empty text
    // from dividing by zero.
    showSpeed = dialogString.empty() ? 0 : displayTime / static_cast<float>(dialogString.size());
    isTextDisplayComlete = false;
    Show(-1);
    StartShow();
}

void TextDisplayOneByOne::StartShow() {
    typing.Stop();
    typing = StartTask(*this, Type());
}

void TextDisplayOneByOne::Show(int lastIndex) {
    index = lastIndex;
    displayText->SetText(FromUnits(std::u16string_view(dialogString).substr(0, static_cast<std::size_t>(index + 1))));
}

Task TextDisplayOneByOne::Type() {
    const int last = static_cast<int>(dialogString.size()) - 1;
    if (last == 0 && index < last) co_return;  // a text of a single character appears only after a tap
    while (index < last) {
        Show(index + 1);
        if (index < last) co_await WaitSeconds(showSpeed);
    }
    isTextDisplayComlete = true;
}

void TextDisplayOneByOne::QuickShowTextByLine() {
    const bool isOnFirstLine = index < newLineIndex;
    // With the break at index 2, a tap at index 0 shows the text up to index 1. Without a break,
    // `newLineIndex` is -1 and the whole text appears.
    Show(isOnFirstLine ? newLineIndex - 1 : static_cast<int>(dialogString.size()) - 1);
    StartShow();
}

void TextDisplayOneByOne::Step(float) {
    if (!isTextDisplayComlete && PrimaryPointer::WasPressed()) QuickShowTextByLine();
}
