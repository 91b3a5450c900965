/*
 * Logs each pressed link and loads a text file of comma-separated lines into numbered lists of
 * parts.
 */
#include "map/touch/click_test.h"

#include <ranges>

#include "core/resources/res_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<ClickTest>;

void ClickTest::Created() {
    if (_text) _text->linkPressed.Add(this, &ClickTest::OnHrefClick);
    const auto comments = ResMgr::Load<TextFile>("pinglun");
    if (!comments) return;
    for (const auto& line : std::views::split(comments->text, std::string_view("\r\n"))) {
        if (line.empty()) continue;
        // The size is read before the new entry exists, so keys start at 1. The lines "a,b", ""
        // and "c" give 1 with two parts and 2 with one.
        auto& parts = dictionary[static_cast<int>(dictionary.size()) + 1];
        for (const auto& part : std::views::split(line, ',')) parts.emplace_back(part.begin(), part.end());
    }
}

void ClickTest::OnHrefClick(const std::string& name, int id) {
    Debug::LogFormat("点击了 {0}  id:{1}", name, id);
}
