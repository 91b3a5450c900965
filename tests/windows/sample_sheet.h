#pragma once

#include <boost/json.hpp>

#include "engine/assets/template.h"
#include "engine/base/json.h"
#include "ui/windows/ui_mgr.h"

/// Shows a page on a plain sheet, for samples of pages that have no window of their own. Removes the previous sheet.
template <class Page>
Page& PlaceOnSheet(std::string_view layout) {
    static Ref<SceneObject> sheet;
    if (sheet) sheet->DestroyNow();
    const auto plan =
        ParseJson(R"({"dock": "fill", "Canvas": {}, "Image": {"color": "paper"}, "children": [{"use": ")" +
                  std::string(layout) + R"("}]})");
    sheet = &Template(std::make_shared<const boost::json::value>(plan)).Create(UIMgr::Instance()->UIRoot.Get());
    return *sheet->GetBelow<Page>();
}
