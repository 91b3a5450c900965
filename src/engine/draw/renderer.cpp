/*
 * Keeps the triangles of all cameras up to date and paints them once a frame. Add, Remove and the
 * change calls only edit the shared Visible; Update then lets each camera's list take up those
 * changes before it clears them. Draw runs that update first and paints afterwards, in batches
 * that begin at a camera that clears the colours, so that one depth buffer can serve several
 * cameras. The statistics are shared too: Update resets them, and DrawTogether adds its draw
 * calls.
 */
#include "engine/draw/renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/pages.h"
#include "engine/draw/triangles/draw_list.h"
#include "engine/draw/triangles/painted_points.h"
#include "engine/draw/triangles/visible.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

namespace {
Renderer::Statistics lastFrame;

/// Restricts clearing and drawing to this part of the window.
void KeepInside(const Rect& area) {
    const auto x = static_cast<GLint>(area.x), y = static_cast<GLint>(area.y);
    const auto width = static_cast<GLsizei>(area.width), height = static_cast<GLsizei>(area.height);
    // Both are needed: the viewport places the drawing, but glClear ignores it and obeys only the
    // scissor.
    glViewport(x, y, width, height);
    glScissor(x, y, width, height);
}

void Clear(const Camera& camera, bool withDepth) {
    const Color c = camera.Background();
    glClearColor(c.r, c.g, c.b, c.a);
    const GLbitfield colours = camera.Clear() == CameraClear::Color ? GL_COLOR_BUFFER_BIT : 0;
    glClear(colours | (withDepth ? GL_DEPTH_BUFFER_BIT : 0));
}

/// True if the depth buffer is precise enough to tell neighbouring drawables apart.
bool HasFineDepth() {
    // Asked once and kept. The first call needs the window's framebuffer to be bound, which Draw
    // has done by then.
    static const bool isFine = [] {
        GLint bits = 0;
        glGetIntegerv(GL_DEPTH_BITS, &bits);
        return bits >= 24;
    }();
    return isFine;
}

const FrameSystem drawing{Phase::Draw, &Renderer::Draw};
}  // namespace

std::uint32_t Renderer::NextSerial() {
    // Counting starts at 1, so that 0 can mean "never added" or "never brought to the front".
    static std::uint32_t last = 0;
    return ++last;
}

void Renderer::Add(DrawGroup& group, const SceneObject& object) {
    // A group that is added again keeps its first serial, and so its age among groups with equal
    // sorting.
    if (group.serial == 0) group.serial = NextSerial();
    group.number = Visible::Get().Add(object, &group);
}

void Renderer::Remove(DrawGroup& group) {
    if (group.number != 0) Visible::Get().Remove(group.number);
    // With 0 the group counts as not listed: change calls skip it, and a second Remove does
    // nothing.
    group.number = 0;
}

void Renderer::GroupChanged(DrawGroup& group) {
    if (group.number != 0) Visible::Get().Mark(group.number, Change::Look);
}

void Renderer::BringToFront(DrawGroup& group) {
    // `front` fills the upper half of Age(), so it outweighs any serial. If groups have serials 5
    // and 9, bringing the first to the front gives it front 10, and it beats the second.
    group.front = NextSerial();
    if (group.number != 0) Visible::Get().Mark(group.number, Change::Order);
}

void Renderer::MaterialChanged(const Material& material) {
    for (const VisibleItem& item : Visible::Get().items) {
        if (item.drawable && item.drawable->GetMaterial().get() == &material) item.drawable->MarkChanged();
    }
}

void Renderer::Update() {
    Visible& visible = Visible::Get();
    visible.ListGroups();
    lastFrame = {};
    for (Camera* camera : Camera::All()) {
        camera->list->Update(*camera);
        lastFrame.builtDrawables += camera->list->Built();
    }
    // Only after the loop, because every camera's list has to see the same changes.
    visible.ForgetChanges();
}

void Renderer::StartBlending() {
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

/// Every few frames, draws recoloured copies of pictures that many drawables use, and deletes unused copies.
void Renderer::RenewCopies() {
    constexpr int kFramesBetween = 16;
    static int frames = 0;
    // A turn that falls on a hidden window is skipped, and the next one comes 16 calls later.
    if (++frames % kFramesBetween != 0 || GameWindow::IsHidden()) return;
    static auto* users = new std::vector<int>;  // kept between calls to avoid allocations
    std::ranges::fill(*users, 0);
    for (const Camera* camera : Camera::All()) camera->list->CountCopies(*users);
    const auto copies = ColouredCopies::Renew(*users);
    if (copies.empty()) return;
    for (const Camera* camera : Camera::All()) camera->list->ShowCopies(copies);
}

void Renderer::Draw() {
    if (!GameWindow::IsOpen()) return;
    RenewCopies();
    Update();
    // The triangles are up to date even when nothing is painted.
    if (UnseenFrames::AreRunning() || GameWindow::IsHidden()) return;
    glBindFramebuffer(GL_FRAMEBUFFER, GameWindow::Frame());
    Pages::Bind();
    StartBlending();
    glEnable(GL_SCISSOR_TEST);
    const std::span<Camera* const> cameras = Camera::All();
    for (std::size_t from = 0, to = 0; from < cameras.size(); from = to) {
        // The first camera of a batch is taken whatever it clears. If only cameras 0 and 2 of
        // three clear the colours, the batches are {0, 1} and {2}.
        do ++to;
        while (to < cameras.size() && cameras[to]->Clear() != CameraClear::Color);
        DrawTogether(cameras.subspan(from, to - from));
    }
    glDisable(GL_SCISSOR_TEST);
}

/// Draws consecutive cameras, of which only the first may clear the window's colours. Opaque parts are drawn first,
/// from front to back, so that the depth buffer skips everything behind them.
void Renderer::DrawTogether(std::span<Camera* const> cameras) {
    const auto count = static_cast<float>(cameras.size());
    // Gives each camera its own slice of the depth range, nearer for later cameras. Of two
    // cameras, the first gets 0.5 to 1 and the second 0 to 0.5.
    const auto begin = [&](std::size_t i) {
        KeepInside(cameras[i]->Area());
        const auto behind = static_cast<float>(cameras.size() - i);
        glDepthRangef((behind - 1) / count, behind / count);
    };
    const bool hides =
        HasFineDepth() && std::ranges::any_of(cameras, [](const Camera* camera) { return camera->list->HasHiding(); });
    // All clearing comes before any drawing, since a later clear would wipe out opaque parts where
    // the areas overlap.
    for (std::size_t i = 0; i < cameras.size(); ++i) {
        begin(i);
        Clear(*cameras[i], hides);
    }
    if (hides) {
        glEnable(GL_DEPTH_TEST);
        glDepthFunc(GL_LEQUAL);
        glDisable(GL_BLEND);
        // Backwards, because the last camera is in front.
        for (std::size_t i = cameras.size(); i-- > 0;) {
            begin(i);
            cameras[i]->list->DrawHiding(cameras[i]->ToView());
        }
        glEnable(GL_BLEND);
        // The blended pass still tests against the opaque parts but leaves no depth, so
        // see-through parts can't hide each other.
        glDepthMask(GL_FALSE);
    }
    for (std::size_t i = 0; i < cameras.size(); ++i) {
        begin(i);
        cameras[i]->list->Draw(cameras[i]->ToView());
        lastFrame.drawCalls += static_cast<int>(cameras[i]->list->DrawCalls());
    }
    // Must be on again before the next batch, because glClear leaves the depth buffer alone while
    // the mask is off.
    glDepthMask(GL_TRUE);
    glDisable(GL_DEPTH_TEST);
}

Pixels Renderer::ReadScreen() {
    if (!GameWindow::IsOpen()) return {};
    const bool isGone =
        // Once the frame has been shown, the framebuffer no longer holds its picture.
        GameWindow::Frame() == 0 && RunningPhase() == Phase::Show;
    if (isGone) Draw();
    Pixels pixels(GameWindow::Width(), GameWindow::Height());
    glBindFramebuffer(GL_FRAMEBUFFER, GameWindow::Frame());
    // Rows arrive from the bottom up, as Pixels stores them, and four bytes per pixel match Pixel.
    glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
    return pixels;
}

// The reference shows live values, which the next Update resets; copy them to keep them.
const Renderer::Statistics& Renderer::LastFrame() {
    return lastFrame;
}

void Renderer::TellPainted(const std::function<void(const Drawable&, ShaderLevel, double)>& hear) {
    PaintedPoints points;
    for (Camera* camera : Camera::All()) camera->list->Paint(points, camera->ToView());
    points.Tell(hear);
}
