/*
 * Loads shared curves and sorts their keys once, as Curve::At needs sorted keys while a file may
 * list them in any order.
 */
#include "engine/motion/curve_file.h"

#include <algorithm>

#include "engine/base/describe.h"
#include "engine/base/json.h"

namespace {

const AssetReader curveReader{typeid(CurveFile), ".curve.json",
                              [](std::string_view, std::string_view, std::string bytes) -> AssetPtr {
                                  return std::make_shared<CurveFile>(FromJson<Curve>(bytes));
                              }};

// Keys with equal times keep their order, so the last of them applies from that time on.
Curve Sorted(Curve curve) {
    std::stable_sort(curve.keys.begin(), curve.keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
    return curve;
}

}  // namespace

CurveFile::CurveFile(Curve keys) : curve(Sorted(std::move(keys))) {}
