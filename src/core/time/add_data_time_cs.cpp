/*
 * Converts the label's text at the first step, then again whenever the text differs from the last
 * converted one, which `oldText` holds. The conversion copies the text piece by piece and puts a
 * local date in place of each valid tag.
 */
#include "core/time/add_data_time_cs.h"

#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/base/parts.h"
#include "engine/base/regex.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<AddDataTimeCS>;

std::string AddDataTimeCS::JudgingAttributesString(std::string_view putText) {
    // The lazy `.+?` ends a tag at the nearest "]", so two tags in one text stay separate.
    static const TextPattern timestampRegex("\\[time#(.+?)\\]", TextPattern::DotMatchesLines);
    std::string result;
    std::size_t done = 0;
    for (const TextMatch& tag : timestampRegex.All(putText)) {
        const auto seconds = ReadNumber<int>(tag.groups[1]);
        // `done` stays where it is, so the next copy includes this tag unchanged.
        if (!seconds) continue;
        result += putText.substr(done, tag.begin - done);
        result += ChangeDatimeToLocalTime(*seconds);
        done = tag.end;
    }
    return result += putText.substr(done);
}

std::string AddDataTimeCS::ChangeDatimeToLocalTime(int seconds) {
    return Format("{0:yyyy-MM-dd HH:mm}", TimerMgr::GetDateTime(seconds));
}

void AddDataTimeCS::FirstStep() {
    text = Object().Get<Label>();
    if (text) Convert();
}

void AddDataTimeCS::Step(float) {
    if (text && text->Text() != oldText) Convert();
}

void AddDataTimeCS::Convert() {
    OldText(text->Text());
    text->SetText(oldText);
}
