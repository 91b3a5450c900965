#include "engine/app/program.h"

int main(int argc, char** argv) {
    return RunProgram(argc, argv,
                      {.title = "Merge Garden",
                       .renderLayers = {"Default", "DragObject", "Cloud", "CollectBall", "UIInGame", "ADGame", "UI",
                                        "UIParticle", "BoundaryLimit"},
                       .sortingLayers = {"Default", "Vegetation", "ObjectBG", "Object", "ObjectEffect", "SealLock",
                                         "Floating", "MapEffect", "UI", "UIEffect"},
                       .firstScene = "Boot"});
}
