#include "assets/scenery/set_wave_value.h"

#include <cstdio>

#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"

template class RegisterClass<SetWaveValue>;

/// Delays the ripple by the cell's coordinates, which are part of the tile's name: "[x,y]_tile".
void SetWaveValue::FirstStep() {
    int x = 0, y = 0;
    const SceneObject* tile = Object().Parent();
    auto* water = Object().Get<Sprite>();
    if (!tile || !water || std::sscanf(tile->Name().c_str(), "[%d,%d]_", &x, &y) != 2) return;
    water->SetValue("_WaveDelay", static_cast<float>(x + y));
    if (!water->GetPicture()) return;
    const Rect& part = water->GetPicture()->Uv();
    water->SetValue("_Rect", Vec4{part.x, part.y, part.width, part.height});
}
