#include "engine/assets/template.h"
#include "windows/window_sample.h"

/// Creates the panel without `UIMgr::ShowUI`, because it is not a window. The panel shows an error, since there is no
/// log to upload.
static const WindowSample uploadLog{"UploadLogUI", [] {
                                        static Ref<SceneObject> panel;
                                        if (panel) panel->DestroyNow();
                                        panel =
                                            &LoadResource<Template>("UploadLogUI")->Create(&*UIMgr::Instance()->UIRoot);
                                    }};
