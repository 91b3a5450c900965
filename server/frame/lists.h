#pragma once

#include <google/protobuf/repeated_field.h>

#include <algorithm>

// Functions for repeated fields of messages.

namespace Server {

template <class Entry, class Test>
Entry* FindIf(google::protobuf::RepeatedPtrField<Entry>& list, Test test) {
    const auto found = std::find_if(list.begin(), list.end(), test);
    return found == list.end() ? nullptr : &*found;
}

template <class Entry>
Entry* FindById(google::protobuf::RepeatedPtrField<Entry>& list, unsigned id) {
    return FindIf(list, [id](const Entry& each) { return each.id() == id; });
}

/// Returns the entry with this id, and adds it if it is missing.
template <class Entry>
Entry& EntryWithId(google::protobuf::RepeatedPtrField<Entry>& list, unsigned id) {
    if (Entry* known = FindById(list, id)) return *known;
    Entry& added = *list.Add();
    added.set_id(id);
    return added;
}

template <class List, class Test>
void EraseIf(List& list, Test test) {
    list.erase(std::remove_if(list.begin(), list.end(), test), list.end());
}

}  // namespace Server
