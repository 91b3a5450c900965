/*
 * Keeps an index into a list of texts and shows the chosen text in a caption. Opening clones a
 * template row for each option and gives the clone its index. A click on a clone closes the list,
 * which destroys the clones, and then hands the index to `SetValue`, which updates the caption
 * before it calls `changed`.
 */
#include "engine/ui/dropdown.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"

template class RegisterClass<DropDown>;

/// One option in an opened list.
class DropDownRow : public Component, public PointerHandler {
public:
    Ref<DropDown> owner;
    int index = 0;

    unsigned PointerUses() const override { return TakesClick; }
    void PointerClick(const PointerEvent&) override {
        const Ref<DropDown> kept = owner;  // copied, because closing destroys the row
        const int chosen = index;
        kept->Close();
        kept->SetValue(chosen);
    }

    BOOST_DESCRIBE_CLASS(DropDownRow, (Component), (), (), ())
};

template class RegisterClass<DropDownRow>;

void DropDown::Created() {
    if (list) list->SetActive(false);
    if (row) row->SetActive(false);
    ShowCaption();
}

void DropDown::TurnedOff() {
    Close();
}

void DropDown::ShowCaption() {
    const auto index = static_cast<std::size_t>(value);
    // The cast turns a negative index into a huge number, so this one comparison catches both
    // ends; the caption is then empty.
    if (caption) caption->SetText(index < options.size() ? options[index] : std::string());
}

void DropDown::SetValue(int index) {
    // With three options, 7 becomes 2 and -1 becomes 0. Without options, the outer `max` lifts the
    // upper bound from -1 to 0, because `clamp` needs its bounds in order.
    index = std::clamp(index, 0, std::max(static_cast<int>(options.size()) - 1, 0));
    if (value == index) return;
    value = index;
    ShowCaption();
    changed(value);
}

void DropDown::SetOptions(std::vector<std::string> newOptions) {
    // Open rows hold indices into the old options, so they must go first.
    Close();
    options = std::move(newOptions);
    value = std::clamp(value, 0, std::max(static_cast<int>(options.size()) - 1, 0));
    ShowCaption();
}

void DropDown::PointerClick(const PointerEvent&) {
    if (isOpen) {
        Close();
    } else if (interactable && IsInteractableInTree(Object())) {
        Open();
    }
}

SceneObject& DropDown::ShowList() {
    constexpr int kAboveAll = 30000;
    const Canvas* around = Object().GetAbove<Canvas>();
    Canvas* own = list->Get<Canvas>();
    if (!own) {
        own = &list->Add<Canvas>();
        own->SetSorting(around ? around->SortingLayer() : 0, kAboveAll);
    }
    list->SetActive(true);
    return *list;
}

void DropDown::Open() {
    if (isOpen || !list || !row) return;
    isOpen = true;
    ShowList();
    for (std::size_t i = 0; i < options.size(); ++i) {
        SceneObject& line = row->Clone();
        auto& handler = line.GetOrAdd<DropDownRow>();
        handler.owner = this;
        handler.index = static_cast<int>(i);
        if (Label* label = line.GetBelow<Label>(true)) label->SetText(options[i]);
        line.SetActive(true);
    }
}

void DropDown::Close() {
    if (!isOpen) return;
    // Cleared first, so that a nested call returns at once.
    isOpen = false;
    for (const DropDownRow* line : list->GetAllBelow<DropDownRow>(true)) line->Object().Destroy();
    list->SetActive(false);
}
