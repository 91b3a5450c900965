#include "windows/window_record.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <vector>

#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/widgets/qel_slider.h"
#include "ui/widgets/text_id.h"

namespace {

/// Lists shorter than this are recorded whole; of longer ones, only the first rows.
constexpr std::size_t kRows = 3;

std::string Hex(Color color) {
    char text[8];
    const auto byte = [](float part) { return static_cast<unsigned>(std::lround(part * 255)); };
    std::snprintf(text, sizeof text, "#%02x%02x%02x", byte(color.r), byte(color.g), byte(color.b));
    return text;
}

/// Describes the object itself; `layout` is null if the code has created it.
std::string Describe(const SceneObject& object, const SceneObject* layout) {
    std::string what;
    if (layout && !layout->IsActive()) what += " shown";
    if (const auto* label = object.Get<Label>()) {
        const auto* id = object.Get<TextId>();
        const auto* before = layout ? layout->Get<Label>() : nullptr;
        const bool isFixed =
            id ? label->Text() == L10NMgr::GetText(id->Id()) : before && before->Text() == label->Text();
        if (!isFixed) what += " \"" + label->Text() + '"';
        if (before && before->GetColor() != label->GetColor()) what += " " + Hex(label->GetColor());
    }
    if (const auto* image = object.Get<Image>()) {
        const auto* before = layout ? layout->Get<Image>() : nullptr;
        const auto& picture = image->GetPicture();
        if (before ? before->GetPicture() != picture : !!picture)
            what += " " + (picture ? picture->Name() : "no picture");
        if (before && before->FillAmount() != image->FillAmount()) what += Format(" filled {0}", image->FillAmount());
        if (before && before->GetMaterial() != image->GetMaterial())
            what += image->GetMaterial() ? " grey" : " coloured";
    }
    if (const auto* slider = object.Get<QelSlider>()) {
        const auto* before = layout ? layout->Get<QelSlider>() : nullptr;
        if (!before || before->Value() != slider->Value()) what += Format(" at {0:0.##}", slider->Value());
    }
    if (const auto* figure = object.Get<Skeleton>()) {
        const auto* before = layout ? layout->Get<Skeleton>() : nullptr;
        if (figure->Plan() && (!before || before->Plan() != figure->Plan())) what += " " + figure->Plan()->Name();
    }
    if (const auto* button = object.Get<Button>(); button && !button->AnswersClicks()) what += " without effect";
    return what;
}

void Record(const SceneObject& object, const SceneObject* layout, const std::string& path, std::string& out) {
    if (!object.IsActive()) {
        if (layout && layout->IsActive()) out += path + " hidden\n";
        return;
    }
    const std::string what = path.empty() ? "" : Describe(object, layout);
    if (!what.empty()) out += path + what + '\n';
    std::size_t added = 0;
    std::vector<const SceneObject*> twins;
    if (layout) twins.assign(layout->Children().begin(), layout->Children().end());
    for (const SceneObject* child : object.Children()) {
        const std::string place =
            child->Name().empty() || path.empty() ? path + child->Name() : path + "/" + child->Name();
        const auto twin = std::ranges::find(twins, child->Name(), &SceneObject::Name);
        if (twin != twins.end()) {
            Record(*child, *twin, place, out);
            twins.erase(twin);
        } else if (++added <= kRows) {
            Record(*child, nullptr, place, out);
        }
    }
}

}  // namespace

std::string RecordOf(const SceneObject& window, const SceneObject& layout) {
    std::string out;
    Record(window, &layout, "", out);
    return out;
}
