#include "engine/assets/template.h"
#include "windows/window_sample.h"

/// The panel is part of a scene, not a window. There is no log to upload, so it shows what the player sees after a
/// failure.
static const WindowSample uploadLog{"UploadLogUI", [] {
                                        static Ref<SceneObject> panel;
                                        if (panel) panel->DestroyNow();
                                        panel =
                                            &LoadResource<Template>("UploadLogUI")->Create(&*UIMgr::Instance()->UIRoot);
                                    }};
