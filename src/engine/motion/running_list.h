#pragma once

#include <algorithm>
#include <vector>

#include "engine/scene/frame.h"

/// Components that advance in every frame. Components may be added and removed during ForEach; new ones wait for the
/// next call.
template <class T>
class RunningList {
public:
    void Add(T* one) { list.push_back(one); }
    void Remove(T* one) {
        const auto found = std::find(list.begin(), list.end(), one);
        if (found == list.end()) return;
        *found = nullptr;
        gaps = true;
    }
    template <class F>
    void ForEach(F action) {
        const std::size_t count = list.size();
        for (std::size_t i = 0; i < count; ++i) {
            if (list[i]) action(*list[i]);
        }
        if (gaps) std::erase(list, nullptr);
        gaps = false;
    }

private:
    std::vector<T*> list;
    bool gaps = false;
};

/// Returns the list of all running components of a class.
template <class T>
RunningList<T>& Running() {
    static auto* list = new RunningList<T>;
    return *list;
}
template <class T>
void AdvanceRunning() {
    Running<T>().ForEach([](T& one) { one.Advance(FrameClock::Seconds()); });
}
