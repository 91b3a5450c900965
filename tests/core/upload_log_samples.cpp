#include "engine/assets/template.h"
#include "windows/window_sample.h"

/// The panel stands in a scene, not among the windows. Without a log it shows what the player sees after a failure.
static const WindowSample uploadLog{"UploadLogUI", [] {
                                        static Ref<SceneObject> panel;
                                        if (panel) panel->DestroyNow();
                                        panel =
                                            &LoadResource<Template>("UploadLogUI")->Create(&*UIMgr::Instance()->UIRoot);
                                    }};
