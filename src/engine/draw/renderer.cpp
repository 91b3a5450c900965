#include "engine/draw/renderer.h"

#include <GLES3/gl3.h>

#include "engine/draw/camera.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/drawable.h"
#include "engine/draw/pages.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/visible.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

namespace {
Renderer::Statistics lastFrame;

/// Nothing that the camera wipes or draws leaves its part of the window.
void KeepInside(const Rect& area) {
    const auto x = static_cast<GLint>(area.x), y = static_cast<GLint>(area.y);
    const auto width = static_cast<GLsizei>(area.width), height = static_cast<GLsizei>(area.height);
    glViewport(x, y, width, height);
    glScissor(x, y, width, height);
}

void Clear(const Camera& camera) {
    if (camera.Clear() != CameraClear::Color) return;
    const Color c = camera.Background();
    glClearColor(c.r, c.g, c.b, c.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

const FrameSystem drawing{Phase::Draw, &Renderer::Draw};
}  // namespace

std::uint32_t Renderer::NextSerial() {
    static std::uint32_t last = 0;
    return ++last;
}

void Renderer::Add(DrawGroup& group, const SceneObject& object) {
    if (group.serial == 0) group.serial = NextSerial();
    group.number = Visible::Get().Add(object, &group);
}

void Renderer::Remove(DrawGroup& group) {
    if (group.number != 0) Visible::Get().Remove(group.number);
    group.number = 0;
}

void Renderer::GroupChanged(DrawGroup& group) {
    if (group.number != 0) Visible::Get().Mark(group.number, Change::Look);
}

void Renderer::BringToFront(DrawGroup& group) {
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
        lastFrame.triangles += static_cast<int>(camera->list->Triangles());
    }
    visible.ForgetChanges();
}

void Renderer::StartBlending() {
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Renderer::Draw() {
    if (!GameWindow::IsOpen()) return;
    Update();
    if (UnseenFrames::AreRunning() || GameWindow::IsHidden()) return;
    glBindFramebuffer(GL_FRAMEBUFFER, GameWindow::Frame());
    Pages::Bind();
    StartBlending();
    glEnable(GL_SCISSOR_TEST);
    for (Camera* camera : Camera::All()) {
        KeepInside(camera->Area());
        Clear(*camera);
        camera->list->Draw(camera->ToView());
        lastFrame.drawCalls += static_cast<int>(camera->list->DrawCalls());
    }
    glDisable(GL_SCISSOR_TEST);
}

Pixels Renderer::ReadScreen() {
    if (!GameWindow::IsOpen()) return {};
    const bool isGone = GameWindow::Frame() == 0 && RunningPhase() == Phase::Show;  // handed to the screen
    if (isGone) Draw();
    Pixels pixels(GameWindow::Width(), GameWindow::Height());
    glBindFramebuffer(GL_FRAMEBUFFER, GameWindow::Frame());
    glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
    return pixels;
}

const Renderer::Statistics& Renderer::LastFrame() {
    return lastFrame;
}
