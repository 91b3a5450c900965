/*
 * Reveals a localized text letter by letter in random order. The letters are first laid out with
 * transparent colour tags, so that they keep their places, and one timer per letter then makes one
 * of them opaque. When `currentPos` reaches the number of letters, the plain text replaces the
 * tagged one.
 */
#include "ui/effects/typewriter_effect.h"

#include <numeric>
#include <utility>

#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/effects/vfx_mgr.h"

template class RegisterClass<TypewriterEffect>;

namespace {
constexpr int kText = 26700001;

std::string Letter(std::string_view letter, std::string_view alpha) {
    // The alpha follows the colour's six digits: "00" gives #C75C5300, which is transparent, and
    // "FF" is opaque.
    return Format("<color=#C75C53{0}>{1}</color>", alpha, letter);
}

std::vector<std::string> LettersOf(std::string_view text) {
    std::vector<std::string> letters;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        // Moves `at` past a whole code point, so characters of several bytes stay in one piece.
        NextCodePoint(text, at);
        letters.emplace_back(text.substr(start, at - start));
    }
    return letters;
}
}  // namespace

void TypewriterEffect::StartEffect() {
    timers.clear();
    words = L10NMgr::GetText(kText);
    currentPos = 0;
    myText->SetText("");
    textString = LettersOf(words);
    for (std::string& letter : textString) letter = Letter(letter, "00");
    count.resize(textString.size());
    std::iota(count.begin(), count.end(), 0);
    for (const int turn : count) OpenTimer(turn);
    // The timers hold only their turn and look up `count` when they fire, so the shuffle can
    // follow their creation.
    washCardFun(count);
    VFXMgr::PlayDonationUpgradeVFX(myText->Object().Position());
}

void TypewriterEffect::OpenTimer(int turn) {
    const auto write = [this, turn] { OnStartWriter(turn); };
    timers.push_back(TimerMgr::OpenOneTimerWithSecond(0.1f * static_cast<float>(RandomInt(1, 3)), {this, write}));
}

void TypewriterEffect::washCardFun(std::vector<int>& order) {
    for (int i = static_cast<int>(order.size()) - 1; i > 0; --i) std::swap(order[i], order[RandomInt(0, i)]);
}

void TypewriterEffect::OnStartWriter(int turn) {
    const int position = count.at(turn);
    // The letter comes from `words`, because the entry in `textString` already carries a tag.
    textString[position] = Letter(LettersOf(words)[position], "FF");
    myText->SetText(std::accumulate(textString.begin(), textString.end(), std::string()));
    if (++currentPos == static_cast<int>(textString.size())) OnFinish();
}

void TypewriterEffect::OnFinish() {
    currentPos = 0;
    myText->SetText(words);
}
