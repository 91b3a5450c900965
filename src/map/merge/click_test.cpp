/*
 * Logs clicks on links in a text label, and on creation splits a text resource line by line into
 * comma-separated parts kept in a dictionary.
 */
#include "map/merge/click_test.h"

#include "core/debug.h"
#include "core/res_mgr.h"
#include "engine/base/text.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

static const RegisterClass<ClickTest> registration;

void ClickTest::Created() {
    if (_text) _text->linkPressed.Add(this, &ClickTest::OnHrefClick);
    const auto comments = ResMgr::Load<TextFile>("pinglun");
    if (!comments) return;
    for (const auto& line : Split(comments->Text(), "\r\n")) {
        if (line.empty()) continue;
        // The key is the current size plus one, so blank lines leave no gap in the numbering.
        auto& parts = dictionary[static_cast<int>(dictionary.size()) + 1];
        for (const auto& part : Split(line, ",")) parts.emplace_back(part);
    }
}

void ClickTest::OnHrefClick(const std::string& name, int id) {
    Debug::LogFormat("点击了 {0}  id:{1}", name, id);
}
