/*
 * Creates the overlay from its template when it is first needed, and shows the mask for two
 * independent reasons: the wish kept in `isMaskWanted`, and a running `PlayerWait`. A change of
 * either reason ends in `RefreshFullSceneMask`, which works out the state anew. Nothing is shown
 * until a component has registered itself through `Created`.
 */
#include "core/app/map_scene_mgr.h"

#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

template class RegisterClass<MapSceneMgr>;

constinit Ref<MapSceneMgr> MapSceneMgr::instance;

void MapSceneMgr::Init() {
    if (instance && !instance->fullSceneMask) instance->MakeOverlay();
}

void MapSceneMgr::MakeOverlay() {
    if (!overlayTemplate) return Debug::LogError("The map scene has no overlay", this);
    const SceneObject& overlay = overlayTemplate->Create(panter.Get());
    const auto find = [&](std::string_view path) {
        SceneObject* part = overlay.Child(path);
        if (!part) Debug::LogErrorFormat("The map's overlay has no {0}", path);
        return part;
    };
    const auto findImage = [&](std::string_view path) {
        const SceneObject* part = find(path);
        return part ? part->Get<Image>() : nullptr;
    };
    const SceneObject* text = find("MapTipInterface/TipText");
    tipText = text ? text->Get<Label>() : nullptr;
    tipBackGround = findImage("MapTipInterface");
    tipImage = findImage("MapTipInterface/tip");
    tip1Image = findImage("MapTipInterface/tip1");
    for (const Ref<Drawable> part :
         {Ref<Drawable>(tipText), Ref<Drawable>(tipBackGround), Ref<Drawable>(tipImage), Ref<Drawable>(tip1Image)}) {
        if (part) part->SetColor(ComUtil::Color_A);
    }
    fullSceneMask = find("FullScreenMask");
    if (fullSceneMask) fullSceneMask->SetActive(false);
}

void MapSceneMgr::SetMaskWanted(bool isWanted) {
    // Stored before the refresh, which reads it. Without an instance the wish is dropped.
    if (instance) instance->isMaskWanted = isWanted;
    RefreshFullSceneMask();
}

void MapSceneMgr::ShowFullSceneMask() {
    SetMaskWanted(true);
}
void MapSceneMgr::CloseFullSceneMask() {
    SetMaskWanted(false);
}

void MapSceneMgr::RefreshFullSceneMask() {
    Init();
    if (!instance || !instance->fullSceneMask) return;
    // Either reason is enough: `CloseFullSceneMask` during a wait gives false || true, so the mask
    // stays until the end of the wait refreshes it.
    instance->fullSceneMask->SetActive(instance->isMaskWanted || PlayerWait::IsOn());
}
