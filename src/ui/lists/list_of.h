#pragma once

#include <functional>
#include <type_traits>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/object.h"
#include "engine/ui/button.h"

class QelWrapContent;

/// The part of `ListOf` that does not depend on its template parameters.
class ListBinding {
public:
    ListBinding(const ListBinding&) = delete;
    ListBinding& operator=(const ListBinding&) = delete;

    int Count() const { return count; }
    /// Fills the visible rows again.
    void Refresh();
    void ScrollTo(int index);

    /// Selects a row as if the player had tapped it. An index without data clears the selection.
    void Select(int index);
    int SelectedIndex() const { return chosen; }  ///< -1: none

protected:
    ListBinding() = default;
    ~ListBinding() = default;

    void Attach(QelWrapContent& list);
    void SetCount(int newCount);
    /// Returns the index of the data that the row shows, or -1 if it shows none.
    int IndexOf(const SceneObject& row) const;

    virtual void Prepare(SceneObject& row) = 0;
    virtual void Fill(SceneObject& row, int index) = 0;
    virtual void TellSelected(int index) = 0;

private:
    void Mark(const SceneObject& row, int index) const;

    Ref<QelWrapContent> view;
    int count = 0;
    int chosen = -1;
};

/// Shows a vector of `Data` in a "ScrollList", each element in a `Row`. Declare a `ListOf` as a member of the window:
///
///     mails.Bind(*mailList);  // in OnCreate; rows are filled by `Row::Show(const Data&)`
///     mails.Show(MailModel::All());
///
/// The player can select rows that have a `Button` on their root. The selected row shows its child "selectedMark". The
/// list's "emptyTip" is shown while there is no data. Handlers get a copy of the data, so they may call `Show`.
template <class Row, class Data>
class ListOf final : public ListBinding {
public:
    Event<void(const Data&)> selected;
    /// Raised once for each new row object. Connect its controls here.
    Event<void(Row&)> rowCreated;

    void Bind(QelWrapContent& list) {
        Bind(list, [](Row& row, const Data& data) { row.Show(data); });
    }
    void Bind(QelWrapContent& list, std::function<void(Row&, const Data&)> fillRow) {
        fill = std::move(fillRow);
        Attach(list);
    }
    /// Runs the action when a button of a row is clicked. Call this before `Show`.
    ///
    ///     mails.OnClick(&MailRow::deleteButton, [this](const Mail& mail) { ... });
    template <class Pressable, class Owner>
    void OnClick(Ref<Pressable> Owner::* button, std::function<void(const Data&)> action) {
        rowCreated.Add([this, button, action](Row& row) {
            (row.*button)->clicked.Add([this, action, made = Ref<Row>(&row)] {
                if (const Data* data = DataOf(*made)) action(Data(*data));
            });
        });
    }

    /// Replaces the data. Keeps the scroll position and the selected index, if possible.
    void Show(std::vector<Data> newItems) {
        items = std::move(newItems);
        SetCount(static_cast<int>(items.size()));
    }
    const std::vector<Data>& Items() const { return items; }
    /// Null if no row is selected.
    const Data* Selected() const { return At(SelectedIndex()); }
    const Data* DataOf(const Row& row) const { return At(IndexOf(row.Object())); }

private:
    const Data* At(int index) const { return index < 0 ? nullptr : &items[static_cast<std::size_t>(index)]; }
    void Prepare(SceneObject& row) override { rowCreated(*Ref<Row>(row.Get<Row>())); }
    void Fill(SceneObject& row, int index) override { fill(*Ref<Row>(row.Get<Row>()), *At(index)); }
    void TellSelected(int index) override { selected(Data(*At(index))); }

    std::vector<Data> items;
    std::function<void(Row&, const Data&)> fill;
};
