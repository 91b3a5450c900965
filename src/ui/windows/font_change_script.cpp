/*
 * Changes a label's font in a task, so the label and the font are looked up only when the frame
 * ends; if either is missing then, nothing changes.
 */
#include "ui/windows/font_change_script.h"

#include "core/app/global_variable.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<FontChangeScript>;

void FontChangeScript::FirstStep() {
    StartTask(*this, ChangeFont());
}

Task FontChangeScript::ChangeFont() {
    co_await EndOfFrame();
    if (!mText) mText = Object().Get<Label>();
    if (mText && GlobalVariable::font) mText->SetFont(GlobalVariable::font);
}
