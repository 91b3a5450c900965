/*
 * Insets a panel so that its content stays inside the screen's safe area. On every tenth frame the
 * orientation and the canvas size are compared with those of the panel's last adaptation, and a
 * difference starts a new one. An adaptation first measures the screen, then finds the safe area,
 * which depends on those measurements, and at last converts pixels to UI units and sets the
 * insets. The screen size and the safe area are static and shared by all panels, while each panel
 * remembers its own orientation and canvas size.
 */
#include "features/main/screen_adaptation_util.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<ScreenAdaptationUtil>;

// Has to be registered before the first panel adapts to have an effect on that adaptation.
// Constant initialization means that a provider set during the start of another file is not
// overwritten here.
constinit ScreenAdaptationUtil::SafeAreaProvider ScreenAdaptationUtil::AndroidScreenSafeAreaProvider = nullptr;
constinit Rect ScreenAdaptationUtil::safeArea;
constinit int ScreenAdaptationUtil::screenWidth = 0, ScreenAdaptationUtil::screenHeight = 0;
// Limits the logs of the raw areas to the first call of `GetDeviceSafeArea`, which clears the flag
// at its end. The error about a missing provider does not depend on it.
constinit bool ScreenAdaptationUtil::canPrintLog = true;

namespace {

// In UI units, because `PatchFor` gets insets that are already scaled. An inset of 0.1 or less
// counts as none, so a rounding remainder does not bring in a patch.
constexpr float kLeastInset = 0.1f;
constexpr int kFramesBetweenChecks = 10;

std::string Words(Rect area) {
    return Format("(x:{0:0.00}, y:{1:0.00}, width:{2:0.00}, height:{3:0.00})", area.x, area.y, area.width, area.height);
}

// Makes the larger side the width: 750 by 1624 becomes 1624 by 750. The position is passed on
// unchanged.
Rect Landscape(float x, float y, float side, float otherSide) {
    return {x, y, std::max(side, otherSide), std::min(side, otherSide)};
}

/// Returns the area inside the four insets. Returns nullopt if the text is invalid or the area would be empty.
std::optional<Rect> AreaWithin(std::string_view insets, float width, float height) {
    std::vector<float> numbers;
    while (!insets.empty()) {
        const auto number = ReadNumber<int>(TakePart(insets, ","));
        // One bad part rejects the whole text, so "80,0,x,0" and "80,0,-1,0" both give nullopt.
        if (!number || *number < 0) return std::nullopt;
        numbers.push_back(static_cast<float>(*number));
    }
    // Empty text skips the loop and ends here as well.
    if (numbers.size() < 4) return std::nullopt;
    const float left = numbers[0], top = numbers[1], right = numbers[2], bottom = numbers[3];
    // The origin is at the bottom left, so the bottom inset becomes `y`. On a screen of 1624 by
    // 750, "100,0,0,20" gives x 100, y 20, width 1524 and height 730.
    const Rect area = Landscape(left, bottom, width - left - right, height - bottom - top);
    // After `Landscape` the height is the smaller side, so this test covers the width too.
    if (area.height <= 0) return std::nullopt;
    return area;
}

float PatchFor(float inset, float patch) {
    return inset > kLeastInset ? patch : 0;
}

}  // namespace

// Starts with the device's own area and replaces it if the provider's insets are valid. It needs
// the screen size that `Adapt` stores: while that is still 0 by 0, no insets can yield an area,
// and the device's value stays.
Rect ScreenAdaptationUtil::GetDeviceSafeArea() {
    Rect area = Device::SafeArea();
    if (canPrintLog) Debug::Log("Screen.safeArea: " + Words(area));
    area = Landscape(area.x, area.y, area.width, area.height);
    if (AndroidScreenSafeAreaProvider) {
        const std::string insets = AndroidScreenSafeAreaProvider();
        if (canPrintLog) Debug::Log("androidRawSafeArea: " + insets);
        if (const auto native = AreaWithin(insets, static_cast<float>(screenWidth), static_cast<float>(screenHeight))) {
            area = *native;
            if (canPrintLog) Debug::Log("Android native safeArea: " + Words(area));
        }
    } else {
        Debug::LogError("未提供Android原生端屏幕安全区数值，请注册AndroidScreenSafeAreaProvider");
    }
    canPrintLog = false;
    return area;
}

void ScreenAdaptationUtil::Step(float) {
    if (FrameClock::Count() % kFramesBetweenChecks == 0) CheckOrientation();
}

void ScreenAdaptationUtil::CheckOrientation() {
    // The orientation is compared as well as the size, because a turn from one landscape direction
    // to the other can move the notch without changing the canvas size.
    if (PresentOrientation() != orientation || Canvas::WindowSize() != adaptedCanvas) Adapt();
}

ScreenOrientation ScreenAdaptationUtil::PresentOrientation() const {
    return isTest ? testOrientation : Device::Get().orientation;
}

void ScreenAdaptationUtil::Adapt() {
    adaptedCanvas = Canvas::WindowSize();
    const Vec2 pixels = adaptedCanvas * Canvas::PixelsPerUnit();
    // The larger side is taken as the width even if the window is upright, in line with
    // `Landscape`.
    screenWidth = static_cast<int>(std::lround(std::max(pixels.x, pixels.y)));
    screenHeight = static_cast<int>(std::lround(std::min(pixels.x, pixels.y)));
    Debug::LogFormat("screenWidth: {0}, screenHeight: {1}", screenWidth, screenHeight);
    safeArea = isTest ? testSafeArea : GetDeviceSafeArea();
    orientation = PresentOrientation();
    Rectangle& panel = *Object().GetRectangle();
    AdjustUILayoutForNotch(panel, safeArea);
    // Raised after the insets are set, so listeners see the panel's new layout.
    Event_AdaptationChanged(panel);
}

void ScreenAdaptationUtil::AdjustUILayoutForNotch(Rectangle& outline, Rect area) const {
    const auto width = static_cast<float>(screenWidth), height = static_cast<float>(screenHeight);
    Debug::LogFormat("orientation changed to: {0}, current safeArea : {1}, screenWidth: {2}, screenHeight: {3}",
                     static_cast<int>(orientation), Words(area), width, height);
    Debug::LogFormat("screenAspect: {0}, safeAreaAspect: {1}", width / height, area.width / area.height);
    Debug::Log(width / height >= DESIGN_ASPECT ? "screenAspect >= DESIGN_ASPECT" : "screenAspect < DESIGN_ASPECT");

    // For example, with 2 pixels per unit, a screen of 1624 by 750 and the area (100, 0, 1524,
    // 750), the area becomes (50, 0, 762, 375). The left inset is then 50, and the right one is
    // 812 - 812 = 0. A `customPatch.y` of 10 raises the left inset to 60, while the right side
    // gets no patch.
    const float scale = 1 / Canvas::PixelsPerUnit();
    area = {area.x * scale, area.y * scale, area.width * scale, area.height * scale};
    Debug::Log("safeArea换算为UI像素 : " + Words(area));
    const float left = area.x, bottom = area.y;
    const float right = width * scale - area.Max().x, top = height * scale - area.Max().y;
    Debug::LogFormat("top : {0}, bottom: {1}, left: {2}, right: {3}", top, bottom, left, right);

    const float leftPatch = PatchFor(left, customPatch.y), rightPatch = PatchFor(right, customPatch.w);
    const float bottomPatch = PatchFor(bottom, customPatch.z);
    Debug::LogFormat("leftPatch : {0}, rightPatch: {1}, bottomPatch: {2}", leftPatch, rightPatch, bottomPatch);

    outline.SetInsets(
        {.left = left + leftPatch, .right = right + rightPatch, .top = top, .bottom = bottom + bottomPatch});
    const Padding insets = outline.Insets();
    Debug::LogFormat("outline.offsetMin:({0}, {1})", insets.left, insets.bottom);
    // Offsets at the upper right corner point the other way, so a right inset of 60 is logged as
    // -60.
    Debug::LogFormat("outline.offsetMax:({0}, {1})", -insets.right, -insets.top);
}
