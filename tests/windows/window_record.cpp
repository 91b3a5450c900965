#include "windows/window_record.h"

#include <algorithm>
#include <boost/json/serialize.hpp>
#include <cmath>
#include <cstdio>
#include <map>
#include <vector>

#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/widgets/qel_slider.h"
#include "ui/widgets/text_id.h"

namespace {

/// Darkens the game behind a window, and looks the same for all windows.
constexpr std::string_view kMask = "Mask";
/// Of the rows of each list, only these many are recorded.
constexpr int kRows = 3;

std::string Hex(Color color) {
    char text[10];
    const auto byte = [](float part) { return static_cast<unsigned>(std::lround(part * 255)); };
    std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", byte(color.r), byte(color.g), byte(color.b), byte(color.a));
    return std::string(text, color.a == 1 ? 7 : 9);
}

/// Returns the text in quotes and in one line, or nothing if the layout has chosen the text by its id. Patterns and
/// layouts are never active, so their labels have not looked up such texts.
std::string ShownText(const Label& label) {
    const auto* id = label.Object().Get<TextId>();
    if (id && (!label.Object().IsActiveInTree() || label.Text() == L10NMgr::GetText(id->Id()))) return "";
    return boost::json::serialize(label.Text());
}

/// What players see of an object without its children. The defaults stand for an object without components.
struct Look {
    std::string text, picture = "no picture", color = "#ffffff", material = "plain", visibility = "visible",
                      filled = "filled 1", value = "at 0", figure = "no figure";

    Look() = default;
    explicit Look(const SceneObject& object) {
        if (const auto* label = object.Get<Label>()) text = ShownText(*label);
        if (const auto* image = object.Get<Image>()) {
            if (image->GetPicture()) picture = image->GetPicture()->Name();
            filled = Format("filled {0:0.##}", image->FillAmount());
        }
        if (const auto* drawable = object.Get<Drawable>()) {
            Color shown = drawable->GetColor();
            if (IsTweening(*drawable)) shown.a = 1;  // the alpha of a pulsing light differs in each frame
            color = Hex(shown);
            if (drawable->GetMaterial()) material = drawable->GetMaterial()->Name();
            if (!drawable->IsVisible() || !drawable->IsEnabled()) visibility = "invisible";
        }
        if (const auto* slider = object.Get<QelSlider>()) value = Format("at {0:0.##}", slider->Value());
        const auto* skeleton = object.Get<Skeleton>();
        if (skeleton && skeleton->Plan()) figure = skeleton->Plan()->Name();
    }
};

std::string Differences(const SceneObject& object, const SceneObject* original) {
    std::string all;
    const Look now(object), before = original ? Look(*original) : Look();
    for (const auto property : {&Look::text, &Look::picture, &Look::color, &Look::material, &Look::visibility,
                                &Look::filled, &Look::value, &Look::figure}) {
        if (now.*property != before.*property) all += " " + now.*property;
    }
    if (const auto* button = object.Get<Button>(); button && !button->AnswersClicks()) all += " without effect";
    return all;
}

/// Returns the pattern of the rows if `parent` is the content of a list, else null.
const SceneObject* PatternOfRows(const SceneObject& parent) {
    const auto* list = parent.GetAbove<QelWrapContent>();
    const bool isContent = list && list->Content() && &list->Content()->Object() == &parent;
    return isContent ? list->item.Get() : nullptr;
}

/// Returns the children, with the rows of a list in the order in which players see them.
std::vector<const SceneObject*> ChildrenInOrder(const SceneObject& parent) {
    std::vector<const SceneObject*> children(parent.Children().begin(), parent.Children().end());
    std::ranges::stable_sort(children, {}, [](const SceneObject* child) {
        const auto* row = child->Get<QelWrapContentItem>();
        return row ? row->Index() : -1;
    });
    return children;
}

/// Returns the object of a layout that the code has probably copied; null if there is none. Some copies have got a
/// number behind their name.
const SceneObject* OriginalOf(const SceneObject& copy, std::span<SceneObject* const> siblings) {
    const auto found = std::ranges::find_if(siblings, [&](const SceneObject* sibling) {
        return !sibling->Name().empty() && copy.Name().starts_with(sibling->Name());
    });
    if (found != siblings.end()) return *found;
    return HasResource(copy.Name(), typeid(Template)) ? &LoadResource<Template>(copy.Name())->Root() : nullptr;
}

/// Appends a line for each object below `parent` that differs from its original in the layout.
void RecordBelow(const SceneObject& parent, const SceneObject* original, const std::string& path, std::string& out) {
    const SceneObject* pattern = PatternOfRows(parent);
    const auto siblings = original ? original->Children() : std::span<SceneObject* const>();
    std::vector<const SceneObject*> originals(siblings.begin(), siblings.end());
    int rows = 0;
    std::map<std::string, int> sameNames;
    for (const SceneObject* child : ChildrenInOrder(parent)) {
        if (child == pattern || child->Name() == kMask) continue;
        std::string differences;
        const SceneObject* before = nullptr;
        if (const auto found = std::ranges::find(originals, child->Name(), &SceneObject::Name);
            found != originals.end()) {
            before = *found;
            originals.erase(found);
            if (before->IsActive() != child->IsActive()) differences = child->IsActive() ? " shown" : " hidden";
        } else if (child->IsActive() && (!pattern || ++rows <= kRows)) {
            before = pattern ? pattern : OriginalOf(*child, siblings);
        } else {
            continue;
        }
        const int number = ++sameNames[child->Name()];
        const std::string name =
            number == 1 || child->Name().empty() ? child->Name() : Format("{0}({1})", child->Name(), number);
        const std::string place = path.empty() || name.empty() ? path + name : path + "/" + name;
        if (child->IsActive()) differences += Differences(*child, before);
        if (!differences.empty()) out += place + differences + '\n';
        if (child->IsActive()) RecordBelow(*child, before, place, out);
    }
}

}  // namespace

std::string RecordOf(const SceneObject& window, const SceneObject& layout) {
    std::string out;
    RecordBelow(window, &layout, "", out);
    return out;
}
