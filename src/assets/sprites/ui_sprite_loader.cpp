/*
 * Looks up the pictures below its object again, by the names they already carry. `Created` does so
 * at once if the needed files are ready, and otherwise waits for one of two events, chosen by
 * `loadFromLocal`.
 */
#include "assets/sprites/ui_sprite_loader.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/running_game.h"
#include "core/resources/res_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<UISpriteLoader>;

template <class T>
static void Renew(SceneObject& object) {
    for (T* shown : object.GetAllBelow<T>(true)) {
        const auto old = shown->GetPicture();
        if (!old) continue;
        // If the lookup finds nothing, the old picture stays, so an object does not turn blank.
        if (auto sprite = UISpriteAtlasMgr::FindSprite(old->Name(), old->Atlas())) shown->SetPicture(std::move(sprite));
    }
}

void UISpriteLoader::LoadSprite() {
    Renew<Image>(Object());
    Renew<Sprite>(Object());
}

void UISpriteLoader::Created() {
    if (RunningGame::IsGameAssetsReady) return LoadSprite();
    if (!loadFromLocal) {
        RunningGame::Event_GameResReady.Add(this, &UISpriteLoader::LoadSprite);
    } else if (ResMgr::IS_LOCAL_RES_INITIALIZED) {
        LoadSprite();
    } else {
        ResMgr::Event_LocalResInitFinish.Add(this, &UISpriteLoader::LoadSprite);
    }
}
