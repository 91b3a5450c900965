#pragma once

#include "engine/assets/asset.h"
#include "engine/motion/curve.h"

/// A curve that several layouts share. NAME.curve.json holds its keys: {"keys": [{"time": 0.5, "value": 2}, ...]}. A
/// layout may state the name of the file instead of the keys.
class CurveFile : public Asset {
public:
    explicit CurveFile(Curve keys);
    const Curve curve;
};
