/*
 * Changes scenes in two stages: a request only stores a name, and the later change destroys the
 * old roots, except the lasting ones, before it calls the loader. All functions share one state
 * that is never destroyed. Several requests before a change overwrite each other, so the last name
 * wins.
 */
#include "engine/scene/scene.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/base/log.h"

namespace {
struct State {
    std::string name;
    std::optional<std::string> next;
    std::vector<Ref<SceneObject>> lasting;
    void (*load)(std::string_view name) = nullptr;
};
State& Current() {
    static auto* state = new State;
    return *state;
}
}  // namespace

const std::string& Scene::Name() {
    return Current().name;
}

void Scene::Load(std::string_view name) {
    Current().next = name;
}

void Scene::KeepForever(SceneObject& root) {
    Current().lasting.emplace_back(&root);
}

void Scene::SetLoader(void (*load)(std::string_view name)) {
    Current().load = load;
}

SceneObject* Scene::FindObject(std::string_view path) {
    return FindByPath(Roots(), path);
}

void Scene::ChangeIfAsked() {
    State& state = Current();
    if (!state.next) return;
    std::vector<Ref<SceneObject>> old(Roots().begin(), Roots().end());
    std::erase_if(old, [&](const Ref<SceneObject>& root) {
        return std::find(state.lasting.begin(), state.lasting.end(), root) != state.lasting.end();
    });
    for (const auto& root : old) {
        if (root) root->DestroyNow();
    }
    // The request is cleared before loading, so a `Load` call made by the loader is kept for the
    // next change.
    state.name = *std::exchange(state.next, std::nullopt);
    if (state.load) Guarded([&] { state.load(state.name); });
}
